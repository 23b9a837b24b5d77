#pragma once

namespace game {

/// What the player did in loot raids.
class ILootRaidService {
public:
    virtual ~ILootRaidService() = default;
    virtual int CompletedCountById(std::string_view raidId) const = 0;
    bool IsCompletedById(std::string_view raidId) const { return CompletedCountById(raidId) > 0; }

    // How many hauls a task has seen that came home without her. On the disk at once.
    virtual std::optional<int> TryGetAutoClaimTaskProgress(std::string_view taskId) const = 0;
    virtual void SaveAutoClaimTaskProgress(const std::string& taskId, int count) = 0;
    virtual void ClearAutoClaimTaskProgress(std::string_view taskId) = 0;
};

}  // namespace game
