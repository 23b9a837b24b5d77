#pragma once

namespace game {

class CameraFocusTrigger;

/// The hero.
struct CharacterEvents {
    /// Cutscenes stop her from finding things to hit and enemies.
    struct ChangeOverlapPossibility {
        bool IsOverlapActive = true;
    };
    struct OnDamaged {
        float Share = 1;  // of all her health
    };
    struct OnCharacterHealthOver {};
    struct OnEnteredInCameraFocusZone {
        Ref<CameraFocusTrigger> Zone;
    };
    struct OnExitCameraFocusZone {
        Ref<CameraFocusTrigger> Zone;
    };
};

}  // namespace game
