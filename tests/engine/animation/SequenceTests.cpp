/*
 * Checks how sequences lay tweens, pauses and callbacks on one time line and what happens when
 * they loop, bend, complete, restart or lose a target. Two kinds of record are used: Part and
 * StartsOf collect the times at which parts start, while Note and Taken collect words in the order
 * of the calls. Frames have chosen lengths, often longer than several parts, so that one update
 * has to pass many points in the right order. Taken empties the notes, so each check sees only
 * what came since the last.
 */
#include "TweenFixture.h"

namespace engine {
namespace {

class Sequences : public TweenFixture {
protected:
    /// A part that notes the time at which it starts.
    Tween Part(float seconds, float delay = 0) {
        // The call itself is empty; only the length and the start matter. The start is noted after
        // the delay has passed.
        return DelayedCall(seconds, {}).SetDelay(delay).OnStart(Bind([this] { _starts.push_back(Now()); }));
    }
    float Now() const { return Clock::Time() - _begin; }
    /// Plays it in hundredths of a second.
    std::vector<float> StartsOf(const Sequence& sequence) {
        // The clock runs on between sequences, so times are counted from here. The sequence must
        // not have been played before, and an endless one would never leave the loop.
        _begin = Clock::Time();
        _starts.clear();
        while (sequence.IsAlive()) World.Frame(0.01);
        _end = Now();
        return _starts;
    }
    static void ExpectTimes(const std::vector<float>& times, const std::vector<float>& expected) {
        // Guards the indexing below. A mismatch leaves only this helper; the calling test goes on.
        ASSERT_EQ(times.size(), expected.size());
        for (size_t i = 0; i < times.size(); ++i) EXPECT_NEAR(times[i], expected[i], 1e-4) << "part " << i;
    }

