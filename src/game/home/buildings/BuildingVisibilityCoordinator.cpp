/*
 * Keeps a State with a request count for each scene part that somebody wants hidden. A request
 * raises the count and switches the part off; the release that brings it to zero starts a timer,
 * and Show then switches the part on and forgets its State. Between the unloading and the loaded
 * message requests are only counted, and OnSceneLoaded carries them out.
 */
#include "game/home/buildings/BuildingVisibilityCoordinator.h"

#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

REGISTER_TYPE(BuildingConfig);

BuildingVisibilityCoordinator::BuildingVisibilityCoordinator(ConfigRepository<BuildingConfig>& config,
                                                             IMessagingService& messaging)
    : _config(config) {
    messaging.Subscribe<SceneUnloadingMessage>(Bind(this, [this] { _loadInProgress = true; }),
                                               SubscriptionType::Permanent);
    messaging.Subscribe<SceneLoadedMessage>(Bind<&BuildingVisibilityCoordinator::OnSceneLoaded>(this),
                                            SubscriptionType::Permanent);
}

void BuildingVisibilityCoordinator::OnSceneLoaded() {
    _loadInProgress = false;
    // Parts that went with the old scene leave empty references here, which nobody could release
    // any more.
    std::erase_if(_states, [](const State& state) { return !state.Target; });
    Hide();
}

BuildingVisibilityCoordinator::State* BuildingVisibilityCoordinator::Find(const Ref<SceneObject>& target) {
    const auto found = std::ranges::find(_states, target, &State::Target);
    return found == _states.end() ? nullptr : &*found;
}

void BuildingVisibilityCoordinator::RequestHide(const std::vector<Ref<SceneObject>>& targets) {
    for (const Ref<SceneObject>& target : targets) {
        if (!target) continue;
        State* state = Find(target);
        if (!state) state = &_states.emplace_back(State{.Target = target});
        // Stops a pending return. If the last room was left half a second ago, the part is still
        // off and IsHidden still true, so the next release can bring it back.
        state->Enable.Cancel();
        ++state->HideCount;
    }
    if (!_loadInProgress) Hide();
}

void BuildingVisibilityCoordinator::Hide() {
    for (State& state : _states) {
        // A part that was off already is passed over and IsHidden stays false, so a release won't
        // switch on what somebody else had switched off.
        if (!state.Target || state.HideCount == 0 || !state.Target->IsActiveSelf()) continue;
        state.IsHidden = true;
        state.Target->SetActive(false);
    }
}

void BuildingVisibilityCoordinator::ReleaseHide(const std::vector<Ref<SceneObject>>& targets) {
    for (const Ref<SceneObject>& target : targets) {
        State* state = target ? Find(target) : nullptr;
        // With two rooms the count goes from 2 to 1 and the part stays off. A release at zero is
        // ignored, or it would start the delay anew.
        if (!state || state->HideCount == 0 || --state->HideCount > 0) continue;
        if (!state->IsHidden) {
            // Nothing was switched off here, so there is nothing to bring back. The erase makes
            // the state pointer invalid, hence the continue.
            std::erase_if(_states, [&](const State& other) { return other.Target == target; });
            continue;
        }
        state->Enable = After(_config.Config().ReEnableDelay, Bind(this, [this, target] { Show(target); }));
    }
}

void BuildingVisibilityCoordinator::Show(const Ref<SceneObject>& target) {
    std::erase_if(_states, [&](const State& state) { return state.Target == target; });
    if (target) target->SetActive(true);
}

}  // namespace game
