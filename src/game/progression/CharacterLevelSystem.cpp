/*
 * Keeps the hero's level, experience and chosen perks in one saved record and leads her from level
 * to level. Experience comes through orbs or directly, is saved and then announced; when it
 * reaches the target, LevelUp offers the next level's perks, but only ChoosePerk raises the level.
 * Choosing or switching a perk hands the whole list of chosen perks to the bonus provider again.
 * Initialize has to run first: without settings there is no next level, and experience is refused.
 */
#include "game/progression/CharacterLevelSystem.h"

#include "game/assets/SOLoader.h"
#include "game/core/ICheatService.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/progression/CharacterLevelSettings.h"
#include "game/progression/IExperienceSpawner.h"
#include "game/progression/Perk.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/AdvertEvents.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

PROPERTY(CharacterLevelSystem, CurrentLevel);
PROPERTY(CharacterLevelSystem, CurrentExperience);
CALLABLE(CharacterLevelSystem, AddDebugExperience);

namespace {

constexpr int MaxOrbs = 3;
constexpr int ExperiencePerOrb = 5;
constexpr int LevelsAhead = 9;  // so many are shown beyond the present one

bool ArePerksAvailable() { return PublisherTuning::remoteConfig.Current().IsPerkSystemAvailable; }

// IDs tell perks apart only within a level, so the level is needed too. Empty places in its list
// are skipped. The result is a Ptr of its own, so callers may pass a temporary level.
Ptr<Perk> FindPerk(const std::optional<VirtualCharacterLevel>& level, int perkId) {
    if (!level) return nullptr;
    const auto found =
        std::ranges::find_if(level->Perks, [&](const auto& perk) { return perk && perk->ID() == perkId; });
    return found == level->Perks.end() ? nullptr : *found;
}

}  // namespace

CharacterLevelSystem::CharacterLevelSystem(const Services& services) : _services(services), _record(services.Saves) {
    _services.Cheats.RegisterDebugObject(this);
}
CharacterLevelSystem::~CharacterLevelSystem() { _services.Cheats.UnregisterDebugObject(this); }

void CharacterLevelSystem::Initialize() {
    _settings = _services.Loader.Load<CharacterLevelSystemSettings>(CharacterLevelSystemSettings::ConfigKey);
    // Empty settings have neither table nor loop levels, so no next level is found, IsMaxLevel()
    // holds and experience is ignored.
    if (!_settings) _settings = New<CharacterLevelSystemSettings>();  // a game without levels
    // While this is set, experience is still saved and announced, but no level is offered.
    // Unblocking offers nothing by itself; the next AddExperience checks again.
    _subscriptions.Hear<CharacterLevelEvents::OnUpgradeBlock>(
        Bind(this, [this](const auto&) { _isLevelUpBlocked = true; }));
    _subscriptions.Hear<CharacterLevelEvents::OnUpgradeUnblock>(
        Bind(this, [this](const auto&) { _isLevelUpBlocked = false; }));
    _subscriptions.Hear<AdvertEvents::OnInterstitialAdsShowed>(
        Bind(this, [this](const auto&) { DropGemAfterAdvert(); }));
    _subscriptions.Hear<AdvertEvents::OnRewardAdsShowed>(Bind(this, [this](const auto&) { DropGemAfterAdvert(); }));
    for (LevelPerkEntry& entry : _record->LevelPerkSaveBundles) {
        const auto level = GetVirtualLevel(entry.Level);
        // If the level itself can't be found, the entry keeps its flag as saved.
        if (level && !FindPerk(level, entry.PerkID)) entry.IsPerkReseted = true;  // it is no more: she chooses anew
    }
    ApplyPerks();
    OnInitialized();
}

// ---- Levels

int CharacterLevelSystem::TargetExperience() const {
    const auto next = GetVirtualLevel(NextLevel());
    return next ? next->LevelExperienceTarget : 0;
}

std::optional<VirtualCharacterLevel> CharacterLevelSystem::GetVirtualLevel(int level) const {
    return _settings ? _settings->CharacterLevelBy(level) : std::nullopt;
}

std::vector<VirtualCharacterLevel> CharacterLevelSystem::AllCharacterLevels() const {
    std::vector<VirtualCharacterLevel> levels;
    if (!_settings) return levels;
    for (const CharacterLevel& level : _settings->CharacterLevels()) {
        levels.push_back({level.Level, level.LevelExperienceTarget, level.Perks});
    }
    return levels;
}

std::vector<VirtualCharacterLevel> CharacterLevelSystem::AllVirtualLevels() const {
    std::vector<VirtualCharacterLevel> levels = AllCharacterLevels();
    if (!_settings) return levels;
    // Starts after the table, so no level appears twice. With a table up to 20 and the hero at 15,
    // this adds 21 to 24; at level 5 it adds nothing.
    for (int level = _settings->MaxPresetedLevel() + 1; level <= CurrentLevel() + LevelsAhead; ++level) {
        if (const auto next = GetVirtualLevel(level)) levels.push_back(*next);
    }
    return levels;
}

// ---- Experience

