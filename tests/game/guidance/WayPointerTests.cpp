/*
 * Checks the trail of marks that leads the hero to a target, from its laying on the ground to its
 * removal. The tests mostly steer the controller through TaskEvents::WayPoint events, step the
 * game, and judge by the WayPoint objects found in the scene. The hero starts at (-3, 0, 0), and
 * the expected counts follow from the length of the way.
 */
#include "game/entities/character/HeroWorld.h"
#include "game/guidance/WayPoint.h"
#include "game/guidance/WayPointerConfig.h"
#include "game/guidance/WayPointerController.h"

namespace game {
namespace {

using Commands = TaskEvents::WayPoint;

class WayPointer : public HeroWorld {
protected:
    WayPointer() : HeroWorld({}, "CameraCourse") { Hero->SetTo({-3, 0, 0}); }

    Ref<Transform> Target(Vector3 place) {
        const auto object = CreateObject("Target");
        object->Transform().SetPosition(place);
        return object->Transform();
    }
    void Lead(const Ref<Transform>& target) { EventHolder<Commands::OnStartLoop>::CallEvent({target}); }
    template <class Command>
    void Tell() {
        EventHolder<Command>::CallEvent({});
    }
    /// Those that are to be seen, in the order of the way.
    std::vector<Ref<WayPoint>> Marks() const {
        auto marks = FindAll<WayPoint>();
        // Distance from the hero stands for the order along the way, which holds while the way
        // leads steadily away from her.
        std::ranges::sort(marks, {}, [&](const Ref<WayPoint>& mark) {
            return Distance(mark->Owner().Transform().Position(), Place());
        });
        return marks;
    }
    /// Runs until a whole trail stands there.
    std::vector<Ref<WayPoint>> WaitForTrail(size_t count) {
        EXPECT_TRUE(Game.StepUntil([&] { return FindAll<WayPoint>().size() == count; }, 5)) << Marks().size();
        return Marks();
    }
};

TEST_F(WayPointer, LaysItsMarksOnTheGroundUpTheStairsTowardsTheTarget) {
    Lead(Target({9, 1.6f, 0}));
    // 12 m on the ground at 1.2 m each; the first and the last place stay free.
    const std::vector<Ref<WayPoint>> marks = WaitForTrail(9);
    for (const Ref<WayPoint>& mark : marks) {
        const Vector3 place = mark->Owner().Transform().Position();
        // The stairs begin at X 1.8 with 8 steps, each 0.35 deep and 0.2 high: X 3.2 gives 4 steps
        // and a height of 0.8, and from 4.6 on the ground stays at 1.6.
        const float ground = Clamp((place.X - 1.8f) / 0.35f, 0.f, 8.f) * 0.2f;
        EXPECT_NEAR(place.Y, ground, 0.35f) << place.X;
        EXPECT_NEAR(mark->Owner().Transform().Forward().Z, 0, 0.2f);
        EXPECT_GT(mark->Owner().Transform().Forward().X, 0.7f);
    }
}

TEST_F(WayPointer, LeadsAnewFromWhereTheHeroIsUntilItIsStopped) {
    Lead(Target({-3, 0, -12}));
    WaitForTrail(9);
    Hero->SetTo({-3, 0, -6});
    const WayPointerConfig& config = *GameConfig::Instance->WayPointer;
    // One whole round passes, so the next trail starts from the hero's new place: 6 m give 6 / 1.2
    // - 1 = 4 marks.
    Game.Step(config.ShowInDuration + config.ShowPauseDelay + config.ShowOutDuration + 0.1f);
    WaitForTrail(4);
    // Another target: the trail to the old one goes at once.
    Lead(Target({3, 0, -6}));
    Game.Step(0.3f);
    for (const Ref<WayPoint>& mark : Marks()) EXPECT_NEAR(mark->Owner().Transform().Position().Z, -6, 0.3f);
    Tell<Commands::OnStopLoop>();
    EXPECT_TRUE(Marks().empty());
    Game.Step(3);
    EXPECT_TRUE(Marks().empty());
}

TEST_F(WayPointer, StartsOnlyWhileItIsActivated) {
    int activated = 0;
    EventHolder<Commands::OnLoopActivated>::AddListener(Bind([&] { ++activated; }));
    const Ref<Transform> target = Target({-3, 0, -12});
    Lead(target);
    Game.Step(1);
    EXPECT_FALSE(Marks().empty());
    Tell<Commands::OnStopAndDeactivateLoop>();
    EXPECT_TRUE(Marks().empty());
    // This start is ignored; a new one is given after the activation below.
    Lead(target);
    Game.Step(1);
    EXPECT_TRUE(Marks().empty());
    Tell<Commands::OnActivateLoop>();
    EXPECT_EQ(activated, 1);
    Lead(target);
    Game.Step(1);
    EXPECT_FALSE(Marks().empty());
    Find<WayPointerController>()->Deactivate();
    EXPECT_TRUE(Marks().empty());
}

TEST_F(WayPointer, WaitsWhileThereIsNoWay) {
    int answers = 0;
    Find<WayPointerController>()->Model().OnPathCompleted.Add(Bind([&] { ++answers; }));
    const Ref<Transform> target = Target({0, 0, 200});
    Lead(target);
    Game.Step(2);
    EXPECT_TRUE(Marks().empty());
    EXPECT_GT(answers, 3);
    EXPECT_LT(answers, 10);        // it doesn't ask in every frame
    // A way without length must not end the loop: when the target moves on, a trail comes without
    // a new start.
    target->SetPosition(Place());  // she is there already
    Game.Step(2);
    target->SetPosition({-3, 0, -12});
    WaitForTrail(9);
}

TEST_F(WayPointer, EndsTheTrailWhereTheMarksRunOut) {
    const auto few = New<WaypointPoolData>();
    few->Spawnable = Assets::Load<WayPoint>("Guidance/WayPoint");
    few->DefaultCount = few->MaxCount = 3;
    AssetStore::Current().Put("Test/FewWayPoints", few);
    // The scene's own pointer has to go first, or it would answer the same events with its own
    // marks.
    Destroy(Ref<Object>(&Find<WayPointerController>()->Owner()));
    Game.Frame();
    Game.Build(R"({"prefab": "@Guidance/WayPointer",
        "set": {"marks/PointsContainerWayPointerView.Data": "@Test/FewWayPoints"}})");
    Game.Step(0.5f);
    Lead(Target({-3, 0, -12}));
    // The 12 m would take 9 marks, but the pool gives no more than 3.
    WaitForTrail(3);
    Game.Step(3);
    WaitForTrail(3);
}

}  // namespace
}  // namespace game
