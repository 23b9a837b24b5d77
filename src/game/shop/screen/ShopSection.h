#pragma once

#include "game/shop/ShopFocusTarget.h"

namespace game {

/// A part of the shop that can be asked for: its title, and below `Tiles` what it sells. Without anything to sell it
/// doesn't show.
class ShopSection final : public Component {
public:
    std::optional<ShopFocusTarget> Target;
    bool HasTiles() const;

private:
    Ref<SceneObject> _tiles;

public:
    REFLECT(ShopSection, Target, _tiles)
};

}  // namespace game
