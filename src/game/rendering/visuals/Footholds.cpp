/*
 * Keeps walking feet from sliding by correcting the pose late in the frame. For each leg, the
 * lower of heel and toes is held at its place in the world while it is near the ground, and the
 * gap to the clip's pose becomes a shift of the ankle. A two-joint solve then turns that shift
 * into rotations. Hold and shift last from frame to frame, so that a freed foot can glide back.
 */
#include "game/rendering/visuals/Footholds.h"

namespace game {

REGISTER_TYPE(Footholds);

namespace {

/// The shortest turn that brings one direction to another.
Quaternion TurnBetween(Vector3 from, Vector3 to) {
    const Vector3 a = from.Normalized(), b = to.Normalized();
    const Vector3 axis = Cross(a, b);
    // Cross gives the sine and Dot the cosine, so adding 1 and normalizing yields the half angle:
    // at 90 degrees axis and W are both 1 and become 0.707.
    return Quaternion{axis.X, axis.Y, axis.Z, 1 + Dot(a, b)}.Normalized();
}

}  // namespace

void Footholds::OnWake() {
    for (size_t i = 0; i < _legs.size(); ++i) {
        const auto node = [&](std::string_view part) {
            const Ref<SceneObject> found = Owner().FindBelow(std::string(part) + (i == 0 ? ".L" : ".R"));
            return found ? Ref<Transform>(found->Transform()) : Ref<Transform>();
        };
        _legs[i] = {.Thigh = node("Leg"), .Shin = node("Shin"), .Foot = node("Foot"), .Stands = {}, .Shift = {}};
    }
}

void Footholds::OnLateUpdate() {
    const float delta = Clock::Delta();
    const Quaternion rotation = Owner().Transform().Rotation();
    constexpr float Lying = 0.8f;
    // The Y of the turned up vector is the cosine of the tilt, so beyond about 37 degrees the
    // clip's pose is left alone.
    if (delta <= 0 || (rotation * Vector3::Up).Y < Lying) return;
    const Quaternion upright = TurnBetween(rotation * Vector3::Up, Vector3::Up);
    for (Leg& leg : _legs) {
        if (leg.Thigh && leg.Shin && leg.Foot) Follow(leg, upright, delta);
    }
}

void Footholds::Follow(Leg& leg, const Quaternion& upright, float delta) const {
    const Vector3 ground = Owner().Transform().Position();
    const Quaternion foot = upright * leg.Foot->Rotation();
    const Vector3 ankle = ground + upright * (leg.Foot->Position() - ground);
    const Vector3 heel = ankle + foot * _heel;
    const Vector3 toes = ankle + foot * _toes;
    const bool isOnToes = toes.Y <= heel.Y;
    const Vector3 lowest = isOnToes ? toes : heel;

    if (lowest.Y > ground.Y + _touching) {
        leg.Stands.reset();
    } else if (leg.Stands && leg.Stands->IsOnToes == isOnToes) {
        leg.Shift = leg.Stands->Place - lowest;
        leg.Shift.Y = 0;
        if (leg.Shift.SqrLength() > 4 * _reach * _reach) leg.Shift = {};  // she was put elsewhere
        // Between 0.32 and 0.64 m the hold ends but the shift stays, to fade below instead of
        // jumping.
        if (leg.Shift.SqrLength() > _reach * _reach) leg.Stands.reset();
    } else if (leg.Stands || leg.Shift.SqrLength() < 0.25f * _reach * _reach) {
        // Adding the shift when weight rolls from heel to toes keeps the foot where it is shown. A
        // freed foot gets a new hold once its shift is below half the reach, 0.16 m.
        leg.Stands = {.IsOnToes = isOnToes, .Place = lowest + leg.Shift};
    }
    // At 60 frames a second about 77% of the shift is left after a frame; the floor of 0 keeps a
    // long frame from overshooting.
    if (!leg.Stands) leg.Shift = leg.Shift * std::max(0.f, 1 - _return * delta);
    Put(leg, ankle + leg.Shift, foot);
}

/// Bends hip and knee so that the ankle comes there; the knee keeps its side.
void Footholds::Put(const Leg& leg, Vector3 ankle, const Quaternion& foot) {
    const Vector3 formerAnkle = leg.Foot->Position();
    if ((ankle - formerAnkle).SqrLength() < 1e-8f) return;
    const Vector3 hip = leg.Thigh->Position();
    const Vector3 knee = leg.Shin->Position();
    const Quaternion shin = leg.Shin->Rotation();
    const float thighLength = Distance(hip, knee);
    const float shinLength = Distance(knee, formerAnkle);
    const Vector3 way = (ankle - hip).Normalized();
    // Keeps the triangle solvable: bones of 0.45 and 0.4 m allow 0.06 to 0.849 m, so the leg is
    // not quite straight.
    const float distance =
        std::clamp(Distance(hip, ankle), std::abs(thighLength - shinLength) + 0.01f, thighLength + shinLength - 0.001f);
    ankle = hip + way * distance;

    // Law of cosines: two bones of 0.5 m and a distance of 0.8 put the knee 0.4 along the line and
    // 0.3 beside it.
    const float along = (thighLength * thighLength - shinLength * shinLength + distance * distance) / (2 * distance);
    const float aside = std::sqrt(std::max(0.f, thighLength * thighLength - along * along));
    Vector3 side = knee - hip - way * Dot(knee - hip, way);
    // A straight leg has no side to keep.
    if (side.SqrLength() < 1e-8f) side = leg.Thigh->Forward();
    const Vector3 newKnee = hip + way * along + side.Normalized() * aside;

    leg.Thigh->SetRotation(TurnBetween(knee - hip, newKnee - hip) * leg.Thigh->Rotation());
    // Uses the rotation read before the thigh turned, so a shin carried along by it isn't turned
    // twice.
    leg.Shin->SetRotation(TurnBetween(formerAnkle - knee, ankle - newKnee) * shin);
    leg.Foot->SetRotation(foot);
}

}  // namespace game
