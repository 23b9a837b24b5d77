#pragma once

namespace game {

class ISettingsRemoteProvider;

/// The window of the settings, which opens on GameSettingsOpenMessage. It keeps nothing itself: each control writes to
/// the service that owns the setting. Sound and language have components of their own.
class GameSettingsController final : public Component {
public:
    void Construct(IMessagingService& messages, ISettingsService& settings, UISMController& screens,
                   ISettingsRemoteProvider& remote);

    void OnWake() override;
    DECLARE_REFLECTION(GameSettingsController)

private:
    void Open();
    void Close();

    IMessagingService* _messages = nullptr;
    ISettingsService* _settings = nullptr;
    UISMController* _screens = nullptr;
    ISettingsRemoteProvider* _remote = nullptr;
    Subscriptions _subscriptions;
    Ref<SceneObject> _window;
    Ref<BaseButton> _exit;
    Ref<Toggle> _vibration;
    Ref<Label> _version;
};

}  // namespace game
