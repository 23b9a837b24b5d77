/*
 * Clears the stage for a scene and restores it, by events alone and without state of its own. Take
 * follows the flags of the data; GiveBackAsync undoes them and leaves bars, input and HUD to
 * GiveInputBackAsync. Where an answer is awaited, AskAsync limits the wait.
 */
#include "game/story/cutscenes/CutsceneControl.h"

#include "game/entities/character/CharacterEvents.h"
#include "game/story/cutscenes/CutsceneData.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/UIEvents.h"

namespace game {

namespace {

/// Longer than any fade and any bar takes.
constexpr double LongestWait = 1.5;

template <class Event>
Task<> AskAsync() {
    // Shared with the callback, which may still be called after the wait ran out and this frame is
    // gone.
    const auto isDone = std::make_shared<bool>(false);
    EventHolder<Event>::CallEvent({.OnComplete = Bind([isDone] { *isDone = true; })});
    // Asked at 10.0, it goes on at 11.5 at the latest, even while game time stands still.
    const double latest = Clock::UnscaledTime() + LongestWait;
    co_await Until([isDone, latest] { return *isDone || Clock::UnscaledTime() >= latest; });
}

}  // namespace

void CutsceneControl::Take(const CutsceneData& data) {
    EventHolder<TaskEvents::WayPoint::OnStopAndDeactivateLoop>::CallEvent({});
    if (data.BlackScreenOnStart) {
        EventHolder<UIEvents::OnImmediatelyFadeIn>::CallEvent({});
        EventHolder<UIEvents::OnFadeOut>::CallEvent({});
    }
    if (data.HideHud || data.CinematicMode) EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    if (data.CinematicMode) EventHolder<UIEvents::OnCinematicModeEnter>::CallEvent({});
    if (data.BlockingPlayerOverlap) EventHolder<CharacterEvents::ChangeOverlapPossibility>::CallEvent({false});
}

// Both parameters are taken by value, since they must last across the waits.
Task<> CutsceneControl::GiveBackAsync(Ptr<CutsceneData> data, HeroControl control) {
    if (data->BlockingPlayerOverlap) EventHolder<CharacterEvents::ChangeOverlapPossibility>::CallEvent({true});
    if (data->BlackScreenOnEnd) {
        EventHolder<UIEvents::OnImmediatelyFadeIn>::CallEvent({});
        co_await AskAsync<UIEvents::OnFadeOut>();
    }
    co_await GiveInputBackAsync(std::move(control));
    if (data->ShowCurrentTaskOnEnd) EventHolder<TaskEvents::Observe::OnTaskObserve>::CallEvent({});
}

Task<> CutsceneControl::GiveInputBackAsync(HeroControl control) {
    co_await AskAsync<UIEvents::OnCinematicModeExit>();
    // The hero obeys again only when the bars have answered or the wait is over.
    control.Release();
    EventHolder<UIEvents::OnCutsceneUIDeactivate>::CallEvent({});
    EventHolder<TaskEvents::WayPoint::OnActivateLoop>::CallEvent({});
}

Task<> CutsceneControl::DarkenAsync() { return AskAsync<UIEvents::OnFadeIn>(); }

}  // namespace game
