/*
 * Builds a fixed outdoor scene in code and hands out its camera, sun and figure. Lists of solids
 * become meshes, Put turns a mesh and a material into a placed object, and Figure joins several of
 * those under one root, while the props are loaded as assets and instantiated. Nothing is random,
 * so places, turns and sizes are the same on each run. The constructor also changes layers and
 * render settings, which are reached through static calls and outlive the object, so the
 * destructor has to put them back.
 */
#include "DemoScene.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/scene/LayerTable.h"

namespace engine {

namespace {

// The result is dereferenced unchecked, so a text has to be one that FromHex can read. The
// constants below call this while statics are initialised.
Color Hex(const char* text) { return *Color::FromHex(text); }

const Color Sand = Hex("E8D5B0"), Clay = Hex("C98B5B"), Rust = Hex("9C4A2F"), Moss = Hex("7A8F4B"),
            Leaf = Hex("4F7A4A"), Slate = Hex("4A5560"), Night = Hex("22303C"), Bone = Hex("F4EFE4"),
            Signal = Hex("F2A33A"), Energy = Hex("3FB6C6");

Ptr<Mesh> Build(const std::vector<Solid>& solids) { return Mesh::Make(BuildSolids(solids)); }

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
    // Put places the part as if it had no parent. Parenting with KeepWorld::No then lets the same
    // numbers count from the root, so the part follows the figure's place and turn. The part's own
    // turn is set last, as a local one.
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
    // The solids of a limb lie below its origin, at -0.2 and -0.5, so a turn swings it about its
    // upper end. The sign of side mirrors place and swing: on side 1 the arm turns by 28 and the
    // leg by -22, on side -1 it is the reverse, which gives a stride.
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
    LayerTable::Apply();
    const Ptr<Material> plain = Assets::Load<Material>("Materials/Plain");
    std::vector<Vector2> path;
    // Walks round the outline of a band. Points 0 to 12 go from x = -0.5 to 0.5 along a wave, 0.2
    // above it; points 13 to 25 come back 0.2 below it. Points 12 and 13 share step 12 and thus x
    // = 0.5, which closes the far end.
    for (int i = 0; i <= 25; ++i) {
        const int step = std::min(i, 25 - i);
        const float along = static_cast<float>(step) / 12;
        path.push_back({along - 0.5f, 0.16f * std::sin(along * 6.6f) + (i < 13 ? 0.2f : -0.2f)});
    }
    // The ground box is 1 high and centred at -0.5, so its top lies at y = 0, the height at which
    // the figure and the scattered props are put.
    Put(Build({{.Position = {0, -0.5f, 0}, .Size = {160, 1, 160}, .Color = Lerp(Moss, Sand, 0.35f)},
               {.Shape = SolidKind::Extrusion,
                .Size = {60, 0.04f, 9},
                .Color = Lerp(Sand, Clay, 0.2f),
                .Outline = path}}),
        plain, {});
    Hero = Figure(plain, {0.6f, 0, 0.8f}, 200);

    const auto put = [](const std::string& prop, Vector3 place, float turn, float size = 1) {
        const Ref<SceneObject> object = Instantiate(*Assets::Load<SceneObject>("Props/" + prop), {.Position = place});
        object->Transform().SetEulerAngles({0, turn, 0});
        object->Transform().SetLocalScale(Vector3::One * size);
    };
    put("Camp/Tent", {-4.5f, 0, 7}, 24);
    put("Scrap/Crate", {3.4f, 0, 2.6f}, 15);
    put("Scrap/Crate", {4.5f, 0, 2.3f}, -8);
    put("Scrap/Crate", {3.9f, 1, 2.5f}, 34, 0.8f);
    // Spread like the seeds of a sunflower.
    const auto scatter = [&](const std::vector<std::string>& props, int count, float from, float to) {
        for (int i = 0; i < count; ++i) {
            // Since i * 7 % 10 runs through 0, 7, 4, 1, 8, 5, 2, 9, 6, 3, neighbours in the count
            // land at different distances, and the value to is never quite reached. For the trees,
            // i = 1 gives 11 + 29 * 0.7 = 31.3.
            const float away = from + (to - from) * static_cast<float>(i * 7 % 10) / 10;
            // Adding from to the count starts each of the three calls at another angle. For the
            // trees, i = 1 gives 12 * 137.5 = 1650 degrees, which is 210 after whole turns. Sizes
            // cycle from 0.8 to 1.16 in seven steps.
            put(props[static_cast<size_t>(i) % props.size()],
                RotateAboutUp({0, 0, away}, (static_cast<float>(i) + from) * 137.5f), static_cast<float>(i * 53),
                0.8f + 0.06f * static_cast<float>(i % 7));
        }
    };
    scatter({"Plants/Pine", "Plants/WildTree", "Plants/TallPine"}, 46, 11, 40);
    scatter({"Rocks/Boulder", "Rocks/Pebbles"}, 16, 5, 24);
    scatter({"Plants/Grass", "Plants/DryGrass"}, 130, 2.5f, 22);

    const Ref<SceneObject> sun = CreateObject("Sun");
    sun->Transform().SetEulerAngles({34, 52, 0});
    Sun = sun->Add<Light>();
    Sun->SetColor({1, 0.85f, 0.62f, 1});
    Sun->SetIntensity(1.5f);

    RenderSettings& look = RenderSettings::Current();
    // Starts from the defaults, so that nothing set by an earlier scene shows in this one.
    look = {};
    look.Sky = Assets::Load<Material>("Materials/Sky");
    look.Fog = true;
    look.FogColor = {0.93f, 0.81f, 0.65f, 1};
    look.FogStart = 18;
    look.FogEnd = 90;

    const Ref<SceneObject> eye = CreateObject("Camera");
    eye->Transform().SetPosition({2.5f, 6.4f, -9.5f});
    // The direction depends on where the camera stands, so its position has to be set first.
    eye->Transform().LookAt({0.2f, 1.2f, 2.6f});
    View = eye->Add<Camera>();
    View->SetMain(true);
    View->SetFieldOfView(42);
    View->SetFarClip(200);
}

DemoScene::~DemoScene() {
    // The objects are not destroyed here; just the settings and layers that the constructor
    // changed go back to their defaults, or the next scene would inherit fog and sky.
    RenderSettings::Current() = {};
    Layers::Reset();
}

}  // namespace engine
