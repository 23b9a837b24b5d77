/*
 * Records where an object has been and draws a fading band along it. Trails::Advance lets the
 * enabled trails add their steps and drop old ones; Band turns these into points by age, and Draw
 * rounds them before they become quads. Ages are measured on the trail's own clock _now, which
 * moves on only in Advance.
 */
#include "engine/animation/lines/TrailRenderer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/PassList.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(TrailRenderer, Renderer, _time, _width, _unscaled, _color)
REGISTER_TYPE(TrailRenderer);
PROPERTY(TrailRenderer, Width, SetWidth);

namespace {

PassList& AtWork() {
    static PassList& trails = *new PassList;
    return trails;
}

/// A quick blow leaves few steps: the way between them is round.
std::vector<BandPoint> Rounded(const std::vector<BandPoint>& band) {
    constexpr int Parts = 4;
    if (band.size() < 3) return band;
    std::vector<BandPoint> round;
    for (size_t i = 0; i + 1 < band.size(); ++i) {
        const BandPoint& from = band[i];
        const BandPoint& to = band[i + 1];
        // Half the way between the neighbours of a point is its direction, so adjoining pieces
        // meet without a kink. At the ends the point stands in for the missing neighbour. Five
        // points become 4 * 4 + 1 = 17.
        const Vector3 leave = (to.Position - band[i == 0 ? 0 : i - 1].Position) / 2;
        const Vector3 arrive = (band[std::min(i + 2, band.size() - 1)].Position - from.Position) / 2;
        for (int part = 0; part < Parts; ++part) {
            const float t = static_cast<float>(part) / Parts;
            const float rest = 1 - t;
            const Vector3 position = from.Position * (rest * rest * (1 + 2 * t)) + leave * (rest * rest * t) +
                                     to.Position * (t * t * (3 - 2 * t)) - arrive * (t * t * rest);
            round.push_back(
                {position, Lerp(from.Width, to.Width, t), Lerp(from.Along, to.Along, t), Lerp(from.Tint, to.Tint, t)});
        }
    }
    round.push_back(band.back());
    return round;
}

}  // namespace

void TrailRenderer::Advance() {
    const float delta = _unscaled ? Clock::UnscaledDelta() : Clock::Delta();
    // While time stands still no step is added, so the times of two steps differ and Band can
    // divide by the difference.
    if (delta == 0) return;
    _now += delta;
    const Vector3 position = Owner().Transform().Position();
    // The newest step is pulled along until it is far enough from the one before to stay.
    const bool stays = _way.size() < 2 || Distance(_way.back().Position, _way[_way.size() - 2].Position) > _width / 4;
    if (stays) _way.emplace_back();
    _way.back() = {position, _now};
    const auto isOver = [&](const Step& step) { return step.At < _now - _time; };
    // One step beyond the end stays: the band ends on the way to it.
    const auto end = std::ranges::find_if_not(_way, isOver);
    // With steps at 1, 2, 3 and 4 and the end at 2.5, only the first goes. Band then moves the
    // step at 2 halfway to the one at 3, so the tail shrinks smoothly.
    if (end - _way.begin() > 1) _way.erase(_way.begin(), end - 1);
}

std::vector<BandPoint> TrailRenderer::Band() const {
    std::vector<BandPoint> band;
    const double end = _now - _time;
    for (size_t i = 0; i < _way.size(); ++i) {
        Step step = _way[i];
        if (step.At < end && i + 1 < _way.size()) {
            const Step& next = _way[i + 1];
            const auto share = static_cast<float>((end - step.At) / (next.At - step.At));
            step = {Lerp(step.Position, next.Position, share), end};
        }
        // With _time 0.5, a step 0.125 seconds old has youth 0.75: three quarters of the width and
        // alpha, and Along 0.25. The texture thus runs from 0 at the object to 1 at the tail.
        const float youth = _time > 0 ? Clamp01(static_cast<float>((step.At - end) / _time)) : 0;
        band.push_back({step.Position, _width * youth, 1 - youth, _color.WithAlpha(_color.A * youth)});
    }
    return band;
}

Bounds TrailRenderer::WorldBounds() const {
    return _way.empty() ? Bounds{Owner().Transform().Position(), {}} : BoundsOf(Band());
}
void TrailRenderer::Draw(DrawList& list) const { AddBand(list, *this, Rounded(Band())); }

void TrailRenderer::OnEnable() {
    Renderer::OnEnable();
    AtWork().Add(*this, _place);
}
void TrailRenderer::OnDisable() {
    Renderer::OnDisable();
    AtWork().Remove(_place);
    // Otherwise the next enabling would join the old steps to the new place.
    Clear();
}

void Trails::Advance() {
    AtWork().ForEach([](Component& trail) { static_cast<TrailRenderer&>(trail).Advance(); });
}

}  // namespace engine
