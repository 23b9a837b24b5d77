/*
 * Drives tweens through hand-stepped frames of a test world and checks values, lifetime and
 * callbacks at exact moments. Turn moves the Value of a Dial, and Note makes a callback that
 * appends its word and a space to a shared text. Taken returns that text and empties it, so a
 * check sees only what was noted since the one before, in the order it happened. Time passes only
 * through World.Frame or, for manual tweens, through AdvanceManualTweens.
 */
#include "TweenFixture.h"

namespace engine {
namespace {

class Tweening : public TweenFixture {};

// From 0.1 to 0.7 in three frames is 0.2 a frame, so 0.3 after the first. The last check uses
// EXPECT_EQ because the end value itself must be written, not a sum that carries rounding.
TEST_F(Tweening, StepsFromTheNextUpdateOnByItsWholeLengthAndEndsExactly) {
    A->Value = 0.1f;
    const Tween tween = Turn(A, 0.7f, 0.3f).OnComplete(Note("done"));
    EXPECT_EQ(A->Value, 0.1f);
    World.Frame(0.1);
    EXPECT_NEAR(A->Value, 0.3f, 1e-6);
    World.Frame(0.1);
    EXPECT_TRUE(tween.IsPlaying());
    World.Frame(0.1);
    EXPECT_EQ(A->Value, 0.7f);
    EXPECT_EQ(Taken(), "done ");
    EXPECT_FALSE(tween.IsAlive());
    EXPECT_FALSE(tween.IsPlaying());
}

TEST_F(Tweening, ReadsItsStartAfterTheDelayAndAfterOnStart) {
    // The start value must be read after OnStart has run: half a second past the delay the value
    // is 8 + (10 - 8) * 0.5 = 9. Had the 4 been taken as the start, it would be 7.
    Turn(A, 10, 1).SetDelay(0.5f).OnStart(Bind([this] { A->Value = 8; }));
    A->Value = 4;
    World.Frame(0.4);
    EXPECT_EQ(A->Value, 4);
    World.Frame(0.6);
    EXPECT_FLOAT_EQ(A->Value, 9);
}

TEST_F(Tweening, WritesAFromValueAtOnceOrOnlyAtTheStart) {
    Turn(A, 1, 1).From(0.5f).Pause();
    // With false the from value waits for the delay, so B is still 0 after 0.5 s. After 1.5 s half
    // the way from 0.5 to 1 is done, which is 0.75.
    Turn(B, 1, 1).From(0.5f, false).SetDelay(1);
    EXPECT_EQ(A->Value, 0.5f);
    World.Frame(0.5);
    EXPECT_EQ(B->Value, 0);
    World.Frame(1);
    EXPECT_FLOAT_EQ(B->Value, 0.75f);
}

TEST_F(Tweening, LoopsAgainBackOrOnward) {
    struct Case {
        LoopType Type;
        std::vector<float> Values;  // after each half pass
    };
    // A pass takes two frames. Where one pass ends and another follows, Restart already shows the
    // start of the next, hence 0 and not 1; only the last pass stays on its end. Incremental
    // begins each pass where the one before ended.
    const Case cases[] = {{LoopType::Restart, {0.5f, 0, 0.5f, 0, 0.5f, 1}},
                          {LoopType::Yoyo, {0.5f, 1, 0.5f, 0, 0.5f, 1}},
                          {LoopType::Incremental, {0.5f, 1, 1.5f, 2, 2.5f, 3}}};
    for (const Case& c : cases) {
        A->Value = 0;
        const Tween tween = Turn(A, 1, 0.2f).SetLoops(3, c.Type);
        for (const float value : c.Values) {
            World.Frame(0.1);
            EXPECT_NEAR(A->Value, value, 1e-5) << static_cast<int>(c.Type);
        }
        EXPECT_FALSE(tween.IsAlive());
    }
}

TEST_F(Tweening, ARunningLoopCanBeToldToEndWithThePresentPass) {
    Tween tween = Turn(A, 1, 0.2f).SetLoops(-1, LoopType::Yoyo);
    World.Frame(0.3);
    // One pass is already over and the second, running back, is half done. A count below what has
    // been played ends the tween with the present pass: it lives at 0.35 s, is gone at 0.45 s, and
    // rests on 0 because that pass ran backwards.
    tween.SetLoops(1, LoopType::Yoyo);
    World.Frame(0.05);
    EXPECT_TRUE(tween.IsAlive());
    World.Frame(0.1);
    EXPECT_FALSE(tween.IsAlive());
    EXPECT_EQ(A->Value, 0);
}

TEST_F(Tweening, RoundsAnIntegerInEachStep) {
    std::vector<int> shown;
    // The exact steps are 1.67, 3.33, 5, 6.67, 8.33 and 10. Rounding to the nearest gives the list
    // below, where cutting off would give 1, 3, 5, 6, 8, 10.
    Tween::Value(0, 10, 0.6f, Bind([&](int value) { shown.push_back(value); })).SetEase(Ease::Linear);
    for (int i = 0; i < 6; ++i) World.Frame(0.1);
    EXPECT_EQ(shown, (std::vector{2, 3, 5, 7, 8, 10}));

    int large = 0;
    // A float cannot hold 2147483647 and would round it up to 2147483648, which no longer fits an
    // int, so the end must arrive without that detour.
    Tween::Value(0, 2147483647, 0, Bind([&](int value) { large = value; }));
    World.Frame();
    EXPECT_EQ(large, 2147483647);
}

TEST_F(Tweening, StandsStillWithItsClock) {
    const auto c = New<Dial>();
    Turn(A, 1, 1);
    Turn(B, 1, 1).SetUnscaled();
    // Unscaled or not, a tween of the Step phase stands while the time scale is 0.
    Turn(c, 1, 1).SetPhase(TweenPhase::Step).SetUnscaled();
    Clock::SetTimeScale(0);
    World.Frame(0.5);
    EXPECT_EQ(A->Value, 0);
    EXPECT_FLOAT_EQ(B->Value, 0.5f);
    EXPECT_EQ(c->Value, 0);

    Clock::SetTimeScale(1);
    // The global tween scale slows only the scaled tween: A gets 0.1 * 0.5 = 0.05, while B goes
    // from 0.5 to 0.6 and c gets the full 0.1.
    SetGlobalTweenTimeScale(0.5f);
    World.Frame(0.1);
    EXPECT_NEAR(A->Value, 0.05f, 1e-6);
    EXPECT_NEAR(B->Value, 0.6f, 1e-6);
    EXPECT_NEAR(c->Value, 0.1f, 1e-6);
}

TEST_F(Tweening, OfThePhaseManualWaitsForItsCall) {
    // Ordinary frames pass it by, even one of 5 s. Its own time scale still counts in the manual
    // call, so 1 s moves it by 0.5.
    Tween tween = Turn(A, 1, 1).SetPhase(TweenPhase::Manual).SetTimeScale(0.5f);
    World.Frame(5);
    EXPECT_EQ(A->Value, 0);
    AdvanceManualTweens(1);
    EXPECT_FLOAT_EQ(A->Value, 0.5f);
    EXPECT_EQ(tween.TimeScale(), 0.5f);
}

// Both write the same value in each frame, and the last writer is seen. Pausing and playing the
// first again puts it behind the second, so the sign of the value changes.
TEST_F(Tweening, TheLaterStartedOfTwoWins) {
    const Tween first = Turn(A, 10, 1);
    Turn(A, -10, 1);
    World.Frame(0.1);
    EXPECT_LT(A->Value, 0);
    first.Pause();
    World.Frame(0.1);
    first.Play();
    World.Frame(0.1);
    EXPECT_GT(A->Value, 0);
}

TEST_F(Tweening, ACallbackThatStartsTheNextOneNeverLoopsInsideAFrame) {
    int starts = 0;
    Tween current;
    // A std::function, because the lambda has to call itself by name. Each tween has no length and
    // starts its successor on completion; if the successor were updated in the same frame, this
    // would never return. One start before the loop and one per frame give frame + 2.
    std::function<void()> next = [&] {
        ++starts;
        current.Kill();
        current = Turn(A, 1, 0).OnComplete(Bind([&] { next(); }));
    };
    next();
    for (int frame = 0; frame < 3; ++frame) {
        World.Frame();
        EXPECT_EQ(starts, frame + 2);
    }
}

TEST_F(Tweening, KillStopsItWhereItIs) {
    const Tween tween = Turn(A, 1, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    World.Frame(0.5);
    tween.Kill();
    // A second Kill is harmless and silent: "kill" is noted once, and "complete" not at all.
    tween.Kill();
    World.Frame(1);
    EXPECT_FLOAT_EQ(A->Value, 0.5f);
    EXPECT_EQ(Taken(), "kill ");
}

TEST_F(Tweening, CompletesInsideTheCallAlsoWhenPausedOrWaiting) {
    const Tween tween = Turn(A, 1, 1)
                            .OnStart(Note("start"))
                            .OnUpdate(Note("update"))
                            .OnComplete(Note("complete"))
                            .OnKill(Note("kill"))
                            .SetDelay(3);
    tween.Pause();
    // Skips both the pause and the 3 s of delay, yet the callbacks still come in their usual order
    // before Complete returns.
    tween.Complete();
    EXPECT_EQ(A->Value, 1);
    EXPECT_EQ(Taken(), "start update complete kill ");

    A->Value = 1;
    // Kill(true) completes first. Two Yoyo passes end where they began, so the value is 1 and not
    // 1.2.
    Turn(A, 1.2f, 0.2f).SetLoops(2, LoopType::Yoyo).OnComplete(Note("complete")).OnKill(Note("kill")).Kill(true);
    EXPECT_EQ(A->Value, 1);
    EXPECT_EQ(Taken(), "complete kill ");

    // An endless loop has no end to jump to, so Kill(true) only kills it and leaves the value
    // alone.
    Turn(A, 5, 0.2f).SetLoops(-1).OnComplete(Note("complete")).OnKill(Note("kill")).Kill(true);
    EXPECT_EQ(A->Value, 1);
    EXPECT_EQ(Taken(), "kill ");
}

TEST_F(Tweening, TellsEverybodyOfItsEndWhateverTheFirstOneDoes) {
    Tween tween = Turn(A, 1, 0.1f);
    // OnComplete replaces the callback set by an earlier OnComplete, while those given to
    // AddOnComplete stay beside it.
    tween.OnComplete(Note("displaced")).AddOnComplete(Note("counter")).AddOnKill(Note("gone"));
    tween.OnComplete(Bind([&] {
        Notes += "view ";
        // Killing the tween from its own callback tells the remaining listeners inside this call,
        // which is why "counter gone" stands before "next".
        tween.Kill();
        Notes += "next ";
    }));
    World.Frame(0.1);
    EXPECT_EQ(Taken(), "view counter gone next ");

    int ends = 0;
    tween = Turn(A, 1, 0.1f)
                .OnComplete(Bind([&] {
                    // A restart during completion takes the end back: no "kill" comes after the
                    // first two ends, only after the third, which does not restart.
                    if (++ends < 3) tween.Restart();
                }))
                .OnKill(Note("kill"));
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(Taken(), "");
        World.Frame(0.1);
    }
    EXPECT_EQ(Taken(), "kill ");
}

TEST_F(Tweening, APersistentOneCanBePlayedAgain) {
    A->Value = 3;
    Tween fade = Turn(A, 5, 0.4f).SetPersistent().OnRewind(Note("rewind")).OnStart(Note("start")).OnKill(Note("kill"));
    fade.Pause();
    fade.SetDelay(0.2f).OnComplete(Note("complete"));
    fade.Restart();
    EXPECT_EQ(Taken(), "rewind ");
    // Each round is 0.2 s of delay and 0.4 s of movement. After 0.4 s it is halfway from 3 to 5,
    // thus at 4, and after 0.6 s it is complete but alive. Restart puts back the 3 and makes the
    // delay and OnStart happen anew.
    for (int round = 0; round < 2; ++round) {
        World.Frame(0.1);
        EXPECT_EQ(Taken(), "");
        World.Frame(0.3);
        EXPECT_EQ(Taken(), "start ");
        EXPECT_FLOAT_EQ(A->Value, 4);
        World.Frame(0.2);
        EXPECT_EQ(Taken(), "complete ");
        EXPECT_TRUE(fade.IsAlive());
        EXPECT_FALSE(fade.IsPlaying());
        fade.Restart();
        EXPECT_EQ(A->Value, 3);
        EXPECT_EQ(Taken(), "rewind ");
    }
    fade.Kill();
    // Once killed, even a persistent tween cannot be revived, so no "rewind" is noted.
    fade.Restart();
    EXPECT_EQ(Taken(), "kill ");
}

TEST_F(Tweening, DelayedCallsComeInTheOrderOfMakingAndNeverInsideTheCall) {
    DelayedCall(0.3f, Note("a"));
    DelayedCall(0.3f, Note("b"));
    DelayedCall(0, Note("now"));
    EXPECT_EQ(Taken(), "");
    World.Frame();
    EXPECT_EQ(Taken(), "now ");
    World.Frame(0.3);
    EXPECT_EQ(Taken(), "a b ");

    // Called off: only those who listen to the handle hear of it.
    DelayedCall(1, Note("call")).OnComplete(Note("listener")).Complete();
    EXPECT_EQ(Taken(), "listener ");
}

TEST_F(Tweening, EndsWithItsTargetItsLinkOrItsOnlyReceiver) {
    Turn(A, 1, 1).SetLoops(-1).OnComplete(Note("never")).OnKill(Note("target"));
    const auto owner = New<Dial>();
    auto link = New<Dial>();
    auto receiver = New<Dial>();
    Turn(B, 1, 1).SetLink(*link).OnKill(Note("link")).Pause();
    Tween::Value(0.f, 1.f, 1, Bind<&Dial::Set>(receiver.Get())).OnKill(Note("receiver"));
    const Tween call = DelayedCall(9, Bind<&Dial::Get>(receiver.Get()));
    // A delayed call dies with its receiver only if nobody else listens; the added listener keeps
    // this one alive.
    const Tween heard = DelayedCall(9, Bind<&Dial::Get>(receiver.Get())).AddOnComplete(Note("somebody else"));
    // Drops the references to the three dials. The tweens notice it in the next frame, the paused
    // one too, and report in the order of making.
    A = link = receiver = nullptr;
    World.Frame();
    EXPECT_EQ(Taken(), "target link receiver ");
    EXPECT_FALSE(call.IsAlive());
    EXPECT_TRUE(heard.IsAlive());
}

TEST_F(Tweening, AFailingCallbackCostsOnlyItsTween) {
    int errors = 0;
    const Callback count = Bind([&] { ++errors; });
    const Delegate<void(const LogLine&)> listener =
        Bind([&](const LogLine& line) { errors += line.Level == LogLevel::Exception; });
    Log::OnLine.Add(listener);
    const Callback fail = Bind([] { throw std::runtime_error("A callback that fails on purpose"); });
    const Tween failing = Turn(A, 1, 1).OnUpdate(fail).OnKill(Note("kill"));
    // Persistence does not protect a tween whose callback throws; it is killed like the other one.
    const Tween kept = Turn(A, 1, 0.1f).SetPersistent().OnComplete(fail);
    Turn(B, 1, 1);
    World.Frame(0.5);
    World.Frame(0.1);
    // The listener refers to the local counter, so it has to leave the static log event before the
    // test ends.
    Log::OnLine.Remove(listener);
    EXPECT_EQ(errors, 2);
    EXPECT_EQ(Taken(), "kill ");
    EXPECT_FALSE(failing.IsAlive());
    EXPECT_FALSE(kept.IsAlive());
    EXPECT_NEAR(B->Value, 0.6f, 1e-6);
}

TEST_F(Tweening, HugeLengthsAndCountsNeitherOverflowNorEnd) {
    // The calls below add up to 1e11 s, far more than this many passes of 0.1 s would last (about
    // 2.1e8 s), so the largest int has to count as endless.
    const Tween endless = Turn(A, 1, 0.1f).SetLoops(2147483647, LoopType::Yoyo).SetPhase(TweenPhase::Manual);
    // Length times count is beyond the largest float here, and still the tween must neither end
    // nor break.
    const Tween nearly = Turn(A, 1, 3.4e38f).SetLoops(2147483646).SetPhase(TweenPhase::Manual);
    const Tween life = DelayedCall(3.4e38f, Note("never")).SetPhase(TweenPhase::Manual);
    for (int i = 0; i < 100; ++i) AdvanceManualTweens(1e9f);
    EXPECT_TRUE(endless.IsPlaying() && nearly.IsPlaying() && life.IsPlaying());
}

TEST_F(Tweening, KillTargetTakesExactlyTheTweensOfThatTarget) {
    const Tween own = Turn(A, 1, 1);
    const Tween others = Turn(B, 1, 1);
    // SetTarget replaces the dial the tween moves as its target, so it falls with A although it
    // writes to B.
    const Tween named = Turn(B, 1, 1).SetTarget(*A);
    KillTarget(*A);
    EXPECT_FALSE(own.IsAlive() || named.IsAlive());
    EXPECT_TRUE(others.IsAlive());
    KillTarget(*B, true);
    EXPECT_EQ(B->Value, 1);
    Turn(A, 1, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    KillAll();
    EXPECT_EQ(Taken(), "kill ");
}

}  // namespace
}  // namespace engine
