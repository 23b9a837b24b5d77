/*
 * Keeps when each limited offer began, and works out from that what is left of it. The duration
 * isn't saved but asked of the packs each time, so a changed one also counts for offers that
 * already run.
 */
#pragma once

#include "game/save/SavedRecord.h"
#include "game/shop/ITimedResourcePurchasesContext.h"

namespace game {

class PackPurchases;

struct TimedResourcePurchasesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "TimedResourcePurchasesSaveData";
    struct OfferRecord {
        std::string ProductId;
        std::string ActivatedAtUtc;
        REFLECT(OfferRecord, ProductId, ActivatedAtUtc)
    };
    std::vector<OfferRecord> Offers;
    REFLECT_DERIVED(TimedResourcePurchasesSaveData, RootSaveData, Offers)
};

class TimedResourcePurchasesService final : public Object, public ITimedResourcePurchasesContext {
public:
    TimedResourcePurchasesService(PackPurchases& packs, ISaveService& saves);
    void ActivateOffer(const IAPProductSO& product) override;
    bool IsActivated(const IAPProductSO& product) const override { return RecordOf(product); }
    // Without a record there is no time left, yet the offer isn't expired: it never began.
    bool IsExpired(const IAPProductSO& product) const override;
    TimeSpan GetRemainingTime(const IAPProductSO& product) const override;

private:
    // Points into Offers, so it holds only until that list changes.
    const TimedResourcePurchasesSaveData::OfferRecord* RecordOf(const IAPProductSO& product) const;

    PackPurchases& _packs;
    SavedRecord<TimedResourcePurchasesSaveData> _record;
};

}  // namespace game
