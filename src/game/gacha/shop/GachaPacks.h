#pragma once

#include "game/economy/timers/TimeDuration.h"
#include "game/gacha/LegendaryCharacterPackData.h"
#include "game/gacha/PackPropositionData.h"
#include "game/save/SavedRecord.h"
#include "game/shop/IIAPRewardMap.h"

// Packs for calls: shards, people, and a place in the squad. Of the first two kinds one is on sale at a time.

namespace game {

class IServerTimeService;

class GachaPacksConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/GachaPacksConfig";
    std::vector<Ptr<PackPropositionData>> KeyPacks;
    std::vector<Ptr<LegendaryCharacterPackData>> LegendaryPacks;
    TimeDuration LegendaryRotation;
    Ptr<IAPProductSO> SquadPlace;

    /// Of that order, else the next one, else the last.
    Ptr<PackPropositionData> FindKeyPack(int order) const;
    /// None of that order: none.
    Ptr<LegendaryCharacterPackData> FindLegendaryPack(int order) const;
    REFLECT(GachaPacksConfig, KeyPacks, LegendaryPacks, LegendaryRotation, SquadPlace)
};

struct GachaKeyPropositionSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "GachaKeyPropositionData";
    int GachaKeyPropositionOrder = 0;
    GachaKeyPropositionSaveData() { Version = 2; }
    REFLECT_DERIVED(GachaKeyPropositionSaveData, RootSaveData, GachaKeyPropositionOrder)
};

class GachaKeyPropositionStateService final : public Object, public IGachaKeyPropositionStateService {
public:
    explicit GachaKeyPropositionStateService(ISaveService& saves) : _record(saves) {}
    int GachaKeyPropositionOrder() const override { return _record->GachaKeyPropositionOrder; }
    void SetGachaKeyPropositionOrder(int order) override;
    void ResetGachaKeyPropositionOrder() override;

private:
    SavedRecord<GachaKeyPropositionSaveData> _record;
};

struct LegendaryPropositionSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "LegendaryPropositionData";
    int LegendaryPackPropositionOrder = 0;
    int64_t LegendaryTimeStartDateTicks = 0;  // on the server's time. 0: none yet
    LegendaryPropositionSaveData() { Version = 1; }
    REFLECT_DERIVED(LegendaryPropositionSaveData, RootSaveData, LegendaryPackPropositionOrder,
                    LegendaryTimeStartDateTicks)
};

/// Counts on the server's time, whether the game runs or not.
class LegendaryPropositionOrderUpdater final : public Object, public ILegendaryOrderUpdater {
public:
    struct Services : Dependencies {
        ISaveService& Saves;
        ISOLoader& Loader;
        IServerTimeService& Clock;
        ITimerService& Timers;
    };
    explicit LegendaryPropositionOrderUpdater(const Services& services);
    /// From now on the next one comes when the time is over.
    void Initialize();
    int CharacterOrder() const override { return _record->LegendaryPackPropositionOrder; }
    TimeSpan TimeLeft() const override;
    void Rotate();

private:
    void Follow();
    void Begin();
    TimeSpan Duration() const;

    Services _services;
    SavedRecord<LegendaryPropositionSaveData> _record;
    Ptr<GachaPacksConfig> _config;
};

/// What these packs give. One that was bought makes room for the next.
class GachaPackPurchases final : public Object, public IAPRewardSource {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        GachaKeyPropositionStateService& KeyPacks;
        LegendaryPropositionOrderUpdater& LegendaryPacks;
        Container& Project;
    };
    explicit GachaPackPurchases(const Services& services) : _services(services) {}
    void Initialize() override;
    bool Handles(const IAPProductSO& product) const override { return !GetRewards(product).empty(); }
    RewardList GetRewards(const IAPProductSO& product) const override;

private:
    void MakeRoom(const std::string& productId);

    Services _services;
    Ptr<GachaPacksConfig> _config;
};

}  // namespace game
