#include "game/ui/stations/PopUpOnEnable.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"
#include "engine/objects/SceneObject.h"

namespace game {

REGISTER_TYPE(PopUpOnEnable);

void PopUpOnEnable::OnEnable() {
    if (!_appearance) _appearance.emplace(Owner().Get<CanvasGroup>(), Ref<RectTransform>(RectOf(*this)));
    _appearance->Appear();
}
void PopUpOnEnable::OnDisable() { _appearance->Stop(); }

}  // namespace game
