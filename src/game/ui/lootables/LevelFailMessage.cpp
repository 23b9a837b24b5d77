/*
 * Runs one message from Show until it is given back. Show places it, starts the move and the fade
 * in, and sets a timer; the timer leads to FadeOut and then to Free. Free just switches the object
 * off, and OnDisable does the clearing and raises OnFree. So a message that ran out, one whose
 * thing is gone and one switched off from outside all come back the same way.
 */
#include "game/ui/lootables/LevelFailMessage.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/loot/LootableObjectConfig.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(LevelFailMessage, NoBase, AS(_toolNeededLocalization, "ToolNeeded"), AS(_lvlLocalization, "Level"),
                  AS(_doesntHaveAnyToolLocalization, "NoTool"), _levelCounter, _groupFader, _toolIcon, _content,
                  _failPulsePreset)
REGISTER_TYPE(LevelFailMessage);

namespace {

const LevelFailedBlock& Times() { return GameConfig::Instance->LootableObject->LevelFailed; }

}  // namespace

void LevelFailMessage::OnWake() { _iconPulser = PulseAnimator(_failPulsePreset); }

void LevelFailMessage::Show(int level, const Ptr<Sprite>& toolIcon, const Ref<Transform>& point,
                            const Ref<RectTransform>& canvas) {
    _isShown = true;
    _isFadingOut = false;
    _anchorPoint = point;
    _canvas = canvas;
    // Placed at once, so that it isn't seen for a frame where it last stood.
    OnLateUpdate();
    _iconPulser.Pulse();
    SetText(level);
    _toolIcon->SetSprite(toolIcon);

    _moveTween.Kill();
    _content->SetAnchoredPosition({0, Times().MoveYAnimationOffset});
    _moveTween = Tween::AnchoredMoveY(_content, 0, Times().MoveAnimatioDuration).SetEase(Times().MoveAnimatioEase);
    _fadeTween.Kill();
    _groupFader->SetAlpha(0);
    _fadeTween = Tween::Fade(_groupFader, 1, Times().FadingDuration).SetEase(Times().FadingCurve);
    LiveOn();
}

void LevelFailMessage::SetText(int level) {
    if (_toolProgress && _toolProgress->Level() == 0) return _doesntHaveAnyToolLocalization->SetupText(_levelCounter);
    // The format list belongs to the localization object and outlives this call. The label and the
    // number are appended for one SetupText and taken off again; otherwise a message for level 7
    // after one for level 5 would still find the 5 in the earlier place.
    std::vector<Ptr<FormatObject>>& values = _toolNeededLocalization->AdditionalFormatObjects;
    values.push_back(New<FormatObject>(_lvlLocalization));
    values.push_back(New<FormatObject>(std::to_string(level)));
    _toolNeededLocalization->SetupText(_levelCounter);
    values.resize(values.size() - 2);
}

void LevelFailMessage::Extend() {
    // Once it fades, another blow makes the icon pulse but doesn't restart the timer.
    if (!_isFadingOut) LiveOn();
    _iconPulser.Pulse();
}

void LevelFailMessage::LiveOn() {
    // The life time counts from the last call, so the earlier timer must go, or it would end the
    // message too soon.
    _end.Cancel();
    _end = After(Times().FailMessageLifeTime, Bind<&LevelFailMessage::FadeOut>(this));
}
void LevelFailMessage::FadeOut() {
    _isFadingOut = true;
    _fadeTween.Kill();
    _groupFader->SetAlpha(1);
    _fadeTween = Tween::Fade(_groupFader, 0, Times().FadingDuration).SetEase(Times().FadingCurve);
    // The same handle now holds the second timer, so OnDisable can cancel whichever is pending.
    _end = After(Times().FadingDuration, Bind<&LevelFailMessage::Free>(this));
}
void LevelFailMessage::Free() { Owner().SetActive(false); }

void LevelFailMessage::OnLateUpdate() {
    if (!_anchorPoint) return Free();
    Vector2 place = WorldToCanvasConverter::ConvertWorldPositionToCanvas(_anchorPoint->Position(), _canvas);
    // Half of the free width, to either side of the middle. A canvas of 1000 and a content of 300
    // leave -350 to 350; a content wider than the canvas gets 0 and stays centred.
    const float room = std::max(0.f, (_canvas->Size().X - _content->Size().X) / 2);
    place.X = Clamp(place.X, -room, room);  // whole: the level stands at its end
    RectOf(*this)->SetAnchoredPosition(place);
}

void LevelFailMessage::OnDisable() {
    // OnFree is raised once for each Show. Switching off a message that was never shown stays
    // silent, so it can't enter the queue of free ones twice.
    if (!std::exchange(_isShown, false)) return;
    _end.Cancel();
    _fadeTween.Kill();
    _moveTween.Kill();
    // Cleared before OnFree, because a message with an anchor counts as busy with that thing.
    _anchorPoint = {};
    OnFree(Ref<LevelFailMessage>(this));
}

}  // namespace game
