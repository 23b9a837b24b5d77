/*
 * Checks that walkers keep clear of one another while their PathAgent leads them to a destination.
 * The fixture builds a floor with a corridor and scans it before an agent is spawned; the tests
 * then run frames and measure distances and sideways drift. They cover how two share the way by
 * priority, what standing and locked agents do, whether a crowd can be repeated exactly, and what
 * switching the components off does.
 */
#include "Ground.h"
#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/PathAgent.h"

namespace engine {
namespace {

constexpr float Radius = 0.3f;

class Avoidance : public testing::Test {
protected:
    // The boxes must stand before Begin, which scans the scene as it is at that moment. The walls
    // are centred on x = -2 and 2 and are 2 m thick, which leaves x = -1 to 1 free between them.
    Avoidance() {
        Field.AddBox({0, -0.5f, 0}, {60, 1, 60});
        Field.AddBox({-2, 1, 0}, {2, 3, 20});  // a corridor of 2 m
        Field.AddBox({2, 1, 0}, {2, 3, 20});
        Field.Begin();
    }
    Ref<AvoidanceAgent> Spawn(Vector3 position, Vector3 destination) {
        const auto agent = Field.World.Spawn<PathAgent>("Agent");
        agent->Owner().Transform().SetPosition(position);
        agent->SetDestination(destination);
        const auto avoidance = agent->Owner().Add<AvoidanceAgent>();
        avoidance->SetRadius(Radius);
        return avoidance;
    }
    static Vector3 PositionOf(const Ref<AvoidanceAgent>& agent) { return agent->Owner().Transform().Position(); }

    struct Passing {
        float Nearest = 100;
        float AsideA = 0;
        float AsideB = 0;
    };
    // Measures after each frame, 360 times for 6 seconds, so that a brief overlap halfway is
    // caught and not just the end state. Aside is the greatest distance from x = 0, the line on
    // which both set out.
    Passing LetPass(const Ref<AvoidanceAgent>& a, const Ref<AvoidanceAgent>& b, float seconds) {
        Passing passing;
        for (int i = 0; i < seconds * 60; ++i) {
            Field.World.Frame();
            passing.Nearest = std::min(passing.Nearest, Distance(PositionOf(a), PositionOf(b)));
            passing.AsideA = std::max(passing.AsideA, std::abs(PositionOf(a).X));
            passing.AsideB = std::max(passing.AsideB, std::abs(PositionOf(b).X));
        }
        return passing;
    }

