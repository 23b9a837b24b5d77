/*
 * Opens offer windows and judges whether the moment is calm enough for one. The scene's provider
 * watches the hero on each update and keeps the time from which her rest counts, and the service
 * joins this with the blockers and the state of the screen. The Show methods don't ask for calm
 * themselves, so a caller who wants it must check IsCalm first.
 */
#include "game/shop/offers/OfferPopupService.h"

#include "game/core/InputEvents.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/interaction/inform/InformTriggerData.h"
#include "game/interaction/inform/InformTriggerEvents.h"
#include "game/progression/ExperienceEntity.h"
#include "game/shop/IGemPurchasesContext.h"
#include "game/shop/OfferBlockers.h"
#include "game/shop/offers/OfferMoments.h"
#include "game/shop/offers/OfferServiceSceneProvider.h"
#include "game/shop/offers/OffersUIProvider.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/panels/StationPlace.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

REGISTER_TYPE(OfferServiceSceneProvider);

void OfferServiceSceneProvider::OnWake() {
    _services.Offers->EnterScene(this);
    // A place asks her something, like whether she wants to fight, and waits for her answer.
    _questions.Hear<InformTriggerEvents::OnUpdatePosition>(
        Bind(this, [this](const InformTriggerEvents::OnUpdatePosition& place) {
            // Only a place with its button enabled is a question. Others may follow her without
            // disturbing the rest.
            if (place.InformTriggerData->IsButtonEnabled) RestFrom(0);
        }));
}

void OfferServiceSceneProvider::OnUpdate() {
    const Ref<PlayerCharacterController>& hero = _services.Player->Character();
    const bool isSteered = _services.Player->CurrentState() == PlayerType::Drag;
    const bool isBusy =
        !HeroControl::IsFree() || isSteered ||
        (hero && (hero->IsDead() || hero->Model().IsMotion || hero->IsInLootState() || hero->IsInAttackArea()));
    // Repeated on every update while she is dead, so the 30 seconds count from the last moment she
    // was, not from the fall.
    if (isBusy) RestFrom(hero && hero->IsDead() ? OfferMoments::AfterFall : 0);
}

void OfferServiceSceneProvider::RestFrom(double secondsLater) {
    // The start of the rest only moves forward. If a fall at 100 has set it to 130, running at 110
    // leaves it at 130.
    _restsFrom = std::max(_restsFrom, Clock::Now(ClockKind::Game) + secondsLater);
}

bool OfferServiceSceneProvider::IsCalm(double secondsOfRest) const {
    const Ref<PlayerCharacterController>& hero = _services.Player->Character();
    // With a rest from 100 and 8 seconds asked for, this can be true from 108 on. The other
    // conditions are read as they are now and carry no waiting time.
    return Clock::Now(ClockKind::Game) >= _restsFrom + secondsOfRest && HeroControl::IsFree() && hero &&
           !hero->IsDead() && !hero->Model().IsHunted() && TalkPause::IsFree() && !_services.Talks->IsTalking() &&
           !_services.Lessons->IsTeaching() && !StationPlace::IsAnyBesideHer() && !Find<ExperienceEntity>();
}

OfferPopupService::OfferPopupService(const Services& services) : _services(services) {
    _services.Data.OnBlockersChanged.Add(Bind<&OfferPopupService::FollowBlockers>(this));
}

void OfferPopupService::FollowBlockers() {
    // Blocked windows are put aside, not closed, so they can come back when the blockers go.
    _services.Data.ArePutAside() ? _services.Windows.PutAside() : _services.Windows.BringBack();
}

bool OfferPopupService::IsAnyShown() const { return _services.Windows.IsAnyShown(); }
bool OfferPopupService::IsCalm(double secondsOfRest) const {
    return _services.Data.IsNotBlocked() && QuietMoment::IsNow() && _scene && _scene->IsCalm(secondsOfRest);
}

bool OfferPopupService::IsOfferValid(OfferType offer) const {
    return !_services.Purchased.IsBlocked(offer) &&
           _services.Config.Settings().Database.IsValid(offer, _services.Tasks);
}

bool OfferPopupService::Open(OfferType offer, Delegate<void()> onBought) {
    // If there is no scene or no window opens, the time of the last offer stays as it was and
    // nobody is told.
    if (!_scene || !_services.Windows.ShowProposition(offer, std::move(onBought))) return false;
    _services.Data.WriteLastShowedOffer();
    OnOfferShowed.RaiseGuarded(offer);
    return true;
}

bool OfferPopupService::ShowOffer(OfferType offer, Delegate<void()> onBought) {
    return IsOfferValid(offer) && Open(offer, std::move(onBought));
}
bool OfferPopupService::ShowNoAdsOffer() {
    // Asks only whether the offer is blocked. The database's conditions, which ShowOffer also
    // checks, don't count here.
    return !_services.Purchased.IsBlocked(OfferType::NoAds) && Open(OfferType::NoAds, {});
}

std::vector<OfferType> OfferPopupService::Valid(const std::vector<OfferInfo>& offers) const {
    std::vector<OfferType> valid;
    for (const OfferInfo& offer : offers) {
        if (IsOfferValid(offer.OfferType)) valid.push_back(offer.OfferType);
    }
    return valid;
}

void OfferPopupService::ShowRandomOffer(const std::vector<OfferInfo>& offers) {
    const std::vector<OfferType> valid = Valid(offers);
    if (valid.empty()) return;
    // The list of valid offers can shrink between calls, so the index is wrapped first: index 2
    // with two offers left starts again at 0. The next turn is stored whether or not the window
    // opens.
    const size_t turn = _currentOfferIndex % valid.size();
    _currentOfferIndex = (turn + 1) % valid.size();
    ShowOffer(valid[turn], {});
}

void OfferPopupService::ShowCount(const std::vector<OfferInfo>& offers, int count) {
    std::vector<OfferType> valid = Valid(offers);
    // Shuffled before it is cut, so that the offers kept are a random choice and not the first in
    // the list.
    Random::Shared().Shuffle(valid);
    // A negative count would turn into a huge number when cast, so it becomes 0 first. A count of
    // 5 with three valid offers gives three.
    valid.resize(std::min(valid.size(), static_cast<size_t>(std::max(0, count))));
    for (const OfferType offer : valid) ShowOffer(offer, {});
}

/// The smallest pack that is enough. Without one it is the smallest of all.
void OfferPopupService::ShowGemOffer(int gemsCount, Delegate<void()> onSuccessBought) {
    std::optional<OfferType> enough, smallest;
    int gemsOfEnough = 0, gemsOfSmallest = 0;
    for (const OfferServiceConfig::GemPack& pack : _services.Config.GemPacks()) {
        const int gems = _services.Gems.GetPrice(*pack.Product);
        // For 120 gems and packs of 80, 200 and 500 this settles on 200. For 900 none is enough
        // and the 80 is used. Of packs of equal size the first one listed stays.
        if (gems >= gemsCount && (!enough || gems < gemsOfEnough)) enough = pack.Offer, gemsOfEnough = gems;
        if (!smallest || gems < gemsOfSmallest) smallest = pack.Offer, gemsOfSmallest = gems;
    }
    // Without any packs both are empty and nothing is shown.
    if (const auto chosen = enough ? enough : smallest) {
        // Goes to the windows directly and not through Open, so it isn't recorded as the last
        // offer shown and raises no event.
        _services.Windows.ShowProposition(*chosen, std::move(onSuccessBought));
    }
}

}  // namespace game
