/*
 * Checks how the remote game config is read, chosen and defended against bad documents. Read
 * parses the text, and Current picks the variant for the player's source. Members that are missing
 * or unusable keep their built-in values. The last tests guard the member names that the
 * publisher's documents use and the shape of the built-in notification tables.
 */
#include "game/publisher/PublisherRemoteJSONConfig.h"
#include "game/publisher/PublisherTuning.h"
#include "game/shop/RemotePurchases.h"
#include "game/shop/ShopOffersRemoteData.h"

namespace game {
namespace {

// Wraps the text as the publisher's document does, with another entry beside it that must be
// passed over. A document that can't be read throws here through value().
RemoteGameConfig Read(std::string_view gameConfig) {
    return RemoteGameConfig::Read("{\"other\": 1, \"game_config\": " + std::string(gameConfig) + "}").value();
}

class RemoteConfigs : public testing::Test {
protected:
    // The source is static and would otherwise leak into the next test.
    ~RemoteConfigs() override { PublisherTuning::source.clear(); }
};

TEST_F(RemoteConfigs, ChooseTheFirstVariantForThePlayersSource) {
    // A variant replaces the default config and isn't merged with it. For "first" the first bundle
    // wins over the last, its lower-case timeskip is accepted, and GemsPerMinute is the built-in 2
    // and not the 9 of DefaultConfig. For "second" the null entry and the bundle without Sources
    // are skipped. "Second" matches nothing because sources are compared with their case. "empty"
    // finds a bundle without a Config and falls back to the default, as does no source at all.
    const char* document = R"({
        "DefaultConfig": {"Config": {"TimeSkip": 100, "GemsPerMinute": 9}},
        "ConfigBundles": [
            {"Sources": ["first"], "Config": {"timeskip": 1}},
            null, {"Config": {"TimeSkip": 2}},
            {"Sources": ["second", "first"], "Config": {"TimeSkip": 3}},
            {"Sources": ["empty"]}]})";
    const struct {
        const char* Source;
        int TimeSkip, GemsPerMinute;
    } cases[] = {{"first", 1, 2}, {"second", 3, 2}, {"Second", 100, 9}, {"empty", 100, 9}, {"", 100, 9}};
    for (const auto& [source, timeSkip, gemsPerMinute] : cases) {
        const RemoteGameConfig config = Read(document);
        // Set after reading but before the first Current, which is when the variant is chosen.
        // That choice then holds for this record.
        PublisherTuning::source = source;
        EXPECT_EQ(config.Current().TimeSkip, timeSkip) << source;
        EXPECT_EQ(config.Current().GemsPerMinute, gemsPerMinute) << source;
        PublisherTuning::source = "second";  // too late for this record
        EXPECT_EQ(config.Current().TimeSkip, timeSkip) << source;
    }
}

TEST_F(RemoteConfigs, AnswerForEveryRarityWhateverTheDocumentGives) {
    // The two lists differ past their end. For [2, 3], rarities 2 and 5 have no entry: the
    // multiplier falls back to 1, while the price repeats its last value, 3. A list that is empty,
    // null or has one element of the wrong type is dropped as a whole, and the built-in values
    // answer.
    const struct {
        const char* List;
        float Factors[3];  // for rarities 0, 2 and 5
        int Steps[3];
    } cases[] = {{"[2, 3]", {2, 1, 1}, {2, 3, 3}},
                 {"[]", {1, 2.5, 1}, {15, 100, 900}},
                 {"[1, \"much\"]", {1, 2.5, 1}, {15, 100, 900}},
                 {"null", {1, 2.5, 1}, {15, 100, 900}},
                 {"[1, 2, 3, 4, 5, 6]", {1, 3, 6}, {1, 3, 6}}};
    for (const auto& [list, factors, steps] : cases) {
        const std::string text = list;
        // The same list goes into both members, so one case shows both rules side by side.
        const RemoteGameConfig config = Read(R"({"DefaultConfig": {"Config": {"ApeCageResourceMultiplierByRarity": )" +
                                             text + R"(, "GachaBonusGemPriceByRarity": )" + text + "}}}");
        for (int i = 0; i < 3; ++i) {
            const int rarity = std::array{0, 2, 5}[static_cast<size_t>(i)];
            EXPECT_EQ(config.Current().ApeCageResourceMultiplierByRarity[rarity], factors[i]) << text;
            EXPECT_EQ(config.Current().GachaBonusGemPriceByRarity[rarity], steps[i]) << text;
        }
    }
}

