#pragma once

namespace game {

class InformTriggerData;

/// Between the places that have something to say and the one panel that says it, on the static hub.
struct InformTriggerEvents {
    struct OnActivation {
        Ptr<::game::InformTriggerData> InformTriggerData;
    };
    struct OnDeactivation {
        Ptr<::game::InformTriggerData> InformTriggerData;
    };
    /// In every frame in which the panel is shown.
    struct OnUpdatePosition {
        Vector3 WorldPosition;
        Ptr<::game::InformTriggerData> InformTriggerData;  // whose place it is: two may overlap
    };
    struct OnButtonClick {
        Ptr<::game::InformTriggerData> InformTriggerData;
    };
};

}  // namespace game
