#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// A smooth way through all points, travelled at an even speed: camera flights, flying icons.
class CatmullRom {
public:
    CatmullRom() = default;
    /// Each stretch between two points is drawn with so many straight pieces.
    explicit CatmullRom(const std::vector<Vector3>& points, int subdivisions = 10);

    /// By fraction of the length: 0 the first point, 1 the last one.
    Vector3 Evaluate(float fraction) const;
    float Length() const { return _way.empty() ? 0 : _way.back().Distance; }

private:
    struct Stop {
        float Distance;  // from the start, along the way
        Vector3 Point;
    };
    std::vector<Stop> _way;
};

}  // namespace engine
