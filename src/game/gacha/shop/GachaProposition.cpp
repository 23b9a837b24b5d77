/*
 * Sets up the pay buttons of one box in the shop and opens that box as often as was paid for. Each
 * button takes its own payment and reports success, which leads to Call; that hands the boxes to
 * the gacha controller and then refreshes the promise of an epic. The number behind the promise is
 * kept in the saves under the banner's ID, not here. Construct has to come before OnWake, which
 * already asks the offers for the video.
 */
#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/SquadGachaController.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopOffersService.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/tiles/CountableRWButton.h"

namespace game {

/// A button that makes so many calls at once.
struct GachaTierBundle {
    Ref<BaseGachaKeysButton> ResourceButton;
    int PieceCount = 1;
    REFLECT(GachaTierBundle, ResourceButton, PieceCount)
};

/// Sells one kind of calls in the shop, for shards and perhaps for a video. After so many, somebody epic answers.
class GachaProposition final : public Component {
public:
    struct Services : Dependencies {
        Ref<SquadGachaController> Calls;
        Ref<GachaSaveHandler> Saves;
        Ref<IMessagingService> Messages;
        Ref<IShopOffersService> Offers;
    };
    void Construct(Services services) { _services = services; }

    void OnWake() override {
        for (const GachaTierBundle& tier : _tiers) {
            // The box has the price of one call. At 5 for a call, a tier of 10 pieces costs 50.
            tier.ResourceButton->Initialize(_box->BoxOpenPrice.Value * tier.PieceCount);
            // The count is copied into the callback, because the tier is gone from scope by the
            // time somebody pays.
            tier.ResourceButton->OnSucceeded.Add(
                Bind(this, [this, count = tier.PieceCount](BasePayButton&) { Call(count); }));
            // Of the others she is offered as many as are missing.
            if (!_box->BoxOpenPrice.IsBasicDrawToken()) continue;
            tier.ResourceButton->OnFailed.Add(Bind(this, [this](BasePayButton&) {
                _services.Messages->Publish(ShopFocusMessage{ShopFocusTarget::GachaShards});
            }));
        }
        // Without a video button the setup ends here, and the video ID isn't looked up.
        if (!_adsButton) return;
        const ShopVideoData* video = _services.Offers->GetVideo(_videoId);
        // A button whose video is unknown stops the setup at once, rather than failing when it is
        // pressed.
        if (!video) throw std::runtime_error("The shop has no video " + _videoId);
        _adsButton->Initialize(video->Id, video->Placement, video->Settings);
        // A video pays for one call, whatever the tiers hold.
        _adsButton->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { Call(1); }));
    }
    // Read again whenever it is shown, as the saved count may have moved in the meantime.
    void OnEnable() override { ShowPromise(); }

private:
    void Call(int count) {
        // Just a single premium call counts here; a tier of several leaves that mark alone. It is
        // set before the chest opens.
        if (_box->BoxOpenPrice.IsPremiumDrawToken() && count == 1) _services.Saves->SaveAsFirstPrimeRoll();
        // The same box, repeated once for each call. The epic box and its count go along, so that
        // the controller can keep the promise shown here.
        _services.Calls->OpenChest(std::vector(static_cast<size_t>(count), _box),
                                   {.Banner = _gachaBannerSaveID,
                                    .EpicBoxData = _epicBundle,
                                    .EpicGuaranteedCount = _epicGuaranteedCount,
                                    .OpenPrice = _box->BoxOpenPrice});
        ShowPromise();
    }
    void ShowPromise() {
        // With a guarantee of 50 and 47 calls on this banner, 3 are left. Beyond 50 the difference
        // is negative, and the text stays at 0.
        const int left = _epicGuaranteedCount - _services.Saves->GetBannerApplyCount(_gachaBannerSaveID);
        _epicCounter->SetText(
            Localization::Text("call.guarantee", "{0} more, then an Epic for sure", std::max(0, left)));
    }

    Ptr<const BoxData> _box;
    std::vector<GachaTierBundle> _tiers;
    Ptr<const BoxData> _epicBundle;
    int _epicGuaranteedCount = 0;
    int _gachaBannerSaveID = 0;
    Ref<Label> _epicCounter;
    Optional<CountableRWButton> _adsButton;
    std::string _videoId = "basic_gacha_ads";
    Services _services;
    REFLECT(GachaProposition, _box, _tiers, _epicBundle, _epicGuaranteedCount, _gachaBannerSaveID, _epicCounter,
            _adsButton, _videoId)
};
REGISTER_TYPE(GachaProposition);

}  // namespace game
