/*
 * Animates alpha, colour, fill, size, padding, text and effect values of interface elements. Plain
 * properties need only a getter and a setter, which ValueAnimation turns into a component. The
 * others derive from DOAnimation themselves: Build makes one tween and wraps it with Single, which
 * adds the ease, and ReturnToStart writes the start value that is set. All of them are registered,
 * since no header declares them.
 */
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/graphics/Effects.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "game/ui/toolkit/tweens/ValueAnimation.h"

// The tween components of pictures, texts and layouts. Only content names them.

namespace engine {
REFLECT_ENUM(Scramble, None, All, Upper, Lower, Digits, Custom)
}

namespace game {
namespace {

using DOFade = ValueAnimation<PropertyAccess<Graphic, &Graphic::Alpha, &Graphic::SetAlpha>>;
using DOFadeCanvasGroup = ValueAnimation<PropertyAccess<CanvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha>>;
using DOImageColor = ValueAnimation<PropertyAccess<Graphic, &Graphic::Color, &Graphic::SetColor>>;
using DOSpriteColor = ValueAnimation<PropertyAccess<SpriteRenderer, &SpriteRenderer::Color, &SpriteRenderer::SetColor>>;
using DOImageFill = ValueAnimation<PropertyAccess<Image, &Image::FillAmount, &Image::SetFillAmount>>;
using DOSizeDelta =
    ValueAnimation<PropertyAccess<RectTransform, &RectTransform::SizeDelta, &RectTransform::SetSizeDelta>>;
/// Of sliced and tiled images: how large their borders and tiles are.
using DOSlicedImage =
    ValueAnimation<PropertyAccess<Image, &Image::PixelsPerUnitMultiplier, &Image::SetPixelsPerUnitMultiplier>>;

// Stands where the others use PropertyAccess, because the offset is only a part of the UV
// rectangle and has no getter and setter of its own. It offers the same things: a Target, Get, Set
// and Animate.
struct PictureOffset {
    using Target = RawImage;
    static Vector2 Get(RawImage& target) { return target.UvRect().Min; }
    // The size is read again at each step, so a change made to it during the scroll isn't
    // overwritten.
    static void Set(RawImage& target, Vector2 offset) { target.SetUvRect({offset, target.UvRect().Size}); }
    static TweenOf<Vector2> Animate(const Ref<RawImage>& target, Vector2 end, float seconds) {
        return Tween::Animate(target, &Get, &Set, end, seconds);
    }
};
using DORawImageScroll = ValueAnimation<PictureOffset>;

REGISTER_TYPE(DOFade);
REGISTER_TYPE(DOFadeCanvasGroup);
REGISTER_TYPE(DOImageColor);
REGISTER_TYPE(DOSpriteColor);
REGISTER_TYPE(DOImageFill);
REGISTER_TYPE(DOSizeDelta);
REGISTER_TYPE(DOSlicedImage);
REGISTER_TYPE(DORawImageScroll);

/// The padding of a layout.
class DOPadding final : public DOAnimation {
public:
    void FillUnset() override {
        if (!_layoutGroup) _layoutGroup = Owner().Get<LayoutGroup>();
    }
    // Part 0 is the start padding that is set, not the padding found before the play.
    void ReturnToStart() override { SetPadding(0); }

private:
    // One tween from 0 to 1 drives all four sides, so they keep in step and share the ease.
    Sequence Build() override { return Single(Tween::Value(0.f, 1.f, _time, Bind<&DOPadding::SetPadding>(this))); }
    void SetPadding(float part) {
        if (!_layoutGroup) return;
        // Takes the side as a pointer to a member, so that one formula serves all four.
        const auto side = [&](int Borders::* side) {
            const auto start = static_cast<float>(_startPadding.*side);
            // From 10 to 30, a part of 0.25 gives 15. It isn't clamped, so an ease that overshoots
            // to 1.1 gives 32. Borders hold whole numbers, hence the rounding.
            return RoundToInt(LerpUnclamped(start, static_cast<float>(_endPadding.*side), part));
        };
        _layoutGroup->SetPadding(
            {side(&Borders::Left), side(&Borders::Right), side(&Borders::Top), side(&Borders::Bottom)});
    }

