/*
 * Checks the geometry and pictures that the engine builds itself, mostly by measuring them. Volume
 * and IsClosed judge a mesh as a whole, so the tests for solids don't depend on the order of its
 * triangles. Ground, rings, combined meshes and blend shapes are compared with areas, bounds and
 * sizes that can be worked out by hand. The image test writes files into a temporary folder and
 * reads them back, partly through the shared AssetStore, which it clears at the end.
 */
#include "engine/assets/AssetStore.h"
#include "engine/drawing/CombineMeshes.h"
#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/SkinnedRenderer.h"
#include "engine/drawing/Texture.h"
#include "support/TestWorld.h"

#include <fstream>

namespace engine {

namespace {

/// Positive when the triangles face outwards.
float Volume(const MeshData& mesh) {
    // Adds the signed volume of the tetrahedron between the origin and each triangle. For a closed
    // mesh the parts outside the body cancel out, so it may lie anywhere. Reversed triangles
    // change the sign.
    float volume = 0;
    for (size_t i = 0; i + 2 < mesh.Indices.size(); i += 3) {
        const auto corner = [&](size_t at) { return mesh.Positions[mesh.Indices[i + at]]; };
        volume += Dot(corner(0), Cross(corner(1), corner(2))) / 6;
    }
    return volume;
}

/// Every edge is shared by two triangles that run along it in opposite directions.
bool IsClosed(const MeshData& mesh) {
    // Each run from a to b adds one for that direction and takes one from the opposite. A
    // neighbour running from b to a undoes both, so a closed surface ends with zeros, while a hole
    // or a flipped triangle leaves a rest.
    std::map<std::array<int, 6>, int> edges;
    const auto key = [](Vector3 a, Vector3 b) {
        // Corners are compared by place, rounded to 1/10000, and not by index, because triangles
        // that meet at a corner may each have their own copy of it.
        const auto part = [](float value) { return static_cast<int>(std::lround(value * 10000)); };
        return std::array{part(a.X), part(a.Y), part(a.Z), part(b.X), part(b.Y), part(b.Z)};
    };
    for (size_t i = 0; i < mesh.Indices.size(); ++i) {
        const Vector3 a = mesh.Positions[mesh.Indices[i]];
        // The third corner of a triangle connects back to its first, two places earlier.
        const Vector3 b = mesh.Positions[mesh.Indices[i % 3 == 2 ? i - 2 : i + 1]];
        ++edges[key(a, b)];
        --edges[key(b, a)];
    }
    return std::ranges::all_of(edges, [](const auto& edge) { return edge.second == 0; });
}

}  // namespace

TEST(Solids, AreClosedFaceOutwardsAndFillTheirBox) {
    struct Case {
        const char* Name;
        Solid Shape;
        float Share;  // of the box that it fills, about
    };
    // An L shape that fills three of the four quarters of its box, hence a share of 0.75. Its
    // inner corner at (0, 0) also tests outlines that aren't convex, and the reversed copy shows
    // that the direction of the outline doesn't matter.
    const std::vector<Vector2> hook{{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0}, {0, 0}, {0, 0.5f}, {-0.5f, 0.5f}};
    // The shares follow from geometry. Narrowing to half gives (1 + 0.5 + 0.25) / 3 = 0.58. A
    // capsule of width 1 and height 3 has a cylinder of 1.57 and a ball of 0.52, together 2.09 of
    // 3, about 0.69 with its flat sides.
    const Case cases[] = {
        {"box", {}, 1},
        {"bevelled box", {.Bevel = 0.1f}, 0.95f},
        {"narrowing box", {.Taper = 0.5f}, 0.58f},
        {"wedge", {.Shape = SolidKind::Wedge}, 0.5f},
        {"bevelled wedge", {.Shape = SolidKind::Wedge, .Bevel = 0.05f}, 0.47f},
        {"cylinder", {.Shape = SolidKind::Cylinder, .Sides = 24}, 0.78f},
        {"cone", {.Shape = SolidKind::Cone, .Sides = 24}, 0.26f},
        {"sphere", {.Shape = SolidKind::Sphere, .Sides = 24}, 0.51f},
        {"capsule", {.Shape = SolidKind::Capsule, .Size = {1, 3, 1}, .Sides = 24}, 0.69f},
        {"hook", {.Shape = SolidKind::Extrusion, .Outline = hook}, 0.75f},
        {"hook, the other way round", {.Shape = SolidKind::Extrusion, .Outline = {hook.rbegin(), hook.rend()}}, 0.75f},
        {"bevelled hook", {.Shape = SolidKind::Extrusion, .Bevel = 0.04f, .Outline = hook}, 0.72f},
        {"rough rock", {.Shape = SolidKind::Sphere, .Roughness = 0.05f, .Seed = 3}, 0.45f},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.Name);
        Solid solid = each.Shape;
        // Volume and closedness must survive moving and turning, so they are measured on the
        // placed solid.
        solid.Position = {2, 1, 0};
        solid.Rotation = Euler(10, 20, 30);
        const MeshData placed = BuildSolids({solid});
        const Vector3 size = solid.Size;
        EXPECT_TRUE(IsClosed(placed));
        EXPECT_NEAR(Volume(placed) / (size.X * size.Y * size.Z), each.Share, 0.03f);

        // The box is measured on the solid as it was, since turning would enlarge its bounds.
        // Roughness may push corners outwards: 0.05 allows 0.05 + 0.2 = 0.25 of distance.
        const Bounds bounds = Mesh::Make(BuildSolids({each.Shape}))->LocalBounds();
        EXPECT_LT(Distance(bounds.Extents * 2, size), 0.05f + each.Shape.Roughness * 4);
    }
}

