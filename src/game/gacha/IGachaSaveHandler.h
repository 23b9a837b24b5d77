#pragma once

namespace game {

/// Remembers the calls for units.
class IGachaSaveHandler {
public:
    virtual ~IGachaSaveHandler() = default;
    /// The first one is a gift.
    virtual bool IsFirstUnitGet() const = 0;
    virtual void SaveFirstUnitGet() = 0;

    /// How often calls of this kind were made.
    virtual int GetBoxOpenCount(std::string_view boxId) const = 0;

    // How many calls, or people who came, there had been when a task began. On the disk at once.
    virtual std::optional<int> TryGetShardTaskBaseline(std::string_view taskId) const = 0;
    virtual void SetShardTaskBaseline(const std::string& taskId, int baseline) = 0;
    virtual void ClearShardTaskBaseline(std::string_view taskId) = 0;
};

}  // namespace game
