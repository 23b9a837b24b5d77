/*
 * Turns a share of health into a stage and keeps only that stage's root active.
 */
#include "game/raids/HpStageVisualHelper.h"

namespace game {

DEFINE_REFLECTION(HpStageEntry, NoBase, ThresholdPercent, Root)
DEFINE_REFLECTION(HpStageVisualHelper, NoBase, _stages)
REGISTER_TYPE(HpStageVisualHelper);

int HpStageVisualHelper::FindStageIndex(int percent) const {
    int found = _stages.empty() ? -1 : 0;
    for (size_t i = 0; i < _stages.size(); ++i) {
        // The last match wins, hence the falling order: with thresholds 100, 50 and 0, 40 percent
        // gives index 1. Above all of them it stays 0.
        if (_stages[i].ThresholdPercent >= percent) found = static_cast<int>(i);
    }
    return found;
}

void HpStageVisualHelper::Apply(int index) {
    if (index == _activeIndex) return;
    _activeIndex = index;
    for (size_t i = 0; i < _stages.size(); ++i) {
        if (_stages[i].Root) _stages[i].Root->Owner().SetActive(static_cast<int>(i) == index);
    }
    OnStageChanged();
}

// Halves go to the even number.
void HpStageVisualHelper::UpdateHp(float hpRatio) {
    Apply(FindStageIndex(static_cast<int>(std::nearbyint(hpRatio * 100))));
}

void HpStageVisualHelper::OnDead() { Apply(FindStageIndex(0)); }

void HpStageVisualHelper::Reset() {
    // Forgets the stage so that Apply sets the roots again even if the index is the same.
    _activeIndex = -1;
    UpdateHp(1);
}

}  // namespace game
