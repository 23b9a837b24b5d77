/*
 * Shows what a call brought, sells a second card beside it, and then offers to call again. Show
 * and Offer are coroutines that wait on members which the button callbacks set, so each canvas can
 * run one at a time, and OnWake must have subscribed the buttons first. Payment itself happens in
 * the buttons. The canvases just announce it through OnBonusBought and OnOneMoreSpinAsked, and the
 * listener does the giving or calling.
 */
#include "game/gacha/stage/GachaCanvases.h"

#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(GachaDropCard, NoBase, _unitIcon, _dropIcon, _background, _dropCount, _sparks)
REGISTER_TYPE(GachaDropCard);
DEFINE_REFLECTION(RewardGachaCanvas, NoBase, _mainContent, _row, _headline, _characterDropCard, _coinsDropCard,
                  _characterDropBonusCard, _bonusArea, _characterBonusCard, _adsBonus, _gemsBonus, _gachaContinue,
                  _dropCardsDelay, _bonusRewardDelay, _continueButtonDelay, _soloCardScale, _greatestPriceForVideo)
REGISTER_TYPE(RewardGachaCanvas);
DEFINE_REFLECTION(OneMoreGachaCanvas, NoBase, _content, _title, _increasedChanceText, _gemButton, _gemsDiscountButton,
                  _basicDrawTokenButton, _advancedDrawTokenButton, _premiumDrawTokenButton, _noThanksButton,
                  _noThanksDelay)
REGISTER_TYPE(OneMoreGachaCanvas);

namespace {

/// Parts come one after the other, not with the whole that they belong to.
void HideForLater(std::initializer_list<Ref<SceneObject>> parts) {
    // Automatic activation is turned off as well, or the parts would come up together with their
    // parent. Appear brings them back one by one.
    for (const Ref<SceneObject>& part : parts) {
        SetAnimAutoActivation(part, false);
        part->SetActive(false);
    }
}
void Appear(const Ref<Object>& part) { SetActiveWithAnimation(part, {}, true); }

}  // namespace

// ---- Cards

void GachaDropCard::Initialize(const CardDropSquad& cards) {
    const SquadUIConfig& look = GameConfig::Instance->UI->SquadUI;
    _unitIcon->SetSprite(cards.UnitData->CardSprite);
    _background->SetSprite(look.GetCardSpriteByRarity(cards.UnitData->Rarity));
    Show(cards.CardCount, true);
    // Sparks are optional on a card. They get their colour before they start to play.
    if (!_sparks) return;
    _sparks->SetColor(look.GetColorByRarity(cards.UnitData->Rarity));
    _sparks->Play();
}
void GachaDropCard::Initialize(int coins) {
    // Without coins the card isn't touched, so it stays hidden as RewardGachaCanvas::Show left it.
    if (coins < 1) return;
    _dropIcon->SetSprite(GameConfig::Instance->SquadsConfig->Gacha.GachaResourceData->Icon);
    Show(coins, false);
}
// One card serves both kinds: the icon that isn't needed is switched off, so a card that showed
// coins before can show a unit next.
void GachaDropCard::Show(int count, bool isUnit) {
    _unitIcon->Owner().SetActive(isUnit);
    _dropIcon->Owner().SetActive(!isUnit);
    _dropCount->SetText(Format("<size=82%>x<size=100%>{0}", count));
    Appear(Ref<Object>(this));
}

// ---- What she got

void RewardGachaCanvas::OnWake() {
    // This just sets a flag. Show looks at it once the button is up, and clears it at its start so
    // that an old tap doesn't end a new show.
    _gachaContinue->Subscribe(Bind(this, [this] { _isContinued = true; }));
    // Video and gems lead to the same place; BuyBonus sees to it that one of them counts.
    _adsBonus->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { BuyBonus(); }));
    _gemsBonus->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { BuyBonus(); }));
    _adsBonus->Initialize("rew_bonus_gacha_card");
    _gemsBonus->SetPlace("gacha_reward_bonus");
}

