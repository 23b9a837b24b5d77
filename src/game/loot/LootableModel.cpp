/*
 * Holds a lootable's health and turns its changes into events for whoever listens. One of the
 * CallInitEvent overloads sets the health first, as new, preset or saved; blows then lower it
 * through ApplyDamage. Data must be set before that, as the maximum comes from it.
 */
#include "game/loot/LootableModel.h"

#include "game/audio/AudioData.h"
#include "game/loot/LootableData.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(LootableModel, NoBase, Data, ID, IsPreset, PresetHealthPercentage)

void LootableModel::CallInitEvent() {
    IsInited = true;
    const int maximum = Data->GetMaxHealth();
    // Whole numbers: 25 percent of 30 is 750 / 100 = 7. At least 1 is left, so a preset doesn't
    // begin broken.
    CurrentHealth = IsPreset ? std::max(PresetHealthPercentage * maximum / 100, 1) : maximum;
    OnHealthInit();
    OnMeshRestore(HealthPercentage());
}

void LootableModel::CallInitEvent(int savedHealth) {
    IsInited = true;
    const int maximum = Data->GetMaxHealth();
    CurrentHealth = std::clamp(savedHealth, 0, maximum);  // it was weakened from afar since
    // Views get neither a restore nor OnHealthOver here, so nothing that answers to a fresh break
    // runs.
    if (CurrentHealth < 1) return OnImmediatelyDestroy();
    OnHealthRestore(maximum, CurrentHealth);
    OnMeshRestore(HealthPercentage());
}

void LootableModel::CallReceiveDamageEvent(int damage) {
    if (ApplyDamage(damage)) OnDamageVisualize(damage);
}
void LootableModel::CallReceiveCritDamageEvent(int damage) {
    if (!ApplyDamage(damage)) return;
    OnCriticalHit();
    OnCritDamageVisualize(damage);
}

bool LootableModel::ApplyDamage(int damage) {
    if (CurrentHealth < 1) return false;
    // Health stops at 0: a blow of 15 on 10 leaves 0, and OnDamaged still gets the 10.
    const int before = std::exchange(CurrentHealth, std::max(CurrentHealth - damage, 0));
    OnHealthUpdate(HealthPercentage());
    OnDamaged(before);
    OnHit();
    if (CurrentHealth == 0) OnHealthOver();
    return true;
}

void LootableModel::CallStageChangedEvent(int stage) {
    OnNewMeshSet();
    OnStageChanged(stage);
}

Ptr<AudioData> LootableModel::GetHitAudio() {
    if (!Data->SoundData || Data->SoundData->HitSounds.empty()) return {};
    const std::vector<Ptr<AudioData>>& sounds = Data->SoundData->HitSounds;
    // Goes round: three sounds are played as 0, 1, 2, 0.
    return sounds[_hitSoundIndex++ % sounds.size()];
}

float LootableModel::PercentageOf(int health) const {
    return static_cast<float>(health) * 100 / static_cast<float>(Data->GetMaxHealth());
}

}  // namespace game
