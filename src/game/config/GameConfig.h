#pragma once

namespace game {

class CameraConfig;
class CharacterConfig;
class EnemyConfig;
class LootableObjectConfig;
class SoundsConfig;
class SquadsConfig;
class ToolConfig;
class UIConfig;
class UITweensConfig;
class WayPointerConfig;
class WeaponConfig;

/// The tuning of the whole game, there before any scene or service:
///
///     GameConfig::Instance->Camera->General.FOVTransitionDuration
///
/// It stays as designers wrote it. Whoever has a remote value too combines the two where he reads them. Durations are
/// seconds and lengths metres, unless a field says otherwise; a range has its lower end first; the first entry of a
/// kind counts.
class GameConfig final : public Asset {
public:
    /// None if the asset is missing, and without it nothing can be played.
    static inline Ref<const GameConfig> Instance;
    /// The engine calls it when it starts; tests do so themselves.
    static void Init();

    Ptr<const ::game::SquadsConfig> SquadsConfig;
    Ptr<CharacterConfig> Character;  // the one block that may change: developers try out speeds
    Ptr<const CameraConfig> Camera;
    Ptr<const EnemyConfig> Enemy;
    Ptr<const UIConfig> UI;
    Ptr<const WayPointerConfig> WayPointer;
    Ptr<const LootableObjectConfig> LootableObject;
    Ptr<const ToolConfig> Tool;
    Ptr<const WeaponConfig> Weapon;
    Ptr<const UITweensConfig> UITweens;
    Ptr<const SoundsConfig> Sounds;
    DECLARE_REFLECTION(GameConfig)
};

}  // namespace game
