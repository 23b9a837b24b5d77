#pragma once

#include "game/core/BaseController.h"

namespace game {

/// A station where the hero has something made: its parts tell each other here what happens.
struct StationModel final : BaseModel {
    bool IsCharacterInTrigger = false;
    Event<> OnTriggerEnter;
    Event<> OnTriggerExit;
    void SetCharacterInTrigger(bool isInside) {
        IsCharacterInTrigger = isInside;
        isInside ? OnTriggerEnter() : OnTriggerExit();
    }

    /// Nobody can use it. That is so until it knows what it was doing when the game was closed.
    bool IsInteractionBlocked = true;
    Event<> OnBlockInteractions;
    Event<> OnUnblockInteractions;
    void SetInteractionBlocked(bool isBlocked) {
        if (std::exchange(IsInteractionBlocked, isBlocked) == isBlocked) return;
        isBlocked ? OnBlockInteractions() : OnUnblockInteractions();
    }

    // What was under way when the game was closed
    Event<> OnUpgradeRestore;
    Event<> OnClaimRestore;

    // The panel floats over the station as long as it is shown
    Event<> OnShowPanel;
    Event<> OnHidePanel;
    Event<Vector3> OnPanelMoved;

    // What the player does
    Event<> OnOrdered;  // and paid
    Event<> OnTaken;
    Event<> OnResultSeen;

    // Work
    Event<> OnStartWork;
    Event<> OnTimerSkipped;
    Event<> OnTimerComplete;
    Event<> OnCompleteWork;

    /// The camera looks at it.
    Event<> OnObserve;

    REFLECT(StationModel)
};
using StationView = Initiable<StationModel>;

}  // namespace game
