#include "DemoScene.h"

#include "engine/assets/Assets.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/Shader.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

namespace {

Color Hex(const char* text) { return *Color::FromHex(text); }

const Color Sand = Hex("E8D5B0"), Clay = Hex("C98B5B"), Rust = Hex("9C4A2F"), Moss = Hex("7A8F4B"),
            Leaf = Hex("4F7A4A"), Slate = Hex("4A5560"), Night = Hex("22303C"), Bone = Hex("F4EFE4"),
            Signal = Hex("F2A33A"), Energy = Hex("3FB6C6");

Ptr<Mesh> Build(const std::vector<Solid>& solids) { return Mesh::Make(BuildSolids(solids)); }

Ptr<Mesh> Tree(int seed) {
    return Build({{.Shape = SolidKind::Cylinder,
                   .Position = {0, 0.9f, 0},
                   .Size = {0.42f, 1.8f, 0.42f},
                   .Color = Clay,
                   .Taper = 0.7f,
                   .Sides = 7,
                   .Roughness = 0.03f,
                   .Seed = seed},
                  {.Shape = SolidKind::Sphere,
                   .Position = {0, 2.6f, 0},
                   .Size = {2.5f, 1.9f, 2.5f},
                   .Color = Leaf,
                   .Sides = 9,
                   .Roughness = 0.12f,
                   .Seed = seed},
                  {.Shape = SolidKind::Sphere,
                   .Position = {0.3f, 3.6f, 0.2f},
                   .Size = {1.7f, 1.4f, 1.7f},
                   .Color = Moss,
                   .Sides = 8,
                   .Roughness = 0.1f,
                   .Seed = seed + 1}});
}

Ptr<Mesh> Crate() {
    std::vector<Solid> solids{{.Position = {0, 0.5f, 0}, .Size = {0.92f, 0.92f, 0.92f}, .Color = Clay}};
    for (const float x : {-0.44f, 0.44f}) {
        for (const float z : {-0.44f, 0.44f}) {
            solids.push_back({.Position = {x, 0.5f, z}, .Size = {0.14f, 1, 0.14f}, .Color = Sand, .Bevel = 0.02f});
        }
        for (const float y : {0.06f, 0.94f}) {
            solids.push_back({.Position = {x, y, 0}, .Size = {0.13f, 0.13f, 0.8f}, .Color = Sand, .Bevel = 0.02f});
            solids.push_back({.Position = {0, y, x}, .Size = {0.8f, 0.13f, 0.13f}, .Color = Sand, .Bevel = 0.02f});
        }
    }
    return Build(solids);
}

Ptr<Mesh> Hut() {
    return Build({{.Position = {0, 1.2f, 0}, .Size = {4, 2.4f, 3.4f}, .Color = Sand, .Bevel = 0.08f},
                  {.Position = {0, 0.2f, 0}, .Size = {4.3f, 0.4f, 3.7f}, .Color = Slate, .Bevel = 0.06f},
                  {.Shape = SolidKind::Wedge,
                   .Position = {0, 2.95f, -1.0f},
                   .Size = {4.6f, 1.1f, 2.0f},
                   .Color = Rust,
                   .Bevel = 0.04f},
                  {.Shape = SolidKind::Wedge,
                   .Position = {0, 2.95f, 1.0f},
                   .Rotation = Euler(0, 180, 0),
                   .Size = {4.6f, 1.1f, 2.0f},
                   .Color = Rust,
                   .Bevel = 0.04f},
                  {.Position = {0.2f, 1.1f, -1.72f}, .Size = {0.95f, 1.7f, 0.12f}, .Color = Night, .Bevel = 0.03f},
                  {.Position = {-1.3f, 1.45f, -1.72f}, .Size = {0.8f, 0.7f, 0.12f}, .Color = Energy, .Bevel = 0.03f},
                  {.Position = {1.2f, 3.3f, 0.7f}, .Size = {0.5f, 1.4f, 0.5f}, .Color = Slate, .Bevel = 0.04f}});
}

Ptr<Mesh> Rock(int seed) {
    return Build({{.Shape = SolidKind::Sphere,
                   .Position = {0, 0.25f, 0},
                   .Size = {1.2f, 0.9f, 1},
                   .Color = Lerp(Slate, Bone, 0.35f),
                   .Sides = 7,
                   .Roughness = 0.1f,
                   .Seed = seed}});
}

Ptr<Mesh> Grass(int seed) {
    std::vector<Solid> solids;
    for (int i = 0; i < 6; ++i) {
        const Vector3 out = RotateAboutUp({0.16f, 0, 0}, static_cast<float>(i * 67 + seed * 31));
        solids.push_back({.Shape = SolidKind::Cone,
                          .Position = out + Vector3{0, 0.16f, 0},
                          .Rotation = Euler(out.Z * 90, 0, -out.X * 90),
                          .Size = {0.08f, 0.42f, 0.08f},
                          .Color = i % 2 ? Moss : Leaf,
                          .Sides = 3});
    }
    return Build(solids);
}

Ptr<Material> Plain() {
    const auto material = Material::Make(Assets::Load<Shader>("Shaders/Lit"));
    material->SetName("Plain");
    return material;
}

Ref<SceneObject> Put(const Ptr<Mesh>& mesh, const Ptr<Material>& material, Vector3 place, float turn = 0,
                     float size = 1) {
    const Ref<SceneObject> object = CreateObject("Prop");
    object->Transform().SetPosition(place);
    object->Transform().SetEulerAngles({0, turn, 0});
    object->Transform().SetLocalScale(Vector3::One * size);
    const auto renderer = object->Add<MeshRenderer>();
    renderer->SetMesh(mesh);
    renderer->SetSharedMaterials({material});
    return object;
}

struct Limb {
    Solid Shape;
    Vector3 Place;
    Vector3 Turn;
};

/// Like a carved toy: rigid parts, big head and hands.
Ref<SceneObject> Figure(const Ptr<Material>& material, Vector3 place, float turn) {
    const Ref<SceneObject> root = CreateObject("Hero");
    root->Transform().SetPosition(place);
    root->Transform().SetEulerAngles({0, turn, 0});
    const auto add = [&](std::vector<Solid> solids, Vector3 at, Vector3 turned = {}) {
        const Ref<SceneObject> part = Put(Build(solids), material, at);
        part->SetParent(root, KeepWorld::No);
        part->Transform().SetLocalEulerAngles(turned);
    };
    add({{.Size = {0.62f, 0.66f, 0.4f}, .Color = Signal, .Bevel = 0.08f, .Taper = 1.15f},
         {.Position = {0, -0.28f, 0}, .Size = {0.64f, 0.12f, 0.42f}, .Color = Night, .Bevel = 0.03f},
         {.Position = {0, 0.05f, -0.3f}, .Size = {0.44f, 0.5f, 0.24f}, .Color = Rust, .Bevel = 0.06f}},
        {0, 1.02f, 0});
    add({{.Size = {0.6f, 0.56f, 0.54f}, .Color = Sand, .Bevel = 0.13f},
         {.Position = {0, 0.2f, -0.02f}, .Size = {0.68f, 0.26f, 0.62f}, .Color = Rust, .Bevel = 0.1f},
         {.Position = {0, 0.1f, 0.36f}, .Size = {0.5f, 0.06f, 0.22f}, .Color = Rust, .Bevel = 0.02f},
         {.Position = {-0.14f, -0.02f, 0.27f}, .Size = {0.08f, 0.13f, 0.04f}, .Color = Night, .Bevel = 0.015f},
         {.Position = {0.14f, -0.02f, 0.27f}, .Size = {0.08f, 0.13f, 0.04f}, .Color = Night, .Bevel = 0.015f}},
        {0, 1.72f, 0.02f});
    for (const float side : {-1.0f, 1.0f}) {
        add({{.Position = {0, -0.2f, 0}, .Size = {0.2f, 0.44f, 0.22f}, .Color = Signal, .Bevel = 0.05f},
             {.Position = {0, -0.5f, 0}, .Size = {0.27f, 0.26f, 0.28f}, .Color = Sand, .Bevel = 0.07f}},
            {side * 0.45f, 1.28f, 0}, {side * 28, 0, side * 12});
        add({{.Position = {0, -0.22f, 0}, .Size = {0.25f, 0.46f, 0.27f}, .Color = Slate, .Bevel = 0.05f},
             {.Position = {0, -0.5f, 0.06f}, .Size = {0.28f, 0.18f, 0.42f}, .Color = Night, .Bevel = 0.05f}},
            {side * 0.18f, 0.62f, 0}, {side * -22, 0, 0});
    }
    return root;
}

}  // namespace

