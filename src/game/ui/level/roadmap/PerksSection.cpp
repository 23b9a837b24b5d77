/*
 * Shows one level of the road by comparing the perks that it offers with the entry saved for it.
 * ModeOf turns that entry into a mode for each card, and the card's mode then colours its line.
 * The strongest mode of the two cards decides the look of the number, its plate and the line in
 * the centre.
 */
#include "game/ui/level/roadmap/PerksSection.h"

#include "game/progression/Perk.h"
#include "game/ui/level/roadmap/PerkCard.h"

namespace game {

DEFINE_REFLECTION(PerksSection, NoBase, _leftPerkCard, _rightPerkCard, _lvlCounter, _lvlPlate, _leftLine, _rightLine,
                  _centerLine, _closedColor, _selectedColor, _resetedColor, _presentScale, _closedAlpha)
REGISTER_TYPE(PerksSection);

namespace {

PerkCardMode ModeOf(const Perk& perk, const VirtualCharacterLevel& level, const std::optional<LevelPerkEntry>& saved) {
    if (!saved) return PerkCardMode::Closed;
    // The saved perk may no longer be among those of the level. Neither card could be Selected
    // then, so both are offered again as if the level had been reset.
    const bool isOffered =
        std::ranges::any_of(level.Perks, [&](const Ptr<Perk>& each) { return each->ID() == saved->PerkID; });
    if (saved->IsPerkReseted || !isOffered) return PerkCardMode::Reseted;
    return perk.ID() == saved->PerkID ? PerkCardMode::Selected : PerkCardMode::Blocked;
}

}  // namespace

void PerksSection::Initialize(const ICharacterLevelSystem& levels, const VirtualCharacterLevel& level) {
    _level = level;
    const std::optional<LevelPerkEntry> saved = levels.PerkBy(level.Level);
    auto strongest = PerkCardMode::Closed;
    const std::array lines{_leftLine, _rightLine};
    for (size_t i = 0; i < lines.size(); ++i) {
        // There are two places: a level with one perk fills the left and hides the right card with
        // its line, and perks after the second are not shown.
        const bool isThere = i < level.Perks.size();
        const Ref<PerkCard> card = AllCards()[i];
        card->Owner().SetActive(isThere);
        lines[i]->Owner().SetActive(isThere);
        if (!isThere) continue;
        card->Initialize(level.Perks[i], ModeOf(*level.Perks[i], level, saved));
        lines[i]->SetColor(LineColor(card->Mode()));
        // This leans on the order of PerkCardMode, where a smaller value is stronger. Blocked on
        // the left and Selected on the right give Selected, two Reseted give Reseted. Reordering
        // the enum would change the colours.
        strongest = std::min(strongest, card->Mode());
    }
    _centerLine->SetColor(LineColor(strongest));
    _lvlPlate->SetColor(LineColor(strongest));
    RectOf(*_lvlPlate)->SetLocalScale(Vector3::One * (level.Level == levels.CurrentLevel() ? _presentScale : 1));
    _lvlCounter->SetText(std::to_string(level.Level));
    _lvlCounter->SetAlpha(strongest == PerkCardMode::Closed ? _closedAlpha : 1);
}

// Blocked shares the closed colour, so the line to the perk that she didn't take looks like one
// not reached.
Color PerksSection::LineColor(PerkCardMode mode) const {
    if (mode == PerkCardMode::Selected) return _selectedColor;
    return mode == PerkCardMode::Reseted ? _resetedColor : _closedColor;
}

}  // namespace game
