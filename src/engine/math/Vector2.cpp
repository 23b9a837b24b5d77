/*
 * Lifts flat vectors to z = 0, so that the Vector3 versions do the work for both.
 */
#include "engine/math/Vector2.h"

#include "engine/math/Vector3.h"

namespace engine {

Vector2 MoveTowards(Vector2 value, Vector2 target, float maxStep) {
    return MoveTowards(Vector3{value.X, value.Y, 0}, Vector3{target.X, target.Y, 0}, maxStep).XY();
}

float Angle(Vector2 a, Vector2 b) { return Angle(Vector3{a.X, a.Y, 0}, Vector3{b.X, b.Y, 0}); }

}  // namespace engine
