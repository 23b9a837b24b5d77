/*
 * Builds the appearance on the first enable, plays it on each one and stops it on disable.
 */
#include "game/ui/stations/PopUpOnEnable.h"

namespace game {

REGISTER_TYPE(PopUpOnEnable);

void PopUpOnEnable::OnEnable() {
    if (!_appearance) _appearance.emplace(Owner().Get<CanvasGroup>(), Ref<RectTransform>(RectOf(*this)));
    _appearance->Appear();
}
void PopUpOnEnable::OnDisable() { _appearance->Stop(); }

}  // namespace game