TEST_F(RemoteConfigs, KeepWhatWasGoodWhenTheDocumentIsBroken) {
    // Empty, cut off, not an object, without the entry, or with an entry that isn't an object:
    // each gives no config at all, so a caller can keep the one it has.
    for (const char* document : {"", "{", "5", "{}", "{\"game_config\": null}", "{\"game_config\": [1]}"}) {
        EXPECT_EQ(RemoteGameConfig::Read(document), std::nullopt) << document;
    }
    // Here the document can be read and only single members are wrong, so the damage must stay
    // with them. The text for TimeSkip leaves the built-in 900, while GemsPerMinute next to it is
    // still taken.
    const RemoteGameConfig config = Read(R"({
        "DefaultConfig": {"Config": {"TimeSkip": "long", "GemsPerMinute": 7, "CraftMaxFreeSkipSeconds": -1,
                                     "GraphicsQuality": {"QualityThresholds": [1]}}},
        "NotificationEnabled": 0, "OfferSettings": {"NoAds": "{}"}, "Unknown": {}})");
    EXPECT_EQ(config.Current().TimeSkip, 900);
    EXPECT_EQ(config.Current().GemsPerMinute, 7);
    // The -1 isn't passed on as a duration: asking for the seconds gives 120. The raid turret's
    // value isn't in the document and gives 30.
    EXPECT_EQ(config.Current().CraftMaxFreeSkipSeconds(), 120);
    EXPECT_EQ(config.Current().RaidTurretSkipSeconds(), 30);
    // Only the thresholds were given, and the weights beside them keep their five entries.
    EXPECT_EQ(config.Current().GraphicsQuality.QualityWeights.size(), 5u);
    // A 0 is a number and not a truth value, so the built-in true stays. NoAds is wanted as text
    // and is kept unparsed.
    EXPECT_TRUE(config.NotificationEnabled);
    EXPECT_EQ(config.OfferSettings.NoAds, "{}");
    EXPECT_EQ(Read(R"({"DefaultConfig": null})").Current().TimeSkip, 900);
    EXPECT_EQ(Read(R"({"DefaultConfig": {"Config": null}})").Current().TimeSkip, 900);
}

// Gathers field names through nested records. Lists are peeled first: for a list of lists of
// records the loop goes down twice and then enters the record. A record that contained itself,
// even through a list, would never come to an end here.
void Collect(const TypeDescription& record, std::set<std::string>& names) {
    for (const Field& field : record.Fields) {
        names.emplace(field.Name);
        const ValueType* type = field.Type;
        while (type->Element) type = type->Element();
        if (type->Fields) Collect(type->Fields(), names);
    }
}

