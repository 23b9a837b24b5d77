#pragma once

#include "game/save/SavedRecord.h"

namespace game {

/// For which games she has had her gems. Among the saves, so that gems and mark reach the disk together.
struct CrossPromoRewards : RootSaveData {
    static constexpr std::string_view SaveKey = "cross_promo_rewards";
    std::vector<std::string> Packages;
    REFLECT_DERIVED(CrossPromoRewards, RootSaveData, Packages)
};

/// Which other games she has looked at or has already. Each gives its gems once, whatever is interrupted when.
class CrossPromoAttributions final : public Object {
public:
    explicit CrossPromoAttributions(ISaveService& saves) : _saves(saves), _rewards(saves) {}
    void Load();

    bool IsKnown(const std::string& package) const { return _places.contains(package); }
    void AddClicked(const std::string& package) { Add({package, true, false}); }
    /// She had it before she saw it here.
    void AddInstalled(const std::string& package) { Add({package, true, true}); }
    bool IsRewardDue(const std::string& package) const;
    void GiveReward(const std::string& package, int gems);

private:
    struct CrossPromoAttribution {
        std::string packageName;
        bool clicked = false;
        bool rewardReceived = false;
        REFLECT(CrossPromoAttribution, packageName, clicked, rewardReceived)
    };
    struct CrossPromoSaveData {
        std::vector<CrossPromoAttribution> attributions;
        REFLECT(CrossPromoSaveData, attributions)
    };
    void Add(CrossPromoAttribution attribution);
    void Write();

    ISaveService& _saves;
    SavedRecord<CrossPromoRewards> _rewards;
    CrossPromoSaveData _data;
    std::map<std::string, size_t> _places;  // by package
    bool _isWriting = false;
};

}  // namespace game
