/*
 * An interface element joins the task registry when it wakes and leaves it when destroyed, around
 * the tutorial notifier's own start and end. Whenever the hand is shown, its particles play too,
 * if it has some.
 */
#include "game/tasks/objects/UITaskPointerObject.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/tasks/ITaskObjectsRegistry.h"

namespace game {

DEFINE_REFLECTION(UITaskPointerObject, TutorialNotifier, _showParticle)
REGISTER_TYPE(UITaskPointerObject);

void UITaskPointerObject::OnWake() {
    TutorialNotifier::OnWake();
    if (_taskObjects) _taskObjects->Register(*this);
}
void UITaskPointerObject::OnDestroy() {
    TutorialNotifier::OnDestroy();
    if (_taskObjects) _taskObjects->Unregister(*this);
}

void UITaskPointerObject::OnHandShown() {
    if (_showParticle) _showParticle->Play();
}

}  // namespace game
