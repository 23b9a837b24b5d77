/*
 * Checks which ground counts as walkable by building small scenes, scanning them and asking the
 * navigation service for paths or nearest points. Colliders are added before Begin, since the scan
 * takes the scene as it then stands; later changes have to be announced through UpdateArea.
 * FindPath turns the service's delayed answer into a return value by running the world until it
 * arrives. The tests go from shapes and sizes over axes, meshes and tile borders to rescans in
 * pauses, in batches and across a change of scene.
 */
#include "Ground.h"
#include "engine/drawing/Mesh.h"

namespace engine {
namespace {

// Collects answers in a list so that "no answer yet" differs from "no path found", which is an
// answer too.
struct Listener : Object {
    void OnPath(const Path& path) { Answers.push_back(path); }
    std::vector<Path> Answers;
};

/// Asks and waits for the answer.
Path FindPath(Ground& ground, Vector3 from, Vector3 to) {
    const auto listener = New<Listener>();
    ground.Service->RequestPath(from, to, Bind<&Listener::OnPath>(listener.Get()));
    ground.World.StepUntil([&] { return !listener->Answers.empty(); });
    // Should StepUntil give up before the answer is in, at throws on the empty list and the test
    // fails here.
    return listener->Answers.at(0);
}

TEST(WalkableGround, FollowsShapesAndTheirSizes) {
    struct Case {
        const char* What;
        std::function<void(Ground&)> Build;  // something between the start at z = -5 and the end at z = 5
        bool IsOpen;
    };
    // For a width of 1.4 the walls are centred on x = -10.7 and 10.7, so their inner ends are at
    // -0.7 and 0.7. They reach past the 20 m floor, which leaves the door as the one way through.
    const auto wallWithDoor = [](float width) {
        return [width](Ground& ground) {
            ground.AddBox({-10 - width / 2, 1.5f, 0}, {20, 3, 1});
            ground.AddBox({10 + width / 2, 1.5f, 0}, {20, 3, 1});
        };
    };
    // The beam is 1 m thick and its centre half a metre higher than asked, so the underside is
    // exactly at the given height.
    const auto lintel = [](float height) {
        return [height](Ground& ground) { ground.AddBox({0, height + 0.5f, 0}, {40, 1, 1}); };
    };
    // The block begins at z = 0 and covers the end point, which then lies inside it at y = 0. That
    // is why only the horizontal distance is compared below.
    const auto step = [](float height) {
        return [height](Ground& ground) { ground.AddBox({0, height / 2, 5}, {40, height, 10}); };
    };
    // The slope hangs on the upper edge of the block, at y = 2 and z = 0.5. SetCenter moves the
    // plank back and down until the end of its upper face is the pivot, so it joins the block at
    // whatever angle. At 30 degrees it meets the floor 2 / tan 30 = 3.5 m before the edge, near z
    // = -3, still ahead of the start.
    const auto ramp = [](float degrees) {
        return [degrees](Ground& ground) {
            ground.AddBox({0, 1, 5.5f}, {40, 2, 10});
            const auto slope = ground.AddBox({0, 2, 0.5f}, {40, 0.2f, 20});
            slope->Owner().Transform().SetEulerAngles({-degrees, 0, 0});
            slope->SetCenter({0, -0.1f, -10});
        };
    };
    const auto row = [](std::function<Collider&(Ground&)> add) {
        return [add](Ground& ground) {
            // Twenty colliders a metre apart, from x = -9.5 to 9.5, stretch across the whole
            // floor, so there is no way round the row.
            for (int i = 0; i < 20; ++i) {
                add(ground).Owner().Transform().SetPosition({static_cast<float>(i) - 9.5f, 0.5f, 0});
            }
        };
    };
    const Case cases[] = {
        {"door of 1.4 m", wallWithDoor(1.4f), true},
        {"gap of 0.6 m", wallWithDoor(0.6f), false},
        {"lintel at 2 m", lintel(2), true},
        {"lintel at 1.6 m", lintel(1.6f), false},
        {"ramp of 30 degrees", ramp(30), true},
        {"ramp of 50 degrees", ramp(50), false},
        {"row of capsules",
         row([](Ground& ground) -> Collider& { return *ground.World.Spawn<CapsuleCollider>("Post"); }), false},
        {"row of balls", row([](Ground& ground) -> Collider& { return *ground.World.Spawn<SphereCollider>("Ball"); }),
         false},
        {"row of triggers", row([](Ground& ground) -> Collider& {
             const auto box = ground.World.Spawn<BoxCollider>("Zone");
             box->SetTrigger(true);
             return *box;
         }),
         true},
        {"row of characters", row([](Ground& ground) -> Collider& {
             const auto box = ground.World.Spawn<BoxCollider>("Hero");
             // Ground::Begin declares layer 0 alone as solid, so boxes on layer 3 must not block
             // the way.
             box->Owner().SetLayer(3);
             return *box;
         }),
         true},
        {"step of 0.3 m", step(0.3f), true},
        {"step of 0.6 m", step(0.6f), false},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.What);
        Ground ground;
        ground.AddBox({0, -0.5f, 0}, {20, 1, 20});
        test.Build(ground);
        ground.Begin({{0, 2, 0}, {10, 5, 10}});
        const Path path = FindPath(ground, {0, 0, -5}, {0, 0, 5});
        // Found is not enough: a path may also lead to the nearest point within reach, so its last
        // corner is compared with the goal.
        const bool isThrough = path.Found && HorizontalDistance(path.Corners.back(), {0, 0, 5}) < 0.1f;
        EXPECT_EQ(isThrough, test.IsOpen);
    }
}

/// A course without any symmetry: were one axis mirrored on the way in or out, the path would run into its walls.
TEST(WalkableGround, LiesWhereTheWorldHasIt) {
    Ground ground;
    // The floor spans x = -5 to 25, with its top at y = 1. The first wall leaves x = 15 to 25 open
    // and the second x = -5 to 5, so the path must swing right and then left.
    ground.AddBox({10, 0.5f, 20}, {30, 1, 40});
    ground.AddBox({5, 2, 12}, {20, 2, 2});   // open to the right
    ground.AddBox({15, 2, 24}, {20, 2, 2});  // open to the left
    ground.Begin({{10, 3, 20}, {15, 5, 20}});

    const Path path = FindPath(ground, {2, 1, 5}, {20, 1, 35});
    ASSERT_TRUE(path.Found);
    EXPECT_EQ(path.Corners.back(), Vector3(20, 1, 35));
    // Gives x at the first step that has reached z, which is where a path from z = 5 to 35 passes
    // the wall.
    const auto crossing = [&](float z) {
        for (const Vector3 step : path.Steps) {
            if (step.Z >= z) return step.X;
        }
        return 0.f;
    };
    EXPECT_GT(crossing(12), 15.2f);
    EXPECT_LT(crossing(24), 4.8f);
    for (const Vector3 step : path.Steps) EXPECT_NEAR(step.Y, 1, 0.01f);
}

/// A hill of triangles that look up only when their order is understood, also after mirroring.
TEST(WalkableGround, LiesOnTheSurfaceOfMeshes) {
    // The same formula builds the mesh and judges the answers. At its steepest it rises about 0.47
    // m per metre, some 25 degrees, less than the 30 degree ramp that is open above.
    const auto heightAt = [](float x, float z) { return 2 * std::sin(x / 5) + z / 4; };
    for (const float mirror : {1.f, -1.f}) {
        Ground ground;
        const auto hill = ground.World.Spawn<MeshCollider>("Hill");
        MeshData data;
        constexpr int Side = 41;
        for (int i = 0; i < Side * Side; ++i) {
            const Vector3 place{static_cast<float>(i % Side - 20), 0, static_cast<float>(i / Side - 20)};
            // For mirror = -1 the points are flipped here and flipped back by the scale of the
            // transform, so the hill in the world is the same both times.
            data.Positions.push_back({place.X * mirror, heightAt(place.X, place.Z), place.Z});
            // The last column and row only close the squares before them: 41 by 41 points make 40
            // by 40 squares.
            if (i % Side == Side - 1 || i / Side == Side - 1) continue;
            const auto corner = static_cast<uint32_t>(i);
            const uint32_t square[] = {corner, corner + Side, corner + Side + 1, corner, corner + Side + 1, corner + 1};
            // Flipping x turns the winding round, so the reversed order keeps the triangles facing
            // up in the mesh's own space. The negative scale turns it once more in the world,
            // which the scan has to allow for.
            if (mirror > 0) {
                data.Indices.insert(data.Indices.end(), std::begin(square), std::end(square));
            } else {
                data.Indices.insert(data.Indices.end(), std::rbegin(square), std::rend(square));
            }
        }
        hill->SetMesh(Mesh::Make(std::move(data)));
        hill->Owner().Transform().SetLocalScale({mirror, 1, 1});
        ground.Begin({{0, 0, 0}, {20, 20, 20}});
        float farthest = 0;
        // Steps of 1.7 m do not fall in with the 1 m grid, so points between the vertices are
        // measured too.
        for (float x = -18; x <= 18; x += 1.7f) {
            for (float z = -18; z <= 18; z += 1.7f) {
                const auto point = ground.Service->NearestWalkable({x, heightAt(x, z), z}, Closeness::FromAbove);
                ASSERT_TRUE(point);
                farthest = std::max(farthest, std::abs(point->Y - heightAt(x, z)));
            }
        }
        EXPECT_LT(farthest, 0.1f);
    }
}

/// Among trees there are many ways, and the ground is cut into tiles and polygons anew for each area.
TEST(WalkableGround, HasTheSameWaysWhereverItsTilesBegin) {
    // Boxes reach out to 16 at most, 14 plus half of 4, and each place has a coordinate of at
    // least 16, so none lies within a box.
    const Vector3 places[] = {{-17, 0, -17}, {17, 0, 16}, {-16, 0, 15}, {16, 0, -17}, {0, 0, 18}, {3, 0, -18}};
    std::vector<float> lengths;
    for (const Vector3 shift :
         {Vector3{}, {0.8f, 0, 0}, {2.4f, 0, 1.6f}, {3.2f, 0, 4.8f}, {4, 0, 3.2f}, {5.6f, 0, 4}}) {
        SCOPED_TRACE(testing::Message() << "begins " << shift.X << ", " << shift.Z << " earlier");
        Ground ground;
        ground.AddBox({0, -0.5f, 0}, {40, 1, 40});
        // Made anew with the same seed for each shift, so the boxes are the same and only the
        // tiles differ.
        Random random(4);
        for (int i = 0; i < 50; ++i) {
            const Vector3 place{random.Range(-14.f, 14.f), 1.5f, random.Range(-14.f, 14.f)};
            ground.AddBox(place, {random.Range(0.5f, 4.f), 3, random.Range(0.5f, 4.f)});
        }
        // Only the lower corner moves, and the tiles with it; floor and boxes stay where they are.
        ground.Begin(Bounds::Between(Vector3{-20, -1, -20} - shift, {20, 5, 20}));
        size_t way = 0;
        for (const Vector3 from : places) {
            for (const Vector3 to : places) {
                const float length = FindPath(ground, from, to).Length;
                // The first round, without a shift, fills the list, and the later rounds are
                // measured against it. This needs the same order of places in each round.
                if (way == lengths.size()) lengths.push_back(length);
                EXPECT_NEAR(length, lengths[way++], 0.5f) << from.X << ", " << from.Z << " to " << to.X << ", " << to.Z;
            }
        }
    }
}

TEST(WalkableGround, NearestPointStraightAndFromAbove) {
    Ground ground;
    ground.AddBox({0, -0.5f, 0}, {40, 1, 40});
    ground.AddBox({0, 3.25f, 0}, {40, 0.5f, 4});  // a bridge 3.5 m above the floor
    ground.Begin();
    // A missing point becomes -1, a height no surface has here, and so fails the comparison.
    const auto height = [&](Vector3 point, Closeness closeness) {
        return ground.Service->NearestWalkable(point, closeness).value_or(Vector3{0, -1, 0}).Y;
    };
    EXPECT_NEAR(height({0, 3, 0}, Closeness::Straight), 3.5f, 0.05f);
    EXPECT_NEAR(height({0, 3, 0}, Closeness::FromAbove), 3.5f, 0.05f);
    EXPECT_NEAR(height({0, 1, 0}, Closeness::FromAbove), 0, 0.05f);
    // Beside the bridge, whose edge is at z = 2. Its top is some 1.5 m away and the floor 3 m, so
    // Straight takes the bridge, while FromAbove takes the floor below.
    EXPECT_NEAR(height({0, 3, 3}, Closeness::Straight), 3.5f, 0.05f);
    EXPECT_NEAR(height({0, 3, 3}, Closeness::FromAbove), 0, 0.05f);

    // Walkable ground ends near x = 19.5, a little before the floor does. From 22 it is found 2.5
    // m away, but from 26 it is 6.5 m away and beyond the search.
    const auto edge = ground.Service->NearestWalkable({22, 0, 7});
    ASSERT_TRUE(edge);
    EXPECT_NEAR(edge->X, 19.5f, 0.3f);
    EXPECT_NEAR(edge->Z, 7, 0.01f);
    EXPECT_FALSE(ground.Service->NearestWalkable({26, 0, 7}));
}

TEST(WalkableGround, IsScannedAnewWhereAskedAlsoInAPause) {
    Ground ground;
    ground.AddBox({0, -0.5f, 0}, {4, 1, 40});
    const auto crate = ground.AddBox({0, 1, 0}, {4, 2, 2});
    ground.Begin();
    Clock::SetTimeScale(0);
    // The crate closes the 4 m floor from side to side. A goal just behind it still gets a path
    // that stops in front; the one at z = 10 is much farther from ground within reach and gets
    // none.
    EXPECT_LT(FindPath(ground, {0, 0, -10}, {0, 0, 3}).Corners.back().Z, 0);
    EXPECT_FALSE(FindPath(ground, {0, 0, -10}, {0, 0, 10}).Found);

    ground.Service->UpdateArea(crate->WorldBounds());
    Destroy(Ref<Object>(crate->Owner()));  // it lives on until the end of the frame
    // An update carried out at once would find the crate still standing, so it has to wait in the
    // queue.
    EXPECT_TRUE(ground.Service->HasQueuedUpdates());
    EXPECT_TRUE(ground.World.StepUntil(
        [&] { return !ground.Service->HasQueuedUpdates() && !ground.Service->IsUpdating(); }, 0.1f));
    const Path path = FindPath(ground, {0, 0, -10}, {0, 0, 10});
    EXPECT_TRUE(path.Found);
    EXPECT_NEAR(path.Length, 20, 0.01f);
}

TEST(WalkableGround, CollectsUpdatesUntilTheBatchEnds) {
    Ground ground;
    ground.AddBox({0, -0.5f, 0}, {60, 1, 60});
    ground.Begin();
    const auto isFree = [&](int i) {
        // Places lie 5 m apart from x = -20 to 25. The nearest point is the place itself only as
        // long as no box has been scanned there.
        const Vector3 place{static_cast<float>(i * 5 - 20), 0, 0};
        return HorizontalDistance(ground.Service->NearestWalkable(place).value(), place) < 0.1f;
    };
    ground.Service->SetBatching(true);
    for (int i = 0; i < 10; ++i) {
        const auto box = ground.AddBox({static_cast<float>(i * 5 - 20), 1, 0}, {2, 2, 2});
        ground.Service->UpdateArea(box->WorldBounds());
        ground.World.Frame();
        // Whether the update still waits or is under way is left open, but the new box must not
        // show in the ground before the batch ends.
        EXPECT_TRUE(ground.Service->HasQueuedUpdates() || ground.Service->IsUpdating());
        EXPECT_TRUE(isFree(i));
    }
    ground.Service->SetBatching(false);
    while (ground.Service->HasQueuedUpdates() || ground.Service->IsUpdating()) ground.World.Frame();
    for (int i = 0; i < 10; ++i) EXPECT_FALSE(isFree(i));
}

TEST(WalkableGround, WithoutAGraphNothingIsNearAndNothingWaits) {
    Ground ground;
    ground.AddBox({0, -0.5f, 0}, {20, 1, 20});
    const auto isIdle = [&] {
        // Without a graph the request must be dropped; if it were queued, whoever waits for the
        // queue to empty would wait for ever.
        ground.Service->UpdateArea({{0, 0, 0}, {5, 5, 5}});
        return !ground.Service->IsActive() && !ground.Service->NearestWalkable({0, 0, 0}) &&
               !ground.Service->HasQueuedUpdates() && !ground.Service->IsUpdating();
    };
    EXPECT_TRUE(isIdle());
    ground.Begin();
    EXPECT_TRUE(ground.Service->IsActive());
    ground.Service->SetBatching(true);  // the scene ends before its builder does
    ground.World.Enter("Next", [](Scene&) {});
    EXPECT_TRUE(isIdle());
    ground.Begin();
    // If batching had outlived the old scene, this update would still be queued after the frame.
    ground.Service->UpdateArea({{0, 0, 0}, {5, 5, 5}});
    ground.World.Frame();
    EXPECT_FALSE(ground.Service->HasQueuedUpdates());
}

}  // namespace
}  // namespace engine
