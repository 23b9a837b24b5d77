/*
 * A marker with a serialized ID enters and leaves the registry as its own type; without a registry
 * both steps do nothing.
 */
#include "game/tasks/objects/SimpleTaskObject.h"

#include "engine/drawing/HighlightEffect.h"

namespace game {

DEFINE_REFLECTION(SimpleTaskObject, TaskObject, AS(_id, "ID"))
REGISTER_TYPE(SimpleTaskObject);

void SimpleTaskObject::Register() {
    if (services.Registry) services.Registry->Register(*this);
}
void SimpleTaskObject::Unregister() {
    if (services.Registry) services.Registry->Unregister(*this);
}

}  // namespace game
