/*
 * Connects the trigger of each door with the raid session. Stepping in raises an event that
 * carries the panel's anchor and a delegate back to the door, stepping out raises the one that
 * hides it, and a press of the button runs Load or Unload through that delegate. The panel and the
 * door know each other only by these events.
 */
#include "game/raids/RaidDoors.h"

#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/raids/RaidEvents.h"
#include "game/raids/RaidSessionController.h"

namespace game {

DEFINE_REFLECTION(RaidWorldLoaderController, NoBase, _interactionTrigger, _uiAnchor, _raidData)
REGISTER_TYPE(RaidWorldLoaderController);
DEFINE_REFLECTION(RaidUnloaderController, NoBase, _interactionTrigger, _uiAnchor)
REGISTER_TYPE(RaidUnloaderController);

void RaidWorldLoaderController::OnWake() {
    _interactionTrigger->OnEnter.Add(Bind(this, [this] {
        EventHolder<RaidEvents::RaidLoader::OnShowWorldUI>::CallEvent(
            {_uiAnchor, Bind<&RaidWorldLoaderController::Load>(this), _raidData});
    }));
    _interactionTrigger->OnExit.Add(Bind(this, [] { EventHolder<RaidEvents::RaidLoader::OnHideUI>::CallEvent({}); }));
}

void RaidWorldLoaderController::Load() {
    constexpr float delay = 0.55f;  // of the button
    // A second press while the timer runs would otherwise start it anew. No price goes along with
    // LoadRaid, so nothing is taken on arrival.
    if (_start.IsPending()) return;
    _start = After(delay, Bind(this, [this] {
                       _session->LoadRaid(_raidData);
                       EventHolder<RaidEvents::RaidLoader::OnHideUI>::CallEvent({});
                   }));
}

void RaidUnloaderController::OnWake() {
    _interactionTrigger->OnEnter.Add(Bind(this, [this] {
        EventHolder<RaidEvents::RaidUnloader::OnShowUI>::CallEvent(
            {_uiAnchor, Bind<&RaidUnloaderController::Unload>(this)});
    }));
    _interactionTrigger->OnExit.Add(Bind(this, [] { EventHolder<RaidEvents::RaidUnloader::OnHideUI>::CallEvent({}); }));
}

// Unlike Load this acts at once, without a timer.
void RaidUnloaderController::Unload() {
    _session->UnloadCurrentRaid();
    EventHolder<RaidEvents::RaidUnloader::OnHideUI>::CallEvent({});
}

}  // namespace game
