#pragma once

namespace game {

/// Things that lie in the world to be picked up.
class PickUpConfig final : public Asset {
public:
    static constexpr std::string_view Key = "PickUpConfig";
    float SelfDestroyDelay = 5;  // one that was taken stays so long, unseen, for its effect's sake
    Ptr<AudioClip> PickUpItem;
    DECLARE_REFLECTION(PickUpConfig)
};

}  // namespace game
