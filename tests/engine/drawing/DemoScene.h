#pragma once

#include "engine/drawing/Light.h"

namespace engine {

/// A corner of the world as players see it: ground, a path, trees, a hut, boxes and a figure in the evening sun.
struct DemoScene {
    DemoScene();
    ~DemoScene();

    Ref<Camera> View;
    Ref<Light> Sun;
    Ref<SceneObject> Hero;
};

}  // namespace engine
