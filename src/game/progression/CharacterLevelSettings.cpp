/*
 * Checks the loaded level table and answers what a level costs and offers. Levels up to the
 * highest number in the table come from it; later ones get a computed target and the perks of a
 * loop level. OnLoaded has to run before any lookup, since it finds where the table ends.
 */
#include "game/progression/CharacterLevelSettings.h"

#include "game/progression/Perk.h"

namespace game {

DEFINE_REFLECTION(CharacterLevel, NoBase, Level, LevelExperienceTarget, Perks)
DEFINE_REFLECTION(CharacterLevelSystemSettings, NoBase, _characterLevels, _characterLoopLevels, _baseExp, _multiplier,
                  _power)
REGISTER_TYPE(CharacterLevelSystemSettings);

void CharacterLevelSystemSettings::OnLoaded() {
    _maxPresetedLevel = 0;
    for (const CharacterLevel& level : _characterLevels) _maxPresetedLevel = std::max(_maxPresetedLevel, level.Level);
    for (const auto* levels : {&_characterLevels, &_characterLoopLevels}) {
        for (const CharacterLevel& level : *levels) {
            // IDs are compared within one level only, since a save stores the level beside the ID.
            // A duplicate is logged but stays in the list.
            std::set<int> ids;
            for (const Ptr<Perk>& perk : level.Perks) {
                if (!perk || ids.insert(perk->ID()).second) continue;
                Log::Error(Format("Level {0} has two perks with the ID {1}", level.Level, perk->ID()));
            }
        }
    }
}

std::optional<VirtualCharacterLevel> CharacterLevelSystemSettings::CharacterLevelBy(int level) const {
    if (level <= _maxPresetedLevel) {
        const auto found = std::ranges::find(_characterLevels, level, &CharacterLevel::Level);
        if (found == _characterLevels.end()) return std::nullopt;
        return VirtualCharacterLevel{level, found->LevelExperienceTarget, found->Perks};
    }
    if (_characterLoopLevels.empty()) return std::nullopt;
    const int place =
        Wrap(level - static_cast<int>(_characterLevels.size()), static_cast<int>(_characterLoopLevels.size()));
    // With a base of 100, a multiplier of 2 and a power of 2, level 10 costs 100 + 10 * 10 * 2 =
    // 300.
    const int experience = _baseExp + RoundToInt(std::pow(static_cast<float>(level), _power) * _multiplier);
    return VirtualCharacterLevel{level, experience, _characterLoopLevels[place].Perks};
}

}  // namespace game
