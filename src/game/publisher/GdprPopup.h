#pragma once

namespace game {

/// Asks the player whether adverts may be chosen by what is known of her.
class GdprPopup final : public Component {
public:
    /// Where the law asks for it the advert networks have a window of their own; else this one comes up.
    static void ShowPopup();

    void OnWake() override;
    DECLARE_REFLECTION(GdprPopup)

private:
    void Accept();
    void Close();

    Ref<SceneObject> _window;
    Ref<BaseButton> _accept;
    Ref<BaseButton> _close;
};

}  // namespace game
