#pragma once

#include "engine/math/Vector2.h"

#include <span>

namespace engine::detail {

/// Somebody who walks, seen from above.
struct Walker {
    Vector2 Position;
    Vector2 Velocity;
    float Radius;
    float MaxSpeed;
    /// Seconds from now in which a collision would matter to it.
    float Foresight;
    /// The part of avoiding each other that is this one's, from 0 to 1.
    float Share;
    /// Where alone there is room to pass this one: 1 on its left as seen on the way to it, -1 on its right, 0 on both.
    float OpenSide = 0;
};

/// More neighbours than these don't change where one can go.
constexpr size_t MostNeighbours = 10;

/// The velocity nearest to the wished one with which a walker runs into nobody for the coming second or so. Both of a
/// pair work out the same meeting and each does its share, so that they don't dodge to and fro. In a crowd without
/// room, the velocity that is least wrong. A neighbour's share is what this walker does about that one.
Vector2 SteerRound(const Walker& walker, Vector2 wish, std::span<const Walker> neighbours);

}  // namespace engine::detail