// Plays one result from headline to closing. The result is moved into a member, because
// ShowBonusOffer and BuyBonus need it after a wait or a tap.
Task<> RewardGachaCanvas::Show(GachaDropResult result, std::string headline) {
    _result = std::move(result);
    _isContinued = false;
    // Alone means no coins and no second card on offer. The larger scale is set for the whole row,
    // and goes back to 1 for the next result that has more.
    const bool isAlone = _result.GachaResourceCount < 1 && !_result.CardSquadBonus.UnitData;
    _row->SetLocalScale(Vector3::One * (isAlone ? _soloCardScale : 1));
    _headline->SetText(headline);
    // Hidden before the main content is activated, so nothing from the last result flashes up.
    HideForLater({_headline->Owner(), _characterDropCard->Owner(), _coinsDropCard->Owner(),
                  _characterDropBonusCard->Owner(), _bonusArea, _gachaContinue->Owner()});
    SetActiveWithAnimation(_mainContent);
    Appear(_headline);
    co_await Seconds(_dropCardsDelay, ClockKind::Unscaled);
    _characterDropCard->Initialize(_result.CardSquadDrop);
    _coinsDropCard->Initialize(_result.GachaResourceCount);
    // No unit in the bonus means nothing to sell: the pause and the offer are both left out.
    if (_result.CardSquadBonus.UnitData) {
        co_await Seconds(_bonusRewardDelay, ClockKind::Unscaled);
        ShowBonusOffer();
    }
    co_await Seconds(_continueButtonDelay, ClockKind::Unscaled);
    Appear(_gachaContinue);
    // A video that still runs may yet bring the card.
    co_await Until([this] { return _isContinued && !_adsBonus->IsWatching(); });
    // The offer closes with the show. From here BuyBonus does nothing until the next offer opens
    // it again.
    _isBonusOpen = false;
    SetInactiveWithAnimation(_mainContent);
}

// Needs a unit in the bonus, which Show has checked.
void RewardGachaCanvas::ShowBonusOffer() {
    const int rarity = static_cast<int>(_result.CardSquadBonus.UnitData->Rarity);
    // The rarity is the index, so the remote list needs a price for each rarity that can be a
    // bonus.
    const int price = PublisherTuning::remoteConfig.Current().GachaBonusGemPriceByRarity[rarity];
    _isBonusOpen = true;
    _characterBonusCard->Initialize(_result.CardSquadBonus);
    _gemsBonus->Initialize(price);
    _gemsBonus->Rest();  // they come up below a thumb that taps through the show
    _adsBonus->Rest();
    // With a limit of 90, a card for 90 gems may be had for a video and one for 120 may not. The
    // video must also be payable at this moment.
    const bool hasVideo = price <= _greatestPriceForVideo && _adsBonus->CanBePaid();
    _adsBonus->Owner().SetActive(hasVideo);
    // Gems give way just when the video is there and costs nothing. Otherwise they are shown,
    // alone or beside it, so there is always a way to pay.
    _gemsBonus->Owner().SetActive(!hasVideo || !_adsBonus->CostsNothing());
    Appear(_bonusArea);
}

void RewardGachaCanvas::BuyBonus() {
    // Closes the offer in the same step that checks it. A second payment for the same card finds
    // it closed and raises no second event.
    if (!std::exchange(_isBonusOpen, false)) return;
    OnBonusBought();
    _gemsBonus->BlockPressEvent();
    SetInactiveWithAnimation(_bonusArea);
    // The bought card moves from the offer to the row, beside what the call brought.
    _characterDropBonusCard->Initialize(_result.CardSquadBonus);
}

// ---- One more

void OneMoreGachaCanvas::OnWake() {
    _noThanksButton->Subscribe(Bind(this, [this] {
        // Asks whether there is an answer, not what it is: a refusal that comes after a payment
        // doesn't undo it.
        if (!_answer) _answer = false;
    }));
    // All five are subscribed once here, though Offer shows one at a time. Subscribing in Offer
    // would add another callback with each offer.
    for (BasePayButton* button : PayButtons()) {
        button->OnSucceeded.Add(Bind(this, [this](BasePayButton& paid) {
            _answer = true;
            // Blocks a second payment while the canvas closes. Offer makes the button usable
            // again.
            paid.SetInteractable(false);
            OnOneMoreSpinAsked();
        }));
    }
    _gemButton->SetPlace("gacha_one_more");
    _gemsDiscountButton->SetPlace("gacha_one_more");
}

