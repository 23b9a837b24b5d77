#pragma once

#include "game/lootbox/LootboxDrop.h"

namespace game {

/// An amount that came out of a chest.
class ResourceRewardView final : public Component {
public:
    void Initialize(const ResourceReward& reward);
    DECLARE_REFLECTION(ResourceRewardView)

private:
    Ref<Image> _image;
    Ref<Label> _text;
};

}  // namespace game
