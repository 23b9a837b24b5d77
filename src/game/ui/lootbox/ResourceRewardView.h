#pragma once

#include "game/lootbox/LootboxDrop.h"

namespace game {

/// An amount that came out of a chest.
class ResourceRewardView final : public Component {
public:
    void Initialize(const ResourceReward& reward);
    /// Pops up after so many seconds, in real time.
    void Spawn(float delay);

    void OnDestroy() override { _growth.Kill(); }
    DECLARE_REFLECTION(ResourceRewardView)

private:
    Ref<Image> _image;
    Ref<Label> _text;
    Tween _growth;
};

}  // namespace game
