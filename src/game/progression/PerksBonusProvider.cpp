/*
 * Collects the perks of the player and of the crew and applies their bonuses to amounts, times,
 * prices and drops. Perks are sorted into one table per owner, by kind, and SumUp keeps a total
 * per kind that most calculations read. Bonuses for a single resource or recipe are added up from
 * the tables on each call instead. Whatever changes a table has to call SumUp for the kind before
 * it tells listeners.
 */
#include "game/progression/PerksBonusProvider.h"

#include "game/core/ICheatService.h"
#include "game/progression/Perk.h"
#include "game/progression/PerksSRCheats.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

// Without this floor, a total of 100 % or more would leave a delay of zero or less.
constexpr float MinShootingDelay = 0.01f;
/// Shares of whole numbers, like 20 % of 50, are a hair beside the whole number that they mean.
constexpr double Hair = 1e-6;

// In doubles, 1.1 * 50 is 55.00000000000001, which a plain ceil would turn into 56. Taking off a
// millionth part first gives 55. RoundedDown does the same the other way round.
double RoundedUp(double value) { return std::ceil(value - std::abs(value) * Hair); }
double RoundedDown(double value) { return std::floor(value + std::abs(value) * Hair); }

// 20 % off 10 s leaves 8 s.
TimeSpan Without(TimeSpan time, float percentage) {
    return time - TimeSpan::FromSeconds(time.TotalSeconds() * (percentage / 100));
}

// Overload resolution prefers this one to the template for a TimeSpan, so Traced can print times
// and numbers alike.
std::string TextOf(TimeSpan time) { return Format("{0}s", time.TotalSeconds()); }
template <class T>
std::string TextOf(T value) {
    return Format("{0}", value);
}

}  // namespace

PerksBonusProvider::PerksBonusProvider(ICheatService& cheatService)
    : _cheatService(cheatService), _cheats(New<PerksSRCheats>(*this)) {
    _cheatService.RegisterDebugObject(_cheats);
}
// The cheats were made with a reference to this provider, so they are unregistered before it goes.
PerksBonusProvider::~PerksBonusProvider() { _cheatService.UnregisterDebugObject(_cheats); }

// ---- Whose perks there are

void PerksBonusProvider::InitializePerkBonuses(const Perks& playerPerks) { Fill(_playerPerks, playerPerks); }
void PerksBonusProvider::InitializeNPCPerkBonuses(const Perks& crewPerks) { Fill(_crewPerks, crewPerks); }

// Replaces the perks of one owner and leaves the other's alone. Fractions of extra drops saved up
// under the old perks are dropped. The event comes last, so listeners already read the new totals.
void PerksBonusProvider::Fill(Table& table, const Perks& perks) {
    table = {};
    for (const Ptr<const Perk>& perk : perks) {
        // PerkType() reads through General(), so a perk without one has to be left out here.
        if (perk && perk->General()) table[static_cast<int>(perk->PerkType())].push_back(perk);
    }
    for (int type = 0; type < PerkTypeCount; ++type) SumUp(type);
    _extraParts.clear();
    OnPerksReInitialized();
}

void PerksBonusProvider::AddSingleNPCPerk(const Ptr<const Perk>& perk) {
    if (!perk || !perk->General()) return;
    const int type = static_cast<int>(perk->PerkType());
    _crewPerks[type].push_back(perk);
    SumUp(type);
    // Other kinds have no part in the saved-up fractions, so those stay for them.
    if (perk->PerkType() == PerkType::ExtraResources) _extraParts.clear();
    OnPerksReInitialized();
}

// Builds the total anew from the debug percentage and both owners: 8 % from the player and 5 %
// from the crew make 13 %.
void PerksBonusProvider::SumUp(int type) {
    Sum sum{.Percentage = _debugPercentages[type]};
    for (const Perks* perks : {&_playerPerks[type], &_crewPerks[type]}) {
        for (const Ptr<const Perk>& perk : *perks) {
            sum.Percentage += perk->BonusPercentage();
            sum.Value += perk->BonusValue();
        }
    }
    _sums[type] = sum;
}

