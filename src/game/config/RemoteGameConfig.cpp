/*
 * Turns a configuration document into a record of tuning values and picks from it the set that
 * fits this player. Read looks for the member "game_config" first and then lays it over the values
 * handed in, led by the reflection lists below; lists of numbers go through operations of their
 * own, which take a list whole or not at all. Current chooses a bundle at its first call and keeps
 * the index in the record, so a copy of the record carries that choice along.
 */
#include "game/config/RemoteGameConfig.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "game/config/NotificationTables.h"
#include "game/publisher/PublisherTuning.h"

namespace engine {

namespace {

// The second parameter only selects the overload by its type, so that the template below can ask
// for a T; its value is ignored.
std::optional<float> NumberOf(const JsonValue& json, float) { return json.ToFloat(); }
std::optional<int> NumberOf(const JsonValue& json, int) {
    const std::optional<int64_t> number = json.ToInteger();
    // A whole number beyond the range of int counts as no number. 3000000000 gives nothing here
    // instead of wrapping to a negative price or time, and the list that holds it is refused.
    return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

/// All or nothing: a factor of 0 in the place of a typing mistake would be worse than the built-in list.
template <class Numbers, class T>
constexpr CustomOperations OperationsOf(std::string_view name) {
    // Neither function captures anything. Both reach the list through an untyped pointer, which
    // therefore has to point to a Numbers whose elements are of type T.
    return {.Name = name,
            .Read = [](void* value, const JsonValue& json, JsonReader&) -> std::string {
                std::vector<T> numbers;
                for (const JsonValue& element : json) {
                    // What isn't a number is left out, which makes the count fall short in the
                    // check below.
                    if (const std::optional<T> number = NumberOf(element, T())) numbers.push_back(*number);
                }
                // For [1, "x", 2] there are 2 numbers against a size of 3, so the error is
                // returned before Set and the old list stays. An empty list passes with 0 against
                // 0; then it is Set that keeps the old values.
                if (!json.IsList() || numbers.size() < json.Size()) return "expected a list of numbers";
                static_cast<Numbers*>(value)->Set(std::move(numbers));
                return {};
            },
            .Write =
                [](const void* value, JsonWriter& json) {
                    // Written as a plain list, the same form that Read accepts.
                    Json::Write(ValueTypeOf<std::vector<T>>(), &static_cast<const Numbers*>(value)->Values(), json);
                }};
}

}  // namespace

// The element type has to be the one that the class stores, since Set takes a vector of it: float
// for factors, int for steps.
const CustomOperations CustomValue<game::RemoteFactors>::Operations =
    OperationsOf<game::RemoteFactors, float>("RemoteFactors");
const CustomOperations CustomValue<game::RemoteSteps>::Operations = OperationsOf<game::RemoteSteps, int>("RemoteSteps");

}  // namespace engine

namespace game {

// A new field of the struct has to be entered here as well, or a document can't change it.
DEFINE_REFLECTION(RemoteGameConfigVariant, NoBase, IsUIInformerStaticPosition, IsLevelUpPerkEnabled,
                  IsFirstInterstitialAfterTask, ShowFirstInterstitialTaskId, ShowFirstInterstitialDelay,
                  ShowBannerDelay, InterTimerDuration, GemsAfterInterstitial, IsNoAdsAfterFirstInter,
                  NoAdsAsOfferShowAfterLevel, ToolMultiplierSessionStartDelay, ToolMultiplierRefreshCooldown,
                  ToolMultiplyEffectDuration, ToolMultiplyValue, WeaponMultiplierSessionStartDelay,
                  WeaponMultiplierRefreshCooldown, WeaponMultiplyEffectDuration, WeaponMultiplyValue,
                  MaxFreeSkipSeconds, _craftMaxFreeSkipSeconds, _raidTurretMaxFreeSkipSeconds, TimeSkip, GemsPerMinute,
                  FreeSkipButtonGemVariant, OverrideTimers, TimersMultiplier, CraftMaxTotalDurationSeconds, DiscordLink,
                  ShopIconShowAfterLevel, IsLocalizationEnabled, LootableHpMultiplier, EnemyHpMultiplier,
                  EnemyRangeDamageMultiplier, EnemyBossHpMultiplier, BossHpMultiplierById, EnemyBossDamageMultiplier,
                  EnemyHpEachIqByLevelMultiplier, EnemyRangeDamageEachIqByLevelMultiplier, RaidLoopEnemySpawnDelay,
                  DelayBetweenEnemy, SquadCallRefresh, SquadDeadTime, SquadHpMultiplierByRarity,
                  SquadLootDamageMultiplierByRarity, SquadWeaponDamageMultiplierByRarity,
                  SquadDelayPerPistolShootMultiplierByRarity, SquadDelayPerRiffleShootMultiplierByRarity,
                  SquadSelectorGemPriceBySlot, ApeCageDeliveryTime, ApeCageResqueTimeByRarity, ApeCageCardMultiplier,
                  ApeSimpleRaidCageGemPrice, ApeCageChanceBoxId, ApeRaidSimpleCageChanceBoxId, ApeCageMaxShowCount,
                  ApeCageResourceExcessMultiplier, ApeCageResourceMultiplierByRarity, FirstPredictedCages,
                  Gacha_IAP_SellectorExtraCardId, Gacha_IAP_SellectorExtraCardCount, GachaCoinsMultiplier,
                  GachaBonusGemPriceByRarity, GachaCoinsFromByRarity, GachaCoinsToByRarity, GachaCardsFromByRarity,
                  GachaCardsToByRarity, PredictedBoxDropData, ChancesConfig, PitiModifierConfig, IsPerkSystemAvailable,
                  GemsPerLevelSwitch, GlobalTurretUpgradeSingleOptionMode, RewardedResourcePileSettings,
                  GraphicsQuality, InGameBalance, SoftShopPropositions, HardShopPropositions)

DEFINE_REFLECTION(RemoteGameConfig, NoBase, IsIOSReview, QAServerTimeSetting, RemoteFuelMaxPurchases,
                  RemoteGemPurchases, RemoteInventoryItemPurchases, RemoteNoAdsPurchases, RemoteResourcePurchases,
                  RemoteTimedResourcePurchases, AS(RemoteTowerDefensePurchases, "RemoteTowerDefencePurchases"),
                  IsPropositionServiceInitialized, OfferSettings, ShopOffers, PlotJournalData, LootboxSystemData,
                  LootboxUI, CraftOpenRemoteData, RateUsRemoteData, CrossPromoData, CrossPromoAdsData,
                  CrossPromoEndgameData, OfferwallProgressionData, OfferwallLevelUpData, InteractiveNotificationEnabled,
                  InteractiveNotificationData, NotificationEnabled, NotificationsFromUserEnter, NotificationData,
                  DefaultConfig, ConfigBundles)

namespace {

// Gives the record the place that it has in a document, one level down. The field's name is the
// name of the member there.
struct ConfigurationDocument {
    RemoteGameConfig game_config;
    REFLECT(ConfigurationDocument, game_config)
};

/// Only whether it has one.
struct DocumentOutline {
    // Without fields it takes nothing from the contents. What matters is whether the optional
    // around it gets filled.
    struct Anything {
        REFLECT(Anything)
    };
    std::optional<Anything> game_config;
    REFLECT(DocumentOutline, game_config)
};

}  // namespace

// The tables are copied into strings of the record, so a document that doesn't mention them leaves
// the built-in notifications in use.
RemoteGameConfig::RemoteGameConfig()
    : InteractiveNotificationData(NotificationTables::Interactive), NotificationData(NotificationTables::Weekly) {}

std::optional<RemoteGameConfig> RemoteGameConfig::Read(std::string_view document, RemoteGameConfig values) {
    try {
        // Asked separately, because after ReadInto nobody could tell a document without the member
        // from one that changed nothing: both would give back the values as they came.
        if (Json::Read<DocumentOutline>(document, Json::Mode::Remote).game_config) {
            // The document is laid over a copy that belongs to this call. If reading throws
            // halfway, the half-changed copy goes with it and the caller gets none.
            ConfigurationDocument read{std::move(values)};
            Json::ReadInto(document, read, Json::Mode::Remote);
            // The move has to be spelled out: a member of a local object isn't moved by itself on
            // return, and the whole record would be copied.
            return std::move(read.game_config);
        }
        Log::Warning("[RemoteGameConfig] The document has no configuration of the game");
    } catch (const DataError& error) {
        // Only a DataError ends here; other exceptions go on to the caller.
        Log::Warning(std::string("[RemoteGameConfig] The document can't be read: ") + error.what());
    }
    return std::nullopt;
}

const RemoteGameConfigVariant& RemoteGameConfig::Current() const {
    // Lives as long as the program, so a reference to it stays valid after the record is replaced.
    // One into a bundle ends with its record.
    static const RemoteGameConfigVariant builtIn;
    if (!_currentConfig) SetCurrentRemote();
    // The index was taken from ConfigBundles as it stood at the time of the choice. Whoever
    // changes that list afterwards has to call SetCurrentRemote again.
    const RemoteGameConfigSourceBundle& bundle =
        *_currentConfig < 0 ? DefaultConfig : ConfigBundles[static_cast<size_t>(*_currentConfig)];
    // The choice already passes over listed bundles without values, so this mainly catches a
    // default bundle that has none.
    return bundle.Config ? *bundle.Config : builtIn;
}

/// The first bundle that names the player's source counts, even if it brings no values: then the default ones do.
void RemoteGameConfig::SetCurrentRemote() const {
    const auto names = [](const RemoteGameConfigSourceBundle& bundle) {
        // The whole text has to match. A bundle without sources fits nobody.
        return std::ranges::find(bundle.Sources, PublisherTuning::source) != bundle.Sources.end();
    };
    const auto bundle = std::ranges::find_if(ConfigBundles, names);
    // The test against the end comes first, since there is no bundle to look into otherwise. If
    // bundles 0 and 1 both name the source and only 1 has values, the result is still -1.
    const bool isUsable = bundle != ConfigBundles.end() && bundle->Config;
    // Overwrites an earlier choice. Current doesn't ask again once there is an index, so a source
    // that becomes known later counts only after another call.
    _currentConfig = isUsable ? static_cast<int>(bundle - ConfigBundles.begin()) : -1;
}

}  // namespace game
