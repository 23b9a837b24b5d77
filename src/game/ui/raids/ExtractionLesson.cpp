/*
 * Teaches one swap in the trunk by following its slots. Run sets both marks, listens for changes
 * and judges the present state; HandleSlotChanged then either moves the hand or ends the lesson.
 */
#include "game/ui/raids/ExtractionLesson.h"

#include "game/economy/IMilestonesService.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"

namespace game {

namespace {
constexpr const char* RemoveWrong = "extraction.tutorial_remove_wrong";
constexpr const char* SelectNeeded = "extraction.tutorial_select_needed";
}  // namespace

bool ExtractionLesson::IsCompleted() const { return _milestones.IsReached(Done); }

void ExtractionLesson::Run(Ref<TrunkSelectionCoordinator> trunk, int neededStack, SceneObject& remove,
                           SceneObject& select) {
    constexpr float Darkness = 0.15f;
    _trunk = std::move(trunk);
    _neededStack = neededStack;
    _remove.Put(remove, RemoveWrong, Darkness);
    _select.Put(select, SelectNeeded, Darkness);
    _following.Add(_trunk->OnSlotChanged, Bind<&ExtractionLesson::HandleSlotChanged>(this));
    // The event reports only changes, so the first judgement is made by hand. If the needed stack
    // is already selected, the lesson ends within Run.
    HandleSlotChanged();
}

void ExtractionLesson::HandleSlotChanged() {
    if (_trunk->Stacks()[static_cast<size_t>(_neededStack)].IsSelected()) {
        _milestones.Reach(Done);
        // Hand and marks are gone before listeners of OnCompleted run.
        Cancel();
        return OnCompleted();
    }
    _hand.Show(_trunk->GetSlotContent(0) ? RemoveWrong : SelectNeeded);
}

void ExtractionLesson::Cancel() {
    _following.Clear();
    _hand.Hide();
    _remove.Clear();
    _select.Clear();
}

}  // namespace game
