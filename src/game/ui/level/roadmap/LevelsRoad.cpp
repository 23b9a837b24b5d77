/*
 * Shows a long road of levels with a small pool of rows. Each scroll works out the level at the
 * middle of the view, fits the content's height to the levels that exist, and gives the levels
 * nearby their rows. A row that already shows its level is left alone, so scrolling fills only
 * what comes into sight. OnMove is raised after the rows are placed.
 */
#include "game/ui/level/roadmap/LevelsRoad.h"

#include "engine/interface/scrolling/ScrollView.h"
#include "game/ui/level/roadmap/PerkCard.h"
#include "game/ui/level/roadmap/PerksSection.h"

#include <cstdlib>

namespace game {

DEFINE_REFLECTION(LevelsRoad, NoBase, _scrollRect, _perksSectionTemplate, _defaultPerk, _rowHeight)
REGISTER_TYPE(LevelsRoad);

namespace {

constexpr int FirstLevel = 1;  // everybody has it, without a perk
constexpr int InSight = 2;
constexpr int LevelsAhead = 30;  // farther than one flick of the thumb

}  // namespace

void LevelsRoad::Construct(ICharacterLevelSystem& levels, Container& container) {
    _levels = &levels;
    _container = &container;
}

void LevelsRoad::OnWake() {
    _scrollRect->OnPositionChanged.Add(Bind(this, [this] {
        ShowRows();
        OnMove();
    }));
}

void LevelsRoad::AddRow() {
    const Ref<SceneObject> content(_scrollRect->Content()->Owner());
    const Ref<PerksSection> row = _container->Instantiate(*_perksSectionTemplate, {.Parent = content});
    for (const Ref<PerkCard>& card : row->AllCards()) {
        // The level is read from the row at the press and not now, since the row will show many
        // levels in its life.
        card->Subscribe(Bind(this, [this, row, card] { OnPress(row->Level(), *card); }));
    }
    _rows.push_back(row);
}

int LevelsRoad::FocusLevel() const {
    return _levels->IsAnyPerkReseted() ? _levels->FirstResetedLevel() : _levels->CurrentLevel();
}
// The reverse of ShowFocus(): at rows of 260, a content position of -520 means level 3. Pulled
// past the lower end, it can fall below the first level.
int LevelsRoad::MiddleLevel() const {
    return FirstLevel + RoundToInt(-_scrollRect->Content()->AnchoredPosition().Y / _rowHeight);
}
// Positive when the focus lies above: level 10 with 7 in the middle gives 3, with 8 it gives 0.
int LevelsRoad::FocusDistance() const {
    const int distance = FocusLevel() - MiddleLevel();
    return std::abs(distance) > InSight ? distance : 0;
}
// Half a view lies below the first level, so that it can reach the middle. In a view of 1040 with
// rows of 260, level 1 is at 520 and level 3 at 1040.
float LevelsRoad::HeightOf(int level) const {
    return _scrollRect->Viewport()->Size().Y / 2 + static_cast<float>(level - FirstLevel) * _rowHeight;
}

void LevelsRoad::ShowFocus() {
    // Left-over speed would carry the road away from the focus.
    _scrollRect->SetVelocity({});
    _scrollRect->Content()->SetAnchoredPosition({0, static_cast<float>(FirstLevel - FocusLevel()) * _rowHeight});
    Refresh();
}

void LevelsRoad::Refresh() {
    // ShowRow() skips active rows whose level is unchanged, so they are hidden to have them filled
    // anew.
    for (const Ref<PerksSection>& row : _rows) row->Owner().SetActive(false);
    ShowRows();
    OnMove();
}

void LevelsRoad::ShowRows() {
    const int middle = std::max(MiddleLevel(), FirstLevel);
    // Steps back from here to a level that exists, and stops at the current one at the latest.
    int highest = middle + LevelsAhead;
    while (highest > _levels->CurrentLevel() && !_levels->GetVirtualLevel(highest)) --highest;
    _scrollRect->Content()->SetSize(Axis::Y, HeightOf(highest) + HeightOf(FirstLevel));
    _defaultPerk->SetAnchoredPosition({0, HeightOf(FirstLevel)});
    const int reach = CeilToInt(HeightOf(FirstLevel) / _rowHeight) + 1;  // rows above and below the middle one
    // A reach of 3 needs 7 rows: any 7 levels in sequence differ modulo 7, so no two share a row.
    // A bigger pool changes that mapping, hence all rows are hidden and given out anew.
    if (std::ssize(_rows) <= 2 * reach) {
        while (std::ssize(_rows) <= 2 * reach) AddRow();
        for (const Ref<PerksSection>& row : _rows) row->Owner().SetActive(false);
    }
    for (int level = middle - reach; level <= middle + reach; ++level) {
        // The first level has its own fixed object. Skipping what lies below it also keeps
        // negative numbers out of the cast.
        if (level > FirstLevel) ShowRow(_rows[static_cast<size_t>(level) % _rows.size()], level);
    }
}

void LevelsRoad::ShowRow(const Ref<PerksSection>& row, int level) {
    if (row->Owner().IsActive() && row->Level().Level == level) return;
    const std::optional<VirtualCharacterLevel> shown = _levels->GetVirtualLevel(level);
    row->Owner().SetActive(shown.has_value());
    if (!shown) return;
    RectOf(*row)->SetAnchoredPosition({0, HeightOf(level)});
    row->Initialize(*_levels, *shown);
}

void LevelsRoad::PlayChooseEffect(int level, const Ptr<Perk>& perk) {
    for (const Ref<PerksSection>& row : _rows) {
        if (!row->Owner().IsActive() || row->Level().Level != level) continue;
        for (const Ref<PerkCard>& card : row->AllCards()) {
            if (card->ShownPerk() == perk) card->PlayChooseEffect();
        }
    }
}

}  // namespace game
