/*
 * Loads the game's root configuration into the static Instance and declares its sections for
 * reflection. A startup hook does this in the earliest phase, before ProjectInitializer looks at
 * Instance.
 */
#include "game/config/GameConfig.h"

#include "engine/scene/Application.h"
#include "game/audio/SoundsConfig.h"
#include "game/entities/character/CameraConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/weapons/WeaponConfig.h"
#include "game/guidance/WayPointerConfig.h"
#include "game/loot/LootableObjectConfig.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

DEFINE_REFLECTION(GameConfig, NoBase, SquadsConfig, Character, Camera, Enemy, UI, WayPointer, LootableObject, Tool,
                  Weapon, UITweens, Sounds)
REGISTER_TYPE(GameConfig);
STARTUP_HOOK(StartPhase::Earliest, &GameConfig::Init);

void GameConfig::Init() {
    Instance = Assets::Load<GameConfig>("ScriptableObjects/GameConfig");
    if (Instance) {
        Log::Info("[GameConfig] Loaded successfully");
    } else {
        // Logged and not thrown: Instance stays empty, and ProjectInitializer::RunAsync ends the
        // start when it finds it so.
        Log::Error("[GameConfig] Failed to load GameConfig at Resources/ScriptableObjects/GameConfig.asset");
    }
}

}  // namespace game
