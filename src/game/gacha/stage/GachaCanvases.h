#pragma once

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/entities/squad/SquadTypes.h"
#include "game/gacha/BoxData.h"
#include "game/gacha/GachaDropResult.h"

namespace game {

class AdsButton;
class BaseGachaKeysButton;
class BasePayButton;
class GemsDiscountPayButton;
class GemsPayButton;
class GeneralButton;

/// Cards of somebody, or coins.
class GachaDropCard final : public Component {
public:
    void Initialize(const CardDropSquad& cards);
    void Initialize(int coins);

private:
    void Show(int count, bool isUnit);

    Ref<Image> _unitIcon;
    Ref<Image> _dropIcon;
    Ref<Image> _background;
    Ref<Label> _dropCount;
    Optional<InterfaceParticles> _sparks;  // in the colour of her rarity
    DECLARE_REFLECTION(GachaDropCard)
};

/// What a call brought. A second card is offered beside it, for a video or gems.
class RewardGachaCanvas final : public Component {
public:
    /// Ends when she goes on.
    Task<> Show(GachaDropResult result, std::string headline);
    /// Paid: whoever hears it gives the card. Once for each result.
    Event<> OnBonusBought;
    void OnWake() override;
    DECLARE_REFLECTION(RewardGachaCanvas)

private:
    void BuyBonus();
    void ShowBonusOffer();

    Ref<SceneObject> _mainContent;
    Ref<Transform> _row;  // of all cards
    Ref<Label> _headline;
    Ref<GachaDropCard> _characterDropCard;
    Ref<GachaDropCard> _coinsDropCard;
    Ref<GachaDropCard> _characterDropBonusCard;  // beside them, once it was bought
    Ref<SceneObject> _bonusArea;
    Ref<GachaDropCard> _characterBonusCard;  // as it is offered
    Ref<AdsButton> _adsBonus;
    Ref<GemsPayButton> _gemsBonus;
    Ref<GeneralButton> _gachaContinue;
    float _dropCardsDelay = 0;
    float _bonusRewardDelay = 0;
    float _continueButtonDelay = 0;
    float _soloCardScale = 1.4f;      // of one without coins or another card beside it
    int _greatestPriceForVideo = 90;  // gems: what is dearer isn't to be had for a video

    GachaDropResult _result;
    bool _isBonusOpen = false;
    bool _isContinued = false;
};

/// One more call, or as many as she has just made, for shards or gems.
class OneMoreGachaCanvas final : public Component {
public:
    /// False when she doesn't want one. `likelier`: a rarity that has better chances than usual.
    Task<bool> Offer(BoxOpenPrice price, int count, std::optional<SquadUnitRarity> likelier);
    /// Paid: whoever hears it makes the call.
    Event<> OnOneMoreSpinAsked;
    void OnWake() override;
    DECLARE_REFLECTION(OneMoreGachaCanvas)

private:
    std::array<BasePayButton*, 5> PayButtons() const;
    BasePayButton* ButtonFor(const BoxOpenPrice& price, int count);
    BaseGachaKeysButton* KeysFor(GachaResourceType type) const;

    Ref<SceneObject> _content;
    Ref<Label> _title;
    Ref<Label> _increasedChanceText;
    Ref<GemsPayButton> _gemButton;
    Ref<GemsDiscountPayButton> _gemsDiscountButton;
    Ref<BaseGachaKeysButton> _basicDrawTokenButton;
    Ref<BaseGachaKeysButton> _advancedDrawTokenButton;
    Ref<BaseGachaKeysButton> _premiumDrawTokenButton;
    Ref<GeneralButton> _noThanksButton;
    float _noThanksDelay = 1;

    std::optional<bool> _answer;
};

}  // namespace game
