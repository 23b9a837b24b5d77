#pragma once

#include "game/device/TapticFeedback.h"

namespace game {

/// The vibrations of the game itself, for the whole run. Hits come in bursts and share one vibration within a third of
/// a second of real time; the others always play. All of them keep to the player's setting. On the project object.
class HapticController final : public Component {
public:
    void Construct(ISettingsService& settingsService, IHaptics& haptics);

    void LootHit() { CallHaptic(); }  // the tool was too weak
    void MeleeCharacterHit() { CallHaptic(); }
    void ImpactCharacterHit() { CallHaptic(); }  // by a bullet, and the hero herself

    void PlayLight() { TapticFeedback::Light(); }
    void PlayMedium() { TapticFeedback::Medium(); }
    void PlayHeavy() { TapticFeedback::Heavy(); }

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
    REFLECT(HapticController)

private:
    void CallHaptic();

    ISettingsService* _settingsService = nullptr;
    double _prohibitedUntil = 0;
};

}  // namespace game
