/*
 * Turns a list of rewards into the text of one label. Apply asks TextOf for each reward and joins
 * the answers with line breaks. TextOf goes by the dynamic type of the reward and returns an empty
 * string for types it doesn't list, which then add no line.
 */
#include "game/localization/LocalizationService.h"
#include "game/lootbox/rewards/IRewardCounterSetup.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"

namespace game {

namespace {

/// For what has no icon and no counter.
std::string TextOf(const IRewardData& reward) {
    // T comes from the pointer declared in each condition; the cast fills that pointer before the
    // branch reads it. A derived class matches its base as well, so a type deriving from one
    // listed here needs its test before that one.
    const auto is = [&]<class T>(const T*& found) { return (found = dynamic_cast<const T*>(&reward)) != nullptr; };
    if (const InventoryItemRewardData * item; is(item)) {
        // The keys are put together: an item id of "axe" is looked up as "item.axe", and the
        // rarity by the name of its type.
        return Format("{0} ({1})", Localization::Text("item." + item->ItemId()),
                      Localization::Text("rarity." + std::string(NameOf(item->Rarity().Type))));
    }
    if (const FuelMaxRewardData * tank; is(tank)) {
        // A bonus of 5 reads "5 more fuel" in English; only the first tank adds the speed.
        if (!tank->IsFirst()) return Localization::Text("shop.fuel_more", "{0} more fuel", tank->GetBonusAmount());
        return Localization::Text("shop.fuel_max", "{0} more fuel, and twice as fast", tank->GetBonusAmount());
    }
    if (const SkipDaysAdsRewardData * skip; is(skip)) {
        return Localization::Text("shop.skip_days", "{0} days of rewards without videos", skip->GetVipPackDays());
    }
    if (const BioCoreStartValueRewardData * cores; is(cores)) {
        return Localization::Text("shop.bio_core_start", "{0} more cores when a raid begins", cores->GetCount());
    }
    if (const UnitCardsRewardData * cards; is(cards)) {
        return Format("{0} x{1}", Localization::Text("unit." + cards->UnitId()), cards->GetCount());
    }
    // From here on the type alone decides the text, and the pointer isn't read.
    if (const SquadPlaceRewardData * place; is(place)) return Localization::Text("shop.squad_place");
    if (const NoAdsRewardData * noAds; is(noAds)) return Localization::Text("shop.no_ads");
    if (const BioCoreX2RewardData * cores; is(cores)) return Localization::Text("shop.bio_core_x2");
    if (const Toolx2RewardData * tool; is(tool)) return Localization::Text("shop.tool_x2");
    if (const Weaponx2RewardData * weapon; is(weapon)) return Localization::Text("shop.weapon_x2");
    return {};
}

}  // namespace

/// Says in words what a product gives, a line for each.
class RewardTextSetup final : public Component, public IRewardCounterSetup {
public:
    void Apply(const RewardList& rewards) override {
        std::string text;
        for (const Ptr<IRewardData>& reward : rewards) {
            const std::string line = TextOf(*reward);
            // The break goes in front, and only when text holds something: "A", an empty line and
            // "B" give two lines, with no gap and no break at the end.
            if (!line.empty()) text += (text.empty() ? "" : "\n") + line;
        }
        _label->SetText(text);
    }

private:
    Ref<Label> _label;
    REFLECT(RewardTextSetup, _label)
};
REGISTER_TYPE(RewardTextSetup);

}  // namespace game
