/*
 * Builds the tween that moves a rigid body through MovePosition, stepped in the Step phase.
 */
#include "engine/animation/TweenMotion.h"
#include "engine/physics/RigidBody.h"

namespace engine {

TweenOf<Vector3> Tween::MoveBody(const Ref<RigidBody>& target, Vector3 end, float seconds) {
    detail::TweenRecord& tween = detail::NewTweenOf<detail::PropertyMotion<Vector3>>(
        &*target, seconds, Bind<&RigidBody::Position>(&*target), Bind<&RigidBody::MovePosition>(&*target), end);
    // The step that arrives leaves it alive, and the next one finishes it.
    tween.EndsAfterStep = true;
    TweenOf<Vector3> handle(tween);
    handle.SetPhase(TweenPhase::Step);
    return handle;
}

}  // namespace engine
