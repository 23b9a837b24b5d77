/*
 * Names the rarities and races of units, and ties a rarity, race or weapon type to a colour or
 * sprite in small entries. Lists of such entries are searched from the front, so of two entries
 * for one kind the first wins.
 */
#pragma once

#include "game/entities/weapons/WeaponVisualType.h"

namespace game {

// The reflection line after each enum repeats its values, so a new one goes into both.
enum class SquadUnitRarity { Common, Great, Rare, Epic, Legendary, Mythical };
REFLECT_ENUM(SquadUnitRarity, Common, Great, Rare, Epic, Legendary, Mythical);

enum class SquadUnitRace { Lunari, Neoni, Volaris, Imperium, Nexus };
REFLECT_ENUM(SquadUnitRace, Lunari, Neoni, Volaris, Imperium, Nexus);

// What stands for a kind on cards and panels, in lists that designers fill.

struct CardColorByRare {
    ::engine::Color Color;
    SquadUnitRarity Rarity = SquadUnitRarity::Common;
    DECLARE_REFLECTION(CardColorByRare)
};
struct CardSpriteByRare {
    Ptr<::engine::Sprite> Sprite;
    SquadUnitRarity Rarity = SquadUnitRarity::Common;
    DECLARE_REFLECTION(CardSpriteByRare)
};
struct SpriteByRace {
    SquadUnitRace Race = SquadUnitRace::Lunari;
    Ptr<::engine::Sprite> Sprite;
    DECLARE_REFLECTION(SpriteByRace)
};
struct SpriteByWeaponType {
    WeaponVisualType WeaponType = WeaponVisualType::Melee;
    Ptr<::engine::Sprite> Sprite;
    DECLARE_REFLECTION(SpriteByWeaponType)
};

}  // namespace game
