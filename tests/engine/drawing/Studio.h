#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/RenderTexture.h"
#include "support/TestWorld.h"

namespace engine {

/// A dark room with a small window, a camera at the origin that looks ahead, and things in front of it.
class Studio {
public:
    static constexpr Vector2Int Size{160, 90};

    Studio();
    ~Studio();

    /// A cube, lit by itself, or by the sun with "Lit".
    Ref<MeshRenderer> AddCube(Vector3 place, Color color, float size = 1, std::string_view shader = "Unlit");
    Ref<MeshRenderer> AddCube(Vector3 place, const Ptr<Material>& material, float size = 1);
    static Ptr<Material> MakeMaterial(std::string_view shader);

    /// What the window shows after one more frame.
    Ptr<Texture> Picture();
    /// Of the scene at a point of the world, after one more frame.
    Color At(Vector3 world);

    TestWorld World;
    Ref<Camera> View;
};

}  // namespace engine
