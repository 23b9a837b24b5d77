/*
 * Makes a standing unit yield to the player by giving it a temporary object as its target. The
 * trigger callbacks only note who is near; OnUpdate creates the point and keeps moving it, and
 * LetPass destroys it when the player leaves or the component is disabled.
 */
#include "game/entities/squad/units/PlayerAvoidance.h"

#include "engine/navigation/Navigation.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

namespace game {

DEFINE_REFLECTION(PlayerAvoidance, NoBase, _avoidDistance, _updateInterval)
REGISTER_TYPE(PlayerAvoidance);

void PlayerAvoidance::OnTriggerEnter(Collider& other) {
    if (!other.Owner().HasTag("Player")) return;
    if (!_unit) _unit = Owner().GetAbove<SquadUnitCharacterController>();
    _player = Ref<Transform>(other.Owner().Transform());
    _timeToUpdate = 0;
}

void PlayerAvoidance::OnTriggerExit(Collider& other) {
    if (_player && _player == Ref<Transform>(other.Owner().Transform())) LetPass();
}

void PlayerAvoidance::LetPass() {
    _player = {};
    if (_unit) _unit->ClearAvoidTarget();
    if (_avoidPoint) Destroy(_avoidPoint);
    _avoidPoint = {};
}

// Who is on the way himself goes round her.
void PlayerAvoidance::OnUpdate() {
    // The countdown runs only while a player is near, and entering sets it to zero, so the first
    // update after that acts at once.
    if (!_player || (_timeToUpdate -= Clock::Delta()) > 0) return;
    _timeToUpdate = _updateInterval;
    if (_avoidPoint) return StepAside();
    if (_unit->Model().IsMotion) return;
    _avoidPoint = CreateObject(Owner().Name() + "_AvoidPoint");
    StepAside();
    _unit->SetAvoidTarget(Ref<Transform>(_avoidPoint->Transform()));
    _unit->Model().CallLootableLost();
}

void PlayerAvoidance::StepAside() {
    constexpr float SameSpot = 1e-4f;  // squared
    const Vector3 position = _unit->GetPosition();
    Vector3 away = ProjectOnPlane(position - _player->Position(), Vector3::Up);
    if (away.SqrLength() < SameSpot) away = _unit->GetTransform()->Forward();
    // With the unit at x = 1, the player at x = 0 and a distance of 1.5, the point lies at x = 2.5
    // before it is moved to walkable ground.
    const Vector3 place = position + away.Normalized() * _avoidDistance;
    const Navigation* navigation = Navigation::Current();
    _avoidPoint->Transform().SetPosition(navigation ? navigation->NearestWalkable(place).value_or(place) : place);
}

}  // namespace game
