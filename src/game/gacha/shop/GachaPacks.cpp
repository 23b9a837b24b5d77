/*
 * Decides which pack for calls is on sale, and says what a bought one gives. Two saved orders hold
 * the state: purchases move the one for key packs on, and purchases or a clock on the server's
 * time move the one for legendary packs. A purchase is matched by product name: GetRewards turns
 * it into rewards and leaves the orders alone, while MakeRoom moves the orders and gives nothing.
 * GachaPackPurchases loads its configuration in Initialize, so neither can be used before that.
 */
#include "game/gacha/shop/GachaPacks.h"

#include "game/assets/SOLoader.h"
#include "game/economy/timers/IServerTimeService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/publisher/PublisherTuning.h"
#include "game/shop/IIAPPurchaseBroadcaster.h"

namespace game {

REGISTER_TYPE(GachaPacksConfig);

namespace {

// A product that isn't set matches no name, so a pack may leave one of its products empty.
bool Is(const Ptr<IAPProductSO>& product, std::string_view id) { return product && product->Name() == id; }

}  // namespace

// One pass that needs no sorted list. With orders 0, 2 and 5, asking for 1 gives 2, and asking for
// 6 gives 5. Null comes back when there are no key packs.
Ptr<PackPropositionData> GachaPacksConfig::FindKeyPack(int order) const {
    Ptr<PackPropositionData> next, last;
    for (const Ptr<PackPropositionData>& pack : KeyPacks) {
        if (pack->PackOrder >= order && (!next || pack->PackOrder < next->PackOrder)) next = pack;
        if (!last || pack->PackOrder >= last->PackOrder) last = pack;
    }
    return next ? next : last;
}

// Takes an exact match and doesn't fall back as FindKeyPack does: Rotate needs the null to know
// that it has run past the end.
Ptr<LegendaryCharacterPackData> GachaPacksConfig::FindLegendaryPack(int order) const {
    const auto pack = std::ranges::find(LegendaryPacks, order, &LegendaryCharacterPackData::PackOrder);
    return pack == LegendaryPacks.end() ? nullptr : *pack;
}

// ---- Which is on sale

void GachaKeyPropositionStateService::SetGachaKeyPropositionOrder(int order) {
    _record->GachaKeyPropositionOrder = order;
    _record.Save();
}
void GachaKeyPropositionStateService::ResetGachaKeyPropositionOrder() {
    // Saved before the event goes out, so whoever hears it already reads 0.
    SetGachaKeyPropositionOrder(0);
    OnPropositionOrderReset();
}

LegendaryPropositionOrderUpdater::LegendaryPropositionOrderUpdater(const Services& services)
    : _services(services), _record(services.Saves), _config(services.Loader.LoadOrThrow<GachaPacksConfig>()) {}

TimeSpan LegendaryPropositionOrderUpdater::Duration() const {
    const TimeSpan duration =
        _services.Timers.TryGetDurationOverride("LegendaryPack:RotationTimer").value_or(_config->LegendaryRotation);
    // With a duration of zero, TimeLeft would be zero right after Begin. A negative one would turn
    // the bounds in TimeLeft around, which std::clamp doesn't allow.
    return std::max(duration, TimeSpan::FromSeconds(1));
}

void LegendaryPropositionOrderUpdater::Begin() {
    _record->LegendaryTimeStartDateTicks = _services.Clock.CurrentInterpolatedServerTime().Ticks();
    _record.Save();
}

void LegendaryPropositionOrderUpdater::Initialize() {
    Every(1, Bind<&LegendaryPropositionOrderUpdater::Follow>(this), ClockKind::Unscaled);
}

void LegendaryPropositionOrderUpdater::Follow() {
    if (!_services.Clock.IsInitialized().CurrentValue()) return;  // the device's clock alone may say anything
    const DateTime now = _services.Clock.CurrentInterpolatedServerTime();
    // No start yet, or one that lies in the future: the term begins now, and the same pack stays
    // on sale.
    if (_record->LegendaryTimeStartDateTicks == 0 || now.Ticks() < _record->LegendaryTimeStartDateTicks) Begin();
    // One step at most for each look, and Rotate starts the new term from now. With a term of 24
    // hours, three days away bring one new pack with its full 24 hours, not three packs.
    if (TimeLeft() == TimeSpan::Zero) Rotate();
}

TimeSpan LegendaryPropositionOrderUpdater::TimeLeft() const {
    if (_record->LegendaryTimeStartDateTicks == 0) return Duration();
    const DateTime end = DateTime(_record->LegendaryTimeStartDateTicks) + Duration();
    // With a start at 10:00 and a term of two hours, 11:30 leaves 30 minutes and 12:30 leaves
    // zero. A clock behind the start gives no more than the whole term.
    return std::clamp(end - _services.Clock.CurrentInterpolatedServerTime(), TimeSpan::Zero, Duration());
}

void LegendaryPropositionOrderUpdater::Rotate() {
    const int next = _record->LegendaryPackPropositionOrder + 1;
    // Orders have to run from 0 without gaps: with 0, 1 and 2, the step from 2 finds no 3 and goes
    // back to 0, and a gap would do the same.
    _record->LegendaryPackPropositionOrder = _config->FindLegendaryPack(next) ? next : 0;
    // This also saves the order set above. It comes before the event, so listeners find the new
    // pack with its full time.
    Begin();
    OnCharacterOrderUpdated.RaiseGuarded(_record->LegendaryPackPropositionOrder);
}

// ---- What they give

void GachaPackPurchases::Initialize() {
    _config = _services.Loader.LoadOrThrow<GachaPacksConfig>();
    _services.LegendaryPacks.Initialize();
    // It can't be asked for in the constructor: it needs all who give rewards, and so this one.
    _services.Project.Resolve<IIAPPurchaseBroadcaster>().OnProductPurchasedNonRewardLogic.Add(
        Bind<&GachaPackPurchases::MakeRoom>(this));
}

// An empty list means that the product isn't one of these, and Handles relies on that.
RewardList GachaPackPurchases::GetRewards(const IAPProductSO& product) const {
    for (const Ptr<PackPropositionData>& pack : _config->KeyPacks) {
        if (Is(pack->PropositionProduct, product.Name())) return pack->PackRewards;
    }
    for (const Ptr<LegendaryCharacterPackData>& pack : _config->LegendaryPacks) {
        // Both products of a legendary pack lead to the same rewards.
        if (!Is(pack->PropositionProduct, product.Name()) && !Is(pack->PropositionProductConsumable, product.Name())) {
            continue;
        }
        RewardList rewards{New<UnitCardsRewardData>(pack->PredefineDrop->Character->Id, pack->PredefineDrop->Count)};
        if (pack->GemReward) rewards.push_back(pack->GemReward);
        if (pack->CoinReward) rewards.push_back(pack->CoinReward);
        return rewards;
    }
    if (!Is(_config->SquadPlace, product.Name())) return {};
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    return {New<SquadPlaceRewardData>(),
            New<UnitCardsRewardData>(remote.Gacha_IAP_SellectorExtraCardId, remote.Gacha_IAP_SellectorExtraCardCount)};
}

// Buying something that isn't the current pack of its kind leaves the orders as they are.
void GachaPackPurchases::MakeRoom(const std::string& productId) {
    const auto keys = _config->FindKeyPack(_services.KeyPacks.GachaKeyPropositionOrder());
    if (keys && Is(keys->PropositionProduct, productId)) {
        // Past the end FindKeyPack falls back to the last pack, so getting the same one again
        // means there is none after it. With orders 0, 2 and 5, buying 2 saves 3, which finds 5;
        // buying 5 saves 0.
        const bool isLast = _config->FindKeyPack(keys->PackOrder + 1) == keys;
        _services.KeyPacks.SetGachaKeyPropositionOrder(isLast ? 0 : keys->PackOrder + 1);
    }
    const auto legend = _config->FindLegendaryPack(_services.LegendaryPacks.CharacterOrder());
    if (legend && (Is(legend->PropositionProduct, productId) || Is(legend->PropositionProductConsumable, productId))) {
        _services.LegendaryPacks.Rotate();
    }
}

}  // namespace game
