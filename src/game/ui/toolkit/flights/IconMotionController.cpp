/*
 * Carries one pooled icon through a flight. Fly stores the callback and resets the look, then the
 * motion builds its tweens with Move and hands them to Run. Whether the way ends, is killed or is
 * forced to land, NotifyComplete hands on the result, while a replaced way stays silent. The flash
 * is a tween of its own beside the way.
 */
#include "game/ui/toolkit/flights/IconMotionController.h"

#include "engine/math/CatmullRom.h"
#include "game/ui/toolkit/flights/IUIIconMotionService.h"

namespace game {

DEFINE_REFLECTION(IconMotionController, NoBase, _icon, _flickable, _cardEffect, _defaultSize, _cardSize)
REGISTER_TYPE(IconMotionController);

void IconMotionController::Fly(const Ptr<Sprite>& icon, const IIconMotion& motion, Callback onLanded) {
    _onLanded = std::move(onLanded);
    _icon->SetSprite(icon);
    if (_flickable) _flickable->SetEnabled(false);
    // Before Execute, as motions set their own size and scale on top of this look.
    ToDefault();
    Owner().SetActive(true);
    motion.Execute(*this);
}

void IconMotionController::SetLook(float size, bool isCard) {
    // A pooled icon still has the scale, turn and size that its last flight left.
    Rect().SetLocalScale(Vector3::One);
    Rect().SetLocalRotation(Quaternion::Identity);
    Rect().SetSize({size, size});
    if (_cardEffect) _cardEffect->SetEnabled(isCard);
}

void IconMotionController::ForceComplete() {
    _flick.Kill(true);
    // Killing a live way reports the landing through the OnKill set in Run; with none alive it is
    // reported here.
    _way.IsAlive() ? _way.Kill() : NotifyComplete();
}
void IconMotionController::NotifyComplete() {
    // Off the icon before it is told: who hears of it may send this very icon off again.
    std::exchange(_onLanded, {})();
}

void IconMotionController::Run(Sequence way, ClockKind clock, Callback onEnd) {
    // After the cameras, so that the icon is where its ends are seen in this frame.
    way.SetPhase(TweenPhase::Late).SetUnscaled(clock == ClockKind::Unscaled);
    // A given onEnd replaces the landing report, so that a first way can start a second one.
    way.OnComplete(onEnd ? std::move(onEnd) : Bind<&IconMotionController::NotifyComplete>(this));
    // Whoever ends all tweens must not leave icons in the air. What a motion has replaced by now is no matter.
    way.OnKill(Bind(this, [this] {
        if (!_way.IsAlive()) NotifyComplete();
    }));
    // The new way is stored before the old one is killed, so the old OnKill finds a live way and
    // keeps quiet. The other way round, the icon would land in mid-flight.
    std::exchange(_way, way).Kill();
}

Tween IconMotionController::Move(const FlightPoint& from, const FlightPoint& to, float seconds, Ease ease) {
    // Both ends are worked out again at each step, which keeps places in the scene right while the
    // camera moves.
    const auto move = [this, from, to](float part) {
        const RectTransform& canvas = CanvasRect();
        Rect().SetAnchoredPosition(Lerp(from.On(canvas), to.On(canvas), part));
    };
    return Tween::Value(0.f, 1.f, seconds, Bind(this, move)).SetEase(ease);
}

Tween IconMotionController::Move(const FlightPoint& from, Vector2 middle, const FlightPoint& to, float seconds,
                                 Ease ease) {
    const Vector2 start = from.On(CanvasRect());
    const Vector2 end = to.On(CanvasRect());
    const auto inPlane = [](Vector2 point) { return Vector3{point.X, point.Y, 0}; };
    const CatmullRom way({inPlane(start), inPlane(middle), inPlane(end)});
    const auto move = [this, from, to, start, end, way](float part) {
        const RectTransform& canvas = CanvasRect();
        // The curve is fixed when the tween is made; the drift bends it to where the ends are now.
        // If only the target has moved by 40 units, half way adds 20 and the end the full 40.
        const Vector2 drift = Lerp(from.On(canvas) - start, to.On(canvas) - end, part);
        Rect().SetAnchoredPosition(way.Evaluate(part).XY() + drift);
    };
    return Tween::Value(0.f, 1.f, seconds, Bind(this, move)).SetEase(ease);
}

void IconMotionController::Flick(const FlickParams& params) {
    if (!_flickable) return;
    // First of all, because the end of an old flash turns the image off.
    _flick.Kill(true);
    Color color = _flickable->Color();
    color.A = 0;
    _flickable->SetColor(color);
    _flickable->SetEnabled(true);

    const float half = params.Duration / 2;
    Sequence flick = NewSequence();
    flick.Append(Tween::Fade(_flickable, params.AlphaTarget, half).SetEase(params.Curve));
    if (params.PulseDuration > 0) {
        Rect().SetLocalScale(Vector3::One * params.PulseMinMax.X);
        flick.Join(Tween::Scale(Rect(), params.PulseMinMax.Y, params.PulseDuration).SetEase(params.PulseCurve));
    }
    // Inserted, not appended: with a duration of 0.4 it fades out from 0.2, even if the pulse
    // lasts longer.
    flick.Insert(half, Tween::Fade(_flickable, 0, half).SetEase(params.Curve));
    flick.OnComplete(Bind(_flickable.Get(), [flash = _flickable] { flash->SetEnabled(false); }));
    _flick = flick;
}

}  // namespace game
