/*
 * Searches for the two angles that bring an anchor on the planet closest to the middle of the
 * view. Resolve works out the anchor's offset and the way into view space, then tries angles by
 * calculation alone, without moving the planet. Scan covers the whole range with a coarse grid,
 * and Refine walks on from the best point in shrinking steps. Both go through Try, which clamps
 * the angles and keeps the best so far. The rest pose is taken in the constructor, so the planet
 * must stand unturned at that moment.
 */
#include "game/raids/map/planet/RaidMapAnchorViewportAngleResolver.h"

namespace game {

/// One search for the angles at which an anchor is nearest to the middle.
struct RaidMapAnchorViewportAngleResolver::Search {
    const RaidMapAnchorViewportAngleResolver& Resolver;
    const RaidMapPlanetAxes& Axes;
    Vector3 OnPlanet;  // the anchor, from the planet's centre
    // From the space of the planet's parent into that of the view.
    Matrix4 ToView;
    float CentreDepth = 0;
    RaidMapPlanetAngles Best = {};
    float BestError = std::numeric_limits<float>::max();

    float ErrorAt(RaidMapPlanetAngles angles) const {
        // The turn goes on top of the rest rotation, in the same order in which the rotation
        // controller poses the planet; otherwise the angles found wouldn't fit what is shown.
        const Vector3 place = Axes.Turn(angles) * (Resolver._restRotation * OnPlanet);
        const Vector3 seen = ToView.Point(Resolver._restPosition + place);
        // What is farther away than the planet's centre is hidden behind it, also right in the middle.
        if (seen.Z <= 0 || seen.Z > CentreDepth) return std::numeric_limits<float>::max();
        // Dividing by the depth gives the place in the picture as perspective shows it. A point at
        // (1, 2) and depth 10 lands at (0.1, 0.2), an error of 0.05.
        return (seen.XY() / seen.Z).SqrLength();
    }
    bool Try(RaidMapPlanetAngles angles) {
        angles = Resolver.Clamp(angles);
        const float error = ErrorAt(angles);
        // An equal error doesn't count as better. A hidden place has the largest possible error
        // and so never replaces the best, and on a tie the earlier find, the fallback first,
        // stays.
        if (error >= BestError) return false;
        Best = angles;
        BestError = error;
        return true;
    }
    void Scan() {
        // Eight steps make 9 by 9 tries with both ends included. With a horizontal limit of 70, i
        // = 0, 4 and 8 give -70, 0 and 70.
        constexpr int Steps = 8;
        const Vector2 range = Resolver._verticalRange;
        for (int i = 0; i <= Steps; ++i) {
            for (int j = 0; j <= Steps; ++j) {
                const float across = static_cast<float>(i) / Steps * 2 - 1;
                const float up = static_cast<float>(j) / Steps;
                Try({across * Resolver._maxHorizontalAngle, range.X + up * (range.Y - range.X)});
            }
        }
    }
    void Refine() {
        constexpr int MostRounds = 60;
        constexpr float SmallestStep = 0.01f;
        // Starts with a quarter of the limit, but at least 1 degree, so that an empty range still
        // begins with a usable step.
        float across = std::max(Resolver._maxHorizontalAngle / 4, 1.f);
        float up = std::max((Resolver._verticalRange.Y - Resolver._verticalRange.X) / 4, 1.f);
        for (int round = 0; round < MostRounds && std::max(across, up) >= SmallestStep; ++round) {
            // All four neighbours are tried, as |= doesn't cut the evaluation short. Each try
            // starts from the best of the one before, so a single round can move both across and
            // up.
            bool hasImproved = Try({Best.Horizontal - across, Best.Vertical});
            hasImproved |= Try({Best.Horizontal + across, Best.Vertical});
            hasImproved |= Try({Best.Horizontal, Best.Vertical - up});
            hasImproved |= Try({Best.Horizontal, Best.Vertical + up});
            // Steps are halved only when no neighbour was better. From 17.5, eleven halvings lead
            // to about 0.0085, below the smallest step, which ends the search.
            if (hasImproved) continue;
            across /= 2;
            up /= 2;
        }
    }
};

RaidMapAnchorViewportAngleResolver::RaidMapAnchorViewportAngleResolver(const Ref<Transform>& planet,
                                                                       Ref<Transform> view, float maxHorizontalAngle,
                                                                       Vector2 verticalRange)
    : _planet(planet),
      _view(std::move(view)),
      _restPosition(planet->LocalPosition()),
      _restRotation(planet->LocalRotation()),
      _maxHorizontalAngle(maxHorizontalAngle),
      _verticalRange(verticalRange) {}

// Both ranges must run from low to high, as std::clamp requires.
RaidMapPlanetAngles RaidMapAnchorViewportAngleResolver::Clamp(RaidMapPlanetAngles angles) const {
    return {std::clamp(angles.Horizontal, -_maxHorizontalAngle, _maxHorizontalAngle),
            std::clamp(angles.Vertical, _verticalRange.X, _verticalRange.Y)};
}

RaidMapPlanetAngles RaidMapAnchorViewportAngleResolver::Resolve(const Ref<Transform>& anchor,
                                                                const RaidMapPlanetAxes& axes,
                                                                RaidMapPlanetAngles fallback) const {
    fallback = Clamp(fallback);
    if (!anchor || !_planet || !_view) return fallback;
    // Taken in the planet's own space, so its present turn doesn't matter. The local scale puts
    // the size back in, which gives an offset in the parent's units.
    const Vector3 onPlanet = _planet->ToLocalPoint(anchor->Position()) * _planet->LocalScale();
    // An anchor within 0.01 of the centre stays there however the planet turns, so there is
    // nothing to search for.
    if (onPlanet.SqrLength() < 0.0001f) return fallback;

    const Ref<SceneObject> parent = _planet->Owner().Parent();
    const Matrix4 toWorld = parent ? parent->Transform().LocalToWorld() : Matrix4::Identity;
    Search search{*this, axes, onPlanet, _view->WorldToLocal() * toWorld};
    search.CentreDepth = search.ToView.Point(_restPosition).Z;
    search.Best = fallback;
    // Rating the fallback first means that it is given up only for something strictly nearer, and
    // stands if the anchor never comes in sight.
    search.BestError = search.ErrorAt(fallback);
    search.Scan();
    search.Refine();
    return search.Best;
}

}  // namespace game
