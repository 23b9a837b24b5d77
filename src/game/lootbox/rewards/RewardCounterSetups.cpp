/*
 * Writes the counts of rewards into the labels of a banner, with one component each for gems,
 * coins and plain resources. Each Apply takes the first reward of its class through FirstOf and
 * leaves the widgets alone if there is none. The resource component also looks up the icon by the
 * reward's id.
 */
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/lootbox/rewards/IRewardCounterSetup.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/ui/toolkit/widgets/RectHelper.h"

namespace game {

namespace {

// Nothing is added up: with 5 gems and then 3 in the list, the label gets 5. Null if no reward is
// of this class.
template <class TReward>
Ptr<TReward> FirstOf(const RewardList& rewards) {
    for (const Ptr<IRewardData>& reward : rewards) {
        if (const Ptr<TReward> found = Cast<TReward>(reward)) return found;
    }
    return nullptr;
}

}  // namespace

class GemRewardCounterSetup final : public Component, public IRewardCounterSetup {
public:
    void Apply(const RewardList& rewards) override {
        if (const auto gems = FirstOf<GemRewardData>(rewards)) {
            _label->SetText(RectHelper::ConvertToPriceFormat(gems->GetCount()));
        }
    }

private:
    Ref<Label> _label;
    REFLECT(GemRewardCounterSetup, _label)
};
REGISTER_TYPE(GemRewardCounterSetup);

class SoftCurrencyRewardCounterSetup final : public Component, public IRewardCounterSetup {
public:
    void Apply(const RewardList& rewards) override {
        if (const auto coins = FirstOf<SoftCurrencyRewardData>(rewards)) {
            _label->SetText(RectHelper::ConvertToPriceFormat(coins->GetCount()));
        }
    }

private:
    Ref<Label> _label;
    REFLECT(SoftCurrencyRewardCounterSetup, _label)
};
REGISTER_TYPE(SoftCurrencyRewardCounterSetup);

class ResourceRewardCounterSetup final : public Component, public IRewardCounterSetup {
public:
    // Has to come before Apply, which uses the repository without a check.
    void Construct(IResourceDataRepository& resources) { _resources = &resources; }
    void Apply(const RewardList& rewards) override {
        const auto given = FirstOf<ResourceRewardData>(rewards);
        if (!given) return;
        // The label and the icon are independent: either may be absent, and an id that the
        // repository doesn't know still gets its count written but keeps the old icon.
        if (_label) _label->SetText(RectHelper::ConvertToPriceFormat(given->GetCount()));
        const Ptr<ResourceData> resource = _resources->TryGetResource(given->Id());
        if (_icon && resource) _icon->SetSprite(resource->Icon);
    }

private:
    Optional<Label> _label;
    Optional<Image> _icon;
    IResourceDataRepository* _resources = nullptr;
    REFLECT(ResourceRewardCounterSetup, _label, _icon)
};
REGISTER_TYPE(ResourceRewardCounterSetup);

}  // namespace game
