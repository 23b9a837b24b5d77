/*
 * Measures the offset from wind to body once, then keeps it in each late update.
 */
#include "game/entities/character/views/WindCharacterView.h"

#include "engine/physics/RigidBody.h"

namespace game {

DEFINE_REFLECTION(WindCharacterView, NoBase, _characterRb, _wind)
REGISTER_TYPE(WindCharacterView);

void WindCharacterView::OnInitializing() {
    if (_wind && _characterRb) _positionDifference = _characterRb->Owner().Transform().Position() - _wind->Position();
}

void WindCharacterView::OnLateUpdate() {
    if (!IsItInited() || !_wind || !_characterRb) return;
    // Body at 5 and wind at 3 give 2; with the body at 9 the wind goes to 7.
    _wind->SetPosition(_characterRb->Owner().Transform().Position() - _positionDifference);
}

}  // namespace game
