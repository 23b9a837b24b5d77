/*
 * Follows PathAgents through whole walks: getting a path, keeping to it, stopping, being pushed
 * and coping with ground that changes. The fixture lays the floor, and Spawn scans it for the
 * first agent unless the test has called Begin itself, so boxes meant for that first scan must be
 * added earlier. The tests then set destinations, run frames and read flags, velocity and
 * position. An agent's flags speak of the newest destination from the call on, even while its path
 * is still to come.
 */
#include "Ground.h"
#include "engine/navigation/PathAgent.h"
#include "engine/physics/RigidBody.h"

#include <random>

namespace engine {
namespace {

/// Runs code at two places of the frame.
struct Script : Component {
    void OnUpdate() override {
        if (Update) Update();
    }
    void OnLateUpdate() override {
        if (LateUpdate) LateUpdate();
    }
    std::function<void()> Update;
    std::function<void()> LateUpdate;
};

class PathAgents : public testing::Test {
protected:
    PathAgents() { Field.AddBox({0, -0.5f, 0}, {60, 1, 60}); }

    Ref<PathAgent> Spawn(Vector3 position = {}) {
        if (!Field.Service->IsActive()) Field.Begin();
        const auto agent = Field.World.Spawn<PathAgent>("Agent");
        agent->Owner().Transform().SetPosition(position);
        return agent;
    }
    static Vector3 PositionOf(const Ref<PathAgent>& agent) { return agent->Owner().Transform().Position(); }