void CharacterLevelSystem::SpawnExperience(int experienceValue, Vector3 worldPosition) {
    if (!ArePerksAvailable() || experienceValue < 1) return;
    const int experience = _services.Perks.ModifyExperienceByPerks(experienceValue);
    if (!_services.Spawner) return AddExperience(experience);
    // One orb for every 5 experience begun, at most 3. The last orb takes what the division leaves
    // over: 17 gives orbs of 5, 5 and 7, and 7 gives 3 and 4.
    const int orbs = std::min((experience + ExperiencePerOrb - 1) / ExperiencePerOrb, MaxOrbs);
    const int share = experience / orbs;
    for (int i = 1; i < orbs; ++i) _services.Spawner->SpawnAt(worldPosition, share, *this);
    _services.Spawner->SpawnAt(worldPosition, experience - share * (orbs - 1), *this);
}

void CharacterLevelSystem::CreditExperience(int value) {
    // The same conditions as in AddExperience, because an orb destroyed in flight calls this
    // directly.
    if (!ArePerksAvailable() || value < 1 || IsMaxLevel()) return;
    _record->CurrentExperience += value;
    _record.Save();
}

void CharacterLevelSystem::AddExperience(int value) {
    if (!ArePerksAvailable() || value < 1 || IsMaxLevel()) return;
    // Saved before the events, so listeners already read the new total.
    CreditExperience(value);
    OnExperienceAdded(value);
    OnExperienceUpdated(CurrentExperience(), TargetExperience());
    // Until a perk is chosen, each further gain offers the level again.
    if (CurrentExperience() >= TargetExperience() && !_isLevelUpBlocked) LevelUp();
}

void CharacterLevelSystem::LevelUp() {
    const auto next = GetVirtualLevel(NextLevel());
    if (next && PublisherTuning::remoteConfig.Current().IsLevelUpPerkEnabled) OnLevelUp(*next);
}

// ---- Perks

void CharacterLevelSystem::ChoosePerk(const Ptr<Perk>& perk) {
    const auto next = GetVirtualLevel(NextLevel());
    if (!ArePerksAvailable() || !perk || !next || CurrentExperience() < next->LevelExperienceTarget) return;
    // It has to be the very object that the level offers; another perk with the same ID is
    // refused.
    if (FindPerk(next, perk->ID()) != perk) return;
    _record->LevelPerkSaveBundles.push_back({.Level = next->Level, .PerkID = perk->ID()});
    _record->CurrentLevel = next->Level;
    // Only the target is taken off: of 130 experience with a target of 100, 30 remain. If the rest
    // is enough for yet another level, that one is offered with the next AddExperience, not here.
    _record->CurrentExperience -= next->LevelExperienceTarget;
    _record.Save();
    // The record and the bonuses are up to date before any event goes out, and IsMaxLevel() below
    // already asks about the level after the new one.
    ApplyPerks();
    EventHolder<CharacterLevelEvents::OnLevelUpWindowHide>::CallEvent({});
    IsMaxLevel() ? OnMaxLevel() : OnNextLevel();
    PublisherLink::LevelUp(NextLevel(), perk->ID());  // whoever reads it expects one more than the level reached
}

void CharacterLevelSystem::ApplyPerks() { _services.Perks.InitializePerkBonuses(AllSelectedPerks()); }

std::vector<Ptr<const Perk>> CharacterLevelSystem::AllSelectedPerks() const {
    std::vector<Ptr<const Perk>> perks;
    for (const LevelPerkEntry& entry : _record->LevelPerkSaveBundles) {
        // An entry whose level or perk can't be found gives no bonus, but stays in the record.
        if (const Ptr<Perk> perk = FindPerk(GetVirtualLevel(entry.Level), entry.PerkID)) perks.push_back(perk);
    }
    return perks;
}

std::optional<LevelPerkEntry> CharacterLevelSystem::PerkBy(int level) const {
    const auto& entries = _record->LevelPerkSaveBundles;
    const auto found = std::ranges::find(entries, level, &LevelPerkEntry::Level);
    return found == entries.end() ? std::nullopt : std::optional(*found);
}

void CharacterLevelSystem::ResetSkills() {
    if (!ArePerksAvailable()) return;
    // The perk IDs stay as they are, so the bonuses needn't be applied again.
    for (LevelPerkEntry& entry : _record->LevelPerkSaveBundles) entry.IsPerkReseted = true;
    _record.Save();
}

void CharacterLevelSystem::SwitchSkills(const VirtualCharacterLevel& level, const Ptr<Perk>& perk) {
    auto& entries = _record->LevelPerkSaveBundles;
    // The entry is changed in place, so the order of choosing stays, and neither level nor
    // experience is touched.
    const auto entry = std::ranges::find(entries, level.Level, &LevelPerkEntry::Level);
    if (!ArePerksAvailable() || !perk || entry == entries.end()) return;
    entry->PerkID = perk->ID();
    entry->IsPerkReseted = false;
    _record.Save();
    ApplyPerks();
}

int CharacterLevelSystem::AllNoneResetedPerksCount() const {
    return static_cast<int>(std::ranges::count(_record->LevelPerkSaveBundles, false, &LevelPerkEntry::IsPerkReseted));
}
// The first in the order of choosing, which need not be the one that was reset first. Choices
// start with the level after 1, so 0 is free to mean none.
int CharacterLevelSystem::FirstResetedLevel() const {
    const auto& entries = _record->LevelPerkSaveBundles;
    const auto found = std::ranges::find(entries, true, &LevelPerkEntry::IsPerkReseted);
    return found == entries.end() ? 0 : found->Level;
}

// Interstitial and rewarded adverts both end up here, and each one draws anew.
void CharacterLevelSystem::DropGemAfterAdvert() {
    if (_services.Perks.IsGemDropped()) _services.Currencies.AddGems(1, "int_reward", 1);
}

}  // namespace game
