/*
 * Turns the settings of each motion into a sequence of tweens for one icon. Each Execute sets the
 * icon's start, builds the sequence and hands it to IconMotionController::Run, whose end counts as
 * the landing unless a callback takes over. Append begins when what came before is over, Join runs
 * beside the last step appended. Only the motion towards a scene object has a second stage, Chase,
 * which steers frame by frame instead of along a fixed tween.
 */
#include "game/ui/toolkit/flights/IconMotions.h"

#include "game/ui/toolkit/flights/IconMotionController.h"

namespace game {
namespace {

Tween ScaleTo(IconMotionController& icon, float scale, float seconds, Ease ease) {
    return Tween::Scale(icon.Rect(), scale, seconds).SetEase(ease);
}

// The angle is absolute, so 0 turns the icon upright again whatever its spin was.
Tween SpinTo(IconMotionController& icon, float degrees, float seconds, Ease ease) {
    return Tween::LocalRotate(icon.Rect(), {0, 0, degrees}, seconds).SetEase(ease);
}

Tween ResizeTo(IconMotionController& icon, Vector2 size, float seconds, Ease ease) {
    return Tween::SizeDelta(icon.Rect(), size, seconds).SetEase(ease);
}

// Sets the icon up before its tweens begin, since it is already seen here during a delay.
void PlaceAt(IconMotionController& icon, const FlightPoint& point, float scale) {
    icon.Place(point);
    icon.Rect().SetLocalScale(Vector3::One * scale);
}

}  // namespace

void BurstMotion::Execute(IconMotionController& icon) const {
    // Before PlaceAt: the look of a card resets the scale to one and would wipe out FromScale.
    if (_isCard) icon.ToCard();
    PlaceAt(icon, From, Params.FromScale);
    // Worked out once and shared by both moves, so that the second starts where the first ends. It
    // is an offset from From, and so follows the camera with it.
    const FlightPoint scattered = From.Beside(Params.ComputeScatterOffset());
    Sequence way = NewSequence();
    // With a delay of 0.1, a radius duration of 0.2 and a motion duration of 0.5, the icon
    // scatters from 0.1 to 0.3 and lands at 0.8.
    way.AppendInterval(Delay)
        .Append(icon.Move(From, scattered, Params.RadiusDuration, Params.RadiusCurve))
        .Join(ScaleTo(icon, Params.ToScale, Params.RadiusDuration, Params.RadiusCurve))
        .Append(icon.Move(scattered, To, Params.MotionDuration, Params.MotionCurve));
    icon.Run(way, _isGameTime ? ClockKind::Game : ClockKind::Unscaled);
}

void WorldPositionToUICounterMotion::Execute(IconMotionController& icon) const {
    PlaceAt(icon, From, Params.FromScale);
    // Size and scale multiply: an EndSize of 80 with a ToScale of 1.2 is seen as 96.
    icon.Rect().SetSize(StartSize);
    const FlightPoint scattered = From.Beside(Params.ComputeScatterOffset());
    // A random turn to either side while it scatters, taken back to 0 on the flight so that the
    // icon arrives upright.
    const float spin = Random::Shared().Range(-Params.SpinAngleMax, Params.SpinAngleMax);
    Sequence way = NewSequence();
    way.AppendInterval(Delay)
        .Append(icon.Move(From, scattered, Params.RadiusDuration, Params.RadiusCurve))
        .Join(ScaleTo(icon, Params.ToScale, Params.RadiusDuration, Params.RadiusCurve))
        .Join(SpinTo(icon, spin, Params.RadiusDuration, Ease::OutBack))
        .Append(icon.Move(scattered, Counter, Params.MotionDuration, Params.MotionCurve))
        .Join(ResizeTo(icon, EndSize, Params.MotionDuration, Params.MotionCurve))
        .Join(SpinTo(icon, 0, Params.MotionDuration, Params.FlyRotationCurve));
    icon.Run(way);
}

void ArcToCounterMotion::Execute(IconMotionController& icon) const {
    PlaceAt(icon, From, SpawnScale);
    icon.Rect().SetSize(StartSize);
    const Vector2 start = From.On(icon.CanvasRect());
    const Vector2 whole = Counter.On(icon.CanvasRect()) - start;
    const Vector2 direction = whole.Normalized();
    const float aside = Random::Shared().Range(-ArcAmplitude, ArcAmplitude);
    // A bit over a third of the way along, then aside at a right angle. From (0, 0) to (200, 0)
    // that is (70, aside), with aside from -30 to 30 by default, so icons of one batch spread out.
    const Vector2 middle = start + whole * 0.35f + Vector2{-direction.Y, direction.X} * aside;
    Sequence way = NewSequence();
    way.AppendInterval(Delay)
        .Append(icon.Move(From, middle, Counter, MotionDuration, MotionCurve))
        .Join(ResizeTo(icon, EndSize, MotionDuration, MotionCurve))
        .Join(ScaleTo(icon, 1, MotionDuration * 0.3f, Ease::OutBack));
    icon.Run(way);
}

void CounterScatterToWorldMotion::Execute(IconMotionController& icon) const {
    PlaceAt(icon, Counter, SpawnScale);
    icon.Rect().SetSize(StartSize);
    // Only the radius matters here; the durations and curves come from this motion's own fields.
    const FlightPoint scattered = Counter.Beside(RadiusSpawnParams{.Radius = ScatterRadius}.ComputeScatterOffset());
    Sequence way = NewSequence();
    way.AppendInterval(Delay)
        .Append(icon.Move(Counter, scattered, ScatterDuration, ScatterCurve))
        .Join(ScaleTo(icon, 1, ScatterDuration, ScatterCurve))
        .Append(icon.Move(scattered, Target, MotionDuration, MotionCurve));
    icon.Run(way);
}

void ConvertedPickupMotion::Execute(IconMotionController& icon) const {
    PlaceAt(icon, From, Radius.FromScale);
    const FlightPoint scattered = From.Beside(Radius.ComputeScatterOffset());
    // Measured from the scattered place, where the arc begins, and not from From.
    const auto arc = Path.ComputeArc(scattered.On(icon.CanvasRect()), Target.On(icon.CanvasRect()));
    Sequence way = NewSequence();
    way.Append(icon.Move(From, scattered, Radius.RadiusDuration, Radius.RadiusCurve))
        .Join(ScaleTo(icon, Radius.ToScale, Radius.RadiusDuration, Radius.RadiusCurve))
        .Append(icon.Move(scattered, arc.Middle, Target, arc.Duration, Path.ArcCurve))
        .Append(ScaleTo(icon, Path.ArrivalScale, Path.ArrivalScaleDuration, Path.ArrivalScaleCurve));
    icon.Run(way);
}

void FlickToUIMotion::Execute(IconMotionController& icon) const {
    // Only a size of exactly (0, 0) is replaced; (0, 40) is kept.
    const auto orUsual = [](Vector2 size) { return size == Vector2::Zero ? Vector2{80, 80} : size; };
    icon.Place(From);
    // Runs beside the way and is not waited for. It keeps game time, so in a paused game the flash
    // stands still while the icon flies on.
    icon.Flick(Flick);
    icon.Rect().SetSize(orUsual(StartSize));
    const auto arc = Path.ComputeArc(From.On(icon.CanvasRect()), Target.On(icon.CanvasRect()));
    Sequence way = NewSequence();
    way.AppendInterval(Path.StartDelay)
        .Append(icon.Move(From, arc.Middle, Target, arc.Duration, Path.ArcCurve))
        .Join(ResizeTo(icon, orUsual(EndSize), arc.Duration, Path.ArcCurve))
        .Join(ScaleTo(icon, Path.ArrivalScale, Path.ArrivalScaleDuration, Path.ArrivalScaleCurve));
    icon.Run(way);
}

namespace {

/// Follows the target until it is reached or gone.
void Chase(IconMotionController& icon, const Ref<Transform>& target, const PayMotionParams& params) {
    // Running the closing scale replaces the endless chase, and its end reports the landing. The
    // icon stays where it was when it came close enough.
    const auto land = [&icon, params] {
        Sequence end = NewSequence();
        end.Append(ScaleTo(icon, params.CompleteScale, params.CompleteScaleDuration, params.CompleteScaleCurve));
        icon.Run(end, ClockKind::Game);
    };
    // The target may have been destroyed during the approach.
    if (!target) return icon.NotifyComplete();
    const auto step = [&icon, target, params, land] {
        if (!target) return icon.NotifyComplete();
        const Vector2 place = icon.Rect().AnchoredPosition();
        const Vector2 way = FlightPoint(target->Position()).On(icon.CanvasRect()) - place;
        const float reach = params.TrackingSpeed * Clock::Delta();
        // Landing within one step's reach keeps the icon from overshooting and swinging around the
        // target. At a speed of 600 and a frame of 0.02 seconds the reach is 12, so with a
        // completion distance of 5 it lands from 12 units away.
        if (way.Length() <= std::max(params.CompletionDistance, reach)) return land();
        icon.Rect().SetAnchoredPosition(place + way.Normalized() * reach);
    };
    Sequence chase = NewSequence();
    // In effect endless: it is there to give OnUpdate its frames, until another way replaces it or
    // it is killed.
    chase.AppendInterval(std::numeric_limits<float>::max());
    icon.Run(chase, ClockKind::Game);
    chase.OnUpdate(Bind(&icon, step));
}

}  // namespace

void UIToWorldTargetMotion::Execute(IconMotionController& icon) const {
    PlaceAt(icon, From, 0);
    const RectTransform& canvas = icon.CanvasRect();
    const Vector2 start = From.On(canvas);
    // Half way to the target; without a target this is the start itself.
    const Vector2 middle = (start + (Target ? FlightPoint(Target->Position()).On(canvas) : start)) / 2;
    // The farthest right that the icon's middle can go with all of it still on the canvas: 470 for
    // a width of 1000 and an icon of 60.
    const float edge = canvas.Size().X / 2 - icon.Rect().Size().X / 2;
    // At the height of the middle, but anywhere from there to the right edge, so that icons fan
    // out before the chase.
    const Vector2 aside{Random::Shared().Range(middle.X, edge), middle.Y};
    Sequence way = NewSequence();
    way.Append(Tween::AnchoredMove(icon.Rect(), aside, Params.ApproachDuration).SetEase(Params.ApproachCurve))
        .Join(ScaleTo(icon, Params.InitialScale, Params.ScaleInDuration, Params.ScaleInCurve));
    icon.Run(way, ClockKind::Game,
             Bind(&icon, [&icon, target = Target, params = Params] { Chase(icon, target, params); }));
}

}  // namespace game
