#pragma once

namespace game {

/// What the player did in loot raids.
class ILootRaidService {
public:
    virtual ~ILootRaidService() = default;

    /// Of all of them together.
    virtual int CompletedRaidCount() const = 0;
    virtual int CompletedCountById(std::string_view raidId) const = 0;
    bool IsCompletedById(std::string_view raidId) const { return CompletedCountById(raidId) > 0; }
    virtual void MarkRaidCompleted(const std::string& raidId) = 0;
    /// For developers.
    virtual void SetCompletedRaidCount(int value) = 0;

    // How many hauls a task has seen that came home without her. On the disk at once.
    virtual std::optional<int> TryGetAutoClaimTaskProgress(std::string_view taskId) const = 0;
    virtual void SaveAutoClaimTaskProgress(const std::string& taskId, int count) = 0;
    virtual void ClearAutoClaimTaskProgress(std::string_view taskId) = 0;
};

}  // namespace game
