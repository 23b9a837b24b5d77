/*
 * Checks two choices made by distance from the hero: which open point an object is moved to, and
 * which target stands for a group. Both tests build a small tree from JSON and place the hero
 * first, as the distances are measured from there. The results are read from transforms, in the
 * second test anew at each question.
 */
#include "game/entities/character/HeroWorld.h"
#include "game/guidance/ObjectPositioner.h"
#include "game/loot/observers/SearchObservers.h"

namespace game {
namespace {

struct NearTheHero : HeroWorld {};

TEST_F(NearTheHero, AnObjectIsPutAtTheNearestPointThatIsOpen) {
    Hero->SetTo({0, 0, 0});
    // The point 1 m away is inactive and must be skipped, so near wins with about 10.2 m against
    // 20.
    const auto root = Game.Build(R"({ "components": [{ "type": "ObjectPositionerOnStartChecker" }], "children": [
        { "id": "thing", "name": "Thing", "position": [50, 0, 0], "scale": [3, 3, 3] },
        { "position": [1, 0, 0], "active": false,
          "components": [{ "type": "ObjectPositioner", "Point": "#thing", "ObjectToMove": "#thing" }] },
        { "id": "far", "position": [20, 0, 0],
          "components": [{ "type": "ObjectPositioner", "Point": "#far", "ObjectToMove": "#thing" }] },
        { "id": "near", "position": [-10, 0, 2], "rotation": [0, 90, 0],
          "components": [{ "type": "ObjectPositioner", "Point": "#near", "ObjectToMove": "#thing" }] }] })");
    Game.Frame();
    const Transform& thing = root->FindBelow("Thing")->Transform();
    EXPECT_LT(Distance(thing.Position(), Vector3(-10, 0, 2)), 0.01f);
    // The thing takes the point's turn and scale too: 90 degrees about Y faces +X, and 3 becomes
    // 1.
    EXPECT_GT(thing.Forward().X, 0.99f);
    EXPECT_EQ(thing.LocalScale(), Vector3::One);

    Hero->SetTo({18, 0, 0});
    // Far is now 2 m away. No frame runs, so the call itself must move the thing.
    Hero->OnCheckpointPositionSet();
    EXPECT_LT(Distance(thing.Position(), Vector3(20, 0, 0)), 0.01f);
}

struct Target final : Component, IWaypointTarget {
    bool IsThere = true;
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    bool IsAvailable() const override { return IsThere; }
};

TEST_F(NearTheHero, AGroupIsShownByItsNearestTargetThatIsLeft) {
    Hero->SetTo({0, 0, 0});
    const auto root =
        Game.Build(R"({ "position": [9, 0, 0], "components": [{ "type": "WayPointSimpleObserverById", "ID": "pack" }],
        "children": [{ "position": [-8, 0, 0] }, { "position": [-4, 0, 0] }] })");
    const auto observer = root->Get<WayPointSimpleObserverById>();
    const auto shown = [&observer] { return observer->GetTransform()->Position().X; };
    EXPECT_FLOAT_EQ(shown(), 9);
    // In the world the children stand at 9 - 8 = 1 and 9 - 4 = 5. With no target available the
    // observer falls back on its own place, 9.
    const Ref<Target> near = root->Children()[0]->Add<Target>();
    const Ref<Target> far = root->Children()[1]->Add<Target>();
    EXPECT_FLOAT_EQ(shown(), 1);
    near->IsThere = false;
    EXPECT_FLOAT_EQ(shown(), 5);
    far->IsThere = false;
    EXPECT_FLOAT_EQ(shown(), 9);
}

}  // namespace
}  // namespace game
