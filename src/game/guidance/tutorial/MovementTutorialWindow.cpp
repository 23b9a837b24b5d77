/*
 * Brings up the steering hint together with the movement of its hand, and in the end removes the
 * whole object.
 */
#include "game/guidance/tutorial/MovementTutorialWindow.h"

#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(MovementTutorialWindow, NoBase, _content, _hand)
REGISTER_TYPE(MovementTutorialWindow);

void MovementTutorialWindow::Show() {
    SetActiveWithAnimation(_content);
    _hand->SetTrigger("Steer");
}
void MovementTutorialWindow::HideSimple() { _content->SetActive(false); }
void MovementTutorialWindow::Hide() {
    // Nothing is visible that could fold away, so the object goes at once.
    if (!_content->IsActive()) return Destroy(Owner());
    SetInactiveWithAnimation(_content, Bind(this, [this] { Destroy(Owner()); }));
}

}  // namespace game
