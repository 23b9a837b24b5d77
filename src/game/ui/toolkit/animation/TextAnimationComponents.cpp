/*
 * Moves texts in and out letter by letter, by plugging presets into the show and hide animation
 * bases. The fade and move kinds share one template: Prepare finds the holder on their object and
 * sets the letters to their start through its TextAnimator, and CreateTween builds the motion on
 * the same animator. The typewriter works on the label itself, either by limiting its visible
 * characters or by writing scrambled frames into its text.
 */
#include "engine/animation/TextAnimator.h"
#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"
#include "game/ui/toolkit/animation/TextPresets.h"

#include <climits>

// The animations of single letters, beside those of whole elements (AnimationComponents.cpp). Each show is built anew:
// by then the label may hold another text.

namespace game {
namespace {

/// What all animations of a label move its letters with. In between the text looks as if there were none.
class TMPAnimatorHolder final : public Component {
public:
    /// None while the label is off.
    TextAnimator* Animator() {
        const Ref<Label> text = Owner().Get<Label>();
        // Made on the first request and then kept, so that a fade and a move on the same object
        // work on one animator.
        if (!_textAnimator && text && text->IsActiveAndEnabled()) _textAnimator = New<TextAnimator>(text);
        return _textAnimator.Get();
    }
    void Release() { _textAnimator = nullptr; }
    void OnDisable() override { Release(); }

private:
    Ptr<TextAnimator> _textAnimator;
    REFLECT(TMPAnimatorHolder)
};
REGISTER_TYPE(TMPAnimatorHolder);

template <class Kind, class Preset>
class LetterAnimation final : public Kind {
    static constexpr bool Shows = std::is_same_v<Kind, OnEnableAnimationBase>;

public:
    LetterAnimation() {
        // Both alphas are 0 by default, so setting one makes a show run from 0 to 1 and a hide
        // from 1 to 0. Move presets have no alphas, so the test has to be made at compile time.
        if constexpr (std::is_same_v<Preset, TextFadePreset>)
            (Shows ? _settings.TargetAlpha : _settings.StartAlpha) = 1;
    }
    void OnAllEnded() override {
        if (_tmpAnimatorHolder) _tmpAnimatorHolder->Release();
    }

private:
    void Prepare() override {
        this->RefreshCreatedTween();
        if (!_tmpAnimatorHolder) _tmpAnimatorHolder = this->Owner().template GetOrAdd<TMPAnimatorHolder>();
        TextAnimator* const text = _tmpAnimatorHolder->Animator();
        if (text && _settings.SetStartValues == SetStartValuesType::OnAnimationStart) _settings.ShowStart(*text);
    }
    Tween CreateTween() override {
        // The holder is used unchecked and must be set by now. With the label off there is no
        // animator, and the tween is an empty one.
        TextAnimator* const text = _tmpAnimatorHolder->Animator();
        return text ? _settings.CreateTween(*text) : Tween();
    }

    Preset _settings;
    Optional<TMPAnimatorHolder> _tmpAnimatorHolder;

public:
    REFLECT_DERIVED(LetterAnimation, Kind, _settings, _tmpAnimatorHolder)
};

using OnEnableTextFadeAnimation = LetterAnimation<OnEnableAnimationBase, TextFadePreset>;
REGISTER_TYPE(OnEnableTextFadeAnimation);
using OnDisableTextFadeAnimation = LetterAnimation<OnDisableAnimationBase, TextFadePreset>;
REGISTER_TYPE(OnDisableTextFadeAnimation);
using OnEnableTextMoveAnimation = LetterAnimation<OnEnableAnimationBase, TextMovePreset>;
REGISTER_TYPE(OnEnableTextMoveAnimation);
using OnDisableTextMoveAnimation = LetterAnimation<OnDisableAnimationBase, TextMovePreset>;
REGISTER_TYPE(OnDisableTextMoveAnimation);

/// Types the label's text. One that is written meanwhile takes its place.
class OnEnableTextTypewriterAnimation final : public OnEnableAnimationBase {
public:
    void OnHostDisabled() override {
        OnEnableAnimationBase::OnHostDisabled();
        ShowWhole();  // whoever activates it sees it
    }

private:
    void Prepare() override {
        RefreshCreatedTween();
        if (!_workText) _workText = Owner().Get<Label>();
        // In Simple mode progress 0 hides all characters, in the others it brings the first wrong
        // letters. Otherwise the text stays as it is during the delay.
        if (_workText && _settings.SetStartValues == SetStartValuesType::OnAnimationStart) Show(0);
    }
    Tween CreateTween() override {
        if (!_workText) return {};
        _duration = _settings.AnimationTime;
        Sequence typing = NewSequence();
        typing.AppendInterval(_settings.DelayTime);
        typing.Append(Tween::Value(0.f, 1.f, _duration, Bind<&OnEnableTextTypewriterAnimation::Show>(this))
                          .SetEase(_settings.AnimationCurve));
        // Lifts the limit of visible characters, which would otherwise cut a longer text written
        // later.
        typing.AppendCallback(Bind<&OnEnableTextTypewriterAnimation::ShowWhole>(this));
        typing.SetUnscaled(_settings.SetUpdate);
        return typing;
    }

    void Show(float progress) {
        if (!_workText) return;
        if (_settings.Mode == TypewriterMode::Simple) {
            const float count = static_cast<float>(_workText->CharacterCount());
            // Rounded up, so the first character appears as soon as the progress leaves 0: of 10
            // characters, 0.11 shows 2.
            return _workText->SetMaxVisibleCharacters(CeilToInt(count * progress));
        }
        // If the label doesn't hold the last frame, somebody else wrote to it, or there is no
        // frame yet. Either way its present text becomes the target, before a new frame replaces
        // it.
        if (_frames.LastOutput() != _workText->Text()) _frames.Configure(_workText->Text(), _settings.ScrambleChars);
        const float elapsed = _duration * progress;
        const int updates = _settings.ScrambleUpdatesPerSecond;
        _workText->SetText(_settings.Mode == TypewriterMode::Decode
                               ? _frames.BuildDecode(progress, elapsed, updates)
                               : _frames.BuildScrambleTail(progress, elapsed, _settings.ScrambleTailLength, updates));
    }
    void ShowWhole() {
        if (!_workText) return;
        if (_settings.Mode == TypewriterMode::Simple) return _workText->SetMaxVisibleCharacters(INT_MAX);
        // Only a label that still holds the last frame gets the target back; a text written since
        // then stays.
        if (_frames.LastOutput() == _workText->Text()) _workText->SetText(_frames.FinalText());
    }

    TextTypewriterPreset _settings;
    Optional<Label> _workText;
    TextScrambleFrameBuilder _frames;
    float _duration = 0;
    REFLECT_DERIVED(OnEnableTextTypewriterAnimation, OnEnableAnimationBase, _settings, _workText)
};
REGISTER_TYPE(OnEnableTextTypewriterAnimation);

}  // namespace
}  // namespace game
