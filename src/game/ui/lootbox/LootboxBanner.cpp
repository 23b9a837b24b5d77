/*
 * Sets up the buttons of one chest offer and turns each successful payment into drops. For every
 * chest the drop is resolved, rolled and then registered with the guarantee service, and the
 * promised counts are shown afresh afterwards. Prices and listeners are set once in OnWake, while
 * the name and the counts are renewed whenever the banner is enabled. A purchase of several is
 * rolled in full first, and its windows then follow one by one.
 */
#include "game/ui/lootbox/LootboxBanner.h"

#include "game/localization/LocalizationService.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/drops/LootboxShopGuaranteeService.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopOffersService.h"
#include "game/shop/tiles/CountableRWButton.h"

namespace game {

DEFINE_REFLECTION(BannerGuaranteeText, NoBase, Rarity, Text, PredicateID)
DEFINE_REFLECTION(LootboxBanner, NoBase, _videoId, _lootboxData, _shopDropID, _buttonManyCount, _discountOnManyOpens,
                  _labelText, _icon, _guaranteeTexts, _button, _buttonMany, _countableRW, _dropWindowButton)
REGISTER_TYPE(LootboxBanner);

void BannerGuaranteeText::SetupText(int remainsCount) const {
    const std::string rarity(NameOf(Rarity));
    // A count of 0 is shown as 1, so a Rare promise reads "Rare within 1" in the default wording.
    Text->SetText(Localization::Text("chest.within", "{0} within {1}", Localization::Text("rarity." + rarity, rarity),
                                     std::max(remainsCount, 1)));
}

void LootboxBanner::OnWake() {
    _labelText->SetColor(_lootboxData->RarityColor);
    _icon->SetSprite(_lootboxData->Icon);

    const int price = _services.Shop->GetGemsPrice(_shopDropID);
    _button->SetPlace("lootbox_shop_open");
    _button->Initialize(price);
    _button->OnSucceeded.Add(Bind(this, [this] { OpenOne(LootboxOpenContext::Gem); }));
    _buttonMany->SetPlace("lootbox_shop_open_x10");
    // The discount is taken off the whole sum and rounded once: at 55 gems, ten chests and 0.1
    // off, 0.9 * 55 * 10 gives 495.
    _buttonMany->Initialize(
        RoundToInt((1 - _discountOnManyOpens) * static_cast<float>(price) * static_cast<float>(_buttonManyCount)));
    _buttonMany->OnSucceeded.Add(Bind(this, [this] { OpenWindowManyTimes(_buttonManyCount); }));
    _dropWindowButton->Subscribe(Bind<&LootboxBanner::ShowChances>(this));
    // The video button is optional, so its setup stays last: whatever came after this return would
    // be skipped on banners without one.
    if (!_countableRW) return;
    const ShopVideoData* video = _services.Offers->GetVideo(_videoId);
    if (!video) throw std::runtime_error("The shop has no video " + _videoId);
    _countableRW->Initialize(video->Id, video->Placement, video->Settings);
    _countableRW->OnSucceeded.Add(Bind(this, [this] { OpenOne(LootboxOpenContext::RV); }));
}

void LootboxBanner::OnEnable() {
    _labelText->SetText(_lootboxData->ShownName());  // she may have changed the language since
    ShowGuarantee();
}

void LootboxBanner::OpenOne(LootboxOpenContext context) {
    const std::string dropID = _services.Shop->ResolveDropID(_shopDropID);
    // Open runs first, as an argument, and its result is what gets registered. ShowGuarantee has
    // to follow, or the counts would still be those from before this chest.
    _services.Shop->RegisterRoll(_shopDropID, _services.Lootboxes->Open(_lootboxData, _shopDropID, dropID, context));
    ShowGuarantee();
}

void LootboxBanner::OpenWindowManyTimes(int times) {
    std::vector<LootboxDrop> drops;
    for (int i = 0; i < times; ++i) {
        // Resolving stays inside the loop, so that each chest is resolved after the one before it
        // was registered. Resolving once for all ten would leave out what the earlier rolls did to
        // the guarantee.
        const std::string dropID = _services.Shop->ResolveDropID(_shopDropID);
        drops.push_back(_services.Lootboxes->Roll(_lootboxData, _shopDropID, dropID, LootboxOpenContext::Gem));
        _services.Shop->RegisterRoll(_shopDropID, drops.back());
    }
    ShowGuarantee();
    ShowInTurn(std::move(drops)).Forget();
}

// The drops are taken by value because the task outlives the call that started it; a reference
// would dangle after the first wait.
Task<> LootboxBanner::ShowInTurn(std::vector<LootboxDrop> drops) {
    for (const LootboxDrop& drop : drops) {
        bool isClosed = false;
        Subscriptions window;
        // Listening starts before the window is asked for, so that a quick close isn't missed. The
        // subscription ends with each turn of the loop, before the flag that it writes to is gone,
        // and the next window starts with a fresh flag.
        window.Hear<LootboxWindowClosedMessage>(*_services.Messages, Bind([&isClosed] { isClosed = true; }));
        _services.Messages->Publish(LootboxWindowOpenMessage{drop, _lootboxData});
        co_await Until([&isClosed] { return isClosed; });
    }
}

void LootboxBanner::ShowGuarantee() {
    for (const BannerGuaranteeText& text : _guaranteeTexts) {
        text.SetupText(_services.Shop->GetRemainingRolls(text.PredicateID));
    }
}

void LootboxBanner::ShowChances() {
    // The chances shown are those of the default drop, whereas opening a chest asks ResolveDropID.
    _services.Messages->Publish(LootboxDropWindowShowMessage{_services.Shop->GetDefaultDropID(_shopDropID),
                                                             _lootboxData->ShownName(), _lootboxData->RarityColor});
}

}  // namespace game
