#pragma once

namespace game {

class IInventoryItem;

/// What the hero shoots with: the gun that she wears.
class IEquipService {
public:
    virtual ~IEquipService() = default;
    /// She has another gun, or none.
    Event<> OnWeaponChanged;
    /// Null for none.
    virtual Ptr<WeaponData> GetEquippedWeapon() const = 0;
    virtual Ref<IInventoryItem> GetEquippedWeaponInventoryItem() const = 0;
    /// The gun's picture. Null for none.
    virtual Ptr<Sprite> GetEquippedWeaponIcon() const = 0;
};

}  // namespace game
