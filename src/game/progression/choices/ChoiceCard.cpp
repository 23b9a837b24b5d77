/*
 * Shows one option of a choice, passes a press on to the scenario and grows or shrinks with the
 * selection. A press doesn't mark the card by itself: the scenario reports the selection, and the
 * panel then calls SetSelected on its cards. OnWake has to measure the width at normal size first,
 * since the widening is worked out from it.
 */
#include "game/progression/choices/ChoiceCard.h"

#include "engine/interface/layout/LayoutElement.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ChoiceCard, NoBase, _selectButton, _highlightObjects, _layoutElement, _selectedScale, _scaleAnimation)

void ChoiceCard::OnWake() { _basePreferredWidth = RectOf(Owner())->Size().X; }

void ChoiceCard::Bind(const ChoiceCardData& data) {
    _isAvailable = Show(data);
    // Leaves before subscribing, so a card with nothing to offer never reacts to a press.
    if (!_isAvailable) return Owner().SetActive(false);
    _selectButton->Subscribe(engine::Bind(this, [data] {
        if (data.Scenario) data.Scenario->SelectOption(data.OptionId);
    }));
    for (const Ref<SceneObject>& highlight : _highlightObjects) highlight->SetActive(false);
}

void ChoiceCard::SetSelected(bool isSelected) {
    if (isSelected) CompleteOnEnableAnimations(*this);  // it would end at the common size
    for (const Ref<SceneObject>& highlight : _highlightObjects) {
        isSelected ? SetActiveWithAnimation(highlight, {}, true) : SetInactiveWithAnimation(highlight);
    }
    // A tween still under way would fight the new one over the same scale.
    _scaleTween.Kill();
    const Ref<RectTransform> rect = RectOf(Owner());
    _scaleTween =
        _scaleAnimation.ApplyTo(Tween::Scale(rect, isSelected ? _selectedScale : 1, _scaleAnimation.Duration));
    if (!_layoutElement || _basePreferredWidth <= 0) return;
    // The layout follows the scale through the preferred width: a card 200 wide at scale 1.1 asks
    // for 220.
    _scaleTween.OnUpdate(engine::Bind(
        this, [this, rect] { _layoutElement->SetPreferredWidth(_basePreferredWidth * rect->LocalScale().X); }));
}

}  // namespace game
