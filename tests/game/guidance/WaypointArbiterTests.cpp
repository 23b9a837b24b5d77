/*
 * Checks that the arbiter turns claims of several priorities into start and stop events, and only
 * when the target to be shown changes. Listeners write a start as the target's name and a stop as
 * a dash; expect compares that record and empties it, so the next check starts afresh.
 */
#include "game/core/SceneMessages.h"
#include "game/guidance/WaypointArbiter.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"
#include "support/TestGame.h"

namespace game {

TEST(WaypointArbiter, ShowsTheHighestClaimThatStillExistsAndTellsOnlyChanges) {
    using enum WaypointClaimPriority;
    TestGame game;
    const auto arbiter = New<WaypointArbiter>(game.Get<IMessagingService>());
    std::string told;
    const auto listener = New<Object>();
    EventHolder<TaskEvents::WayPoint::OnStartLoop>::AddListener(Bind(
        listener.Get(), [&](const TaskEvents::WayPoint::OnStartLoop& start) { told += start.Target->Owner().Name(); }));
    EventHolder<TaskEvents::WayPoint::OnStopLoop>::AddListener(
        Bind(listener.Get(), [&](const TaskEvents::WayPoint::OnStopLoop&) { told += "-"; }));
    const auto tree = CreateObject("t");
    const auto quest = CreateObject("q");
    const auto expect = [&](std::string_view expected) { EXPECT_EQ(std::exchange(told, {}), expected); };

    arbiter->Release(AutoTaskObject);
    expect("");
    // q is told first, then t, as ResourceFollow ranks above AutoTaskObject.
    arbiter->Claim(AutoTaskObject, quest->Transform());
    arbiter->Claim(ResourceFollow, tree->Transform());
    arbiter->Claim(AutoTaskObject, tree->Transform());  // not the highest
    expect("qt");
    arbiter->Release(ResourceFollow);  // the same target, for another reason
    expect("");
    arbiter->Claim(ManualTaskObject, quest->Transform());
    expect("q");

    // Destroying a target tells nothing by itself; the next claim or release finds it gone. The
    // empty claim thus falls through to the AutoTaskObject claim, which is still on t.
    DestroyNow(*quest);
    expect("");
    arbiter->Claim(ResourceFollow, {});
    expect("t");
    DestroyNow(*tree);
    arbiter->Release(ManualTaskObject);
    expect("-");

    arbiter->Claim(AutoTaskObject, CreateObject("n")->Transform());
    // Unloading the scene stops the loop even though its target still exists.
    game.Get<IMessagingService>().Publish(SceneUnloadingMessage{});
    expect("n-");
}

}  // namespace game