// ---- What they change

float PerksBonusProvider::PercentageOf(PerkType type) const {
    // A total of zero or less counts as no bonus, and callers then hand back their input
    // unchanged.
    const float percentage = _sums[static_cast<int>(type)].Percentage;
    return percentage > 0 && PublisherTuning::remoteConfig.Current().IsPerkSystemAvailable ? percentage : 0;
}

// The totals mix all resources or recipes of a kind, so this goes through the perks and takes only
// those of type TPerk that fit. Debug percentages are not included.
template <class TPerk, class TFits>
float PerksBonusProvider::PercentageOf(PerkType type, const TFits& fits) const {
    float percentage = 0;
    for (const Table* table : {&_playerPerks, &_crewPerks}) {
        for (const Ptr<const Perk>& perk : (*table)[static_cast<int>(type)]) {
            const auto* special = dynamic_cast<const TPerk*>(perk.Get());
            if (special && special->Bonus() == Bonus::Percentage && fits(*special)) {
                percentage += perk->BonusPercentage();
            }
        }
    }
    return percentage;
}

int PerksBonusProvider::Increased(PerkType type, int value) const {
    const float percentage = PercentageOf(type);
    if (percentage <= 0) return value;
    // Rounded up: 8 % on 10 gives 10.8 and so 11.
    return Traced(type, value, percentage, CeilToInt(RoundedUp((percentage / 100.0 + 1) * value)));
}

float PerksBonusProvider::Increased(PerkType type, float value) const {
    const float percentage = PercentageOf(type);
    if (percentage <= 0) return value;
    // Rounded up to a whole number here too: 10 % on 2.5 gives 2.75 and so 3.
    return Traced(type, value, percentage, static_cast<float>(RoundedUp((percentage / 100.0 + 1) * value)));
}

int PerksBonusProvider::ModifyMaxTransportHPByPerks(int maxHP) const {
    // This kind adds a flat amount, so percentages, debug ones included, have no effect on it.
    const int added = _sums[static_cast<int>(PerkType::TransportMaxHP)].Value;
    return added > 0 && PublisherTuning::remoteConfig.Current().IsPerkSystemAvailable ? maxHP + added : maxHP;
}

float PerksBonusProvider::ModifyGunShootingSpeedByPerks(float shootPerBullet) const {
    const float percentage = PercentageOf(PerkType::GunShootingSpeed);
    if (percentage <= 0) return shootPerBullet;
    return Traced(PerkType::GunShootingSpeed, shootPerBullet, percentage,
                  std::max((1 - percentage / 100) * shootPerBullet, MinShootingDelay));
}

TimeSpan PerksBonusProvider::Shorter(PerkType type, TimeSpan time) const {
    const float percentage = PercentageOf(type);
    return percentage > 0 ? Traced(type, time, percentage, Without(time, percentage)) : time;
}

TimeSpan PerksBonusProvider::ModifyCraftingSpeedByPerksWithId(TimeSpan time, std::string_view craftId) const {
    const float percentage = PercentageOf<CraftSpeed>(
        PerkType::ResourcesCraftSpeed, [&](const CraftSpeed& perk) { return perk.CraftId() == craftId; });
    return Traced(PerkType::ResourcesCraftSpeed, time, percentage, Without(time, percentage));
}

// Works on its own copy of the price, so the caller's stays as it was.
PerksBonusProvider::Price PerksBonusProvider::Cheaper(PerkType type, Price price) const {
    const float percentage = PercentageOf(type);
    if (percentage <= 0) return price;
    for (ResourceCapacity& entry : price) {
        // Entries of zero have to be skipped, or the minimum of 1 below would put a price on them.
        if (!entry.IsPerkAffect || entry.Capacity <= 0) continue;
        const int before = entry.Capacity;
        // Rounded down in the buyer's favour, but never to nothing: 20 % off 7 gives 5.6 and so 5,
        // while 10 % off 1 stays 1.
        entry.Capacity =
            Traced(type, before, percentage, std::max(1, FloorToInt(RoundedDown((1 - percentage / 100.0) * before))));
        entry.IsAbleForRw = true;
        entry.ExtraCapacity = 0;
    }
    return price;
}

