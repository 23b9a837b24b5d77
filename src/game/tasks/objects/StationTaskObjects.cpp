/*
 * Registers the station markers' types and ties a craft station's OnObserve to Show, so observing
 * the station shows its marker.
 */
#include "game/tasks/objects/StationTaskObjects.h"

#include "game/home/repairs/RepairableData.h"

namespace game {

REGISTER_TYPE(CraftTaskObject);
REGISTER_TYPE(ToolWorkshopTaskObject);
REGISTER_TYPE(RepairableTaskObject);

void CraftTaskObject::Register() {
    TaskObjectOf::Register();
    if (Marked()) _station.Add(Marked()->Model().OnObserve, Bind<&CraftTaskObject::Show>(this));
}

}  // namespace game
