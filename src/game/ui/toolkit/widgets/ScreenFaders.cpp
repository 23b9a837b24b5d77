/*
 * Runs fades of images and groups, with one tween kept per fader. Each new fade kills the one
 * before, so two tweens don't pull at the same alpha. Fader takes its time and curve from the
 * configuration and leaves the tween to the derived class. BaseScreenFader also switches the
 * image's object on and off around its fades.
 */
#include "game/ui/toolkit/widgets/ScreenFaders.h"

#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

DEFINE_REFLECTION(BaseScreenFader, NoBase, _fadeImage)
REGISTER_TYPE(FadeScreen);

void Fader::Fade(float alpha, Callback onComplete) {
    const FaderBlock& block = GameConfig::Instance->UITweens->Fader;
    // The callback of a fade that is cut short here doesn't come.
    _fadeTween.Kill();
    _fadeTween = CreateTween(alpha, block.FadeDuration).SetEase(block.FadeCurve).OnComplete(std::move(onComplete));
}

Tween ImageFader::CreateTween(float alpha, float seconds) { return Tween::Fade(_image, alpha, seconds); }

void BaseScreenFader::FillUnset() {
    if (!_fadeImage) _fadeImage = Owner().Get<Image>();
}

void BaseScreenFader::FadeIn(float value, float duration, EaseFunction curve) {
    _fadeTween.Kill();
    _fadeTween = Tween::Fade(_fadeImage, value, duration).SetEase(std::move(curve)).OnStart(Bind(this, [this] {
        _fadeImage->Owner().SetActive(true);
    }));
}

void BaseScreenFader::FadeOut(float duration, EaseFunction curve) {
    // The kill in FadeIn matters as much as this one: a fade-out that went on would switch the
    // object off under the new fade.
    _fadeTween.Kill();
    _fadeTween = Tween::Fade(_fadeImage, 0, duration).SetEase(std::move(curve)).OnComplete(Bind(this, [this] {
        _fadeImage->Owner().SetActive(false);
    }));
}

void BaseScreenFader::ToDefault() {
    // Comes first, or a running fade would set the alpha again after the reset.
    _fadeTween.Kill();
    _fadeImage->SetAlpha(0);
    _fadeImage->Owner().SetActive(false);
}

void BaseScreenFader::FadeScreenIn() {
    const TutorialUIBlock& block = GameConfig::Instance->UI->Tutorial;
    FadeIn(block.FadeValue, block.FadeDuration, block.FadeCurve);
}

void BaseScreenFader::FadeScreenOut() {
    const TutorialUIBlock& block = GameConfig::Instance->UI->Tutorial;
    FadeOut(block.FadeDuration, block.FadeCurve);
}

}  // namespace game