ResourceCapacity PerksBonusProvider::ModifyResourceExtraDropByPerks(const ResourceCapacity& drop) {
    if (!drop.Data || !PublisherTuning::remoteConfig.Current().IsPerkSystemAvailable) return drop;
    const float percentage = PercentageOf<ResourcePerk>(
        PerkType::ExtraResources, [&](const ResourcePerk& perk) { return perk.IsResource(drop.Data); });
    if (percentage <= 0) return drop;
    // Shares of a drop too small for a whole piece are saved up per resource. With 15 % on drops
    // of 4, the first brings 0.6 and no extra; the second makes 1.2, which gives 1 extra and
    // leaves 0.2.
    double& parts = _extraParts[drop.Data->ID];
    parts += percentage / 100.0 * drop.Capacity;
    // Ten shares of 0.1 add up to slightly less than 1 in doubles; RoundedDown still counts them
    // as 1.
    const int extra = FloorToInt(RoundedDown(parts));
    if (extra <= 0) return drop;
    parts -= extra;
    // Called for the log alone; the extra pieces are returned apart from the capacity, which stays
    // as it was.
    Traced(PerkType::ExtraResources, drop.Capacity, percentage, drop.Capacity + extra);
    return {drop.Data, drop.Capacity, drop.IsPerkAffect, true, extra};
}

bool PerksBonusProvider::IsGemDropped() const {
    const float percentage = PercentageOf(PerkType::ExtraGem);
    // The total is the chance in percent: with 5, a draw below 5 out of 100 wins.
    return percentage > 0 && Random::Shared().Range(0.0f, 100.0f) < percentage;
}

// ---- For developers

void PerksBonusProvider::AddDebugPercentageBonus(PerkType type, float percentage) {
    // Repeated calls add up, and the result outlasts new perk lists, since SumUp starts from it.
    // No event is raised.
    _debugPercentages[static_cast<int>(type)] += percentage;
    SumUp(static_cast<int>(type));
}

void PerksBonusProvider::ResetDebugBonuses() {
    _debugPercentages = {};
    for (int type = 0; type < PerkTypeCount; ++type) SumUp(type);
}

// Lists the perks themselves, so debug percentages don't show up here.
void PerksBonusProvider::DebugActivePerks() const {
    Log::Debug("===== DEBUG ACTIVE PERKS =====");
    for (const auto& [owner, table] : {std::pair("Player", &_playerPerks), std::pair("NPC", &_crewPerks)}) {
        for (const Perks& perks : *table) {
            for (const Ptr<const Perk>& perk : perks) {
                const auto* craftSpeed = dynamic_cast<const CraftSpeed*>(perk.Get());
                Log::Debug(
                    Format("[{0}] {1} | Value: {2} | Percentage: {3} | Bonus: {4} {5}", owner, perk->PerkType(),
                           perk->BonusValue(), perk->BonusPercentage(), perk->Bonus(),
                           craftSpeed ? "craftSpeedPerk id: " + std::string(craftSpeed->CraftId()) : std::string()));
            }
        }
    }
    Log::Debug("===== END DEBUG =====");
}

// Passes the result through unchanged, so it can wrap a return value; the texts are built only
// while logging is on.
template <class T>
T PerksBonusProvider::Traced(PerkType type, T before, float percentage, T after) const {
    if (IsDebugLogEnabled) {
        Log::Debug(Format("[Provider] {0} BEFORE: {1}, BONUS: {2}%, AFTER: {3}", type, TextOf(before), percentage,
                          TextOf(after)));
    }
    return after;
}

}  // namespace game