std::array<BasePayButton*, 5> OneMoreGachaCanvas::PayButtons() const {
    return {_gemButton.Get(), _gemsDiscountButton.Get(), _basicDrawTokenButton.Get(), _advancedDrawTokenButton.Get(),
            _premiumDrawTokenButton.Get()};
}

BaseGachaKeysButton* OneMoreGachaCanvas::KeysFor(GachaResourceType type) const {
    if (type == GachaResourceType::BasicDrawToken) return _basicDrawTokenButton.Get();
    if (type == GachaResourceType::AdvancedDrawToken) return _advancedDrawTokenButton.Get();
    // Null for a resource that isn't a draw token; ButtonFor then offers nothing, not even for
    // gems.
    return type == GachaResourceType::PremiumDrawToken ? _premiumDrawTokenButton.Get() : nullptr;
}

// Shards if she has enough, else gems. None: there is nothing to offer.
BasePayButton* OneMoreGachaCanvas::ButtonFor(const BoxOpenPrice& price, int count) {
    BaseGachaKeysButton* keys = KeysFor(price.ResourceType);
    if (!keys) return nullptr;
    // The shards must cover the whole count. At 1 for a call and 10 calls, 9 shards aren't enough,
    // and the price in gems is tried for all 10.
    if (keys->KeysCount() >= price.Value * count) {
        keys->Initialize(price.Value * count);
        return keys;
    }
    // No price in gems means this box can't be called again without shards.
    if (price.GemExtraValueAfter <= 0) return nullptr;
    // Nothing is saved against the earlier price, so the plain button is used and no discount is
    // claimed.
    if (price.GemExtraValueAfter >= price.GemExtraValueBefore) {
        _gemButton->Initialize(price.GemExtraValueAfter * count);
        return _gemButton.Get();
    }
    // With 80 after, 100 before and 10 calls, the button gets 800 and 1000.
    _gemsDiscountButton->InitializeWithDiscount(price.GemExtraValueAfter * count, price.GemExtraValueBefore * count);
    return _gemsDiscountButton.Get();
}

Task<bool> OneMoreGachaCanvas::Offer(BoxOpenPrice price, int count, std::optional<SquadUnitRarity> likelier) {
    BasePayButton* button = ButtonFor(price, count);
    // Returns at once without showing anything, which the caller sees as a refusal.
    if (!button) co_return false;
    for (const BasePayButton* each : PayButtons()) each->Owner().SetActive(each == button);
    // The last payment may have left this button disabled.
    button->SetInteractable(true);
    HideForLater({_noThanksButton->Owner()});
    _title->SetText(count > 1 ? Localization::Text("call.more", "{0} more calls?", count)
                              : Localization::Text("call.one_more", "One more call?"));
    _increasedChanceText->SetText(
        likelier ? Localization::Text("call.raised", "Higher chance of {0} this time",
                                      Format("<color=#{0}>{1}</color>",
                                             GameConfig::Instance->UI->SquadUI.GetColorByRarity(*likelier).HexRgb(),
                                             Localization::Text("rarity." + std::string(NameOf(*likelier)))))
                 : "");
    // Cleared before the content appears, or the answer to the last offer would end this one.
    _answer.reset();
    SetActiveWithAnimation(_content);
    const double noThanksAt = Clock::UnscaledTime() + _noThanksDelay;
    // A payment ends this wait early, and then the refusal button doesn't come up at all.
    co_await Until([this, noThanksAt] { return _answer || Clock::UnscaledTime() >= noThanksAt; });
    if (!_answer) Appear(_noThanksButton);
    co_await Until([this] { return _answer.has_value(); });
    SetInactiveWithAnimation(_content);
    co_return *_answer;
}

}  // namespace game
