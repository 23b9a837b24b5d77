/*
 * Shows and hides screens in three layers: switching the content, fading the group, and popping
 * panels in one by one. Showing switches the content on before the fade, and hiding switches it
 * off after. The end of a fade goes through the virtual HideInstant, so a screen with panels also
 * resets those.
 */
#include "game/ui/kit/Screens.h"

namespace game {

DEFINE_REFLECTION(BaseUIBehaviour, NoBase, _hideOnInit, _content)
DEFINE_REFLECTION(BaseCanvasGroupUI, BaseUIBehaviour, _canvasGroup, _fadeTime)
REGISTER_TYPE(BaseCanvasGroupUI);
DEFINE_REFLECTION(UIElementAppearData, NoBase, ElementTransform, StartValue, EndValue, AppearElementTime,
                  AppearElementDelay, AppearElementEase)
DEFINE_REFLECTION(AnimatedPanelsScreenUI, BaseCanvasGroupUI, _panels)
REGISTER_TYPE(AnimatedPanelsScreenUI);

void BaseUIBehaviour::Init() {
    if (_hideOnInit) HideInstant();
}
void BaseUIBehaviour::Show() {
    _content->SetActive(true);
    OnShow();
}
void BaseUIBehaviour::HideInstant() {
    _content->SetActive(false);
    OnHide();
}

void BaseCanvasGroupUI::FillUnset() {
    if (!_canvasGroup) _canvasGroup = Owner().Get<CanvasGroup>();
}
void BaseCanvasGroupUI::Init() {
    BaseUIBehaviour::Init();
    // Transparent until Show, even if the content isn't hidden at the start.
    _canvasGroup->SetAlpha(0);
}
void BaseCanvasGroupUI::Show() {
    BaseUIBehaviour::Show();
    Fade(0, 1);
}
void BaseCanvasGroupUI::Hide() {
    // The base version is named outright, as a plain Hide() would start the fade again. OnHide
    // thus fires when the fade has ended.
    Fade(1, 0, Bind(this, [this] { BaseUIBehaviour::Hide(); }));
}
void BaseCanvasGroupUI::Fade(float from, float to, Callback onEnd) {
    // If Show comes during a Hide, the old fade must not reach its end and switch the content off.
    _fade.Kill();
    _fade = Tween::Fade(_canvasGroup, to, _fadeTime).From(from).OnComplete(std::move(onEnd));
}

void AnimatedPanelsScreenUI::Show() {
    BaseCanvasGroupUI::Show();
    StopPanels();
    // Panels that wait for their turn must not be seen yet.
    ShrinkPanels();
    _appearing = StartRoutine(AppearPanels());
}
void AnimatedPanelsScreenUI::Hide() {
    StopPanels();
    BaseCanvasGroupUI::Hide();
}
void AnimatedPanelsScreenUI::HideInstant() {
    StopPanels();
    BaseCanvasGroupUI::HideInstant();
    ShrinkPanels();
}

Routine AnimatedPanelsScreenUI::AppearPanels() {
    for (const UIElementAppearData& panel : _panels) {
        // Delays add up: with the defaults, panels start at 0.2, 0.4 and 0.6 seconds, each before
        // the last has finished its 0.3. The unscaled clock keeps this wait independent of the
        // game's time scale.
        co_await Seconds(panel.AppearElementDelay, ClockKind::Unscaled);
        _growing.push_back(Tween::Scale(panel.ElementTransform, panel.EndValue, panel.AppearElementTime)
                               .From(Vector3::One * panel.StartValue)
                               .SetEase(panel.AppearElementEase));
    }
}
void AnimatedPanelsScreenUI::StopPanels() {
    // The routine goes first, so that it adds no tween after the list is emptied.
    StopRoutine(_appearing);
    for (const Tween& tween : std::exchange(_growing, {})) tween.Kill();
}
void AnimatedPanelsScreenUI::ShrinkPanels() {
    for (const UIElementAppearData& panel : _panels) panel.ElementTransform->SetLocalScale(Vector3::Zero);
}

}  // namespace game
