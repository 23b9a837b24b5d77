#pragma once

namespace game {

/// Kinds of weapons as players tell them apart.
enum class WeaponVisualType { Melee, Pistol, Rifle, Sniper, Shotgun };
REFLECT_ENUM(WeaponVisualType, Melee, Pistol, Rifle, Sniper, Shotgun);

}  // namespace game
