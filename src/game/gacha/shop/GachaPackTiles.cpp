/*
 * Tiles that pick their pack anew from the present order each time they are asked, so they hold no
 * copy that could grow old. Product names what is on sale now, while IsMyProduct knows the
 * products of all packs of the tile's kind. Refresh draws the pack over what the base class has
 * drawn. The last class is no tile of its own but a part that adds an extra card to one.
 */
#include "game/device/IInternetStatusService.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/shop/GachaPacks.h"
#include "game/gacha/stage/GachaCanvases.h"
#include "game/localization/LocalizationService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/shop/BaseShopElement.h"

// Tiles that sell packs for calls. The parts that all tiles have do the rest.

namespace game {

/// Sells the pack of shards whose turn it is.
class GachaKeyPackBanner final : public BaseShopElement {
public:
    void Construct(IGachaKeyPropositionStateService& orders) { _orders = &orders; }
    // Null when no pack belongs to the present order.
    Ptr<IAPProductSO> Product() const override {
        const Ptr<PackPropositionData> pack = _packs->FindKeyPack(_orders->GachaKeyPropositionOrder());
        return pack ? pack->PropositionProduct : nullptr;
    }
    // Looks through all key packs and not just the current one, so a product is still recognised
    // after the turn has passed to another pack.
    bool IsMyProduct(std::string_view productId) const override {
        return std::ranges::any_of(_packs->KeyPacks, [&](const Ptr<PackPropositionData>& pack) {
            return pack->PropositionProduct && pack->PropositionProduct->Name() == productId;
        });
    }
    void Refresh() override {
        BaseShopElement::Refresh();
        // Without a pack the former picture stays.
        if (const auto pack = _packs->FindKeyPack(_orders->GachaKeyPropositionOrder())) {
            _packImage->SetSprite(pack->PackImage);
        }
    }

private:
    Ptr<GachaPacksConfig> _packs;
    Ref<Image> _packImage;
    IGachaKeyPropositionStateService* _orders = nullptr;
    REFLECT_DERIVED(GachaKeyPackBanner, BaseShopElement, _packs, _packImage)
};
REGISTER_TYPE(GachaKeyPackBanner);

/// Sells whom the present rotation brings, with the time that she stays.
class GachaCharacterBanner final : public BaseShopElement {
public:
    struct More : Dependencies {
        Ref<ILegendaryOrderUpdater> Orders;
        Ref<IInternetStatusService> Internet;
    };
    void Construct(More more) { _more = more; }

    Ptr<IAPProductSO> Product() const override {
        const auto pack = CurrentPack();
        if (!pack) return nullptr;
        // Once the first product counts as purchased, the same pack is sold through its second
        // product.
        return Shop().Purchased->IsPurchased(pack->PropositionProduct) ? pack->PropositionProductConsumable
                                                                       : pack->PropositionProduct;
    }
    bool IsMyProduct(std::string_view productId) const override {
        // Both products have to match: after a purchase Product already names the other one, and
        // the bought one must still be known as ours. Packs of other rotations match as well.
        return std::ranges::any_of(_packs->LegendaryPacks, [&](const Ptr<LegendaryCharacterPackData>& pack) {
            return pack->PropositionProduct->Name() == productId ||
                   pack->PropositionProductConsumable->Name() == productId;
        });
    }
    void Refresh() override {
        BaseShopElement::Refresh();
        const auto pack = CurrentPack();
        if (!pack) return;
        _card->Initialize(pack->PredefineDrop->DropSquad());
        // Shown at once, as the timer would leave the old text standing until its next tick.
        ShowTime();
    }
    void OnWake() override {
        BaseShopElement::OnWake();
        // The new order that comes along isn't needed, since Refresh asks for it through
        // CurrentPack.
        _more.Orders->OnCharacterOrderUpdated.Add(Bind(this, [this](int) { Refresh(); }));
    }
    void OnEnable() override {
        BaseShopElement::OnEnable();
        // Unscaled, so the countdown goes on while game time is slowed or stopped. It belongs to
        // the enabled state: OnDisable cancels it, and a hidden tile doesn't tick.
        _everySecond = Every(1, Bind<&GachaCharacterBanner::ShowTime>(this), ClockKind::Unscaled);
    }
    void OnDisable() override { _everySecond.Cancel(); }

private:
    Ptr<LegendaryCharacterPackData> CurrentPack() const {
        return _packs->FindLegendaryPack(_more.Orders->CharacterOrder());
    }
    // Either the time or the notice about the missing connection is visible. The text is set in
    // both cases, so it is up to date when the label comes back. Runs each second, which is how a
    // lost connection gets noticed.
    void ShowTime() {
        const bool isConnected = _more.Internet->IsConnected();
        _serverTimeText->Owner().SetActive(isConnected);
        _noInternetTimeText->SetActive(!isConnected);
        _serverTimeText->SetText(Localization::Text("offer.time_left", "{0} left",
                                                    TimerTextConverter().GetFormatedText(_more.Orders->TimeLeft())));
    }

    Ptr<GachaPacksConfig> _packs;
    Ref<GachaDropCard> _card;
    Ref<Label> _serverTimeText;
    Ref<SceneObject> _noInternetTimeText;
    More _more;
    TimerHandle _everySecond;
    REFLECT_DERIVED(GachaCharacterBanner, BaseShopElement, _packs, _card, _serverTimeText, _noInternetTimeText)
};
REGISTER_TYPE(GachaCharacterBanner);

/// Beside a place in the squad: who comes with it. Hidden when all places are open.
class SquadSelectorBanner final : public Component, public IBannerPart {
public:
    void Construct(SquadService& squad) { _squad = &squad; }
    bool IsForSale(const BaseShopElement&) const override {
        // One place that isn't bought yet is enough.
        return std::ranges::count(_squad->GetAllSelectorData(), false, &SelectedCardData::IsBought) > 0;
    }
    void Refresh(BaseShopElement&) override {
        const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
        const UnitSquadData* unit = _squad->TryGetUnitMainDataById(remote.Gacha_IAP_SellectorExtraCardId);
        // The id comes from the remote config and may name nobody; then the card stays as it was.
        if (unit) _extraCard->Initialize({Ref<const UnitSquadData>(unit), remote.Gacha_IAP_SellectorExtraCardCount});
    }

private:
    Ref<GachaDropCard> _extraCard;
    SquadService* _squad = nullptr;
    REFLECT(SquadSelectorBanner, _extraCard)
};
REGISTER_TYPE(SquadSelectorBanner);

}  // namespace game
