/*
 * Moves objects a little each frame. The shard's height and size are computed afresh from the
 * values stored at start, so their swings don't add up, whereas the turns of all three types build
 * on the current rotation.
 */
#include "game/rendering/visuals/IdleMotion.h"

namespace game {

REGISTER_TYPE(ShardIdleAnimation);
REGISTER_TYPE(ObjectRotator);
REGISTER_TYPE(PickUpObjectRotator);

void ShardIdleAnimation::OnStart() {
    _startPosition = Owner().Transform().LocalPosition();
    _startScale = Owner().Transform().LocalScale();
    // A generator of its own: the shared draws belong to the rules of the game.
    _time = Random(Random::FreshSeed()).Range(0.f, 100.f);
}

void ShardIdleAnimation::OnUpdate() {
    _time += Clock::Delta();
    Transform& transform = Owner().Transform();
    // With the defaults it swings 0.1 either way, once in about 4.2 seconds.
    transform.SetLocalPosition(_startPosition + Vector3::Up * (_bobAmplitude * std::sin(_time * _bobFrequency)));
    transform.Rotate(_rotationSpeed * Clock::Delta());
    transform.SetLocalScale(_startScale * (1 + _pulseAmplitude * std::sin(_time * _pulseFrequency)));
}

void ObjectRotator::OnUpdate() { Owner().Transform().Rotate({0, 0, _rotationSpeed * Clock::Delta()}); }

void PickUpObjectRotator::OnUpdate() { Owner().Transform().Rotate({0, _speed, 0}); }

}  // namespace game
