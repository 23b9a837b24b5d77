#pragma once

namespace game {

/// The window with the recipes of all stations. Who searches for a resource there is shown the way to it: the window
/// closes.
class CraftFullscreenPanelController final : public Component {
public:
    void Construct(UISMController& screens, IMessagingService& messages);

    void OpenWindow();
    void CloseWindow();

    void OnWake() override;
    DECLARE_REFLECTION(CraftFullscreenPanelController)

private:
    Ref<SceneObject> _windowRoot;
    Ref<BaseButton> _closeWindowButton;
    UISMController* _screens = nullptr;
    IMessagingService* _messages = nullptr;
    Subscriptions _subscriptions;
};

}  // namespace game
