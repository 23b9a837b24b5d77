/*
 * Plays clips on a ClipPlayer and mixed parts on a Timeline, and checks the poses, the active
 * objects and the calls a Listener has heard. Poses are linear in time, so an angle tells the time
 * that was reached. Listener::Heard isn't emptied between checks: each expected string holds the
 * calls since the test began. Single long frames are used to pass several events at once, and
 * SetTime to get somewhere without passing them.
 */
#include "AnimationFixture.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Timeline.h"

namespace engine {
namespace {

class ClipPlayerTest : public AnimationFixture {
protected:
    ClipPlayerTest() {
        Gate = World.Spawn<Listener>("Gate");
        Door = AddNode("Door", Ref(Gate->Owner()));
        Player = Gate->Owner().Add<ClipPlayer>();
        // Opens from 0 to 80 degrees in one second, with a call half way and another at the very
        // end.
        Player->SetDefaultClip(Single("Open", 1, {Turn("Door", {{0, 0}, {1, 80}})},
                                      {{.At = 0.5f, .Call = "Open"}, {.At = 1, .Call = "End"}}));
    }
    Ref<Listener> Gate;
    Ref<SceneObject> Door;
    Ref<ClipPlayer> Player;
};

TEST_F(ClipPlayerTest, TurnsBackHalfWayAndRestsWhereItEnds) {
    Player->Play();
    World.Frame(0.6);
    EXPECT_NEAR(Pitch(Door), 48, 0.1);
    Player->FirstState()->Speed = -1;
    // Back from 0.6 to 0.3, over the call at 0.5 a second time. The door is at 80 * 0.3 = 24
    // degrees, and the call at 1 is never reached.
    World.Frame(0.3);
    EXPECT_NEAR(Pitch(Door), 24, 0.1);
    World.Frame(1);
    EXPECT_FALSE(Player->FirstState()->Enabled);
    EXPECT_FLOAT_EQ(Player->FirstState()->Time, 0);
    EXPECT_EQ(Gate->Heard, "open open") << "passed on both ways";

    // The state keeps its speed when it has ended, so it is set forward again before the next
    // Play.
    Player->FirstState()->Speed = 1;
    for (int i = 0; i < 2; ++i) {
        Player->Play();
        World.Frame(0.25);
        EXPECT_NEAR(Pitch(Door), 20, 0.1) << "from the beginning, also the second time";
        World.Frame(1);
        EXPECT_NEAR(Pitch(Door), 80, 0.1);
    }
}

TEST_F(ClipPlayerTest, ShowsAnEndThatNobodyWatched) {
    Player->Play("Open");
    // Sets the time without playing up to it: Sample shows the last pose, but neither of the two
    // calls is made. The pose outlasts Stop and the disabling.
    Player->State("Open")->SetNormalizedTime(1);
    Player->Sample();
    Player->Stop();
    Player->SetEnabled(false);
    World.Frame(1);
    EXPECT_NEAR(Pitch(Door), 80, 0.1);
    EXPECT_EQ(Gate->Heard, "");
    EXPECT_EQ(Player->State("Close"), nullptr);
    // There is no such clip; this must pass without harm.
    Player->Play("Close");
    Player->Sample();
}

class TimelineTest : public AnimationFixture {
protected:
    TimelineTest() {
        Unit = World.Spawn<Listener>("Unit");
        Arm = AddNode("Arm", Ref(Unit->Owner()));
        Close = CreateObject("CloseUp");
        Wide = CreateObject("WideView");
        Story = World.Spawn<Timeline>("Story");
        Story->Add(
            TimelineClip{.At = 1,
                         .Target = Ref(Unit->Owner()),
                         .Clip = Single("Wave", 1, {Turn("Arm", {{0, 0}, {1, 60}})}, {{.At = 0, .Call = "Open"}})});
        Story->Add(TimelineSwitch{.From = 0, .To = 2, .Target = Close});
        Story->Add(TimelineSwitch{.From = 2, .To = 4, .Target = Wide});
        // The last marker gives the timeline its length of 4. It is added before the one at 0, so
        // the order of adding isn't the order of time.
        Story->Add(TimelineMarker{.At = 4, .Do = {{.Target = Unit, .Call = "End"}}});
        Story->Add(TimelineMarker{.At = 0, .Do = {{.Target = Unit, .Call = "Close"}}});
        Story->OnStopped.Add(Bind([this] { Unit->Note("stopped"); }));
    }
    Ref<Listener> Unit;
    Ref<SceneObject> Arm, Close, Wide;
    Ref<Timeline> Story;
};

TEST_F(TimelineTest, PlaysItsPartsAndThenSaysSo) {
    EXPECT_DOUBLE_EQ(Story->Duration(), 4);
    Story->Play();
    // One frame passes the marker at 0 and the clip's call at 1. The clip's is heard first
    // although it lies later. The arm is half way through its second, at 30 degrees.
    World.Frame(1.5);
    EXPECT_NEAR(Pitch(Arm), 30, 0.1);
    EXPECT_TRUE(Close->IsActive());
    EXPECT_FALSE(Wide->IsActive());
    EXPECT_EQ(Unit->Heard, "open close");
    World.Step(3);
    EXPECT_NEAR(Pitch(Arm), 60, 0.1) << "the last pose stays";
    EXPECT_FALSE(Close->IsActive());
    EXPECT_TRUE(Wide->IsActive());
    EXPECT_EQ(Unit->Heard, "open close end stopped");
    // Begins at 0 again after a full run, so the marker there is heard once more.
    Story->Play();
    World.Frame(0.1);
    EXPECT_EQ(Unit->Heard, "open close end stopped close");
}

TEST_F(TimelineTest, ShowsItsEndWhenItIsSkipped) {
    Story->Play();
    World.Frame(0.5);
    Story->Stop();
    // After the stop only the picture is brought to the end: the pose and the switches are those
    // of 4, but the marker there stays unheard.
    Story->SetTime(Story->Duration());
    Story->Evaluate();
    EXPECT_NEAR(Pitch(Arm), 60, 0.1);
    EXPECT_TRUE(Wide->IsActive());
    World.Frame(1);
    EXPECT_EQ(Unit->Heard, "close stopped");
}

TEST_F(TimelineTest, GoesOnFromAnyTimeAndThroughAPause) {
    Clock::SetTimeScale(0);
    // Play goes on from a time that was set. From 2 to 3 there is no marker and no clip start, so
    // nothing is heard.
    Story->SetTime(2);
    Story->Play();
    World.Frame(1);
    EXPECT_DOUBLE_EQ(Story->Time(), 2);
    Story->SetUnscaled(true);
    World.Frame(1);
    EXPECT_DOUBLE_EQ(Story->Time(), 3);
    EXPECT_EQ(Unit->Heard, "");
}

TEST_F(TimelineTest, EndsSilentlyWithItsObject) {
    Story->Play();
    World.Frame(0.5);
    Story->Owner().SetActive(false);
    // Switching the object on again doesn't resume the play, and neither this nor the destruction
    // reports a stop.
    Story->Owner().SetActive(true);
    EXPECT_FALSE(Story->IsPlaying());
    Story->Play();
    Destroy(Ref<Object>(Story->Owner()));
    World.Frame(0.5);
    EXPECT_EQ(Unit->Heard.find("stopped"), std::string::npos);
}

TEST_F(TimelineTest, LetsHandlersStopAndDestroyIt) {
    Unit->Then = [this] {
        Unit->Then = {};
        Story->Stop();
    };
    Story->Play();
    // Long enough for the whole story, but the clip's call comes first and its handler stops it:
    // both markers are left out.
    World.Frame(10);
    EXPECT_EQ(Unit->Heard, "open stopped") << "what lay ahead isn't met any more";

    Story->OnStopped.Add(Bind([this] { DestroyNow(Story->Owner()); }));
    // The next frame passes the end at 4, and the handler destroys the timeline while it is
    // reporting its stop.
    Story->SetTime(3.9);
    Story->Play();
    World.Frame(1);
    EXPECT_FALSE(Story);
}

}  // namespace
}  // namespace engine