    Ground Field;
};

TEST_F(Avoidance, TwoPassInACorridorAndShareByPriority) {
    struct Case {
        const char* What;
        float PriorityOfB;
        bool IsBLocked;
        float LeastAsideA, MostAsideB;
    };
    // Two bodies need 0.6 m between their centres, so what one does not give the other must. As
    // b's limit sinks from 0.4 to 0.25 to 0, the least that a has to give rises from 0.2 to 0.35
    // to 0.5.
    for (const Case& test : {Case{"equal", 0.5f, false, 0.2f, 0.4f}, Case{"b goes first", 1, false, 0.35f, 0.25f},
                             Case{"b is locked", 0.5f, true, 0.5f, 0}}) {
        SCOPED_TRACE(test.What);
        const auto a = Spawn({0, 0, -8}, {0, 0, 8});
        const auto b = Spawn({0, 0, 8}, {0, 0, -8});
        b->SetPriority(test.PriorityOfB);
        b->SetLocked(test.IsBLocked);
        const Passing passing = LetPass(a, b, 6);
        EXPECT_GT(passing.Nearest, 2 * Radius - 0.01f);
        EXPECT_GT(passing.AsideA, test.LeastAsideA);
        // A locked b has the limit 0 and must stay exactly on its line, so the limit itself has to
        // be allowed.
        EXPECT_LE(passing.AsideB, test.MostAsideB);
        EXPECT_LT(Distance(PositionOf(a), {0, 0, 8}), 0.1f);
        EXPECT_LT(Distance(PositionOf(b), {0, 0, -8}), 0.1f);
        // The three cases share one world; a pair left behind would stand in the way of the next.
        DestroyNow(a->Owner());
        DestroyNow(b->Owner());
    }
}

TEST_F(Avoidance, OneWhoStandsMakesRoomUnlessLocked) {
    // x = 20 is open floor, far from the corridor, and the walker's straight line leads right
    // through the one who stands.
    const auto standing = Spawn({20, 0, 0}, {20, 0, 0});
    const auto walking = Spawn({20, 0, -6}, {20, 0, 6});
    standing->Owner().Get<PathAgent>()->SetStopped(true);
    const Vector3 place = PositionOf(standing);
    float nearest = 100;
    bool hasAvoided = false;
    for (int i = 0; i < 240; ++i) {
        Field.World.Frame();
        nearest = std::min(nearest, Distance(PositionOf(walking), PositionOf(standing)));
        hasAvoided = hasAvoided || standing->IsAvoiding();
        // Making room shifts the position but does not count as walking, so the PathAgent keeps
        // reporting no velocity.
        EXPECT_EQ(standing->Owner().Get<PathAgent>()->Velocity(), Vector3::Zero);
    }
    EXPECT_GT(nearest, 2 * Radius - 0.01f);
    EXPECT_TRUE(hasAvoided);
    EXPECT_GT(Distance(PositionOf(standing), place), 0.1f);

    standing->SetLocked(true);
    const Vector3 lockedAt = PositionOf(standing);
    walking->Owner().Get<PathAgent>()->SetDestination({lockedAt.X, 0, -6});
    Field.World.Step(4);
    EXPECT_EQ(PositionOf(standing), lockedAt);
    EXPECT_LT(PositionOf(walking).Z, -5.9f);
}

TEST_F(Avoidance, TheSameStepsGiveTheSameCrowd) {
    // Builds a Ground of its own for each run, so nothing carries over from the first to the
    // second. The places are compared as exact floats, and the smallest difference in order or
    // timing would show.
    const auto run = [] {
        Ground ground;
        ground.AddBox({0, -0.5f, 0}, {40, 1, 40});
        for (int i = 0; i < 12; ++i) {
            // Four columns and three rows, 6 m apart: i = 5 gives x = 1 * 6 - 9 = -3 and z = 1 * 6
            // - 6 = 0.
            const auto box =
                ground.AddBox({static_cast<float>(i % 4 * 6 - 9), 1, static_cast<float>(i / 4 * 6 - 6)}, {2, 3, 3});
            box->Owner().Transform().SetEulerAngles({0, static_cast<float>(i) * 25, 0});
        }
        ground.Begin();
        std::vector<Ref<PathAgent>> agents;
        for (int i = 0; i < 30; ++i) {
            const auto agent = ground.World.Spawn<PathAgent>("Agent");
            const Vector3 place{static_cast<float>(i % 10 * 3 - 14), 0, static_cast<float>(i / 10 * 2 - 16)};
            agent->Owner().Transform().SetPosition(place);
            agent->Owner().Add<AvoidanceAgent>();
            agent->SetDestination({-place.X, 0, -place.Z});
            agents.push_back(agent);
        }
        ground.World.Step(6);
        std::vector<float> places;
        for (const auto& agent : agents) {
            const Vector3 place = agent->Owner().Transform().Position();
            places.insert(places.end(), {place.X, place.Y, place.Z});
        }
        return places;
    };
    EXPECT_EQ(run(), run());
}

TEST_F(Avoidance, HasAnAgentOnlyWhileBothAreOn) {
    const auto avoidance = Spawn({20, 0, 0}, {20, 0, 0});
    EXPECT_TRUE(avoidance->HasAgent());
    avoidance->Owner().Get<PathAgent>()->SetEnabled(false);
    EXPECT_FALSE(avoidance->HasAgent());
    // On again before the other goes off, so that the last check has a single cause. No frame runs
    // in between: HasAgent has to be right straight after each switch.
    avoidance->Owner().Get<PathAgent>()->SetEnabled(true);
    avoidance->SetEnabled(false);
    EXPECT_FALSE(avoidance->HasAgent());
}

}  // namespace
}  // namespace engine
