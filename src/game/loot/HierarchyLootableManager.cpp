/*
 * Lets groups of lootables be hit one after the other. On start all overlaps are switched off;
 * once no enabled thing still waits for its model, the first group with something left is opened.
 * Each destruction counts the open group down, and at zero the next one opens.
 */
#include "game/loot/HierarchyLootableManager.h"

#include "game/loot/LootableController.h"

namespace game {

DEFINE_REFLECTION(HierarchyLootableManager, NoBase, _hierarchyLevels)
REGISTER_TYPE(HierarchyLootableManager);

namespace {

bool IsAwaited(const Ref<LootableController>& lootable) {
    // Missing or disabled things aren't waited for, so they can't hold up the groups.
    return lootable && lootable->IsActiveAndEnabled() && !lootable->Model().IsInited;
}
bool IsLeft(const Ref<LootableController>& lootable) { return lootable && !lootable->IsDestroyed(); }

}  // namespace

void HierarchyLootableManager::OnStart() {
    for (const HierarchyLevel& level : _hierarchyLevels) {
        for (const Ref<LootableController>& lootable : level.LootableList) {
            if (lootable) lootable->EnableOverlap(false);
        }
    }
    Build().Forget();
}

Task<> HierarchyLootableManager::Build() {
    co_await Until([this] {
        return std::ranges::none_of(_hierarchyLevels, [](const HierarchyLevel& level) {
            return std::ranges::any_of(level.LootableList, IsAwaited);
        });
    });
    for (size_t i = 0; i < _hierarchyLevels.size(); ++i) {
        for (const Ref<LootableController>& lootable : _hierarchyLevels[i].LootableList) {
            // The index is captured by value, so each thing reports its own group.
            if (IsLeft(lootable)) lootable->OnDestroyed.Add(Bind(this, [this, i] { HandleDestroyed(i); }));
        }
    }
    Open(0);
}

void HierarchyLootableManager::Open(size_t level) {
    _activeCount = 0;
    // The member itself is the loop counter: groups with nothing left are passed over, and after
    // the last one it equals the size and matches no group.
    for (_activeLevelIndex = level; _activeLevelIndex < _hierarchyLevels.size(); ++_activeLevelIndex) {
        for (const Ref<LootableController>& lootable : _hierarchyLevels[_activeLevelIndex].LootableList) {
            if (!IsLeft(lootable)) continue;
            lootable->EnableOverlap(true);
            ++_activeCount;
        }
        if (_activeCount > 0) return;
    }
}

void HierarchyLootableManager::HandleDestroyed(size_t level) {
    // The group is compared first, so a thing broken in a later group leaves the count alone; Open
    // skips it when its turn comes.
    if (level == _activeLevelIndex && --_activeCount == 0) Open(level + 1);
}

}  // namespace game
