#pragma once

#include "engine/objects/Component.h"

namespace engine {

class Container;

/// Binds what a scene or the project offers. The components of a scene run in hierarchy order.
class InstallerComponent : public Component {
public:
    virtual void Install(Container& container) = 0;
};

/// Installers, then Construct of all components, then the eager services: the fixed order for project and scenes.
void BuildContainer(Container& container, const std::vector<Ref<SceneObject>>& roots);

}  // namespace engine
