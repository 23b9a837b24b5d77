#pragma once

#include "game/home/repairs/RepairableProgression.h"

namespace game {

/// Repairs and their panels. What names no repair means the one that told OnActivation last, so in a prefab the
/// PanelRepairableView stands before the PaymentRepairableView.
struct FixableEvents {
    // To the panel

    /// She has come, or its timer runs.
    struct OnActivation {
        Ptr<::game::RepairableData> RepairableData;
    };
    /// It has nothing to show any more.
    struct OnDeactivation {
        Ptr<::game::RepairableData> RepairableData;
    };
    /// The point in the world that the panel follows.
    struct OnUpdatePosition {
        Vector3 WorldPosition;
    };
    struct OnRefreshProgressUIInfo {
        std::vector<RepairableProgression> RepairableProgressions;
        bool IsTimerSet = false;
        bool IsFirstRefresh = false;
    };
    /// The first icon of a payment has arrived.
    struct OnUpdateSingleProgression {
        ::game::RepairableProgression RepairableProgression;
    };
    /// Its timer runs: the timer service has it by the ID.
    struct OnTimerInit {
        Ptr<::game::RepairableData> RepairableData;
    };
    struct OnTimerComplete {
        Ptr<::game::RepairableData> RepairableData;
    };
    /// It can be claimed.
    struct OnProgressionComplete {};

    // From the panel

    /// Whoever has something to show may have it.
    struct OnPanelFree {};
    struct OnFixPayment {
        Ptr<::game::ResourceData> ResourceData;
        Vector3 RectPosition;  // to where its icons fly
    };
    struct OnTimerSkipClick {
        Ptr<::game::RepairableData> RepairableData;
    };
    /// She claims it.
    struct OnFixCompleted {
        Ptr<::game::RepairableData> RepairableData;
    };

    // The hero comes and goes

    struct OnInteractionZoneEntered {
        Ptr<::game::RepairableData> RepairableData;
    };
    struct OnInteractionZoneExit {
        Ptr<::game::RepairableData> RepairableData;
    };
};

}  // namespace game
