#pragma once

namespace game {

/// Things that lie in the world to be picked up: the asset "PickUpConfig".
class PickUpConfig final : public Asset {
public:
    float SelfDestroyDelay = 5;  // one that was taken stays so long, unseen, for its effect's sake
    Ptr<AudioClip> PickUpItem;
    DECLARE_REFLECTION(PickUpConfig)
};

}  // namespace game
