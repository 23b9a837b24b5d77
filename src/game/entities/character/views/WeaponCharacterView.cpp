#include "game/entities/character/views/WeaponCharacterView.h"

#include "engine/data/TypeRegistry.h"

namespace game {

DEFINE_REFLECTION(WeaponCharacterView, NoBase, AS(_rangeWeapon, "RangeWeapon"), AS(_meleeWeapon, "MeleeWeapon"))
REGISTER_TYPE(WeaponCharacterView);

}  // namespace game