    float _begin = 0;
    float _end = 0;
    std::vector<float> _starts;
};

TEST_F(Sequences, PlaceTheirPartsOnOneTimeLine) {
    // The appended parts fill 0 to 0.3 and 0.3 to 0.8. The joined one starts with the latest
    // appended one, at 0.3, and the inserted one at its own 0.1. A start at 0 is noted as 0.01,
    // since it is met by the first frame.
    const Sequence simple =
        NewSequence().Append(Part(0.3f)).Append(Part(0.5f)).Join(Part(0.2f)).Insert(0.1f, Part(0.1f));
    EXPECT_FLOAT_EQ(simple.Duration(), 0.8f);
    ExpectTimes(StartsOf(simple), {0.01f, 0.1f, 0.3f, 0.3f});
    EXPECT_NEAR(_end, 0.8f, 1e-4);

    // The pause begins after the longer of the two joined parts: 0.25 + 1.2 = 1.45, and 0.2 more
    // makes 1.65.
    ExpectTimes(StartsOf(NewSequence().Append(Part(0.15f)).Join(Part(0.25f)).AppendInterval(1.2f).Append(Part(0.2f))),
                {0.01f, 0.01f, 1.45f});
    EXPECT_NEAR(_end, 1.65f, 1e-4);

    // The delay of an appended part moves its group, that of a joined one only itself.
    const Sequence delayed = NewSequence().Append(Part(1, 1)).Join(Part(1)).Join(Part(1, 0.2f)).Join(Part(1, 0.2f));
    ExpectTimes(StartsOf(delayed), {1, 1, 1.2f, 1.2f});

    // Pauses and callbacks can be joined like parts: the first part starts with the pause at 0,
    // the second with the callback at 1.
    ExpectTimes(StartsOf(NewSequence().AppendInterval(1).Join(Part(0.5f)).AppendCallback({}).Join(Part(0.1f))),
                {0.01f, 1});
    ExpectTimes(StartsOf(NewSequence().Join(Part(0.1f, 0.5f))), {0.5f});
}

TEST_F(Sequences, BeginEachPassWithAPrependedPause) {
    Sequence sequence = NewSequence().Append(Part(0.25f));
    // The delay passes once, the prepended pause in each pass: 1 + 0.25 = 1.25, then a pass of 0.5
    // seconds further each time.
    sequence.SetLoops(3).SetDelay(1);
    sequence.PrependInterval(0.25f);
    ExpectTimes(StartsOf(sequence), {1.25f, 1.75f, 2.25f});
}

TEST_F(Sequences, PassAllPartsInOrderWithinOneUpdate) {
    const Sequence inner = NewSequence().InsertCallback(0.25f, Note("inner"));
    NewSequence()
        .Append(Turn(A, 1, 0.2f).OnStart(Note("A")).OnComplete(Note("/A")))
        .AppendCallback(Bind([this] {
            EXPECT_EQ(A->Value, 1);
            A->Value = 5;  // what is moved next starts from here
        }))
        .Join(Turn(A, 7, 0.2f).OnStart(Note("B")).OnComplete(Note("/B")))
        .Insert(0, inner)
        .InsertCallback(0.1f, Note("early"))
        .InsertCallback(0.3f, Note("late"))
        .OnUpdate(Note("update"))
        .OnComplete(Note("end"));
    // One frame goes through the points at 0, 0.1, 0.2, 0.25 and 0.3 by their time, not by the
    // order they were added in. The second turn is half done and began at the 5 set by the
    // callback: 5 + 2 / 2 = 6. The update is told once, after the parts.
    World.Frame(0.3);
    EXPECT_EQ(Taken(), "A early /A B inner late update ");
    EXPECT_NEAR(A->Value, 6, 1e-5);
    World.Frame(5);
    EXPECT_EQ(Taken(), "/B update end ");
    EXPECT_EQ(A->Value, 7);
}

TEST_F(Sequences, GiveStartValuesBackWithEachPass) {
    NewSequence().Append(Turn(A, 1, 0.2f).OnStart(Note("start"))).Append(Turn(A, 3, 0.2f)).SetLoops(2);
    World.Frame(0.3);
    EXPECT_FLOAT_EQ(A->Value, 2);
    // 0.1 seconds into the second pass the dial is at 0.5: it went back to 0 and didn't go on from
    // 3.
    World.Frame(0.2);
    EXPECT_NEAR(A->Value, 0.5f, 1e-5);
    EXPECT_EQ(Taken(), "start start ");
    World.Frame(0.3);
    EXPECT_EQ(A->Value, 3);
}

TEST_F(Sequences, RetraceTheirWayCallingOnlyTheirOwnCallbacks) {
    NewSequence()
        .Append(Turn(A, 1, 0.2f).OnStart(Note("A")).OnComplete(Note("/A")))
        .AppendCallback(Note("middle"))
        .Append(Turn(A, 3, 0.2f))
        .SetLoops(2, LoopType::Yoyo)
        .OnComplete(Note("end"));
    World.Frame(0.4);
    EXPECT_EQ(Taken(), "A /A middle ");
    EXPECT_EQ(A->Value, 3);
    World.Frame(0.1);
    EXPECT_NEAR(A->Value, 2, 1e-5);
    // On the way back from 0.1 to 0.3 the sequence's own callback at the middle is called again,
    // but not the start and completion of the part it goes through.
    World.Frame(0.2);
    EXPECT_EQ(Taken(), "middle ");
    EXPECT_NEAR(A->Value, 0.5f, 1e-5);
    World.Frame(0.1);
    EXPECT_EQ(Taken(), "end ");
    EXPECT_EQ(A->Value, 0);
}

TEST_F(Sequences, CarryTheirTargetsOnWhenIncremental) {
    // A pass takes 0.2 seconds and adds 3. At 0.3 the second pass has done its first part, 3 + 1 =
    // 4; four passes make 12.
    NewSequence().Append(Turn(A, 1, 0.1f)).Append(Turn(A, 3, 0.1f)).SetLoops(4, LoopType::Incremental);
    World.Frame(0.3);
    EXPECT_NEAR(A->Value, 4, 1e-5);
    World.Frame(0.5);
    EXPECT_NEAR(A->Value, 12, 1e-5);
}

TEST_F(Sequences, SkipTheCallbacksOfWholePasses) {
    Sequence sequence = NewSequence().AppendInterval(0.05f).AppendCallback(Note("x")).AppendInterval(0.05f);
    sequence.SetLoops(-1);
    World.Frame(0.04);
    // Goes from 0.04 to 0.97. It meets the callback at 0.05 and the one at 0.95; the eight passes
    // that lie wholly between are jumped over without a call.
    World.Frame(0.93);  // the rest of the first pass and the last one it comes to
    EXPECT_EQ(Taken(), "x x ");
}

TEST_F(Sequences, BendTheTimeOfTheWholePassByTheirEase) {
    NewSequence().Append(Turn(A, 1, 0.5f)).Append(Turn(B, 1, 0.5f)).SetEase(Ease::InQuad);
    // Half the time squared is a quarter of the pass, 0.25 seconds, which is half of the first
    // turn.
    World.Frame(0.5);
    EXPECT_NEAR(A->Value, 0.5f, 1e-5);
    World.Frame(0.5);
    EXPECT_EQ(B->Value, 1);

    // A flash is there and back: each callback comes once.
    A->Value = 0;
    NewSequence().Append(Turn(A, 1, 1).OnComplete(Note("top"))).AppendCallback(Note("call")).SetEase(Ease::Flash);
    for (int i = 0; i < 10; ++i) World.Frame(0.1);
    EXPECT_EQ(A->Value, 0);
    EXPECT_EQ(Taken(), "top call ");
}

TEST_F(Sequences, DecideForTheirParts) {
    // Two passes of 0.2 seconds at half speed take 0.8 seconds in the sequence.
    const Tween part = Turn(A, 1, 0.2f).SetLoops(2, LoopType::Yoyo).SetTimeScale(0.5f);
    Sequence sequence = NewSequence().Append(part);
    EXPECT_FLOAT_EQ(sequence.Duration(), 0.8f);
    sequence.SetUnscaled();
    // These three have no effect on a part: it is still played by its sequence, and only the
    // sequence's Kill ends it.
    part.Pause();
    part.Kill();
    part.Complete();
    Clock::SetTimeScale(0);
    // Half of the 0.8 seconds is the top of the part's yoyo. The sequence runs on unscaled time,
    // so the time scale of 0 doesn't hold it.
    World.Frame(0.4);
    EXPECT_EQ(A->Value, 1);
    EXPECT_TRUE(part.IsPlaying());
    sequence.Append(Turn(B, 1, 1));  // too late: it plays by itself
    sequence.Kill();
    EXPECT_FALSE(part.IsAlive());
}

TEST_F(Sequences, CompleteWithThePresentPassAndTheLastValues) {
    Sequence sequence = NewSequence()
                            .Append(Turn(A, 1, 0.1f).OnStart(Note("A")))
                            .AppendCallback(Note("call"))
                            .Append(DelayedCall(1, Note("delayed")))
                            .Append(Turn(B, 1, 0.1f).OnComplete(Note("B")));
    sequence.SetLoops(4, LoopType::Yoyo).OnComplete(Note("end")).OnKill(Note("kill"));
    // Calls what lies in the first pass and leaves out the other three, but the values are those
    // after all four: an even number of yoyo passes ends where it began, at 0. The end is told
    // before the kill.
    sequence.Complete();
    EXPECT_EQ(Taken(), "A call delayed B end kill ");
    EXPECT_EQ(A->Value + B->Value, 0);

    // A signal: nothing in it but those who listen.
    const Tween signal = NewSequence().OnComplete(Note("signal"));
    // Without the pause an empty sequence completes in the next frame, as the last one here does.
    signal.Pause();
    World.Frame();
    EXPECT_EQ(Taken(), "");
    signal.Complete();
    EXPECT_EQ(Taken(), "signal ");
    NewSequence().OnComplete(Note("empty"));
    World.Frame();
    EXPECT_EQ(Taken(), "empty ");
}

TEST_F(Sequences, RestartFromTheFirstStartValue) {
    // Persistent, so that it can be restarted after its end. Restart puts the dial back to 0 at
    // once, before another frame.
    const Tween sequence =
        NewSequence().Append(Turn(A, 1, 0.2f)).Append(Turn(A, 3, 0.2f)).SetPersistent().OnRewind(Note("rewind"));
    World.Frame(1);
    EXPECT_EQ(A->Value, 3);
    sequence.Restart();
    EXPECT_EQ(A->Value, 0);
    World.Frame(0.1);
    EXPECT_FLOAT_EQ(A->Value, 0.5f);
    EXPECT_EQ(Taken(), "rewind ");
}

TEST_F(Sequences, LoseThePartsOfATargetThatDies) {
    const Tween pulse = Turn(A, 1, 0.1f).SetLoops(-1).OnKill(Note("pulse"));
    Sequence sequence = NewSequence().Append(pulse).Join(Turn(B, 1, 0.5f));
    sequence.AddOnComplete(Note("end"));
    World.Frame(0.3);
    // The tween doesn't keep its target alive: this was the last reference. The endless part is
    // killed with the next frame, and the sequence still comes to its end at 0.5 with the other
    // dial.
    A = nullptr;
    World.Frame(0.1);
    EXPECT_EQ(Taken(), "pulse ");
    World.Frame(0.1);
    EXPECT_EQ(B->Value, 1);
    EXPECT_EQ(Taken(), "end ");

    // Endless ones would go on for ever without anybody to play for.
    auto owner = New<Dial>();
    const Tween alone = NewSequence().Append(Turn(owner, 1, 1)).SetLoops(-1);
    // Has no tween at all, only a callback bound to the owner; that too counts as somebody to play
    // for.
    const Tween ticking = NewSequence().AppendInterval(1).AppendCallback(Bind<&Dial::Get>(owner.Get())).SetLoops(-1);
    owner = nullptr;
    World.Frame();
    EXPECT_FALSE(alone.IsAlive() || ticking.IsAlive());
}

TEST_F(Sequences, KillTargetTakesASequenceWithOneTargetAndPartsOfAMixedOne) {
    const Tween single = NewSequence().AppendInterval(1).AppendCallback(Note("never")).Append(Turn(A, 1, 1));
    const Tween mixed = NewSequence().Append(Turn(A, 1, 0.1f)).Append(Turn(B, 1, 0.1f));
    // The first sequence has no other target, so its pause and callback go with it. The second
    // loses one part and still moves the other dial.
    KillTarget(*A);
    EXPECT_FALSE(single.IsAlive());
    EXPECT_TRUE(mixed.IsAlive());
    World.Frame(1);
    EXPECT_EQ(A->Value, 0);
    EXPECT_EQ(B->Value, 1);
    EXPECT_EQ(Taken(), "");
}

TEST_F(Sequences, SurviveCallbacksThatEndOrRestartThemFromWithin) {
    // The callback refers to the handle, so the handle has to exist before the parts are added.
    Sequence sequence = NewSequence();
    sequence.Append(Turn(A, 1, 0.1f).OnComplete(Bind([&] { sequence.Kill(); })))
        .Append(Turn(B, 1, 0.1f).OnStart(Note("never")))
        .OnKill(Note("kill"));
    World.Frame(1);
    EXPECT_EQ(Taken(), "kill ");

    int rounds = 0;
    A->Value = 0;
    Sequence again = NewSequence();
    again.Append(Turn(A, 1, 0.1f)).AppendCallback(Bind([&] {
        // A restart ends the update: the rest of the one-second frame isn't played, and the dial
        // is found at 0. The first two rounds restart, the third goes on to the end.
        if (++rounds < 3) again.Restart();
    }));
    again.Append(Turn(B, 1, 0.1f).OnStart(Note("B"))).OnComplete(Note("end"));
    for (int i = 0; i < 2; ++i) {
        World.Frame(1);
        EXPECT_EQ(A->Value, 0);
    }
    World.Frame(1);
    EXPECT_EQ(Taken(), "B end ");

    Sequence hasty = NewSequence();
    // Completing from the very first callback still takes the later part to its end value and
    // tells its completion, once.
    hasty.AppendCallback(Bind([&] { hasty.Complete(); })).Append(Turn(A, 9, 1).OnComplete(Note("A")));
    hasty.OnComplete(Note("end"));
    World.Frame(0.1);
    EXPECT_EQ(Taken(), "A end ");
    EXPECT_EQ(A->Value, 9);
}

}  // namespace
}  // namespace engine