    Ground Field;
};

TEST_F(PathAgents, TellsAboutTheNewestDestinationFromTheCallOn) {
    const auto agent = Spawn();
    // Joins the flags in a fixed order, so one comparison also shows which of them are off.
    const auto flags = [&] {
        return std::string(agent->HasPath() ? "path " : "") + (agent->PathPending() ? "pending " : "") +
               (agent->IsPathStale() ? "stale " : "") + (agent->ReachedEndOfPath() ? "end " : "") +
               (agent->ReachedDestination() ? "there " : "");
    };
    EXPECT_EQ(flags(), "");
    // Without a destination the distance is infinite; 0 would look like an arrival.
    EXPECT_TRUE(std::isinf(agent->RemainingDistance()));

    const auto script = Field.World.Spawn<Script>("Script");
    std::string late;
    script->Update = [&] {
        agent->SetDestination({0, 0, 10});
        EXPECT_EQ(flags(), "pending ");
        EXPECT_NEAR(agent->RemainingDistance(), 10, 0.01f);
        script->Update = nullptr;
    };
    // Looks again later in the same frame: the path asked for in Update must be there by
    // LateUpdate.
    script->LateUpdate = [&] { late = flags(); };
    Field.World.Frame();
    EXPECT_EQ(late, "path ");

    ASSERT_TRUE(Field.World.StepUntil([&] { return agent->ReachedEndOfPath(); }));
    // The end may count as reached before the agent rests, so it gets half a second to close in to
    // less than a millimetre.
    Field.World.Step(0.5f);
    EXPECT_EQ(flags(), "path end there ");
    EXPECT_LT(Distance(PositionOf(agent), {0, 0, 10}), 0.001f);
    EXPECT_EQ(agent->Velocity(), Vector3::Zero);

    agent->SetStopped(true);
    agent->SetDestination({0, 0, 13});
    // The old path stays until the new one comes, so the agent is stale and not pending. The end
    // of the old path no longer counts, and the distance is already that to the new place, 13 - 10
    // = 3.
    EXPECT_EQ(flags(), "path stale ");
    EXPECT_NEAR(agent->RemainingDistance(), 3, 0.01f);
    Field.World.Step(0.3f);
    EXPECT_EQ(flags(), "path ");
    agent->SetStopped(false);
    Field.World.Step(0.1f);
    EXPECT_GT(agent->Velocity().Length(), 1);

    // Switching off drops the path but keeps the destination, so switching on asks for a new path
    // without another call.
    agent->SetEnabled(false);
    EXPECT_EQ(flags(), "");
    agent->SetEnabled(true);
    EXPECT_EQ(flags(), "pending ");
    Field.World.Frame();
    EXPECT_EQ(flags(), "path ");
}

TEST_F(PathAgents, WalksToTheNearestReachablePoint) {
    Field.AddBox({0, 1, 10}, {3, 3, 3});
    const auto agent = Spawn();
    agent->SetDestination({0, 0, 10});
    ASSERT_TRUE(Field.World.StepUntil([&] { return agent->ReachedEndOfPath(); }));
    // The destination lies inside the rock, so the agent reaches the end of its path but not the
    // destination.
    EXPECT_FALSE(agent->ReachedDestination());
    const float toRock = HorizontalDistance(PositionOf(agent), {0, 0, 10});
    EXPECT_GT(toRock, 1.5f);
    EXPECT_LT(toRock, 2.5f);
}

TEST_F(PathAgents, ReachesAnIslandOnceThereIsABridge) {
    Field.AddBox({0, -0.5f, 52}, {10, 1, 4});
    // The floor ends at z = 30 and the island begins at z = 50, so the area is moved forward to
    // cover both.
    Field.Begin({{0, 2, 20}, {40, 7, 40}});
    const auto agent = Spawn({0, 0, 25});
    agent->SetDestination({0, 0, 52});
    Field.World.Step(1.5f);
    EXPECT_FALSE(agent->HasPath());
    // The request has been settled without a path, which is not the same as still waiting for one.
    EXPECT_FALSE(agent->PathPending());
    EXPECT_TRUE(std::isinf(agent->RemainingDistance()));

    // The bridge spans z = 29.5 to 50.5 and overlaps each shore by half a metre. The destination
    // is not set again: the agent has to try anew by itself.
    Field.Service->UpdateArea(Field.AddBox({0, -0.5f, 40}, {4, 1, 21})->WorldBounds());
    EXPECT_TRUE(Field.World.StepUntil([&] { return agent->ReachedDestination(); }, 12));
}

TEST_F(PathAgents, GoesOnFromWhereOthersPutIt) {
    const auto agent = Spawn();
    agent->SetDestination({0, 0, 20});
    Field.World.Step(1);
    Vector3 pushed = PositionOf(agent) + Vector3{0.5f, 0, 0};
    agent->Owner().Transform().SetPosition(pushed);
    Field.World.Frame();
    // The push must last. 0.07 m leaves room for the agent's own step in one frame, up to 0.07 *
    // 60 = 4.2 m/s.
    EXPECT_LT(Distance(PositionOf(agent), pushed), 0.07f);
    EXPECT_TRUE(agent->HasPath());

    // Off the ground, as a fence step does: no jump back, and no more speed than before.
    agent->Owner().Transform().SetPosition({29.9f, 0, 10});
    agent->SetDestination({20, 0, 10});
    Vector3 last = PositionOf(agent);
    for (int i = 0; i < 120; ++i) {
        Field.World.Frame();
        // Back to the ground at walking pace: in a sixtieth of a second the agent may cover no
        // more than MaxSpeed / 60.
        EXPECT_LE(HorizontalDistance(last, PositionOf(agent)), agent->MaxSpeed() / 60 + 1e-4f);
        last = PositionOf(agent);
    }
    EXPECT_LT(last.X, 25);

    agent->Teleport({-20, 0, -20});
    EXPECT_TRUE(agent->PathPending());
    Field.World.Frame();
    EXPECT_TRUE(agent->HasPath());
    EXPECT_LT(Distance(PositionOf(agent), {-20, 0, -20}), 0.1f);
    // The destination is still (20, 0, 10), so 40 m and 30 m along the axes make 50 m straight.
    EXPECT_NEAR(agent->RemainingDistance(), 50, 0.1f);

    agent->Owner().Transform().SetPosition({20, 0, -20});
    // Moved without Teleport, the agent has to notice by itself that its path starts elsewhere,
    // and gets two frames for it.
    Field.World.Frame();
    Field.World.Frame();
    EXPECT_NEAR(agent->RemainingDistance(), 30, 0.2f);
}

TEST_F(PathAgents, StandsWhileStoppedAndIsLeftAloneWhileItMayNotMove) {
    // The start is slightly above the floor, so pulling the agent down to the ground would show in
    // the exact comparisons.
    const auto agent = Spawn({1.1f, 0.013f, 0.3f});
    agent->SetDestination({0, 0, 20});
    agent->SetCanMove(false);
    const Vector3 before = PositionOf(agent);
    Field.World.Step(1);
    const Vector3 after = PositionOf(agent);
    EXPECT_TRUE(before.X == after.X && before.Y == after.Y && before.Z == after.Z);

    agent->SetCanMove(true);
    agent->SetStopped(true);
    for (int i = 0; i < 300; ++i) {
        // New paths keep coming in as the destination moves, and none of them may set a stopped
        // agent going, not even for one frame.
        agent->SetDestination({10, 0, static_cast<float>(i) / 30 - 20});
        Field.World.Frame();
        EXPECT_EQ(agent->Velocity(), Vector3::Zero);
    }
    EXPECT_EQ(PositionOf(agent), before);
    agent->SetStopped(false);
    EXPECT_TRUE(Field.World.StepUntil([&] { return agent->ReachedDestination(); }));
}

TEST_F(PathAgents, KeepsToItsSpeedAndRestsOnTheEnd) {
    const auto agent = Spawn();
    agent->SetEndReachedDistance(0.05f);
    agent->SetDestination({0, 0, 12});
    for (int i = 0; i < 300; ++i) {
        // The limit sinks by 0.02 a frame from 4 to 2, reached at frame 100, and the velocity must
        // obey it within the same frame.
        agent->SetMaxSpeed(std::max(2.f, 4 - static_cast<float>(i) / 50));
        Field.World.Frame();
        EXPECT_LE(agent->Velocity().Length(), agent->MaxSpeed() + 1e-4f);
    }
    ASSERT_TRUE(Field.World.StepUntil([&] { return agent->ReachedEndOfPath(); }));
    Field.World.Step(0.5f);
    EXPECT_TRUE(agent->ReachedDestination());

    // Long frames lead to the same place.
    agent->SetDestination({0, 0, 0});
    // At the limit of 2 the 12 m back take at least 6 seconds. One long frame has to cover them
    // and still end on the destination, not past it.
    Field.World.Frame(20);
    EXPECT_TRUE(agent->ReachedDestination());
}

TEST_F(PathAgents, KeepADynamicBodyFromGatheringSpeed) {
    const auto agent = Spawn();
    const auto body = agent->Owner().Add<RigidBody>();
    agent->SetDestination({0, 0, 20});
    for (int i = 0; i < 180; ++i) {
        Field.World.Frame();
        // Gravity pulls at the body in each step. Unless its fall is held back, ordinary gravity
        // passes this limit after about 0.05 seconds.
        EXPECT_GT(body->Velocity().Y, -0.5f);
        EXPECT_NEAR(PositionOf(agent).Y, 0, 0.05f);
    }
    EXPECT_GT(PositionOf(agent).Z, 9);
}

TEST_F(PathAgents, FollowAMovingTargetWithoutAPause) {
    Field.AddBox({0, 1, 0}, {12, 3, 1});
    std::vector<Ref<PathAgent>> agents;
    for (int i = 0; i < 60; ++i)
        agents.push_back(Spawn({static_cast<float>(i % 10) * 2 - 9, 0, static_cast<float>(i / 10) - 15}));
    std::map<int32_t, float> staleSince;
    for (int frame = 0; frame < 240; ++frame) {
        const float angle = static_cast<float>(frame) / 60;
        // The target circles at 15 m/s, so with a new destination in each frame the paths are out
        // of date almost as soon as they arrive.
        for (const auto& agent : agents) agent->SetDestination({15 * std::sin(angle), 0, 15 * std::cos(angle)});
        Field.World.Frame();
        for (const auto& agent : agents) {
            EXPECT_TRUE(agent->HasPath());
            EXPECT_FALSE(agent->PathPending());
            float& since = staleSince[agent->InstanceId()];
            if (!agent->IsPathStale()) since = Clock::Time();
            // A stale path is fine for a moment, but with sixty agents asking in each frame none
            // may wait half a second for its turn.
            EXPECT_LT(Clock::Time() - since, 0.5f);
        }
    }
    for (const auto& agent : agents) EXPECT_GT(agent->Velocity().Length(), 3);
}

TEST_F(PathAgents, NeverGetStuckInAClutteredBase) {
    std::mt19937 random(7);
    const auto place = [&] {
        // Runs from -28 to 27.99 in steps of a centimetre, 2 m inside the floor's edge: 1234 gives
        // 12.34 - 28 = -15.66.
        const auto coordinate = [&] { return static_cast<float>(random() % 5600) / 100 - 28; };
        return Vector3{coordinate(), 0, coordinate()};
    };
    for (int i = 0; i < 60; ++i) {
        const auto box = Field.AddBox(place(), {static_cast<float>(random() % 5 + 1), 6, 1.5f});
        box->Owner().Transform().SetEulerAngles({0, static_cast<float>(random() % 360), 0});
    }
    struct Walk {
        Ref<PathAgent> Agent;
        // The time by which the walk must be over; 0 means that there is none and a new
        // destination is due.
        float LatestEnd = 0;
    };
    std::vector<Walk> walks;
    for (int i = 0; i < 20; ++i) walks.push_back({Spawn(place())});

    int ends = 0;
    for (int frame = 0; frame < 3600; ++frame) {
        Transform& pushed = walks[random() % walks.size()].Agent->Owner().Transform();
        // One agent in every tenth frame is shoved by up to 28 * 0.02 = 0.56 m along each axis,
        // which may put it into a box.
        if (frame % 10 == 0) pushed.SetPosition(pushed.Position() + place() * 0.02f);
        for (Walk& walk : walks) {
            if (walk.LatestEnd == 0) {
                walk.Agent->SetDestination(place());
                walk.LatestEnd = Clock::Time() + 40;
            }
            // Ends the test at the first agent that is stuck, as going on would report it again in
            // each later frame.
            ASSERT_LT(Clock::Time(), walk.LatestEnd)
                << PositionOf(walk.Agent).X << ", " << PositionOf(walk.Agent).Z << " in frame " << frame;
            // This can be asked right after SetDestination, since the last arrival no longer
            // counts for the new destination.
            if (!walk.Agent->ReachedEndOfPath()) continue;
            walk.LatestEnd = 0;
            ++ends;
        }
        Field.World.Frame();
    }
    EXPECT_GT(ends, 60);
}

TEST_F(PathAgents, WalkThroughARescanOfTheirPath) {
    const auto agent = Spawn({0, 0, -15});
    agent->SetDestination({0, 0, 15});
    Field.World.Step(1);
    // The wall is put across a path already in use, so the agent is walking while the ground under
    // its path changes.
    Field.Service->UpdateArea(Field.AddBox({0, 1, 0}, {8, 3, 2})->WorldBounds());
    for (int i = 0; i < 30; ++i) {
        Field.World.Frame();
        EXPECT_TRUE(agent->HasPath());
        EXPECT_GT(agent->Velocity().Length(), 3);
    }
    ASSERT_TRUE(Field.World.StepUntil([&] { return PositionOf(agent).Z > -0.5f; }));
    // The wall covers x = -4 to 4 and z = -1 to 1, so at z = -0.5 the agent has to be beside it.
    EXPECT_GT(std::abs(PositionOf(agent).X), 4);
    EXPECT_TRUE(Field.World.StepUntil([&] { return agent->ReachedDestination(); }));
}

}  // namespace
}  // namespace engine
