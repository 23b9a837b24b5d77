#pragma once

#include "game/lootbox/LootboxData.h"

namespace game {

/// As the publisher tunes it.
struct LootboxRemoteData {
    std::string TaskActivationId;  // its end unlocks the feature; chests don't wait for it
    REFLECT(LootboxRemoteData, TaskActivationId)
};

class LootboxDatabase final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "LootboxDatabase";

    std::vector<Ptr<LootboxData>> Data;
    LootboxRemoteData RemoteData;

    /// Null, with an error in the log, for a kind that there isn't.
    Ptr<LootboxData> GetLootboxData(LootboxType type) const;
    REFLECT(LootboxDatabase, Data, RemoteData)
};

}  // namespace game
