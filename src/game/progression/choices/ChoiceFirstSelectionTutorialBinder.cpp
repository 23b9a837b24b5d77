/*
 * Leads the player through her first choice, driven by two events of the panel beside it.
 * PanelShown starts a delayed pointer at one card, and OptionSelected either moves the pointer to
 * the confirm button or ends the guidance. Between the two, _targetOptionId holds the card pointed
 * at.
 */
#include "game/progression/choices/ChoiceFirstSelectionTutorialBinder.h"

#include "game/economy/IMilestonesService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/progression/choices/ChoiceCard.h"
#include "game/progression/choices/ChoicePanel.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ChoiceFirstSelectionTutorialBinder, NoBase, _tutorialSaveKey, _selectOptionTutorialId,
                  _confirmTutorialId, _showTutorialDelaySeconds)
REGISTER_TYPE(ChoiceFirstSelectionTutorialBinder);

void ChoiceFirstSelectionTutorialBinder::Construct(ITutorialProvider& tutorials, ITutorialRegistry& registry,
                                                   IMilestonesService& milestones) {
    _tutorials = Ref<ITutorialProvider>(tutorials);
    _registry = Ref<ITutorialRegistry>(registry);
    _milestones = &milestones;
}

void ChoiceFirstSelectionTutorialBinder::OnWake() {
    _panel = Owner().Get<ChoicePanel>();
    _panel->PanelShown.Add(Bind(this, [this] { PointAtCardAsync().Forget(); }));
    _panel->OptionSelected.Add(Bind<&ChoiceFirstSelectionTutorialBinder::HandleSelected>(this));
}

void ChoiceFirstSelectionTutorialBinder::OnDisable() {
    _tutorials->HideTutorial(_selectOptionTutorialId);
    _tutorials->HideTutorial(_confirmTutorialId);
}

Task<> ChoiceFirstSelectionTutorialBinder::PointAtCardAsync() {
    if (_milestones->IsReached(_tutorialSaveKey)) co_return;
    // Unscaled, so the wait also ends while game time stands still.
    co_await Seconds(_showTutorialDelaySeconds, ClockKind::Unscaled);
    _targetOptionId = _panel->FirstPremiumOptionId();
    if (_targetOptionId.empty()) {
        const std::vector<std::string> ids = _panel->SelectableOptionIds();
        // Without a premium card the second one is taken, or the only one: 3 ids give index 1, 1
        // id gives index 0. The list mustn't be empty, which holds because the panel raises
        // PanelShown only when something can be chosen.
        _targetOptionId = ids[std::min<size_t>(1, ids.size() - 1)];
    }
    PointAt(_panel->CardOf(_targetOptionId), _selectOptionTutorialId);
    // Reached as soon as the hand is shown, whether or not she follows it.
    _milestones->Reach(_tutorialSaveKey);
}

void ChoiceFirstSelectionTutorialBinder::HandleSelected(const std::string& optionId) {
    // Taking the target out makes this a one-time step: later selections find it empty and change
    // nothing.
    const std::string target = std::exchange(_targetOptionId, {});
    if (target.empty()) return;
    _tutorials->HideTutorial(_selectOptionTutorialId);
    if (optionId != target) return;
    // Has to come before ConfirmButton, which returns the common button instead of the premium one
    // once the payment is bypassed.
    _panel->GiveNextForFree();
    PointAt(_panel->ConfirmButton(), _confirmTutorialId);
}

void ChoiceFirstSelectionTutorialBinder::PointAt(const Ref<Component>& target, const std::string& tutorialId) {
    target->Owner().Add<TutorialPointerTarget>()->ManualRegister(tutorialId, *_registry);
    _tutorials->ShowTutorial(tutorialId, true);
}

}  // namespace game
