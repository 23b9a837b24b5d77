#include "game/home/buildings/FadeMaterialsOnEnter.h"

#include "game/home/buildings/IBuildingVisibilityCoordinator.h"
#include "game/interaction/InteractionTriggers.h"

namespace game {

DEFINE_REFLECTION(FadeMaterialsOnEnter, NoBase, _triggers, _instantDisable)
REGISTER_TYPE(FadeMaterialsOnEnter);

void FadeMaterialsOnEnter::OnEnable() {
    for (const Ref<SimpleTrigger>& trigger : _triggers) {
        _visits.Add(trigger->OnEnter, Bind<&FadeMaterialsOnEnter::HandleEnter>(this));
        _visits.Add(trigger->OnExit, Bind<&FadeMaterialsOnEnter::HandleExit>(this));
    }
}
void FadeMaterialsOnEnter::OnDisable() {
    _visits.Clear();
    if (std::exchange(_insideCount, 0) > 0 && _coordinator) _coordinator->ReleaseHide(_instantDisable);
}

void FadeMaterialsOnEnter::HandleEnter() {
    if (++_insideCount == 1 && _coordinator) _coordinator->RequestHide(_instantDisable);
}
void FadeMaterialsOnEnter::HandleExit() {
    if (_insideCount > 0 && --_insideCount == 0 && _coordinator) _coordinator->ReleaseHide(_instantDisable);
}

}  // namespace game
