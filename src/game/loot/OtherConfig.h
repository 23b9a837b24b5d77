#pragma once

namespace game {

/// Things that lie in the world to be picked up: the asset "PickUpConfig".
class OtherConfig final : public Asset {
public:
    float SelfDestoyDelay = 5;  // one that was taken stays so long, unseen, for its effect's sake
    Ptr<AudioClip> PickUpItem;
    DECLARE_REFLECTION(OtherConfig)
};

}  // namespace game
