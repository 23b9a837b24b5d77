#pragma once

namespace game {

/// Remembers what the player did with chests.
class ILootboxSaveHandler {
public:
    virtual ~ILootboxSaveHandler() = default;

    // How many chests a task has seen. On the disk at once.
    virtual std::optional<int> TryGetOpenTaskProgress(std::string_view taskId) const = 0;
    virtual void SaveOpenTaskProgress(const std::string& taskId, int count) = 0;
    virtual void ClearOpenTaskProgress(std::string_view taskId) = 0;
};

}  // namespace game