TEST(Ground, CoversItsAreaAndEndsItsPathsCleanly) {
    // The area reaches from -10 to 14 in x and from -10 to 8 in z. The path starts and ends
    // outside it, so it has to be cut off at the edges.
    const GroundStroke path{.Line = {{-20, 2}, {3, 2}, {20, 7}}, .Width = 4, .Color = Color{1, 0, 0, 1}};
    const GroundStroke bank{.Line = {{-20, -12}, {20, -12}}, .Width = 6, .Fade = 2, .Height = 3};
    GroundPlan plan{.Center = {2, -1}, .Size = {24, 18}, .Color = {0, 0, 1, 1}, .Variation = 0, .Seed = 4};
    plan.Strokes = {path, bank};
    const MeshData ground = BuildGround(plan);

    float whole = 0;
    float painted = 0;
    for (size_t i = 0; i < ground.Positions.size(); i += 3) {
        const Vector3 a = ground.Positions[i];
        // Half the upward part of the cross product is the triangle's area seen from above. Slopes
        // of the bank therefore don't add to the sum, which must be 24 * 18 = 432. Each three
        // positions form a triangle, without indices.
        const float area = Cross(ground.Positions[i + 1] - a, ground.Positions[i + 2] - a).Y / 2;
        EXPECT_GT(area, 0) << "it faces upwards";
        whole += area;
        if (ground.Colors[i].R > 0.5f) painted += area;
    }
    EXPECT_NEAR(whole, 24 * 18, 0.5f) << "without gaps and without overlaps";
    // From x = -10 to 3 the path runs straight for 13. From 3 to 14 it climbs 5 in z over 17 in x,
    // so its length is 11 * 1.042 = 11.47. With a width of 4 that makes about 98.
    const float length = 13 + 11 * std::sqrt(1 + 25.f / 289);  // as far as it lies on the piece
    EXPECT_NEAR(painted, length * 4, 3);

    // Looks for cracks by comparing each edge with all corners. A corner that lies within an edge
    // when seen from above, away from its ends, must also have the edge's height there; otherwise
    // a gap opens between the triangles on both sides. The areas checked above make sure that no
    // edge has zero length from above.
    for (size_t i = 0; i < ground.Positions.size(); ++i) {
        const Vector3 start = ground.Positions[i];
        const Vector3 way = ground.Positions[i % 3 == 2 ? i - 2 : i + 1] - start;
        for (const Vector3 corner : ground.Positions) {
            const float share =
                ((corner.X - start.X) * way.X + (corner.Z - start.Z) * way.Z) / (way.X * way.X + way.Z * way.Z);
            const Vector3 off = corner - (start + way * share);
            if (share < 0.01f || share > 0.99f || std::hypot(off.X, off.Z) > 1e-4f) continue;
            EXPECT_NEAR(off.Y, 0, 0.001f) << "the sky shines through at " << corner.X << ", " << corner.Z;
        }
    }

    const Bounds bounds = Mesh::Make(ground)->LocalBounds();
    EXPECT_NEAR(bounds.Min().X, -10, 1e-4f);
    EXPECT_NEAR(bounds.Max().Z, 8, 1e-4f);
    // The bank's middle line at z = -12 is 2 away from the area's edge at z = -10. That is within
    // half its width of 3, so the full height is reached there.
    EXPECT_NEAR(bounds.Max().Y, 3, 1e-4f);
    EXPECT_NEAR(bounds.Min().Y, 0, plan.Roughness + 1e-4f);
}

