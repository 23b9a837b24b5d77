/*
 * Makes tweens for opacity, colour and fill amount by binding a getter and a setter of the target.
 * The getter supplies the start value when the tween begins, unless From has set one, and the
 * setter takes each blended value.
 */
#include "engine/animation/TweenMotion.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/graphics/Image.h"

namespace engine {

using detail::AnimateMember;

TweenOf<float> Tween::Fade(const Ref<Graphic>& target, float alpha, float seconds) {
    return AnimateMember<&Graphic::Alpha, &Graphic::SetAlpha>(target, alpha, seconds);
}
TweenOf<float> Tween::Fade(const Ref<CanvasGroup>& target, float alpha, float seconds) {
    return AnimateMember<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>(target, alpha, seconds);
}
TweenOf<float> Tween::Fade(const Ref<SpriteRenderer>& target, float alpha, float seconds) {
    // The opacity is one part of the whole colour here: each step reads the present colour,
    // replaces A and writes it back, so other parts changed meanwhile stay.
    return detail::AnimatePart<&Color::A, &SpriteRenderer::Color, &SpriteRenderer::SetColor>(target, alpha, seconds);
}

TweenOf<Color> Tween::Tint(const Ref<Graphic>& target, Color color, float seconds) {
    return AnimateMember<&Graphic::Color, &Graphic::SetColor>(target, color, seconds);
}
TweenOf<Color> Tween::Tint(const Ref<SpriteRenderer>& target, Color color, float seconds) {
    return AnimateMember<&SpriteRenderer::Color, &SpriteRenderer::SetColor>(target, color, seconds);
}

TweenOf<float> Tween::Fill(const Ref<Image>& target, float amount, float seconds) {
    return AnimateMember<&Image::FillAmount, &Image::SetFillAmount>(target, amount, seconds);
}

}  // namespace engine
