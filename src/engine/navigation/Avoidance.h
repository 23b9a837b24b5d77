#pragma once

#include "engine/math/Vector2.h"

namespace engine::detail {

/// Somebody who walks, seen from above.
struct Walker {
    Vector2 Position;
    Vector2 Velocity;
    float Radius;
};

struct Neighbour {
    Walker Body;
    /// Of what the two have to do to avoid each other, the part that is left to the one who asks: 0 to 1.
    float Share;
    /// Where alone there is room to pass: 1 on its left as seen on the way to it, -1 on its right, 0 on both.
    float OpenSide;
};

/// More neighbours than these don't change where one can go.
constexpr size_t MostNeighbours = 10;

/// The velocity nearest to the wished one with which a walker runs into nobody for so many seconds. Both of a pair work
/// out the same meeting and each does its share, so that they don't dodge to and fro. In a crowd without room, the
/// velocity that is least wrong.
Vector2 SteerRound(const Walker& walker, Vector2 wish, float maxSpeed, float foresight,
                   std::span<const Neighbour> neighbours);

}  // namespace engine::detail