TEST(Solids, RingsLieFlatWithTheirPictureOnceAround) {
    const Solid ring{.Shape = SolidKind::Ring, .Size = {4, 1, 4}, .Taper = 0.5f, .Sides = 32};
    // The boxes around the ring bring no picture coordinates to the test, but the list must still
    // match the positions one to one, or the ring's coordinates would slip to other corners.
    const MeshData mesh = BuildSolids({{}, ring, {}});
    ASSERT_EQ(mesh.Uvs.size(), mesh.Positions.size());
    EXPECT_EQ(BuildSolids({ring}).Uvs.size(), 32u * 6);
    float area = 0;
    // The first box takes 12 triangles of 3 positions, so the ring starts at 36. Its 32 sides have
    // two triangles each.
    for (size_t i = 36; i < 36 + 32 * 6; i += 3) {
        const Vector3 a = mesh.Positions[i];
        area += Cross(mesh.Positions[i + 1] - a, mesh.Positions[i + 2] - a).Y / 2;  // positive when seen from above
        // Size 4 gives an outer radius of 2 and a taper of 0.5 an inner one of 1. The second
        // picture coordinate runs from 0 inside to 1 outside.
        EXPECT_NEAR(a.Length(), Lerp(1, 2, mesh.Uvs[i].Y), 1e-4f);
    }
    EXPECT_NEAR(area, 3.14f * (4 - 1), 0.1f);
}

TEST(Meshes, AreCombinedPartByPart) {
    const Ptr<Mesh> box = Mesh::Make(BuildSolids({{}}));
    const Matrix4 aside = Matrix4::From({5, 0, 0}, Quaternion::Identity, {1, 2, 1});
    const Matrix4 mirrored = Matrix4::From({-5, 0, 0}, Quaternion::Identity, {-1, 1, 1});
    // The last two entries must be passed over: one has no mesh, the other names a part that the
    // box doesn't have. Two usable parts remain.
    const std::vector<MeshPart> parts{{box, 0, aside}, {box, 0, mirrored}, {nullptr, 0, {}}, {box, 1, {}}};

    const Ptr<Mesh> apart = CombineMeshes(parts, false, true);
    EXPECT_EQ(apart->PartCount(), 2);
    const Ptr<Mesh> merged = CombineMeshes(parts, true, true);
    EXPECT_EQ(merged->PartCount(), 1);
    // The stretched box has a volume of 2 and the mirrored one of 1. Mirroring reverses the
    // triangles, so without turning them back the sum would be 1.
    EXPECT_NEAR(Volume(merged->Data()), 3, 1e-3f);  // the mirrored one still faces outwards
    EXPECT_EQ(merged->LocalBounds().Center, Vector3(0, 0, 0));
    for (size_t i = 0; i < merged->Data().Positions.size(); ++i) {
        const Vector3 position = merged->Data().Positions[i];
        const Vector3 middle{position.X > 0 ? 5.0f : -5.0f, 0, 0};
        EXPECT_GT(Dot(merged->Data().Normals[i], position - middle), 0);
    }
    // With false as the last argument the matrices aren't applied. Both boxes then lie on the same
    // spot and the bounds are those of one.
    EXPECT_EQ(CombineMeshes(parts, true, false)->LocalBounds().Extents, box->LocalBounds().Extents);

    // With 36 positions for a box this makes 72,000, more than 16 bits can number, so the last
    // index shows whether larger ones are used.
    const std::vector<MeshPart> many(2000, {box, 0, aside});
    const Ptr<Mesh> large = CombineMeshes(many, true, true);
    EXPECT_EQ(large->Data().Positions.size(), 2000 * box->Data().Positions.size());
    EXPECT_GT(large->Data().Indices.back(), 65536u);
}

TEST(Meshes, BlendTowardsOtherMeasures) {
    TestWorld world;
    const auto mesh = New<Mesh>();
    // Broken has two solids where the mesh has one, so its corners can't be matched with it. It
    // must not disturb Tall, which keeps index 0.
    mesh->SetSolids({{.Size = {1, 1, 1}}}, {{"Tall", {{.Size = {1, 3, 1}}}}, {"Broken", {{}, {}}}});
    const auto renderer = world.Spawn<SkinnedRenderer>("Egg");
    renderer->SetMesh(mesh);
    // Half way from a half height of 0.5 to 1.5 is 1. The 150 set later goes beyond the target:
    // 0.5 + 1.5 * 1 = 2. The unknown index 9 is ignored.
    renderer->SetBlendShape(mesh->BlendShapeIndex("Tall"), 50);
    renderer->SetBlendShape(9, 50);
    EXPECT_NEAR(renderer->WorldBounds().Extents.Y, 1, 1e-5f);
    renderer->SetBlendShape(0, 150);
    const auto baked = New<Mesh>();
    renderer->Bake(*baked);
    EXPECT_NEAR(baked->LocalBounds().Extents.Y, 2, 1e-5f);
    EXPECT_NEAR(mesh->LocalBounds().Extents.Y, 0.5f, 1e-5f);
}

