#pragma once

#include "game/ui/toolkit/animation/AnimationPresets.h"

// What plain buttons of the engine lack: a sound, a shake. Game buttons (BaseButton.h) have a sound of their own.

namespace game {

/// Lets all plain buttons below it sound when they are clicked, but those that have a sound of their own.
class PanelButtonsClickSound final : public Component {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }
    void PlayClick() const;
    void OnWake() override;
    REFLECT(PanelButtonsClickSound)

private:
    Ref<SoundHandler> _soundHandler;
};

class SingleButtonClickSound final : public Component {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }
    void PlayClick() const;
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }

private:
    Ref<Button> _button;    // unset: the one beside it, else the first below
    Ptr<AudioData> _sound;  // none: that of all buttons
    Ref<SoundHandler> _soundHandler;
    Subscriptions _subscriptions;

public:
    DECLARE_REFLECTION(SingleButtonClickSound)
};

/// Shakes its object with each click on the button beside it.
class OnButtonClickShake final : public Component {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Shake();

    PunchPreset _shakePreset;
    Ref<Button> _button;
    Tween _shakeTween;
    Subscriptions _subscriptions;

public:
    REFLECT(OnButtonClickShake, _shakePreset)
};

}  // namespace game
