/*
 * Checks what a coroutine sees when the tween it awaits completes, is killed, or when the wait
 * itself is cancelled. A Waiter runs the coroutines and writes to the same notes as the tween
 * callbacks, so the order between both can be compared. Tasks are started with Forget and then
 * belong to the Waiter's lifetime.
 */
#include "TweenFixture.h"

namespace engine {
namespace {

/// Waits for tweens in all ways and notes what became of it.
struct Waiter : Object {
    explicit Waiter(std::string& notes) : Notes(notes) {}
    Task<> Wait(Tween tween) {
        // Runs however the coroutine ends. A killed tween ends it at the co_await, so "clean" then
        // comes without "completed".
        const Finally cleanup([this] { Notes += "clean "; });
        co_await tween;
        Notes += "completed ";
    }
    Task<> WaitQuietly(Tween tween, CancelToken token) {
        // Quiet turns the outcome into a bool, so the coroutine goes on even after a kill or a
        // cancellation.
        const bool isCompleted = co_await tween.With(token).Quiet();
        Notes += isCompleted ? "completed " : "stopped ";
    }
    Task<> Watch(Tween tween, CancelToken token) {
        // Unlike the wait above, Watch leaves the tween running when the token fires.
        const bool isCompleted = co_await tween.Watch().With(token).Quiet();
        Notes += isCompleted ? "completed " : "stopped ";
    }
    std::string& Notes;
};

class TweenWaits : public TweenFixture {
protected:
    // Notes belongs to the base class and so exists before the Waiter takes a reference to it.
    Ptr<Waiter> Someone = New<Waiter>(Notes);
    CancelSource Source;
};

TEST_F(TweenWaits, GoOnInsideTheCallThatEndsTheTween) {
    Tween tween = Turn(A, 1, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    Someone->Wait(tween).Forget();
    World.Frame(1);
    // The waiter goes on after the tween's own callbacks, but still within the same frame.
    EXPECT_EQ(Taken(), "complete kill completed clean ");

    tween = Turn(A, 1, 1);
    Someone->WaitQuietly(tween, {}).Forget();
    Someone->Wait(tween).Forget();
    tween.Kill();
    EXPECT_EQ(Taken(), "stopped clean ");

    // Waiting for a tween that is already gone, or for an empty handle, returns at once and counts
    // as completed.
    Someone->Wait(tween).Forget();
    Someone->Wait({}).Forget();
    EXPECT_EQ(Taken(), "completed clean completed clean ");
}

TEST_F(TweenWaits, TakeTheTweenWithThemWhenCancelledUnlessTheyOnlyWatch) {
    const Tween awaited = Turn(A, 1, 1);
    const Tween watched = Turn(A, 1, 1);
    Someone->WaitQuietly(awaited, Source.Token()).Forget();
    Someone->Watch(watched, Source.Token()).Forget();
    Source.Cancel();
    EXPECT_EQ(Taken(), "stopped stopped ");
    EXPECT_FALSE(awaited.IsAlive());
    EXPECT_TRUE(watched.IsAlive());

    // The token may have fired before the wait began.
    const Tween late = Turn(A, 1, 1);
    Someone->WaitQuietly(late, Source.Token()).Forget();
    EXPECT_FALSE(late.IsAlive());

    const Tween orphaned = Turn(A, 1, 1);
    Someone->Wait(orphaned).Forget();
    // The task ends with the object that runs it and takes the awaited tween along.
    Someone = nullptr;
    EXPECT_FALSE(orphaned.IsAlive());
}

TEST_F(TweenWaits, EndWithAPersistentTweenAndWithAPartOfASequence) {
    const Tween preset = Turn(A, 1, 0.1f).SetPersistent();
    // A persistent tween does not die at its end, so the wait has to end with the completion and
    // not with the kill.
    Someone->Wait(preset).Forget();
    World.Frame(0.1);
    EXPECT_EQ(Taken(), "completed clean ");
    EXPECT_TRUE(preset.IsAlive());

    const Tween part = Turn(A, 1, 0.1f);
    const Tween whole = NewSequence().Append(part).AppendInterval(0.1f);
    Someone->Wait(part).Forget();
    Someone->Wait(whole).Forget();
    // Ends the part but only half of the sequence, so just the first waiter goes on; the second
    // follows when the whole is completed.
    World.Frame(0.1);
    EXPECT_EQ(Taken(), "completed clean ");
    whole.Complete();
    EXPECT_EQ(Taken(), "completed clean ");
}

}  // namespace
}  // namespace engine
