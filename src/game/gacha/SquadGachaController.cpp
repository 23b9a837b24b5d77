/*
 * Runs a call from the roll to the end of its show. Results are rolled and given first, then
 * queued, and a single Show task takes them off the queue one by one, so the show never decides
 * what the player gets. Drops that arrive meanwhile join the same queue. _opening remembers the
 * boxes and context for an offer of one more, and _isActive keeps a second show from starting.
 */
#include "game/gacha/SquadGachaController.h"

#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/CardDropVisualizer.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/GachaResultHelper.h"
#include "game/gacha/SquadGachaEventSender.h"
#include "game/gacha/chances/ChancesService.h"
#include "game/gacha/stage/GachaCanvases.h"
#include "game/gacha/stage/GachaStage.h"
#include "game/localization/LocalizationService.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IIAPRewardMap.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/states/UISMController.h"

namespace game {

DEFINE_REFLECTION(SquadGachaController, NoBase, _shield, _stageKey)
REGISTER_TYPE(SquadGachaController);

void SquadGachaController::OnStart() {
    // These rewards have already been carried out, so they are only shown here.
    _services.Purchases->OnRewardsExecuted.Add(
        Bind(this, [this](const RewardList& rewards, const IAPProductSO&, bool&) { ShowBought(rewards); }));
}

// ---- What is called

void SquadGachaController::OpenChest(const Ptr<const BoxData>& box, const GachaBannerContext& context) {
    OpenChest(std::vector{box}, context);
}

void SquadGachaController::OpenChest(const std::vector<Ptr<const BoxData>>& boxes, const GachaBannerContext& context) {
    Opening opening{.Context = context};
    // Missing boxes are dropped. If none is left, nothing starts and the current opening stays as
    // it is.
    std::ranges::copy_if(boxes, std::back_inserter(opening.Boxes), [](const auto& box) { return bool(box); });
    if (opening.Boxes.empty()) return;
    _opening = std::move(opening);
    Roll();
    Begin();
}

// Rolls the boxes of the current opening. It also answers a yes to one more, when Show is already
// running and picks up the new drops itself, so it doesn't call Begin.
void SquadGachaController::Roll() {
    std::vector<GachaDropResult> results;
    for (const Ptr<const BoxData>& box : _opening->Boxes) {
        // results is still empty only for the first box, so a batch counts as one session.
        results.push_back(_services.Results->GetResult(*box, _opening->Context, results.empty()));
        _queue.push_back({results.back(), box->BoxType});
    }
    // Given before anything is shown, so a show that is cut short costs the player nothing.
    _services.Results->SaveResults(results);
}

void SquadGachaController::OpenChest(const GachaDropResult& result) {
    _services.Results->SaveResults({result});
    ShowArrival(result, GachaBoxType::Basic);
}

void SquadGachaController::ShowArrival(const GachaDropResult& result, GachaBoxType box) { Join({result, box}); }

// Without a box type ShowOne leaves out the pod, the tap and the reveal, and goes straight to the
// cards.
void SquadGachaController::SimpleOpenChest(const GachaDropResult& result) {
    _services.Results->SaveResults({result});
    Join({result, std::nullopt});
}

void SquadGachaController::ShowBought(const RewardList& rewards) {
    for (const Ptr<IRewardData>& reward : rewards) {
        const auto cards = Cast<UnitCardsRewardData>(reward);
        const UnitSquadData* unit = cards ? _services.Squad->TryGetUnitMainDataById(cards->UnitId()) : nullptr;
        // ShowArrival is used in the end, not OpenChest, which would give the cards a second time.
        // Each unit waits in a task of its own.
        if (unit) ShowWhenSheLooks({.CardSquadDrop = {Ref<const UnitSquadData>(unit), cards->GetCount()}}).Forget();
    }
}

/// Whoever was bought arrives in the finest pod: at once in the shop, but the store may answer when she is elsewhere.
Task<> SquadGachaController::ShowWhenSheLooks(GachaDropResult result) {
    co_await Until(
        [this] { return _isActive || _services.Screens->CurrentState() == UIType::Shop || QuietMoment::IsNow(); });
    ShowArrival(result, GachaBoxType::Premium);
}

GachaDropResult SquadGachaController::ResolveDropResult(const Ptr<const BoxData>& box,
                                                        const GachaBannerContext& context) {
    // Counts the call but gives nothing. The caller has to hand the result on, for example to
    // OpenChest, and box must not be null.
    return _services.Results->GetResult(*box, context);
}
int SquadGachaController::ResolveCardCount(SquadUnitRarity rarity) const {
    return _services.Results->GetCardCount(rarity);
}

// ---- What is shown of it

/// Whoever comes in the middle of a show waits in its row, and changes nothing about what is being offered.
void SquadGachaController::Join(Shown shown) {
    _queue.push_back(std::move(shown));
    Begin();
}

void SquadGachaController::Begin() {
    // While a show runs, the new drop simply waits in the queue. Callers must queue something
    // first, because Show looks at the front at once.
    if (std::exchange(_isActive, true)) return;
    _shield->SetActive(true);
    _services.Messages->Publish(GachaEvents::GachaStateData{.IsOpen = true});
    Show().Forget();
}

Task<> SquadGachaController::Show() {
    // Loading starts before the screen darkens, so the two waits overlap.
    const Ptr<AssetLoad<GachaStage>> load = Assets::LoadAsync<GachaStage>(_stageKey);
    if (_queue.front().Pod) co_await Darken();
    co_await load->End();
    // The stage is built once and only hidden by End, so its handlers are added a single time.
    if (!_stage) {
        _stage = _container->Instantiate(*Assets::Load<GachaStage>(_stageKey), {.Parent = &Owner()});
        _stage->Cards->OnBonusBought.Add(Bind<&SquadGachaController::BuyBonus>(this));
        _stage->OneMore->OnOneMoreSpinAsked.Add(Bind<&SquadGachaController::Roll>(this));
    }
    _stage->Owner().SetActive(true);
    _services.Screens->GachaStart();
    _services.Sounds->ActiveMusic();
    _shield->SetActive(false);

    bool isFirst = true;
    do {
        while (!_queue.empty()) {
            const Shown shown = _queue.front();
            _queue.pop_front();
            co_await ShowOne(shown, std::exchange(isFirst, false));
        }
        // After a yes, Roll has put new drops in the queue and the loop goes round again. It also
        // does so after a no if somebody else has joined meanwhile.
        _isOneMore = co_await OfferOneMore();
        if (!_isOneMore) _opening.reset();  // she isn't asked again, whoever else may have come meanwhile
    } while (!_queue.empty());
    End();
}

// The first one waits for her tap. The others burst open as soon as they are there.
Task<> SquadGachaController::ShowOne(Shown shown, bool isFirst) {
    // Kept for BuyBonus, which gives the bonus of the drop shown last.
    _current = shown.Drop;
    if (shown.Pod) {
        // The first pod after a yes to one more comes without a fade. The exchange clears the
        // flag, so the rest of that batch darkens as usual.
        const bool comesAtOnce = std::exchange(_isOneMore, false);
        // Show has already darkened the screen for the very first pod, and a second fade would be
        // one too many.
        if (!comesAtOnce && !_isDark) co_await Darken();
        _stage->Prepare(*shown.Drop.CardSquadDrop.UnitData, *shown.Pod);
        // The stage was prepared in the dark and may be seen now. If the screen never went dark,
        // there is nothing to fade out.
        if (std::exchange(_isDark, false)) EventHolder<UIEvents::OnFadeOut>::CallEvent({});
        if (isFirst) co_await _stage->WaitForTap();
        co_await _stage->Reveal();
    }
    _stage->MakeRoomForCards();
    _services.Flights->VisualizeCardDrop(shown.Drop.CardSquadDrop);
    co_await _stage->Cards->Show(shown.Drop, shown.Pod ? Localization::Text("call.answered", "Somebody answered!")
                                                       : Localization::Text("call.freed", "Free at last!"));
}

Task<> SquadGachaController::Darken() {
    // The event returns before the fade is over; its callback sets _isDark, and the wait below
    // ends only then.
    EventHolder<UIEvents::OnFadeIn>::CallEvent({Bind(this, [this] { _isDark = true; })});
    co_await Until([this] { return _isDark; });
}

void SquadGachaController::BuyBonus() {
    _services.Results->AddBonus(_current);
    _services.Flights->VisualizeCardDrop(_current.CardSquadBonus);
}

Task<bool> SquadGachaController::OfferOneMore() {
    _stage->Clear();
    if (!_opening) co_return false;
    const BoxData& box = *_opening->Boxes.back();
    // A price from the context goes first, then the box's own if it allows a next roll. Without
    // either, nothing is offered.
    std::optional<BoxOpenPrice> price = _opening->Context.OpenPrice;
    if (!price && box.IsNextRollPrice) price = box.BoxOpenPrice;
    if (!price) co_return false;
    const auto likelier = Random::Shared().Range(0, 2) == 0 ? FindLikelier(box) : std::nullopt;
    // The offer is for as many boxes as were opened, so ten are followed by ten.
    co_return co_await _stage->OneMore->Offer(*price, static_cast<int>(_opening->Boxes.size()), likelier);
}

/// The rarest that has better chances than usual.
std::optional<SquadUnitRarity> SquadGachaController::FindLikelier(const BoxData& box) const {
    // The two lists are compared place by place, so they must hold the rarities in the same order.
    const RarityWeights plain = _services.Chances->GetShares(box.BoxId);
    const RarityWeights now = _services.Chances->GetModifiedShares(box.BoxId);
    std::optional<SquadUnitRarity> likelier;
    for (size_t i = 0; i < now.size(); ++i) {
        constexpr float Noticeable = 1.25f;  // after two calls everybody rare is a little likelier
        // With a usual share of 0.04 the line is at 0.05: 0.06 counts as likelier, 0.045 doesn't.
        // An empty optional is less than any value, so the first hit replaces it and later ones
        // win only if they are higher.
        if (now[i].Weight > plain[i].Weight * Noticeable)
            likelier = std::max(likelier, std::optional(now[i].RarityType));
    }
    return likelier;
}

void SquadGachaController::End() {
    _opening.reset();
    _stage->Owner().SetActive(false);
    _services.Sounds->MusicController().EndGachaMusic();
    _services.Screens->GachaEnd();
    _services.Analytics->GachaEvent();
    // Cleared before the message goes out, so a listener that makes a new call in answer starts a
    // fresh show.
    _isActive = false;
    _services.Messages->Publish(GachaEvents::GachaStateData{.IsOpen = false});
}

void SquadGachaController::OnDestroy() {
    // If the scene goes away in the middle of a show, End doesn't get to run, and listeners would
    // go on believing that a call is open. After a finished show nothing is sent twice.
    if (std::exchange(_isActive, false)) _services.Messages->Publish(GachaEvents::GachaStateData{.IsOpen = false});
}

}  // namespace game
