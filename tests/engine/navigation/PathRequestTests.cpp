/*
 * Checks how the navigation service and a PathSeeker answer requests for a path. A test lays boxes
 * in a Ground, asks, and then runs frames, because answers come through a delegate in a later
 * frame and not from the call itself. A Listener collects them with their frame numbers, so
 * content, order, count and timing can be compared.
 */
#include "Ground.h"
#include "engine/navigation/PathSeeker.h"
#include "engine/time/ClockControl.h"

namespace engine {
namespace {

struct Listener : Object {
    void OnPath(const Path& path) {
        Answers.push_back(path);
        Frames.push_back(Clock::FrameCount());
    }
    std::vector<Path> Answers;
    std::vector<int> Frames;
};

class PathRequests : public testing::Test {
protected:
    PathRequests() {
        // The top face lies at y = 0 and reaches 20 m from the centre along x and z.
        Field.AddBox({0, -0.5f, 0}, {40, 1, 40});
        Field.Begin();
    }
    Delegate<void(const Path&)> Answer() { return Bind<&Listener::OnPath>(Caller.Get()); }

    Ground Field;
    // Members go in reverse order, so this one goes before Field, which may still hold an open
    // request: the test that asks from its own answer leaves one.
    Ptr<Listener> Caller = New<Listener>();
};

TEST_F(PathRequests, AStraightWayHasTwoCornersAndAStepForEachMetre) {
    Field.Service->RequestPath({-5.03f, 0, 2}, {4.97f, 0, 2}, Answer());
    EXPECT_TRUE(Caller->Answers.empty());
    const int frame = Clock::FrameCount();
    Field.World.Step(0.1f);
    ASSERT_EQ(Caller->Answers.size(), 1u);
    EXPECT_EQ(Caller->Frames[0], frame + 1);

    const Path& path = Caller->Answers[0];
    EXPECT_TRUE(path.Found);
    EXPECT_EQ(path.Corners.size(), 2u);
    // Ten metres with gaps of at most 1.01 m need ten gaps, so eleven points with both ends.
    EXPECT_GE(path.Steps.size(), 11u);
    EXPECT_NEAR(path.Length, 10, 1e-3f);
    EXPECT_EQ(path.Steps.front(), path.Corners.front());
    EXPECT_EQ(path.Steps.back(), path.Corners.back());
    for (size_t i = 1; i < path.Steps.size(); ++i) EXPECT_LE(Distance(path.Steps[i - 1], path.Steps[i]), 1.01f);
}

TEST(PathAlongAWall, IsFoundWhereItHardlyTurns) {
    Ground field;
    field.AddBox({0, -0.5f, 28}, {60, 1, 80});
    struct Piece {
        Vector3 Center;
        float Turn;
        Vector3 Size;
    };
    // Neighbours overlap and the outer two reach the floor's edges, which leaves one gap. Turns
    // left aside, the fourth piece ends near x = 6.08 + 3.46 = 9.5 and the fifth starts near 18.95
    // - 3.53 = 15.4. Starts from x = -28 to 7 therefore have to follow the slightly turned walls.
    for (const Piece& each : {Piece{{-24.5f, 1.3f, 18.8f}, 6.23f, {11.87f, 2.8f, 4.8f}},
                              Piece{{-13.5f, 1.3f, 18.85f}, -6.74f, {11.88f, 2.8f, 4.8f}},
                              Piece{{-2.5f, 1.3f, 19}, 5.19f, {11.85f, 2.8f, 4.8f}},
                              Piece{{6.08f, 1.3f, 18.41f}, -4.81f, {6.92f, 2.8f, 5.5f}},
                              Piece{{18.95f, 1.3f, 17.87f}, 12.46f, {7.05f, 2.8f, 4.8f}},
                              Piece{{26.5f, 1.3f, 16.3f}, 11.31f, {9.98f, 2.8f, 4.8f}}}) {
        const auto wall = field.AddBox(each.Center, each.Size);
        wall->Owner().Transform().SetRotation(AngleAxis(each.Turn, Vector3::Up));
    }
    // Centre and half extents: 28 - 40 and 28 + 40 give z from -12 to 68, the floor's own range.
    field.Begin({{0, 0.75f, 28}, {30, 1.25f, 40}});
    const auto caller = New<Listener>();
    for (float x = -28; x < 8; ++x) {
        field.Service->RequestPath({x, 0, 13}, {0, 0, 26}, Bind<&Listener::OnPath>(caller.Get()));
    }
    for (int i = 0; i < 40; ++i) field.World.Frame();
    ASSERT_EQ(caller->Answers.size(), 36u);
    for (const Path& path : caller->Answers) EXPECT_TRUE(path.Found);
}

TEST_F(PathRequests, FromAndToEqualIsFoundAndTooFarOffIsNot) {
    Field.Service->RequestPath({3, 0, 2}, {3, 0, 2}, Answer());
    // x = 30 is 10 m past the floor's edge; the request still gets its answer, an empty one.
    Field.Service->RequestPath({3, 0, 2}, {30, 0, 2}, Answer());
    Field.World.Step(0.1f);
    ASSERT_EQ(Caller->Answers.size(), 2u);
    EXPECT_TRUE(Caller->Answers[0].Found);
    EXPECT_EQ(Caller->Answers[0].Length, 0);
    EXPECT_FALSE(Caller->Answers[1].Found);
    EXPECT_TRUE(Caller->Answers[1].Corners.empty());
    EXPECT_TRUE(Caller->Answers[1].Steps.empty());
}

TEST_F(PathRequests, AskingAgainFromTheAnswerGoesOnInTheNextFrame) {
    int answers = 0;
    int depth = 0;
    int deepest = 0;
    // A std::function, since the lambda has to call itself. If a request made inside an answer
    // were served on the spot, depth would reach 2; it waits for the next frame instead, which
    // gives 20 answers in 20 frames.
    std::function<void()> ask = [&] {
        Field.Service->RequestPath({0, 0, 0}, {5, 0, 0}, Bind(Caller.Get(), [&](const Path&) {
                                       deepest = std::max(deepest, ++depth);
                                       ++answers;
                                       ask();
                                       --depth;
                                   }));
    };
    ask();
    for (int i = 0; i < 20; ++i) Field.World.Frame();
    EXPECT_EQ(answers, 20);
    EXPECT_EQ(deepest, 1);
}

TEST_F(PathRequests, AreAnsweredOnceWhenTheSceneGoes) {
    auto doomed = New<Listener>();
    Field.Service->RequestPath({0, 0, 0}, {5, 0, 0}, Answer());
    Field.Service->RequestPath({0, 0, 0}, {5, 0, 0}, Bind<&Listener::OnPath>(doomed.Get()));
    Field.Service->RequestPath({0, 0, 0}, {5, 0, 0}, Answer());
    doomed = nullptr;
    // Three requests are open here. Caller's two must end as not found, although the service lives
    // on and the next scene brings its own graph; the third has lost its listener.
    Field.World.Enter("Next", [](Scene& scene) {  // there the way would be open again
        const auto object = New<SceneObject>("Graph");
        const auto graph = object->Add<NavigationGraph>();
        graph->SetArea({{0, 0, 0}, {20, 5, 20}});
        graph->SetSolid(LayerMask::All);
        scene.Add(object);
    });
    EXPECT_TRUE(Field.Service->IsActive());
    Field.World.Step(0.2f);
    ASSERT_EQ(Caller->Answers.size(), 2u);
    EXPECT_FALSE(Caller->Answers[0].Found);
    EXPECT_FALSE(Caller->Answers[1].Found);
}

TEST_F(PathRequests, TakeTurnsWhenThereAreMoreThanAFrameCanServe) {
    // This wall comes after Begin, so the graph has to be told to look at the area again.
    Field.AddBox({0, 1, 0}, {30, 3, 1});
    Field.Service->UpdateArea({{0, 1, 0}, {20, 3, 1}});
    Field.World.Frame();
    detail::ClockControl::UseVirtualTime(false);
    constexpr int Count = 1000;
    for (int i = 0; i < Count; ++i) {
        const float x = static_cast<float>(i) / Count * 30 - 15;
        Field.Service->RequestPath({x, 0, -10}, {-x, 0, 10}, Answer());
    }
    Field.World.Frame();
    EXPECT_LT(Caller->Answers.size(), static_cast<size_t>(Count));
    for (int i = 0; i < Count && Caller->Answers.size() < Count; ++i) Field.World.Frame();
    // The switch is static, so it goes back before the ASSERT, which could leave the test early.
    detail::ClockControl::UseVirtualTime(true);

    ASSERT_EQ(Caller->Answers.size(), static_cast<size_t>(Count));
    for (int i = 0; i < Count; ++i) {
        // Starts lie 30 / 1000 = 0.03 m apart and the tolerance is 0.01, so an answer out of turn
        // would show.
        EXPECT_NEAR(Caller->Answers[i].Corners.at(0).X, static_cast<float>(i) / Count * 30 - 15, 0.01f);
    }
}

TEST_F(PathRequests, ASeekerAnswersOnlyItsNewestRequest) {
    const auto seeker = Field.World.Spawn<PathSeeker>("Seeker");
    seeker->Seek({0, 0, 0}, {5, 0, 0}, Answer());
    seeker->Seek({0, 0, 0}, {8, 0, 0}, Answer());
    Field.World.Step(0.1f);
    ASSERT_EQ(Caller->Answers.size(), 1u);
    EXPECT_NEAR(Caller->Answers[0].Length, 8, 0.01f);

    seeker->Seek({0, 0, 0}, {5, 0, 0}, Answer());
    // Disabling drops the open request without an answer, not even one that says not found.
    seeker->SetEnabled(false);
    Field.World.Step(0.1f);
    EXPECT_EQ(Caller->Answers.size(), 1u);
}

}  // namespace
}  // namespace engine
