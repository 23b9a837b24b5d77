/*
 * Builds a scene with one main camera on a black background and reads colors back from the
 * rendered frame. Tests place cubes with AddCube, then ask Picture or At, which run a frame before
 * they look. Screen and window are shared by the whole process, while the world belongs to one
 * Studio.
 */
#include "Studio.h"

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"

namespace engine {

namespace {

/// One for all tests: opening it takes longer than most of them.
void OpenWindow() {
    // The first call builds both, later calls do nothing. The screen comes first because the
    // window is made from it.
    static const Ptr<Screen> screen = New<Screen>();
    static const Ptr<Window> window = New<Window>(*screen, WindowSettings{.Title = "Test", .Size = Studio::Size});
}

}  // namespace

Studio::Studio() {
    OpenWindow();
    AssetStore::Current().AddRoot("content");
    AssetStore::Current().AddRoot("build/content");
    View = World.Spawn<Camera>("Camera");
    View->SetMain(true);
    View->SetClear(ClearMode::SolidColor);
    View->SetBackground(Color::Black);
}

// The render settings outlive the Studio, so a test's changes would reach the next one.
Studio::~Studio() { RenderSettings::Current() = {}; }

Ptr<Material> Studio::MakeMaterial(std::string_view shader) {
    return Material::Make(Assets::Load<Shader>("Shaders/" + std::string(shader)));
}

Ref<MeshRenderer> Studio::AddCube(Vector3 place, const Ptr<Material>& material, float size) {
    const auto cube = World.Spawn<MeshRenderer>("Cube");
    cube->Owner().Transform().SetPosition(place);
    cube->SetMesh(Mesh::Make(BuildSolids({{.Size = Vector3::One * size}})));
    cube->SetSharedMaterials({material});
    return cube;
}

Ref<MeshRenderer> Studio::AddCube(Vector3 place, Color color, float size, std::string_view shader) {
    const Ptr<Material> material = MakeMaterial(shader);
    material->SetColor("_Color", color);
    return AddCube(place, material, size);
}

Ptr<Texture> Studio::Picture() {
    World.Frame();
    return Drawing::TakePicture();
}

Color Studio::At(Vector3 world) {
    // The point must lie in the camera's view; the casts drop the fraction of the pixel.
    const Ptr<Texture> picture = Picture();
    const Vector3 pixel = View->WorldToScreen(world);
    return picture->PixelAt(static_cast<int>(pixel.X), static_cast<int>(pixel.Y));
}

}  // namespace engine
