/*
 * Puts an object at a point, for one of two reasons: something tagged Player enters the trigger,
 * or the checker finds this positioner nearest to the hero. The checker looks once at the start
 * and again at each OnCheckpointPositionSet.
 */
#include "game/guidance/ObjectPositioner.h"

#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

DEFINE_REFLECTION(ObjectPositioner, NoBase, _point, _objectToMove)
DEFINE_REFLECTION(ObjectPositionerOnStartChecker, NoBase, _objectsToCheck)
REGISTER_TYPE(ObjectPositioner);
REGISTER_TYPE(ObjectPositionerOnStartChecker);

void ObjectPositioner::ActivatePositioner() {
    _objectToMove->SetPosition(_point->Position());
    _objectToMove->SetRotation(_point->Rotation());
    _objectToMove->SetLocalScale(Vector3::One);
}
void ObjectPositioner::OnTriggerEnter(Collider& other) {
    if (other.Owner().HasTag("Player")) ActivatePositioner();
}

void ObjectPositionerOnStartChecker::Construct(PlayerCharacterController& character) {
    _characterController = Ref<PlayerCharacterController>(&character);
}
void ObjectPositionerOnStartChecker::FillUnset() {
    // Inactive ones are listed too, because CheckClosest tests anew each time who is active.
    if (_objectsToCheck.empty()) _objectsToCheck = Owner().GetAllBelow<ObjectPositioner>(Inactive::Include);
}

void ObjectPositionerOnStartChecker::OnStart() {
    CheckClosest();
    _characterController->OnCheckpointPositionSet.Add(Bind<&ObjectPositionerOnStartChecker::CheckClosest>(this));
}

void ObjectPositionerOnStartChecker::CheckClosest() {
    // Only the copy is thinned out, so a positioner that is switched off now can still be chosen
    // later.
    std::vector<Ref<ObjectPositioner>> candidates = _objectsToCheck;
    std::erase_if(candidates, [](const Ref<ObjectPositioner>& item) { return !item || !item->Owner().IsActive(); });
    const Vector3 hero = _characterController->Owner().Transform().Position();
    const auto closest = std::ranges::min_element(candidates, {}, [hero](const Ref<ObjectPositioner>& item) {
        return Distance(item->Owner().Transform().Position(), hero);
    });
    // Without candidates nothing moves; at equal distance the first in the list wins.
    if (closest != candidates.end()) (*closest)->ActivatePositioner();
}

}  // namespace game