DemoScene::DemoScene() {
    const Ptr<Material> plain = Plain();
    const Ptr<Material> plants = Plain();
    plants->SetFloat("_WindStrength", 1);

    std::vector<Vector2> path;
    for (int i = 0; i <= 12; ++i)
        path.push_back(
            {-0.5f + static_cast<float>(i) / 12, 0.32f * std::sin(static_cast<float>(i) * 0.55f) * 0.5f + 0.2f});
    for (int i = 12; i >= 0; --i)
        path.push_back(
            {-0.5f + static_cast<float>(i) / 12, 0.32f * std::sin(static_cast<float>(i) * 0.55f) * 0.5f - 0.2f});
    Put(Build({{.Position = {0, -0.5f, 0}, .Size = {160, 1, 160}, .Color = Lerp(Moss, Sand, 0.35f)},
               {.Shape = SolidKind::Extrusion,
                .Position = {0, 0, 0},
                .Size = {60, 0.04f, 9},
                .Color = Lerp(Sand, Clay, 0.2f),
                .Outline = path}}),
        plain, {});
    Put(Hut(), plain, {-4.5f, 0, 7}, 24);
    Hero = Figure(plain, {0.6f, 0, 0.8f}, 200);
    const Ptr<Mesh> crate = Crate();
    Put(crate, plain, {3.4f, 0, 2.6f}, 15);
    Put(crate, plain, {4.5f, 0, 2.3f}, -8);
    Put(crate, plain, {3.9f, 1, 2.5f}, 34, 0.8f);
    const Ptr<Mesh> trees[] = {Tree(1), Tree(5), Tree(9)};
    const Ptr<Mesh> rocks[] = {Rock(1), Rock(2)};
    const Ptr<Mesh> grass[] = {Grass(1), Grass(2)};
    const auto spot = [](int i, float from, float to) {
        const float angle = static_cast<float>(i) * 137.5f;
        return RotateAboutUp({0, 0, from + (to - from) * static_cast<float>(i * 7 % 10) / 10}, angle);
    };
    for (int i = 0; i < 46; ++i)
        Put(trees[i % 3], plants, spot(i, 11, 40), static_cast<float>(i * 40),
            0.9f + 0.05f * static_cast<float>(i % 7));
    for (int i = 0; i < 16; ++i)
        Put(rocks[i % 2], plain, spot(i + 3, 5, 24), static_cast<float>(i * 71),
            0.4f + 0.12f * static_cast<float>(i % 6));
    for (int i = 0; i < 130; ++i)
        Put(grass[i % 2], plants, spot(i + 11, 2.5f, 22), static_cast<float>(i * 53),
            0.8f + 0.1f * static_cast<float>(i % 5));

    const Ref<SceneObject> sun = CreateObject("Sun");
    sun->Transform().SetEulerAngles({34, 52, 0});
    Sun = sun->Add<Light>();
    Sun->SetColor({1, 0.8f, 0.55f, 1});
    Sun->SetIntensity(1.5f);

    RenderSettings& look = RenderSettings::Current();
    look = {};
    look.Sky = Material::Make(Assets::Load<Shader>("Shaders/Sky"));
    look.Fog = true;
    look.FogColor = {0.93f, 0.81f, 0.65f, 1};
    look.FogStart = 18;
    look.FogEnd = 90;

    const Ref<SceneObject> eye = CreateObject("Camera");
    eye->Transform().SetPosition({2.5f, 6.4f, -9.5f});
    eye->Transform().LookAt({0.2f, 1.2f, 2.6f});
    View = eye->Add<Camera>();
    View->SetMain(true);
    View->SetFieldOfView(42);
    View->SetFarClip(200);
}

DemoScene::~DemoScene() { RenderSettings::Current() = {}; }

}  // namespace engine
