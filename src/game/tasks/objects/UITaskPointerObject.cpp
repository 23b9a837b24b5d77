#include "game/tasks/objects/UITaskPointerObject.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/tasks/ITaskObjectsRegistry.h"

namespace game {

DEFINE_REFLECTION(UITaskPointerObject, NoBase, AS(_id, "ID"), _showParticle, _delay, _duration)
REGISTER_TYPE(UITaskPointerObject);

void UITaskPointerObject::Construct(Optional<ITaskObjectsRegistry> taskObjects,
                                    Optional<ITutorialRegistry> tutorialRegistry,
                                    Optional<ITutorialProvider> tutorials) {
    _taskObjects = taskObjects;
    _tutorialRegistry = tutorialRegistry;
    _tutorials = tutorials;
}

void UITaskPointerObject::OnWake() {
    if (_taskObjects) _taskObjects->Register(*this);
    if (_tutorialRegistry) Owner().Add<TutorialPointerTarget>()->ManualRegister(_id, *_tutorialRegistry);
}
void UITaskPointerObject::OnDestroy() {
    Stop();
    if (_taskObjects) _taskObjects->Unregister(*this);
}

void UITaskPointerObject::Show() {
    Stop();
    if (!_tutorials || !Owner().IsActive()) return;
    _showing = DelayedCall(_delay, Bind(this, [this] {
                               if (_tutorials->IsWaitingForCamera()) return Show();
                               if (_showParticle) _showParticle->Play();
                               _tutorials->ShowTutorial(_id, false);
                               _showing = DelayedCall(_duration, Bind<&UITaskPointerObject::Stop>(this));
                           }));
}

void UITaskPointerObject::Stop() {
    _showing.Kill();
    if (_tutorials) _tutorials->HideTutorial(_id);
}

}  // namespace game
