#pragma once

#include <string_view>

namespace game {

/// What the player did in loot raids.
class ILootRaidService {
public:
    virtual ~ILootRaidService() = default;
    virtual int CompletedCountById(std::string_view raidId) const = 0;
};

}  // namespace game
