#include "game/entities/character/views/CallSquadUnitView.h"

#include "engine/data/TypeRegistry.h"
#include "game/entities/squad/SquadService.h"

namespace game {

REGISTER_TYPE(CallSquadUnitView);

void CallSquadUnitView::OnSubscribeEvents() {
    _squadService->CallHelper.OnSquadCalledEvent.Add(Bind<&CallSquadUnitView::CallUnit>(this));
    _squadService->CallHelper.OnSquadReleaseEvent.Add(Bind<&CallSquadUnitView::ReleaseUnit>(this));
}
void CallSquadUnitView::OnUnsubscribeEvents() {
    _squadService->CallHelper.OnSquadCalledEvent.Remove(Bind<&CallSquadUnitView::CallUnit>(this));
    _squadService->CallHelper.OnSquadReleaseEvent.Remove(Bind<&CallSquadUnitView::ReleaseUnit>(this));
}

}  // namespace game
