#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <string>

namespace engine {
class Transform;
}

namespace game {

class ResourceData;

struct LootableEvents {
    struct OnPlayerToolHit {};  // on the message bus
    /// Show the player the thing with this id.
    struct OnItemSearchById {
        std::string ID;
    };
};

/// Plates in the world.
struct InformTriggerEvents {
    struct OnUpdatePosition {
        Vector3 WorldPosition;
    };
};

// On the message bus

/// The tool was too weak.
struct LootableFailedHitMessage {
    Ref<Transform> AnchorPoint;
    int RequiredLevel = 0;
};
struct StashBoxOpenedMessage {};
/// The player wants to know where to get it.
struct SearchResourceMessage {
    Ptr<ResourceData> Resource;
    bool IgnoreLevel = false;  // also where the tool is too weak
};

}  // namespace game
