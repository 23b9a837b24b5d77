#pragma once

#include "game/progression/CharacterLevelSaveData.h"

namespace game {

/// A level as the player meets it, also past the end of the table.
struct VirtualCharacterLevel {
    int Level = 0;
    int LevelExperienceTarget = 0;  // from the level before
    std::vector<Ptr<Perk>> Perks;   // one of them is chosen
};

/// The hero's levels: experience opens the next one, and choosing one of its perks reaches it.
class ICharacterLevelSystem {
public:
    virtual ~ICharacterLevelSystem() = default;

    Event<> OnInitialized;
    Event<int> OnExperienceAdded;                   // how much
    Event<int, int> OnExperienceUpdated;            // experience, target
    Event<const VirtualCharacterLevel&> OnLevelUp;  // the next level waits for its perk
    Event<> OnNextLevel;
    Event<> OnMaxLevel;

    virtual bool IsInitialized() const = 0;
    virtual int CurrentLevel() const = 0;
    virtual int CurrentExperience() const = 0;
    /// Of the next level; 0 at the highest one.
    virtual int TargetExperience() const = 0;
    virtual bool IsMaxLevel() const = 0;
    int NextLevel() const { return CurrentLevel() + 1; }
    virtual PerksBonusProvider& PerkBonusProvider() const = 0;

    /// The table, and nine levels beyond the present one if there are so many.
    virtual std::vector<VirtualCharacterLevel> AllVirtualLevels() const = 0;
    virtual std::vector<VirtualCharacterLevel> AllCharacterLevels() const = 0;
    /// None if there is no such level.
    virtual std::optional<VirtualCharacterLevel> GetVirtualLevel(int level) const = 0;
    /// Those that work, also while they may be chosen anew.
    virtual std::vector<Ptr<const Perk>> AllSelectedPerks() const = 0;

    // Experience, while perks are available. Perks add to what is spawned.
    virtual void SpawnExperience(int experienceValue, Vector3 worldPosition) = 0;
    virtual void AddExperience(int value) = 0;
    /// Without a word to anybody: a level that it reaches is told with the next experience, or scene.
    virtual void CreditExperience(int value) = 0;
    /// Shows the perks of the next level.
    virtual void LevelUp() = 0;

    /// Reaches the next level. Does nothing before its experience is there, or for a perk that it doesn't offer.
    virtual void ChoosePerk(const Ptr<Perk>& perk) = 0;
    /// None while nothing was chosen for the level.
    virtual std::optional<LevelPerkEntry> PerkBy(int level) const = 0;
    /// Every level's perk may be chosen anew. The old ones work until then.
    virtual void ResetSkills() = 0;
    virtual void SwitchSkills(const VirtualCharacterLevel& level, const Ptr<Perk>& perk) = 0;
    virtual bool IsAnyPerkReseted() const = 0;
    virtual int AllNoneResetedPerksCount() const = 0;
    /// 0 if none is.
    virtual int FirstResetedLevel() const = 0;
};

}  // namespace game
