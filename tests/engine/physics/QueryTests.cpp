/*
 * Checks rays, sphere overlaps and closest points against shapes whose distances can be worked out
 * by hand. Two helpers turn the results into lists of names, so that a single comparison covers
 * both what was found and in which order. The tests here never step the world: a query has to see
 * the scene as it stands at the moment of the call.
 */
#include "engine/drawing/Mesh.h"
#include "engine/physics/PhysicsWorld.h"

namespace engine {
namespace {

using testing::ElementsAre;

class Queries : public PhysicsWorld {
protected:
    // Names what the ray hits, in the order the query reports it. The buffer has room for eight,
    // and entries from count on are not read.
    std::vector<std::string> Along(Vector3 origin, Vector3 direction, float length = 100,
                                   Triggers triggers = Triggers::Include) {
        std::array<RayHit, 8> hits;
        const int count = Engine->RaycastAll(origin, direction, length, LayerMask::All, hits, triggers);
        std::vector<std::string> names;
        for (int i = 0; i < count; ++i) names.push_back(hits[i].Target->Owner().Name());
        return names;
    }
    std::vector<std::string> Around(Vector3 center, float radius, Triggers triggers = Triggers::Include) {
        // Starts with a null entry that the query has to replace. If it appended its results
        // instead, the loop below would follow the null reference.
        std::vector<Ref<Collider>> found{nullptr};
        Engine->OverlapSphere(center, radius, LayerMask::All, found, triggers);
        std::vector<std::string> names;
        for (const Ref<Collider>& collider : found) names.push_back(collider->Owner().Name());
        return names;
    }
};

TEST_F(Queries, FindByRayNearestFirst) {
    // The boxes are one unit deep, so the ray enters them at 3.5, 5.5 and 7.5.
    MakeBox("far", {0, 0, 8});
    MakeBox("near", {0, 0, 4})->Owner().SetLayer(5);
    MakeBox("zone", {0, 0, 6})->SetTrigger(true);
    // The length of the direction must not matter, be it tiny or so large that its square
    // overflows a float.
    EXPECT_THAT(Along({0, 0, 0}, {0, 0, 0.01f}), ElementsAre("near", "zone", "far"));
    EXPECT_THAT(Along({0, 0, 0}, {0, 0, 1e30f}, 100, Triggers::Ignore), ElementsAre("near", "far"));
    // Ends at 5, before the zone begins at 5.5.
    EXPECT_THAT(Along({0, 0, 0}, {0, 0, 1}, 5), ElementsAre("near"));
    EXPECT_THAT(Along({0, 0, 0}, {0, 0, 1}, std::numeric_limits<float>::infinity()),
                ElementsAre("near", "zone", "far"));

    // The mask leaves out the near box on layer 5 and the last argument the zone. The distance is
    // 7.5 in world units although the direction is 9 long.
    const RayHit hit = Engine->Raycast({0.2f, 0, 0}, {0, 0, 9}, 10, LayerMask::Of(0), Triggers::Ignore).value();
    EXPECT_EQ(hit.Target->Owner().Name(), "far");
    EXPECT_NEAR_VECTOR(hit.Point, (Vector3{0.2f, 0, 7.5f}), 1e-5f);
    EXPECT_NEAR(hit.Distance, 7.5f, 1e-5f);

    const float nan = std::numeric_limits<float>::quiet_NaN();
    // Rays without a usable length or direction find nothing, and neither does an empty mask.
    EXPECT_TRUE(Along({0, 0, 0}, {0, 0, 1}, 0).empty());
    EXPECT_TRUE(Along({0, 0, 0}, {0, 0, 1}, nan).empty());
    EXPECT_TRUE(Along({0, 0, 0}, {0, 0, 0}).empty());
    EXPECT_TRUE(Along({0, 0, 0}, {nan, 0, 1}).empty());
    EXPECT_FALSE(Engine->Raycast({0, 0, 0}, {0, 0, 1}, 100, LayerMask::None));
}

TEST_F(Queries, HitEachShapeWhereItIsAndNoneThatTheyStartIn) {
    const auto square = Mesh::Make(
        {.Positions = {{-1, 0, -1}, {1, 0, -1}, {1, 0, 1}, {-1, 0, 1}}, .Indices = {0, 2, 1, 0, 3, 2}});  // faces up
    struct Case {
        std::string Name;
        std::function<void(SceneObject&)> Add;
        // Height of the surface in the world, after the scale of 2. The box reaches (1 + 0.5) * 2
        // = 3, the ball 0.75 * 2 = 1.5, the capsule 3 / 2 * 2 = 3.
        float Top;
    };
    const Case cases[]{
        {"box", [](SceneObject& object) { object.Add<BoxCollider>()->SetCenter({0, 1, 0}); }, 3},
        {"ball", [](SceneObject& object) { object.Add<SphereCollider>()->SetRadius(0.75f); }, 1.5f},
        {"capsule", [](SceneObject& object) { object.Add<CapsuleCollider>()->SetHeight(3); }, 3},
        {"mesh", [&](SceneObject& object) { object.Add<MeshCollider>()->SetMesh(square); }, 0},
        {"hull",
         [&](SceneObject& object) {
             object.Add<MeshCollider>()->SetMesh(square);
             object.Get<MeshCollider>()->SetConvex(true);
         },
         0},
    };
    // Reaches from -50 to 50 along x, so it is not below the shapes at 500. It serves the hero at
    // the end.
    MakeBox("ground", {0, -20, 0}, {100, 1, 100});
    for (const Case& each : cases) {
        const auto object = Make(each.Name, {500, 0, 30});
        object->Transform().SetLocalScale({2, 2, 2});
        object->Transform().SetEulerAngles({0, 40, 0});
        each.Add(*object);
        // Slightly off the centre, where the ball is a little lower than its top: sqrt(1.5² -
        // 0.02) is about 1.493, well within the tolerance.
        const auto hit = Engine->Raycast({500.1f, 9, 30.1f}, {0, -1, 0}, 100, LayerMask::All);
        ASSERT_TRUE(hit) << each.Name;
        EXPECT_NEAR(9 - hit->Distance, each.Top, 0.03f) << each.Name;
        // Starts 0.1 below the top: inside the solid shapes, and behind the face of the flat ones.
        EXPECT_THAT(Along({500, each.Top - 0.1f, 30}, {0, -1, 0}), ElementsAre()) << each.Name;
        EXPECT_THAT(Along({500.1f, 9, 30.1f}, {0, 1, 0}), ElementsAre()) << each.Name;
        // The next shape takes the same place, so this one has to be gone at once.
        DestroyNow(*object);
    }
    const auto hero = Make("hero", {0, 0, 0});
    hero->Add<CapsuleCollider>();
    // The ray starts inside the hero's capsule, passes it over and still finds what lies beyond.
    EXPECT_THAT(Along({0, 0, 0}, {0, -1, 0}), ElementsAre("ground"));
}

TEST_F(Queries, FindAroundAPointByTheirBoundsAndTheirShape) {
    // 7 and 40 share no factor, so the 40 balls get 40 different distances, from 2 to 5.9, in an
    // order unlike that of their creation.
    for (int i = 0; i < 40; ++i) MakeBall(std::to_string(i), {0, 0, 2 + 0.1f * static_cast<float>((i * 7) % 40)});
    std::array<Ref<Collider>, 32> found;
    // Marks the two places behind the span handed to the query, to show that it does not write
    // past the end.
    const auto untouched = found[30] = found[31] = Ref<Collider>(MakeBox("other", {50, 0, 0}));
    // All 40 balls are in reach but 30 fit, so the nearest 30 have to be picked, not the first
    // ones met.
    EXPECT_EQ(Engine->OverlapSphere({0, 0, 0}, 6, LayerMask::All, std::span(found).first(30)), 30);
    // Undoes the shuffle: the ball at place i must be the one with distance rank i.
    for (int i = 0; i < 30; ++i) EXPECT_EQ((std::stoi(found[i]->Owner().Name()) * 7) % 40, i);
    EXPECT_EQ(found[30], untouched);

    // Equally near, all within the bounds: the older first. A corner of bounds is not yet the shape.
    const auto second = MakeBall("b", {20, 0, 0}), first = MakeBall("a", {20, 0, 0});
    const auto zone = MakeBall("zone", {20, 0, 0});
    zone->SetTrigger(true);
    EXPECT_THAT(Around({20, 0, 0}, 0), ElementsAre("b", "a", "zone"));
    EXPECT_THAT(Around({20, 0, 0}, 1, Triggers::Ignore), ElementsAre("b", "a"));
    // Within the bounds, which reach 0.5 along each axis, but sqrt(3) * 0.45 = 0.78 from the
    // centre, more than the two radii of 0.5 and 0.1 together.
    EXPECT_THAT(Around({20.45f, 0.45f, 0.45f}, 0.1f), ElementsAre());
    EXPECT_THAT(Around({20, 0, 0}, -1), ElementsAre());
}

TEST_F(Queries, SeeWhatTheSameCallChanged) {
    const auto ball = MakeBall("ball", {0, 0, 0});
    const auto parent = Make("parent", {0, 0, 0});
    ball->Owner().SetParent(parent, KeepWorld::Yes);
    EXPECT_THAT(Around({0, 0, 0}, 1), ElementsAre("ball"));
    // Change takes the ball out of the query's reach and Back returns it. Destruction comes last,
    // as it has no way back.
    struct Case {
        std::string Name;
        std::function<void()> Change, Back;
    };
    const Case cases[]{
        {"parent moved", [&] { parent->Transform().SetPosition({9, 0, 0}); },
         [&] { parent->Transform().SetPosition({}); }},
        {"centre", [&] { ball->SetCenter({9, 0, 0}); }, [&] { ball->SetCenter({}); }},
        {"disabled", [&] { ball->SetEnabled(false); }, [&] { ball->SetEnabled(true); }},
        {"inactive", [&] { parent->SetActive(false); }, [&] { parent->SetActive(true); }},
        {"destroyed", [&] { Destroy(ball); }, [&] {}},
    };
    for (const Case& each : cases) {
        each.Change();
        // Asked straight after the change, with no frame between.
        EXPECT_THAT(Around({0, 0, 0}, 1), ElementsAre()) << each.Name;
        each.Back();
        if (each.Name != "destroyed") EXPECT_THAT(Around({0, 0, 0}, 1), ElementsAre("ball")) << each.Name;
    }
}

TEST_F(Queries, KnowAColliderThatIsOffOrNewByItsOwnPlace) {
    const auto box = Make("box", {3, 0, 0})->Add<BoxCollider>();
    box->SetSize({4, 2, 1});
    // Switched off before it is turned, so the answers below must follow the transform of a
    // collider that is not taking part.
    box->SetEnabled(false);
    box->Owner().Transform().SetEulerAngles({0, 90, 0});
    // A quarter turn about y swaps the half sizes 2 and 0.5. Around x = 3 the box now spans 2.5 to
    // 3.5, which gives the closest point 3.5 below.
    EXPECT_NEAR_VECTOR(box->WorldBounds().Extents, (Vector3{0.5f, 1, 2}), 1e-5f);
    EXPECT_NEAR_VECTOR(box->ClosestPoint({9, 0, 1}), (Vector3{3.5f, 0, 1}), 1e-5f);
    // A point inside is its own closest point.
    EXPECT_EQ(box->ClosestPoint({3, 0.1f, 0}), (Vector3{3, 0.1f, 0}));
    const auto ball = MakeBall("ball", {0, 0, 0}, 1);
    // (3, 4, 0) is 5 away, so the surface point is (3/5, 4/5, 0). The bounds are a cube and give
    // their edge at (1, 1, 0) instead.
    EXPECT_NEAR_VECTOR(ball->ClosestPoint({3, 4, 0}), (Vector3{0.6f, 0.8f, 0}), 1e-5f);
    EXPECT_NEAR_VECTOR(ball->ClosestPointOnBounds({3, 4, 0}), (Vector3{1, 1, 0}), 1e-5f);
}

}  // namespace
}  // namespace engine