/// Whoever renames one of these members lets it keep its name in the publisher's documents: AS(Member, "Name").
TEST_F(RemoteConfigs, AreCalledAsThePublisherKnowsThem) {
    // One set for all documents, so a name counts as known wherever it occurs. The test doesn't
    // tell which record it belongs to.
    std::set<std::string> names;
    for (const TypeDescription* document :
         {&RemoteGameConfig::Describe(), &PublisherRemoteJSONConfig::Describe(), &GemPurchasesRemoteCell::Describe(),
          &NoAdsPurchasesRemoteCell::Describe(), &TowerDefensePurchasesRemoteCell::Describe(),
          &InventoryItemPurchasesRemoteCell::Describe(), &TimedResourcePurchasesRemoteCell::Describe(),
          &FuelMaxPurchasesRemoteCell::Describe(), &SoftShopOffersRemoteData::Describe(),
          &SoftPropositionRemoteData::Describe()}) {
        Collect(*document, names);
    }
    // Names are separated by any white space, so the line breaks carry no meaning. A name listed
    // here has to exist as a member name in one of the documents above.
    std::istringstream known(R"(
        Amount ApeCageCardMultiplier ApeCageChanceBoxId ApeCageDeliveryTime ApeCageMaxShowCount
        ApeCageResourceExcessMultiplier ApeCageResourceMultiplierByRarity ApeCageResqueTimeByRarity
        ApeRaidSimpleCageChanceBoxId ApeSimpleRaidCageGemPrice BioCoreStartValue BossHpMultiplierById CanRestore
        ChancesConfig CoinsReward Config ConfigBundles Cost CraftMaxFreeSkipSeconds CraftMaxTotalDurationSeconds
        CraftOpenRemoteData CrossPromoAdsData CrossPromoData CrossPromoEndgameData Data Database DefaultConfig
        DefaultPrice DelayBetweenEnemy DiscordLink Duration Enemy EnemyBossDamageMultiplier
        EnemyBossHpMultiplier EnemyHpEachIqByLevelMultiplier EnemyHpMultiplier
        EnemyRangeDamageEachIqByLevelMultiplier EnemyRangeDamageMultiplier EnergyOffer FirstPredictedCages
        FirstPrice Free FreeCanRestore FreeIsActive FreeMaxStacks FreeResetHoursPerCharge FreeRestoreEveryDay
        FreeSkipButtonGemVariant FuelOffers GachaBonusGemPriceByRarity GachaCardsFromByRarity
        GachaCardsToByRarity GachaCoinsFromByRarity GachaCoinsMultiplier GachaCoinsOffers GachaCoinsToByRarity
        GachaShardsOffers Gacha_IAP_SellectorExtraCardCount Gacha_IAP_SellectorExtraCardId GemBonus GemOffers
        GemsAfterInterstitial GemsPerLevelSwitch GemsPerMinute GemsReward GlobalTurretUpgradeSingleOptionMode
        GraphicsQuality HardShopPropositions Id InGameBalance InterTimerDuration InteractiveNotificationData
        InteractiveNotificationEnabled IsActive IsEnabled IsFirstInterstitialAfterTask IsIOSReview
        IsLevelUpPerkEnabled IsLocalizationEnabled IsNoAdsAfterFirstInter IsPerkSystemAvailable
        IsPropositionServiceInitialized IsUIInformerStaticPosition Items LoginOffers LootableHpMultiplier
        LootboxDrop LootboxShopGuarantee LootboxSystemData LootboxUI MaxFreeSkipSeconds MaxFuelBonus MaxStacks
        Name NoAds NoAdsAsOfferShowAfterLevel NotificationData NotificationEnabled NotificationsFromUserEnter
        OfferDurationMinutes OfferSettings OfferwallLevelUpData OfferwallProgressionData OverrideTimers PackName
        PitiModifierConfig PlotJournalData PredictedBoxDropData ProductId QAServerTimeSetting QualityThresholds
        QualityWeights RaidLoopEnemySpawnDelay RaidTurretMaxFreeSkipSeconds RateUsRemoteData
        RemoteFuelMaxPurchases RemoteGemPurchases RemoteInventoryItemPurchases RemoteNoAdsPurchases
        RemoteResourcePurchases RemoteTimedResourcePurchases RemoteTowerDefencePurchases Repairable
        ResetHoursPerCharge ResourceCount1 ResourceCount2 ResourceId1 ResourceId2 ResourceOffer
        ResourceOfferTable ResourceRewardCount RestoreEveryDay RewardedResourcePileSettings RvButtonSettings
        RvPlacement Rw RwCanRestore RwIsActive RwMaxStacks RwResetHoursPerCharge RwRestoreEveryDay RwSettings
        ShopIconShowAfterLevel ShopOffers ShowBannerDelay ShowFirstInterstitialDelay ShowFirstInterstitialTaskId
        SkipDays SoftOffers SoftPropositions SoftShopPropositions SoftToAdd Sources SquadCallRefresh
        SquadDeadTime SquadDelayPerPistolShootMultiplierByRarity SquadDelayPerRiffleShootMultiplierByRarity
        SquadHpMultiplierByRarity SquadLootDamageMultiplierByRarity SquadSelectorGemPriceBySlot
        SquadWeaponDamageMultiplierByRarity TDRaidEnterOffers TaskCompletionEntries TasksOffers TimeSkip TimerId
        TimerOffers TimersMultiplier Tool ToolMultiplierRefreshCooldown ToolMultiplierSessionStartDelay
        ToolMultiplyEffectDuration ToolMultiplyValue TowerDefenseRaid UIInformerMap
        WeaponMultiplierRefreshCooldown WeaponMultiplierSessionStartDelay WeaponMultiplyEffectDuration
        WeaponMultiplyValue ad_config ad_internals additional_time_settings adjust_iap_tokens adjust_id
        adjust_level_end_tokens adjust_level_up_tokens ads_placements after_first_start after_rewarded
        after_start banner_enabled banner_id banner_init_after_level between_interstitial
        between_interstitial_array campaigns code countries debug disabel_banner disabel_interstitial
        events_disable_all events_disable_custom facebook_id firebase_ads_events_enabled
        firebase_iaps_events_enabled firebase_level_end game_settings id internals interstitial_enabled
        interstitial_id localization mediation_debugger offline_time_enabled placement rewarded_enabled
        rewarded_id s2s_adjust_iap_events sources status type use_banner_version_settings version)");
    // The comparison goes one way: a renamed or removed member fails, a newly added one doesn't.
    for (std::string name; known >> name;) EXPECT_TRUE(names.contains(name)) << name;
}

TEST_F(RemoteConfigs, BringNotificationTablesWithAllTheirColumns) {
    const RemoteGameConfig config;
    // The tables are held by reference, so config has to outlive this array. It is default-made
    // and therefore carries the built-in text.
    const struct {
        const std::string& Table;
        int Rows, Columns;
    } tables[] = {{config.InteractiveNotificationData, 26, 4}, {config.NotificationData, 8, 29}};
    for (const auto& [table, rows, columns] : tables) {
        std::istringstream lines(table);
        int count = 0;
        for (std::string line; std::getline(lines, line); ++count) {
            // A row of 4 columns has 3 semicolons and one of 29 has 28. An empty line within a
            // table would fail here, while a line break at its very end adds no row.
            EXPECT_EQ(std::ranges::count(line, ';'), columns - 1) << line;
        }
        EXPECT_EQ(count, rows);
    }
}

}  // namespace
}  // namespace game
