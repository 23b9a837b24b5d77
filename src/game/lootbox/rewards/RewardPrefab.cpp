/*
 * The widgets that show a single reward: one for gems, one for resources, and one for whatever the
 * resolver finds an icon for. RewardPrefabCreatorService asks a template IsFor, then calls
 * Initialize on a copy of it. Initialize answers false when there is nothing to show, and the copy
 * is then destroyed.
 */
#include "game/lootbox/rewards/RewardPrefab.h"

#include "game/economy/resources/IResourceDataRepository.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

DEFINE_REFLECTION(BaseUIRewardPrefab, NoBase, _count)

void BaseUIRewardPrefab::SetCount(int count) { _count->SetText(std::to_string(count)); }

/// Its picture belongs to the template.
class GemRewardUIPrefab final : public BaseUIRewardPrefab {
public:
    // The pointer cast gives null for another type, which reads as false. The reference cast in
    // Initialize throws std::bad_cast instead, so IsFor has to hold first.
    bool IsFor(const IRewardData& reward) const override { return dynamic_cast<const GemRewardData*>(&reward); }
    bool Initialize(const IRewardData& reward) override {
        SetCount(dynamic_cast<const GemRewardData&>(reward).GetCount());
        return true;
    }
    REFLECT_DERIVED(GemRewardUIPrefab, BaseUIRewardPrefab)
};
REGISTER_TYPE(GemRewardUIPrefab);

class ResourceRewardUIPrefab final : public BaseUIRewardPrefab {
public:
    void Construct(IResourceDataRepository& resources) { _resources = &resources; }
    bool IsFor(const IRewardData& reward) const override { return dynamic_cast<const ResourceRewardData*>(&reward); }
    bool Initialize(const IRewardData& reward) override {
        const auto& given = dynamic_cast<const ResourceRewardData&>(reward);
        const Ptr<ResourceData> resource = _resources->GetResource(given.Id());
        // An unknown id ends here, before the picture or the count is touched.
        if (!resource) return false;
        _sprite->SetSprite(resource->Icon);
        SetCount(given.GetCount());
        return true;
    }

private:
    Ref<Image> _sprite;
    // Null until Construct has run. IsFor doesn't need it, but Initialize does.
    IResourceDataRepository* _resources = nullptr;
    REFLECT_DERIVED(ResourceRewardUIPrefab, BaseUIRewardPrefab, _sprite)
};
REGISTER_TYPE(ResourceRewardUIPrefab);

/// Anything that has an icon: money as well as materials.
class ShownRewardUIPrefab final : public BaseUIRewardPrefab {
public:
    void Construct(ResourceRewardResolver& resolver) { _resolver = &resolver; }
    /// Asked of the template, which has no services.
    bool IsFor(const IRewardData&) const override { return true; }
    // As IsFor accepts everything, a list with this template and the gem one yields two widgets
    // for one gem reward, if it has an icon.
    bool Initialize(const IRewardData& reward) override {
        const ResourceRewardResolver::Shown shown = _resolver->ShownAs(reward);
        if (!shown.Icon) return false;
        _icon->SetSprite(shown.Icon);
        SetCount(shown.Count);
        return true;
    }

private:
    Ref<Image> _icon;
    ResourceRewardResolver* _resolver = nullptr;
    REFLECT_DERIVED(ShownRewardUIPrefab, BaseUIRewardPrefab, _icon)
};
REGISTER_TYPE(ShownRewardUIPrefab);

}  // namespace game
