/*
 * Gives a debug panel one selected resource of the catalogue and buttons that change counts
 * through the resources service. The name and the count are looked up from the index at each read,
 * so nothing here can go stale. Each action ends in ShowChange, which makes the panel read them
 * again.
 */
#include "game/economy/resources/ResourcesSRCheats.h"

#include "engine/debug/DebugPanel.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"

namespace game {

PROPERTY(ResourcesSRCheats, ResourceName);
PROPERTY(ResourcesSRCheats, ResourceCount);
PROPERTY(ResourcesSRCheats, ResourceIndex, SetResourceIndex);
CALLABLE(ResourcesSRCheats, PrevResource, NextResource, AddToSelected, RemoveFromSelected, AddToAll, ClearAllResources);

std::string ResourcesSRCheats::ResourceName() const {
    const Ptr<ResourceData> selected = Selected();
    return selected && !selected->Name.empty() ? selected->Name : "—";
}
int ResourcesSRCheats::ResourceCount() const {
    const Ptr<ResourceData> selected = Selected();
    return selected ? _resourcesService.GetResourceCount(selected) : 0;
}
void ResourcesSRCheats::SetResourceIndex(int index) {
    // The lower bound is applied last: an empty catalogue gives -1 as its last index, which
    // becomes 0. With 5 resources an index of 9 becomes 4.
    _index = std::max(0, std::min(index, static_cast<int>(_repository.Resources().size()) - 1));
    ShowChange();
}

void ResourcesSRCheats::AddToSelected() {
    _resourcesService.AddResource(Selected(), Amount);
    ShowChange();
}
void ResourcesSRCheats::RemoveFromSelected() {
    // RemoveResource reads the resource's ID, so an empty selection must stop here; AddResource
    // ignores null by itself.
    if (const Ptr<ResourceData> selected = Selected()) _resourcesService.RemoveResource(selected, Amount);
    ShowChange();
}
void ResourcesSRCheats::AddToAll() {
    for (const Ptr<ResourceData>& resource : _repository.Resources()) _resourcesService.AddResource(resource, Amount);
    ShowChange();
}
void ResourcesSRCheats::ClearAllResources() {
    _resourcesService.RemoveAllResources();
    ShowChange();
}

Ptr<ResourceData> ResourcesSRCheats::Selected() const {
    const std::vector<Ptr<ResourceData>>& resources = _repository.Resources();
    // The index is only held in range when it is set, so the catalogue must not shrink afterwards.
    return resources.empty() ? nullptr : resources[_index];
}
void ResourcesSRCheats::Select(int index) {
    // The previous of index 0 arrives as -1; the clamp alone would stop at the ends.
    SetResourceIndex(Wrap(index, static_cast<int>(_repository.Resources().size())));
}
void ResourcesSRCheats::ShowChange() {
    // These must match the names given to PROPERTY above.
    for (const char* value : {"ResourceName", "ResourceCount", "ResourceIndex"}) DebugPanel::ValueChanged(this, value);
}

}  // namespace game
