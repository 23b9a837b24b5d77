#pragma once

#include "game/lootbox/ILootboxService.h"

namespace game {

class CountableRWButton;
class GemsPayButton;
class IShopOffersService;
class LootboxShopGuaranteeService;

/// How many chests it takes until something good is certain.
struct BannerGuaranteeText {
    InventoryRarityType Rarity = InventoryRarityType::Rare;
    Ref<Label> Text;
    std::string PredicateID;  // the promise that it counts down

    /// The next chest counts, so it is never less than 1.
    void SetupText(int remainsCount) const;
    DECLARE_REFLECTION(BannerGuaranteeText)
};

/// Sells one kind of chests in the shop: for gems, several at once for a little less, or for a video that refills.
class LootboxBanner final : public Component {
public:
    struct Services : Dependencies {
        Ref<ILootboxService> Lootboxes;
        Ref<LootboxShopGuaranteeService> Shop;
        Ref<IMessagingService> Messages;
        Ref<IShopOffersService> Offers;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// They are paid for already. All are hers at once, then she sees one after the other.
    void OpenWindowManyTimes(int times);

    void OnWake() override;
    void OnEnable() override;
    DECLARE_REFLECTION(LootboxBanner)

private:
    void OpenOne(LootboxOpenContext context);
    Task<> ShowInTurn(std::vector<LootboxDrop> drops);
    void ShowGuarantee();
    void ShowChances();

    Services _services;

    std::string _videoId;
    Ptr<LootboxData> _lootboxData;
    std::string _shopDropID;
    int _buttonManyCount = 10;
    float _discountOnManyOpens = 0.1f;

    Ref<Label> _labelText;
    Ref<Image> _icon;
    std::vector<BannerGuaranteeText> _guaranteeTexts;
    Ref<GemsPayButton> _button;
    Ref<GemsPayButton> _buttonMany;
    Optional<CountableRWButton> _countableRW;
    Ref<BaseButton> _dropWindowButton;
};

}  // namespace game
