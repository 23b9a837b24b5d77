/*
 * Declares the owner of the saved level record, which others use through ICharacterLevelSystem.
 * The getters for level and experience read the record itself, so there is no second copy to keep
 * in step, and whatever concerns the next level goes through GetVirtualLevel. After construction,
 * Initialize has to be called to load the settings and apply the saved perks.
 */
#pragma once

#include "game/progression/ICharacterLevelSystem.h"
#include "game/save/SavedRecord.h"

namespace game {

class CharacterLevelSystemSettings;
class IExperienceSpawner;

class CharacterLevelSystem final : public Object, public ICharacterLevelSystem {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        ISaveService& Saves;
        PerksBonusProvider& Perks;
        IHardCurrencyService& Currencies;
        ICheatService& Cheats;
        // May be absent; SpawnExperience then adds the experience at once, without orbs.
        Optional<IExperienceSpawner> Spawner;
    };
    explicit CharacterLevelSystem(const Services& services);
    ~CharacterLevelSystem() override;
    /// From now on the chosen perks work.
    void Initialize();

    // Initialize puts in empty settings when none can be loaded, so this doesn't promise that
    // there are any levels.
    bool IsInitialized() const override { return _settings != nullptr; }
    int CurrentLevel() const override { return _record->CurrentLevel; }
    int CurrentExperience() const override { return _record->CurrentExperience; }
    int TargetExperience() const override;
    // Also true before Initialize, when no level can be looked up yet.
    bool IsMaxLevel() const override { return !GetVirtualLevel(NextLevel()); }
    PerksBonusProvider& PerkBonusProvider() const override { return _services.Perks; }

    std::vector<VirtualCharacterLevel> AllVirtualLevels() const override;
    std::vector<VirtualCharacterLevel> AllCharacterLevels() const override;
    std::optional<VirtualCharacterLevel> GetVirtualLevel(int level) const override;
    std::vector<Ptr<const Perk>> AllSelectedPerks() const override;

    void SpawnExperience(int experienceValue, Vector3 worldPosition) override;
    void AddExperience(int value) override;
    void CreditExperience(int value) override;
    void LevelUp() override;

    void ChoosePerk(const Ptr<Perk>& perk) override;
    std::optional<LevelPerkEntry> PerkBy(int level) const override;
    void ResetSkills() override;
    void SwitchSkills(const VirtualCharacterLevel& level, const Ptr<Perk>& perk) override;
    // Relies on FirstResetedLevel giving 0 for none.
    bool IsAnyPerkReseted() const override { return FirstResetedLevel() > 0; }
    int AllNoneResetedPerksCount() const override;
    int FirstResetedLevel() const override;

    // For developers
    int DebugExperience = 100;
    // Takes the same way as earned experience, so it does nothing at the highest level or while
    // perks are unavailable.
    void AddDebugExperience() { AddExperience(DebugExperience); }
    REFLECT(CharacterLevelSystem, DebugExperience)

private:
    void DropGemAfterAdvert();
    void ApplyPerks();

    Services _services;
    SavedRecord<CharacterLevelSaveData> _record;
    Ptr<CharacterLevelSystemSettings> _settings;
    bool _isLevelUpBlocked = false;  // its screen is open
    // Declared last and therefore destroyed first, before the record and settings that its
    // handlers use.
    Subscriptions _subscriptions;
};

}  // namespace game
