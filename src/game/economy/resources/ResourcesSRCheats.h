/*
 * Declares a debug object whose only state is an index and an amount; the service and the
 * repository aren't owned and must outlive it.
 */
#pragma once

namespace game {

/// Resources for developers: walk through the catalogue, add and remove.
class ResourcesSRCheats final : public Object {
public:
    ResourcesSRCheats(IResourcesService& resourcesService, IResourceDataRepository& repository)
        : _resourcesService(resourcesService), _repository(repository) {}

    std::string ResourceName() const;
    int ResourceCount() const;
    int ResourceIndex() const { return _index; }
    void SetResourceIndex(int index);
    // Used by adding and removing alike, for one resource or for all.
    int Amount = 100;

    void PrevResource() { Select(_index - 1); }
    void NextResource() { Select(_index + 1); }
    void AddToSelected();
    void RemoveFromSelected();
    void AddToAll();
    void ClearAllResources();

    REFLECT(ResourcesSRCheats, Amount)

private:
    Ptr<ResourceData> Selected() const;
    void Select(int index);
    void ShowChange();

    IResourcesService& _resourcesService;
    IResourceDataRepository& _repository;
    // Stays 0 with an empty catalogue too, so it doesn't prove that something is selected.
    int _index = 0;
};

}  // namespace game
