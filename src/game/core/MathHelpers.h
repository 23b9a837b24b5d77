#pragma once

namespace game {

inline Vector3 WithY(Vector3 vector, float y) { return {vector.X, y, vector.Z}; }

/// Percent of a positive maximum.
inline float GetPercentage(float currentValue, float maxValue) { return currentValue * 100 / maxValue; }

/// With a generator of its own, so that the order of the shared draws stays as it is.
template <class List>
List& Shuffle(List& list) {
    Random(Random::FreshSeed()).Shuffle(list);
    return list;
}

}  // namespace game
