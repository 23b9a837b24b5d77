#pragma once

namespace game {

/// Shows a newcomer how to steer: a hand that drags the joystick.
class MovementTutorialWindow final : public Component {
public:
    void Show();
    /// Until it is shown.
    void HideSimple();
    /// Folds away, and destroys its object.
    void Hide();

private:
    Ref<SceneObject> _content;
    Ref<Animator> _hand;
    DECLARE_REFLECTION(MovementTutorialWindow)
};

}  // namespace game
