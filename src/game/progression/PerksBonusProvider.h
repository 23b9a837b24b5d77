#pragma once

#include "engine/data/OrderedMap.h"
#include "game/economy/resources/ResourceData.h"
#include "game/progression/PerkType.h"

namespace game {

/// What the perks of the player and her crew change. Whoever is about to use such a value asks here first; without
/// perks, and while perks are switched off from afar, it comes back as it was. Asking is quick: each hit may do so.
class PerksBonusProvider final : public Object {
public:
    explicit PerksBonusProvider(ICheatService& cheatService);
    ~PerksBonusProvider() override;

    // Fights
    int ModifyGunDamageByPerks(int damage) const { return Increased(PerkType::GunDamage, damage); }
    int ModifyToolDamageByPerks(int damage) const { return Increased(PerkType::ToolDamage, damage); }
    /// Seconds between two shots.
    float ModifyGunShootingSpeedByPerks(float shootPerBullet) const;
    int ModifyMaxCharacterHPByPerks(int maxHP) const { return Increased(PerkType::CharacterMaxHP, maxHP); }
    int ModifyMaxTransportHPByPerks(int maxHP) const;
    int ModifyTurretDamageByPerks(int damage) const { return Increased(PerkType::TurretDamage, damage); }
    float ModifyTurretAttackRangeByPerks(float range) const { return Increased(PerkType::TurretAtkRange, range); }

    // The crew
    int ModifyNPCDamageByPerks(int damage) const { return Increased(PerkType::SquadGunDamage, damage); }
    int ModifySquadToolDamageByPerks(int damage) const { return Increased(PerkType::SquadToolDamage, damage); }
    int ModifySquadMaxHpByPerks(int maxHP) const { return Increased(PerkType::SquadMaxHp, maxHP); }
    float ModifyCallSquadTimeByPerks(float time) const { return Increased(PerkType::CallSquadTime, time); }

    // Power
    int ModifyGunPowerByPerks(int power) const { return Increased(PerkType::PowerFromGun, power); }
    int ModifyTurretPowerByPerks(int power) const { return Increased(PerkType::PowerFromTurrets, power); }
    int ModifyNPCPowerByPerks(int power) const { return Increased(PerkType::PowerFromSquad, power); }

    // Times. A share of 100 % and more leaves nothing, or less: timers take that as over.
    TimeSpan ModifyToolCraftingSpeedByPerks(TimeSpan time) const { return Shorter(PerkType::ToolCraftingSpeed, time); }
    TimeSpan ModifyGunCraftingSpeedByPerks(TimeSpan time) const { return Shorter(PerkType::GunCraftingSpeed, time); }
    TimeSpan ModifyTurretBuildingSpeedByPerks(TimeSpan time) const {
        return Shorter(PerkType::TurretBuildingSpeed, time);
    }
    TimeSpan ModifyTurretUpgradingSpeedByPerks(TimeSpan time) const {
        return Shorter(PerkType::TurretUpgradingSpeed, time);
    }
    TimeSpan ModifyIqCraftingSpeedByPerks(TimeSpan time) const { return Shorter(PerkType::UpgradeIqSpeed, time); }
    TimeSpan ModifySavingApesSpeedByPerks(TimeSpan time) const { return Shorter(PerkType::SavingApesSpeed, time); }
    /// Of one recipe. Holds also while other perks are switched off.
    TimeSpan ModifyCraftingSpeedByPerksWithId(TimeSpan time, std::string_view craftId) const;
    int ModifyToolBoostTimeByPerks(int seconds) const { return Increased(PerkType::ToolBoosterTime, seconds); }
    int ModifyGunBoostTimeByPerks(int seconds) const { return Increased(PerkType::GunBoosterTime, seconds); }

    // Prices: only those entries that perks may affect
    using Price = std::vector<ResourceCapacity>;
    Price ModifyToolPriceByPerks(Price price) const { return Cheaper(PerkType::CheaperToolPrice, std::move(price)); }
    Price ModifyGunPriceByPerks(Price price) const { return Cheaper(PerkType::CheaperGunPrice, std::move(price)); }
    Price ModifyTurretBuildPriceByPerks(Price price) const {
        return Cheaper(PerkType::CheaperTurretBuildPrice, std::move(price));
    }
    Price ModifyTurretUpgradePriceByPerks(Price price) const {
        return Cheaper(PerkType::CheaperTurretUpgradePrice, std::move(price));
    }

    // Gains
    /// Small drops of a resource add up until they bring a whole extra one.
    ResourceCapacity ModifyResourceExtraDropByPerks(const ResourceCapacity& drop);
    int ModifyExperienceByPerks(int experience) const { return Increased(PerkType::ExtraEXP, experience); }
    /// Throws the dice.
    bool IsGemDropped() const;

    using Perks = std::vector<Ptr<const Perk>>;
    /// In place of those that were there.
    void InitializePerkBonuses(const Perks& playerPerks);
    void InitializeNPCPerkBonuses(const Perks& crewPerks);
    void AddSingleNPCPerk(const Ptr<const Perk>& perk);
    Event<> OnPerksReInitialized;

    // For developers
    void AddDebugPercentageBonus(PerkType type, float percentage);
    void ResetDebugBonuses();
    void DebugActivePerks() const;
    bool IsDebugLogEnabled = false;

private:
    using Table = std::array<Perks, PerkTypeCount>;
    struct Sum {
        float Percentage = 0;
        int Value = 0;
    };
    void Fill(Table& table, const Perks& perks);
    void SumUp(int type);

    /// 0 while perks are switched off.
    float PercentageOf(PerkType type) const;
    /// Of those perks that fit and give a share.
    template <class TPerk, class TFits>
    float PercentageOf(PerkType type, const TFits& fits) const;
    int Increased(PerkType type, int value) const;
    float Increased(PerkType type, float value) const;
    TimeSpan Shorter(PerkType type, TimeSpan time) const;
    Price Cheaper(PerkType type, Price price) const;
    template <class T>
    T Traced(PerkType type, T before, float percentage, T after) const;

    ICheatService& _cheatService;
    Table _playerPerks;
    Table _crewPerks;
    std::array<float, PerkTypeCount> _debugPercentages{};
    /// Of all three, worked out whenever they change, so that questions are quick.
    std::array<Sum, PerkTypeCount> _sums{};
    /// By resource: the part of an extra one that has come together.
    OrderedMap<int, double> _extraParts;
    Ptr<Object> _cheats;
};

}  // namespace game