    Ref<LayoutGroup> _layoutGroup;
    Borders _startPadding;
    Borders _endPadding;
    float _time = 0.5f;

public:
    REFLECT_DERIVED(DOPadding, DOAnimation, _layoutGroup, _startPadding, _endPadding, _time)
};
REGISTER_TYPE(DOPadding);

/// Types a text over another one.
class DOTypewriter final : public DOAnimation {
public:
    void FillUnset() override {
        if (!_target) _target = Owner().Get<Label>();
    }
    void ReturnToStart() override { _target->SetText(From()); }

private:
    Sequence Build() override {
        // Happens while building, not when the typing begins: as a later part of a DOSequence the
        // label shows this text from the start of the whole.
        _target->SetText(From());
        const TypeOptions options{.Scramble = _scrambleMode, .ScrambleCharacters = _scrambleChars};
        // The end text is read now. If the other label changes during the typing, this play
        // doesn't follow it.
        return Single(Tween::TypeText(_target, _toTarget ? _toTarget->Text() : _toText, _time, options));
    }
    // A label that is set wins over the fixed text, even if the label is empty.
    std::string From() const { return _fromTarget ? _fromTarget->Text() : _fromText; }

    Ref<Label> _target;
    float _time = 0.4f;
    Scramble _scrambleMode = Scramble::None;
    std::string _scrambleChars;
    std::string _fromText;
    std::string _toText;
    // Labels whose texts count instead.
    Ref<Label> _fromTarget;
    Ref<Label> _toTarget;

public:
    REFLECT_DERIVED(DOTypewriter, DOAnimation, _target, _time, _scrambleMode, _scrambleChars, _fromText, _toText,
                    _fromTarget, _toTarget)
};
REGISTER_TYPE(DOTypewriter);

enum class ImageEffectProperty { ToneIntensity = 0, ColorIntensity = 1, SamplingIntensity = 2, TransitionRate = 3 };
REFLECT_ENUM(ImageEffectProperty, ToneIntensity, ColorIntensity, SamplingIntensity, TransitionRate);

// Drives one of four strengths of a graphic effect between two fixed values. What the effect had
// before the play is neither read nor kept, so Remember isn't needed.
class DOImageEffect final : public DOAnimation {
public:
    void FillUnset() override {
        if (!_target) _target = Owner().Get<GraphicEffect>();
    }
    void ReturnToStart() override { SetValue(_startValue); }

private:
    Sequence Build() override {
        // An empty sequence tells Play that there is nothing to do: it ends quietly, without an
        // error line.
        if (!_target) return {};
        return Single(Tween::Value(_startValue, _endValue, _duration, Bind<&DOImageEffect::SetValue>(this)));
    }
    void SetValue(float value) {
        if (!_target) return;
        // Chosen anew at each step. A new property needs a case here, a value in the enum and a
        // place in its reflected list.
        switch (_property) {
            case ImageEffectProperty::ToneIntensity:
                return _target->SetToneIntensity(value);
            case ImageEffectProperty::ColorIntensity:
                return _target->SetColorIntensity(value);
            case ImageEffectProperty::SamplingIntensity:
                return _target->SetSamplingIntensity(value);
            case ImageEffectProperty::TransitionRate:
                return _target->SetTransitionRate(value);
        }
    }

    Ref<GraphicEffect> _target;
    ImageEffectProperty _property = ImageEffectProperty::ToneIntensity;
    float _startValue = 0;
    float _endValue = 1;
    float _duration = 0.5f;

public:
    REFLECT_DERIVED(DOImageEffect, DOAnimation, _target, _property, _startValue, _endValue, _duration)
};
REGISTER_TYPE(DOImageEffect);

}  // namespace
}  // namespace game
