#pragma once

namespace game {

/// Switches for everything that sounds and for vibration, in a panel that a button opens. Whoever owns it calls Init.
class BaseSettingsUI : public Component {
public:
    void Construct(ISettingsService& settingsService) { _settingsService = &settingsService; }

    virtual void TogglePanel() = 0;
    virtual void Init();
    virtual void SetVibration(bool enable);
    virtual void SetSound(bool enable);
    bool IsOpened() const { return _isOpened; }
    DECLARE_REFLECTION(BaseSettingsUI)

protected:
    void ShowButtons(bool isShown);
    /// What fades with the panel.
    std::vector<Ref<Graphic>> Graphics() const;

    bool _isOpened = false;
    Ref<Image> _background;

private:
    bool _showSoundButton = true;
    bool _showVibrationButton = true;
    Ref<BaseButton> _settingsButton;
    Ref<BaseButton> _soundButton;
    Ref<BaseButton> _vibrationButton;
    Ref<Image> _sound;
    Ref<Image> _vibration;
    Ptr<Sprite> _soundOn;
    Ptr<Sprite> _soundOff;
    Ptr<Sprite> _vibrationOn;
    Ptr<Sprite> _vibrationOff;
    ISettingsService* _settingsService = nullptr;
};

/// The switches fade in beside their button.
class SettingsUI final : public BaseSettingsUI {
public:
    void TogglePanel() override;
    DECLARE_REFLECTION(SettingsUI, BaseSettingsUI)

private:
    Tween _fade;
};

/// A panel over a dimmed background.
class SettingsPanelUI final : public BaseSettingsUI {
public:
    void TogglePanel() override;
    void Init() override;
    DECLARE_REFLECTION(SettingsPanelUI, BaseSettingsUI)

private:
    void SetReachable(bool isReachable);

    Ref<CanvasGroup> _content;
    Ref<Transform> _settingsHolder;
    bool _showPrivacyPolicyButton = false;
    Ref<BaseButton> _closeSettingsButton;
    Ref<BaseButton> _privacyPolicyButton;
    Ease _fadeEase = Ease::InOutCubic;
    float _fadeDuration = 0.5f;
    float _maxBackgroundFadeAlpha = 0.75f;
    Tween _fade;
};

}  // namespace game
