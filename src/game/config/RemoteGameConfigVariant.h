#pragma once

#include "game/config/RemoteNumbers.h"
#include "game/economy/TimerBundleSet.h"

namespace game {

/// Of the adaptive quality.
struct GraphicsQualityRemoteConfig {
    std::vector<int> QualityThresholds{40, 60, 80};
    std::vector<int> QualityWeights{40, 25, 15, 10, 10};
    REFLECT(GraphicsQualityRemoteConfig, QualityThresholds, QualityWeights)
};

/// A JSON text that replaces a feature's own table while it is enabled. The feature decodes it.
struct RemoteBalanceBlock {
    bool IsEnabled = false;
    std::string Data;
    REFLECT(RemoteBalanceBlock, IsEnabled, Data)
};

struct InGameBalanceContainer {
    RemoteBalanceBlock Repairable;
    RemoteBalanceBlock Tool;
    RemoteBalanceBlock Enemy;
    RemoteBalanceBlock TowerDefenseRaid;
    RemoteBalanceBlock LootboxDrop;
    RemoteBalanceBlock LootboxShopGuarantee;
    REFLECT(InGameBalanceContainer, Repairable, Tool, Enemy, TowerDefenseRaid, LootboxDrop, LootboxShopGuarantee)
};

/// One complete set of tuning values, as the game plays without any remote configuration. Times are seconds, levels are
/// indices in the chain of tasks, other texts are JSON that their feature decodes, empty for none.
struct RemoteGameConfigVariant {
    bool IsUIInformerStaticPosition = false;
    bool IsLevelUpPerkEnabled = true;

    // Adverts
    bool IsFirstInterstitialAfterTask = true;
    int ShowFirstInterstitialTaskId = 11;
    float ShowFirstInterstitialDelay = 7;  // after that task
    float ShowBannerDelay = 60;
    int InterTimerDuration = 5;  // the countdown before a break
    int GemsAfterInterstitial = 2;
    bool IsNoAdsAfterFirstInter = true;  // or else after the level below
    int NoAdsAsOfferShowAfterLevel = 24;

    // Boosts: offered for the first time after a while, then again and again
    int ToolMultiplierSessionStartDelay = 60;
    int ToolMultiplierRefreshCooldown = 60;
    int ToolMultiplyEffectDuration = 180;
    int ToolMultiplyValue = 2;
    int WeaponMultiplierSessionStartDelay = 60;
    int WeaponMultiplierRefreshCooldown = 60;
    int WeaponMultiplyEffectDuration = 180;
    int WeaponMultiplyValue = 2;

    // Timers and skips
    int MaxFreeSkipSeconds = 120;  // a timer with no more left is skipped for free
    int CraftMaxFreeSkipSeconds() const { return OrGeneral(_craftMaxFreeSkipSeconds); }
    int RaidTurretSkipSeconds() const { return OrGeneral(_raidTurretMaxFreeSkipSeconds); }
    int TimeSkip = 900;  // what one rewarded video takes off
    int GemsPerMinute = 2;
    bool FreeSkipButtonGemVariant = false;
    std::vector<TimerBundleSet> OverrideTimers;
    float TimersMultiplier = 1;
    int CraftMaxTotalDurationSeconds = 7200;  // of one order

    // Menus
    std::string DiscordLink;
    int ShopIconShowAfterLevel = 29;
    bool IsLocalizationEnabled = false;  // off: English for everybody

    // Enemies and things to break
    float LootableHpMultiplier = 0.7f;
    float EnemyHpMultiplier = 0.7f;
    float EnemyRangeDamageMultiplier = 1;
    float EnemyBossHpMultiplier = 0.7f;
    RemoteFactors BossHpMultiplierById{1, 1, 1, 1, 1};
    float EnemyBossDamageMultiplier = 1;
    float EnemyHpEachIqByLevelMultiplier = 1;  // these two: on what enemies gain with each level of the player
    float EnemyRangeDamageEachIqByLevelMultiplier = 1;
    float RaidLoopEnemySpawnDelay = 10;
    float DelayBetweenEnemy = 2;

    // Squad
    float SquadCallRefresh = 5;
    float SquadDeadTime = 240;
    RemoteFactors SquadHpMultiplierByRarity{1, 1, 1, 1, 1};
    RemoteFactors SquadLootDamageMultiplierByRarity{1, 1, 1, 1, 1};
    RemoteFactors SquadWeaponDamageMultiplierByRarity{1, 1, 1, 1, 1};
    RemoteFactors SquadDelayPerPistolShootMultiplierByRarity{1, 1, 1, 1, 1};
    RemoteFactors SquadDelayPerRiffleShootMultiplierByRarity{1, 1, 1, 1, 1};
    RemoteSteps SquadSelectorGemPriceBySlot{0, 1, 1, 500, 1200};  // a slot that it hasn't has no price here

    // Rescue cages
    int ApeCageDeliveryTime = 360;
    RemoteSteps ApeCageResqueTimeByRarity{450, 450, 450, 450, 450};
    float ApeCageCardMultiplier = 1;
    int ApeSimpleRaidCageGemPrice = 15;
    std::string ApeCageChanceBoxId = "platinumAds";
    std::string ApeRaidSimpleCageChanceBoxId = "raidSimpleCages";
    int ApeCageMaxShowCount = 1;  // -1: no limit
    float ApeCageResourceExcessMultiplier = 1;
    RemoteFactors ApeCageResourceMultiplierByRarity{1, 1.5, 2.5, 3, 5};
    std::string FirstPredictedCages;

    // Gacha
    std::string Gacha_IAP_SellectorExtraCardId = "gorilla_6";
    int Gacha_IAP_SellectorExtraCardCount = 8;
    float GachaCoinsMultiplier = 1;
    RemoteSteps GachaBonusGemPriceByRarity{15, 30, 100, 300, 900};
    RemoteSteps GachaCoinsFromByRarity{30, 60, 100, 140, 175};
    RemoteSteps GachaCoinsToByRarity{50, 100, 140, 180, 225};
    RemoteSteps GachaCardsFromByRarity{3, 3, 2, 1, 1};
    RemoteSteps GachaCardsToByRarity{5, 5, 4, 3, 1};
    std::string PredictedBoxDropData;
    std::string ChancesConfig;
    std::string PitiModifierConfig;

    // Progress and tables of features
    bool IsPerkSystemAvailable = true;
    int GemsPerLevelSwitch = 30;
    bool GlobalTurretUpgradeSingleOptionMode = true;
    std::string RewardedResourcePileSettings;
    GraphicsQualityRemoteConfig GraphicsQuality;
    InGameBalanceContainer InGameBalance;
    std::string SoftShopPropositions;
    std::string HardShopPropositions;

private:
    int OrGeneral(int seconds) const { return seconds < 0 ? MaxFreeSkipSeconds : seconds; }

    int _craftMaxFreeSkipSeconds = 60;  // negative in both: the general value
    int _raidTurretMaxFreeSkipSeconds = 30;

    DECLARE_REFLECTION(RemoteGameConfigVariant)
};

}  // namespace game
