/*
 * Describes the sound configuration to reflection and answers its two lookups: a footstep by the
 * name of the ground, and an ambient sound by its type. Both search their list from the front, so
 * of two entries with the same key the first wins, and both give an empty pointer when nothing
 * fits. The ambient lookup changes nothing, while the footstep one moves a counter on with each
 * clip that it picks.
 */
#include "game/audio/SoundsConfig.h"

#include "engine/audio/AudioClip.h"

namespace game {

DEFINE_REFLECTION(StepsSounds::SoundsByString, NoBase, GroundType, Steps)
DEFINE_REFLECTION(StepsSounds, NoBase, _steps)
DEFINE_REFLECTION(AmbientSounds::SoundByAmbientType, NoBase, AmbientSound, AmbientType)
DEFINE_REFLECTION(AmbientSounds, NoBase, FadeInAmbientDuration, FadeOutAmbientDuration, _ambientSounds)
DEFINE_REFLECTION(SquadHubSounds, NoBase, EquipSound, UnequipSound, CardOpenSound, UpgradeSound, WhooshUnitSound)
DEFINE_REFLECTION(CharactersSoundGroup, NoBase, SpeakClips)
DEFINE_REFLECTION(CharactersUniqSound, NoBase, CharactersSoundGroup)
DEFINE_REFLECTION(SoundsConfig, NoBase, SquadLootVolume, SquadStepVolume, SquadStepPitchMinMax, StepsSounds,
                  LootCritExtra, UnitDeathSounds, UnitReviveSound, EggSpawnSound, DefaultButtonSound,
                  WorkshopUpgradeSound, TaskWindowAppearSound, TaskTextAnimationStartSound, ShopButtonSound, GemSound,
                  PowerUpSound, PowerDownSound, SquadHubSounds, AmbientSounds, GeneralOST, MoreGeneralOST, RaidOST,
                  BossFightOST, HighlightSound, CameraMoveSound, GachaMusic, GachaShardOpenSound, CharactersUniqSound,
                  RepairablePaymentSound, RepairableStartSound, RepairableClaimSound, DoorsOpenSound, DoorsCloseSound,
                  StashBoxOpenSound, MeleeHits, EnemyMeleeHits, WaveStartSound, TurretBuildSpotClaimSound,
                  ResourceCollectMetal, ResourceCollectTech, ResourceCollectPolymer, ResourceCollectEnergy,
                  ResourceLandTick, BlockedActionSound, ClaimRewardSound, ChangeMusicDuration)
REGISTER_TYPE(SoundsConfig);

Ptr<AudioClip> StepsSounds::GetStepByGroundType(std::string_view groundType) const {
    auto found = std::ranges::find(_steps, groundType, &SoundsByString::GroundType);
    if (found == _steps.end()) found = std::ranges::find(_steps, "Default", &SoundsByString::GroundType);
    // "Default" stands in for a missing entry only: a ground that is listed without clips gives
    // none, and the counter stays where it was.
    if (found == _steps.end() || found->Steps.empty()) return {};
    // The counter moves before it is read, so with three clips a fresh one gives clips 1, 2, 0, 1.
    // The bound is that of the present ground: coming with index 4 to a list of two, 5 < 2 fails
    // and it starts again at 0, so it can't point past the end.
    _stepIndex = _stepIndex + 1 < found->Steps.size() ? _stepIndex + 1 : 0;
    return found->Steps[_stepIndex];
}

Ptr<AudioClip> AmbientSounds::GetAmbientSound(AmbientType ambientType) const {
    const auto found = std::ranges::find(_ambientSounds, ambientType, &SoundByAmbientType::AmbientType);
    return found == _ambientSounds.end() ? nullptr : found->AmbientSound;
}

}  // namespace game
