#pragma once

namespace game {

class IObserveable;
class LootableHealthBar;

struct LootableEvents {
    struct OnPlayerToolHit {};  // on the message bus
    /// A quest shows the player where to get it. The camera waits behind windows: what she presses publishes
    /// SearchResourceMessage, which closes them.
    struct OnResourceSearch {
        Ptr<ResourceData> Resource;
        bool IgnoreLevel = false;                          // also where the tool is too weak
        Delegate<void(const Ref<IObserveable>&)> OnFound;  // with what the camera was sent to
        bool IsTrailOnly = false;                          // without a flight of the camera
    };
    /// Show the player the thing with this id.
    struct OnItemSearchById {
        std::string ID;
    };
};

// On the message bus

/// The tool was too weak.
struct LootableFailedHitMessage {
    Ref<Transform> AnchorPoint;
    int RequiredLevel = 0;
};
/// A health bar came up and needs its place on the screen.
struct LootableHealthBarSetMessage {
    Vector3 AnchorPoint;
    Ref<LootableHealthBar> HealthBar;
};
struct StashBoxOpenedMessage {};
/// She has pressed something to know where to get it, and is taken there: out of the window, too.
struct SearchResourceMessage {
    Ptr<ResourceData> Resource;
    bool IgnoreLevel = false;  // also where the tool is too weak
};

}  // namespace game
