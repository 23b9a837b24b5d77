#pragma once

#include "game/progression/ICharacterLevelSystem.h"

namespace game {

struct CharacterLevel {
    int Level = 0;
    int LevelExperienceTarget = 0;  // from the level before
    std::vector<Ptr<Perk>> Perks;   // in the order of their cards
    DECLARE_REFLECTION(CharacterLevel)
};

/// The levels. Where the table ends, the loop levels follow again and again, for ever more
/// experience.
class CharacterLevelSystemSettings final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "CharacterLevelSystemSettings";

    const std::vector<CharacterLevel>& CharacterLevels() const { return _characterLevels; }
    int MaxPresetedLevel() const { return _maxPresetedLevel; }
    /// None if there is no such level.
    std::optional<VirtualCharacterLevel> CharacterLevelBy(int level) const;

    /// Perks get their ids: the place in their level, and ten times the level.
    void OnLoaded() override;

private:
    std::vector<CharacterLevel> _characterLevels;
    std::vector<CharacterLevel> _characterLoopLevels;  // only their perks count
    int _baseExp = 0;
    float _multiplier = 0;
    float _power = 1;
    int _maxPresetedLevel = 0;
    DECLARE_REFLECTION(CharacterLevelSystemSettings)
};

}  // namespace game