TEST(Images, KeepTheirSizeAndOrientation) {
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "images";
    std::filesystem::create_directories(folder);
    const auto file = folder / "Half.png";
    // Red below, half transparent blue above.
    std::vector<std::byte> pixels;
    for (int i = 0; i < 6; ++i) {
        for (const int part : i < 3 ? std::array{255, 0, 0, 255} : std::array{0, 0, 255, 128})
            pixels.push_back(std::byte(part));
    }
    ASSERT_TRUE(WritePng(file, 3, 2, pixels));
    std::ifstream stream(file, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(stream), {}};
    const Ptr<Texture> texture = DecodeImage(std::as_bytes(std::span(bytes)));
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Width(), 3);
    EXPECT_EQ(texture->ReadPixels(), pixels);
    // The first 40 bytes hold the PNG signature and the header chunk, 33 bytes together, but no
    // complete picture data. Decoding must give nothing, even though the size can already be read.
    EXPECT_FALSE(DecodeImage(std::as_bytes(std::span(bytes).first(40))));
    EXPECT_FALSE(DecodeImage({}));
    // The limit counts pixels: 3 * 2 = 6 is just allowed, 5 is not.
    EXPECT_EQ(ReadPicture(file, 6)->Pixels, pixels);
    EXPECT_FALSE(ReadPicture(file, 5)) << "larger than allowed";
    EXPECT_FALSE(WritePng(folder / "missing" / "x.png", 3, 2, pixels));

    // Each stream is a temporary that closes at the end of its statement, so the files are
    // complete before the store reads them.
    std::ofstream(folder / "Panel.svg") << "<svg xmlns='http://www.w3.org/2000/svg' width=\"40\" height=\"20\" "
                                           "data-border=\"4 5 6 7\" data-pivot=\"0 1\" data-pixels-per-unit=\"20\">"
                                           "<rect width='40' height='10' fill='#00ff00'/></svg>";
    std::ofstream(folder / "Leaf.svg") << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 512'>"
                                          "<path fill='currentColor' d='M0 0h512v512H0z'/></svg>";
    std::ofstream(folder / "Item.json") << R"({"type": "Sprite", "Drawing": "Leaf", "Color": "00FF00", "Tile": "FF0000",
                                               "Size": [50, 50]})";
    std::ofstream(folder / "Lost.json") << R"({"type": "Sprite", "Drawing": "Nowhere"})";
    AssetStore::Current().AddRoot(folder);
    const Ptr<Sprite> item = Assets::Load<Sprite>("Item");
    ASSERT_TRUE(item);
    // Takes shares of the width and height below 1, so the checks don't depend on how large the
    // picture is drawn.
    const auto itemAt = [&](float x, float y) {
        return item->Texture()->PixelAt(static_cast<int>(x * item->Texture()->Width()),
                                        static_cast<int>(y * item->Texture()->Height()));
    };
    EXPECT_EQ(itemAt(0.5f, 0.5f), Color(0, 1, 0, 1));   // the drawing, tinted
    EXPECT_EQ(itemAt(0.5f, 0.05f), Color(1, 0, 0, 1));  // the tile around it
    EXPECT_EQ(itemAt(0, 0).A, 0);                       // its round corners
    // A drawing that can't be found still gives a sprite, with the picture that stands for missing
    // ones.
    EXPECT_EQ(Assets::Load<Sprite>("Lost")->Texture(), Texture::Missing());

    const Ptr<Sprite> panel = Assets::Load<Sprite>("Panel");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->Size(), Vector2(40, 20));
    EXPECT_EQ(panel->Border(), Borders(4, 5, 6, 7));
    // At 20 pixels per unit the panel measures 2 by 1. Its pivot is the upper left corner, so the
    // middle lies 1 to the right and 0.5 below.
    EXPECT_EQ(panel->LocalBounds().Center, Vector3(1, -0.5f, 0));
    EXPECT_EQ(panel->LocalBounds().Extents, Vector3(1, 0.5f, 0));
    const Texture& drawn = *panel->Texture();
    // SVG counts y downwards, so the rectangle fills the upper half, while texture rows count from
    // below. That puts the green near the top row.
    EXPECT_EQ(drawn.PixelAt(20, drawn.Height() - 2), Color(0, 1, 0, 1));
    // Clear pixels have their neighbours' colour, or edges would turn dark.
    EXPECT_EQ(drawn.PixelAt(20, 1), Color(0, 1, 0, 0));
    AssetStore::Current().Clear();
}

}  // namespace engine
