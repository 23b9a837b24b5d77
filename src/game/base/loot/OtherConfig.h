#pragma once

namespace game {

/// Things that lie in the world to be picked up: the asset "PickUpConfig".
class OtherConfig final : public Asset {
public:
    float SelfDestoyDelay = 5;  // until one that nobody took goes away
    Ptr<AudioClip> PickUpItem;
    DECLARE_REFLECTION(OtherConfig)
};

}  // namespace game
