#pragma once

namespace game {

/// Things that can be broken at the same time.
struct HierarchyLevel {
    std::vector<Ref<LootableController>> LootableList;
    REFLECT(HierarchyLevel, AS(LootableList, "Lootables"))
};

/// Groups of things, stacked: the next one can be hit when nothing is left of the one before it.
class HierarchyLootableManager final : public Component {
public:
    void OnStart() override;

private:
    /// Until their health is known, nobody hits any of them.
    Task<> Build();
    /// The first group from there on that has something left.
    void Open(size_t level);
    void HandleDestroyed(size_t level);

    std::vector<HierarchyLevel> _hierarchyLevels;
    size_t _activeLevelIndex = 0;
    int _activeCount = 0;  // what is left of the open group

public:
    DECLARE_REFLECTION(HierarchyLootableManager)
};

}  // namespace game
