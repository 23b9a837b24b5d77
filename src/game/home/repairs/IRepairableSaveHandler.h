#pragma once

namespace game {

/// What is still to be paid of one resource.
struct ResourceLeftEntry {
    int Id = 0;
    int Count = 0;
    REFLECT(ResourceLeftEntry, Id, Count)
};

/// Remembers what was paid for repairs, and which are done, by the ID of their RepairableData. Each change is saved at
/// once.
class IRepairableSaveHandler {
public:
    virtual ~IRepairableSaveHandler() = default;

    /// None while nothing was paid.
    virtual std::optional<std::vector<ResourceLeftEntry>> TryGetProgression(std::string_view id) const = 0;
    virtual void UpdateProgression(std::string_view id, const std::vector<ResourceLeftEntry>& left) = 0;

    /// It was repaired, for good.
    virtual bool IsClaimed(std::string_view id) const = 0;
    virtual void SaveClaimed(std::string_view id) = 0;
    /// The crew that it asked for was brought.
    virtual bool IsUnitClaimed(std::string_view id) const = 0;
    virtual void SaveUnitClaimed(std::string_view id) = 0;

    /// The next one of this name begins anew. What the crew did for it stays.
    virtual void ClearAllData(std::string_view id) = 0;
    virtual void Reset() = 0;
};

}  // namespace game
