/*
 * Shows one raid's look, texts, difficulty and call for attention, and turns taps into OnPressed.
 * Parts that a prefab may lack are tested before use. Visibility and attention work together: a
 * call made while the marker is hidden is kept until it has appeared.
 */
#include "game/raids/map/markers/RaidMapPointMarkerView.h"

#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

DEFINE_REFLECTION(RaidMapPointMarkerView, NoBase, _animationTarget, _lockedLook, _openedLook, _completedLook, _infoText,
                  _infoTarget, _requirementText, _requirementTarget, _difficultyIndicators, _difficultyTarget,
                  _attentionTarget, _attentionAnimation)
REGISTER_TYPE(RaidMapPointMarkerView);

namespace {

void SetActive(const Ref<SceneObject>& object, bool isActive) {
    if (object) object->SetActive(isActive);
}

}  // namespace

RaidMapPointMarkerView::RaidMapPointMarkerView() = default;
RaidMapPointMarkerView::~RaidMapPointMarkerView() = default;

void RaidMapPointMarkerView::SetState(RaidMapRaidState state) {
    SetActive(_lockedLook, state == RaidMapRaidState::Locked);
    SetActive(_openedLook, state == RaidMapRaidState::Opened);
    SetActive(_completedLook, state == RaidMapRaidState::Completed);
}

void RaidMapPointMarkerView::SetInfoText(std::string_view text) {
    _infoText->SetText(std::string(text));
    SetActive(_infoTarget, !text.empty());
}

// The marker keeps the setter for as long as it shows the text, since the setter goes on writing
// to the label.
void RaidMapPointMarkerView::SetInfoText(Ptr<LocalizationTextSetter> text) {
    _infoSource = std::move(text);
    _infoSource->SetupText(_infoText);
    SetActive(_infoTarget, true);
}

void RaidMapPointMarkerView::SetRequirementText(std::string_view text) {
    if (_requirementText) _requirementText->SetText(std::string(text));
    SetActive(_requirementTarget, !text.empty());
}

void RaidMapPointMarkerView::SetDifficulty(int level) {
    SetActive(_difficultyTarget, level > 0);
    // Level 2 with three indicators compares 2, 1 and 0 with zero, and so lights the first two.
    for (const Ref<SceneObject>& indicator : _difficultyIndicators) SetActive(indicator, level-- > 0);
}

void RaidMapPointMarkerView::SetAttention(bool isWanted) {
    SetActive(_attentionTarget, isWanted);
    // The pointer target itself tells whether attention is on, so a repeated call neither
    // registers a second one nor destroys twice.
    if (isWanted == static_cast<bool>(_lessonTarget)) return;
    if (!isWanted) {
        Destroy(std::exchange(_lessonTarget, {}));
    } else if (_tutorials) {
        _lessonTarget = Owner().Add<TutorialPointerTarget>();
        _lessonTarget->ManualRegister(LessonId, *_tutorials);
    }
}

void RaidMapPointMarkerView::PlayAttention() {
    _isAttentionDue = !_isVisible;
    if (_isVisible && _attentionAnimation) _attentionAnimation->PlayAnim();
}

void RaidMapPointMarkerView::SetVisible(bool isVisible) {
    // Called each frame by the follow handler; without this return the animation would start anew
    // each time.
    if (std::exchange(_isVisible, isVisible) == isVisible) return;
    if (!isVisible) return SetInactiveWithAnimation(_animationTarget);
    SetActiveWithAnimation(_animationTarget, Bind(this, [this] {
                               // If the marker was hidden again meanwhile, PlayAttention finds it
                               // invisible and keeps the call for the next time.
                               if (std::exchange(_isAttentionDue, false)) PlayAttention();
                           }));
}

void RaidMapPointMarkerView::OnPointerClick(const PointerEvent& event) {
    constexpr float LongestTap = 20;  // pixels; thumbs aren't still
    if (Distance(event.Position, event.PressPosition) <= LongestTap) OnPressed();
}

}  // namespace game
