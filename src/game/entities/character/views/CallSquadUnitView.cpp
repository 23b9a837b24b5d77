/*
 * Passes the squad service's call and release events on to the unit's model; Construct must have
 * supplied the service before the view subscribes.
 */
#include "game/entities/character/views/CallSquadUnitView.h"

#include "game/entities/squad/SquadService.h"

namespace game {

REGISTER_TYPE(CallSquadUnitView);

void CallSquadUnitView::OnSubscribeEvents() {
    subscriptions.Add(_squadService->CallHelper->OnSquadCalledEvent, Bind<&CallSquadUnitView::CallUnit>(this));
    subscriptions.Add(_squadService->CallHelper->OnSquadReleaseEvent, Bind<&CallSquadUnitView::ReleaseUnit>(this));
}
}  // namespace game
