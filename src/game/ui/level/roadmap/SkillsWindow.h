#pragma once

namespace game {

class AdsButton;
class GemsPayButton;
class IOfferService;

/// What a change of perks costs, and whether it can still be had: a video may take a while.
struct SkillsOffer {
    int Gems = 0;
    std::string SpendPlace;
    std::string AdsPlacement = {};  // empty: only for gems
    Delegate<bool()> IsPossible;
    Delegate<void()> Change;
};

/// Asks for the price of a change of perks. Nothing is taken for what can't be had.
class SkillsWindow final : public Component {
public:
    void Construct(IHardCurrencyService& currency, Ref<IOfferService> offers);

    void Open(SkillsOffer offer);
    void Close();

    void OnWake() override;
    void OnEnable() override;
    DECLARE_REFLECTION(SkillsWindow)

private:
    void PayGems();
    void WatchVideo();
    void Finish(const SkillsOffer& offer);

    Ref<GemsPayButton> _gemsPayButton;
    Ref<AdsButton> _adsButton;
    Ref<BaseButton> _exitButton;
    Ref<SceneObject> _windowFade;  // over what lies behind

    IHardCurrencyService* _currency = nullptr;
    Ref<IOfferService> _offers;
    SkillsOffer _offer;
};

}  // namespace game
