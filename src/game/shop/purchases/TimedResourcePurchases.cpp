#include "game/shop/purchases/TimedResourcePurchases.h"

#include "game/shop/purchases/PackPurchases.h"

namespace game {

namespace {

constexpr int CurrentVersion = 1;

}  // namespace

TimedResourcePurchasesService::TimedResourcePurchasesService(PackPurchases& packs, ISaveService& saves)
    : _packs(packs), _record(saves) {
    // At first a look into the shop began a pack's time, maybe long before she was offered it.
    if (_record->Version < CurrentVersion) _record->Offers.clear();
    // The clock was put right since: such an offer begins now, or it would stand still until that day.
    const DateTime now = DateTime::UtcNow();
    for (TimedResourcePurchasesSaveData::OfferRecord& offer : _record->Offers) {
        if (DateTime::Parse(offer.ActivatedAtUtc) <= now) continue;  // or unreadable
        offer.ActivatedAtUtc = now.ToText();
        _record.Save();
    }
}

const TimedResourcePurchasesSaveData::OfferRecord* TimedResourcePurchasesService::RecordOf(
    const IAPProductSO& product) const {
    const auto found =
        std::ranges::find(_record->Offers, product.Name(), &TimedResourcePurchasesSaveData::OfferRecord::ProductId);
    return found == _record->Offers.end() ? nullptr : &*found;
}

void TimedResourcePurchasesService::ActivateOffer(const IAPProductSO& product) {
    if (IsActivated(product) || _packs.OfferDuration(product) <= TimeSpan::Zero) return;
    _record->Offers.push_back({product.Id(), DateTime::UtcNow().ToText()});
    _record->Version = CurrentVersion;
    _record.Save();
    OnOfferActivated.RaiseGuarded(product);
}

bool TimedResourcePurchasesService::IsExpired(const IAPProductSO& product) const {
    return IsActivated(product) && GetRemainingTime(product) == TimeSpan::Zero;
}

// A clock that was set back gives no more than the whole time.
TimeSpan TimedResourcePurchasesService::GetRemainingTime(const IAPProductSO& product) const {
    const auto* record = RecordOf(product);
    if (!record) return TimeSpan::Zero;
    const std::optional<DateTime> begin = DateTime::Parse(record->ActivatedAtUtc);
    if (!begin) {
        Log::Warning("An offer began at an unreadable time: " + record->ActivatedAtUtc);
        return TimeSpan::Zero;
    }
    const TimeSpan duration = _packs.OfferDuration(product);
    return std::clamp(*begin + duration - DateTime::UtcNow(), TimeSpan::Zero, duration);
}

}  // namespace game
