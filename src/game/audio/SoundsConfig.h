/*
 * Holds the data of the game's sounds: clips, volumes and durations, grouped in small structs
 * inside one asset. Most of it is plain public fields that are read directly; footsteps and
 * ambient sounds keep their lists private and are asked through a lookup. SoundHandler holds the
 * asset and hands it out as const. Its fields are also listed by name in the reflection
 * definitions, so a new field has to be added in both places.
 */
#pragma once

#include "game/audio/AudioData.h"

namespace game {

/// Footsteps by the ground; "Default" serves all that have no sounds of their own.
class StepsSounds {
public:
    // GroundType is compared letter for letter, and the order of Steps is the order of play.
    struct SoundsByString {
        std::string GroundType;
        std::vector<Ptr<AudioClip>> Steps;
        DECLARE_REFLECTION(SoundsByString)
    };

    /// The next one in turn, also when the ground changes. None when there are none.
    Ptr<AudioClip> GetStepByGroundType(std::string_view groundType) const;

private:
    std::vector<SoundsByString> _steps;
    // Mutable because the lookup is const and the config is handed out as const. It is shared by
    // all grounds and all callers, and isn't reflected: it is a place in the round, not a setting.
    mutable size_t _stepIndex = 0;
    DECLARE_REFLECTION(StepsSounds)
};

enum class AmbientType { IndoorDefault, OutdoorDefault };
// A new ambient type has to be named here too, or reflection doesn't know it.
REFLECT_ENUM(AmbientType, IndoorDefault, OutdoorDefault);

class AmbientSounds {
public:
    // An entry whose type is left unset counts as IndoorDefault. The type is written with ::game::
    // because the member has the same name, and C++ doesn't let a plain name change its meaning
    // within a class.
    struct SoundByAmbientType {
        Ptr<AudioClip> AmbientSound;
        ::game::AmbientType AmbientType = ::game::AmbientType::IndoorDefault;
        DECLARE_REFLECTION(SoundByAmbientType)
    };

    float FadeInAmbientDuration = 0;   // of the old one, down
    float FadeOutAmbientDuration = 0;  // of the new one, up

    /// None without an entry.
    Ptr<AudioClip> GetAmbientSound(AmbientType ambientType) const;

private:
    // One entry for each type is enough: a second one with the same type is never reached.
    std::vector<SoundByAmbientType> _ambientSounds;
    DECLARE_REFLECTION(AmbientSounds)
};

struct SquadHubSounds {
    Ptr<AudioClip> EquipSound;
    Ptr<AudioClip> UnequipSound;
    Ptr<AudioClip> CardOpenSound;
    Ptr<AudioClip> UpgradeSound;
    Ptr<AudioClip> WhooshUnitSound;
    DECLARE_REFLECTION(SquadHubSounds)
};

struct CharactersSoundGroup {
    AudioClipsBundle SpeakClips;
    DECLARE_REFLECTION(CharactersSoundGroup)
};
struct CharactersUniqSound {
    ::game::CharactersSoundGroup CharactersSoundGroup;
    DECLARE_REFLECTION(CharactersUniqSound)
};

/// Every sound that the game plays, by its role.
class SoundsConfig final : public Asset {
public:
    // The plain numbers here start at 0 and keep that until the asset's data sets them.
    float SquadLootVolume = 0;
    float SquadStepVolume = 0;
    Vector2 SquadStepPitchMinMax;
    ::game::StepsSounds StepsSounds;
    Ptr<AudioData> LootCritExtra;
    AudioDataBundle UnitDeathSounds;
    Ptr<AudioData> UnitReviveSound;
    Ptr<AudioData> EggSpawnSound;
    Ptr<AudioData> DefaultButtonSound;
    Ptr<AudioData> WorkshopUpgradeSound;
    Ptr<AudioData> TaskWindowAppearSound;
    Ptr<AudioData> TaskTextAnimationStartSound;
    // A bare clip, unlike the default button's AudioData: SoundHandler plays both, but its varied
    // pitch comes from AudioData alone.
    Ptr<AudioClip> ShopButtonSound;
    Ptr<AudioData> GemSound;
    Ptr<AudioData> PowerUpSound;
    Ptr<AudioData> PowerDownSound;
    ::game::SquadHubSounds SquadHubSounds;
    ::game::AmbientSounds AmbientSounds;
    Ptr<AudioClip> GeneralOST;
    std::vector<Ptr<AudioClip>> MoreGeneralOST;  // take turns with it
    Ptr<AudioClip> RaidOST;
    Ptr<AudioClip> BossFightOST;
    Ptr<AudioClip> HighlightSound;
    Ptr<AudioClip> CameraMoveSound;
    Ptr<AudioClip> GachaMusic;
    Ptr<AudioData> GachaShardOpenSound;
    ::game::CharactersUniqSound CharactersUniqSound;
    Ptr<AudioData> RepairablePaymentSound;
    Ptr<AudioData> RepairableStartSound;
    Ptr<AudioData> RepairableClaimSound;
    Ptr<AudioData> DoorsOpenSound;
    Ptr<AudioData> DoorsCloseSound;
    Ptr<AudioData> StashBoxOpenSound;
    AudioDataBundle MeleeHits;
    AudioDataBundle EnemyMeleeHits;
    Ptr<AudioData> WaveStartSound;
    Ptr<AudioData> TurretBuildSpotClaimSound;
    AudioDataBundle ResourceCollectMetal;
    AudioDataBundle ResourceCollectTech;
    AudioDataBundle ResourceCollectPolymer;
    AudioDataBundle ResourceCollectEnergy;
    Ptr<AudioData> ResourceLandTick;
    Ptr<AudioData> BlockedActionSound;
    Ptr<AudioData> ClaimRewardSound;
    float ChangeMusicDuration = 0;
    DECLARE_REFLECTION(SoundsConfig)
};

}  // namespace game
