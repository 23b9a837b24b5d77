/*
 * Answers clicks on plain buttons with a sound or a shake. PanelButtonsClickSound subscribes once,
 * on waking, to the buttons it finds below it; the other two find their button on waking,
 * subscribe whenever they are enabled and let go when disabled.
 */
#include "game/ui/toolkit/buttons/ButtonFeedback.h"

#include "engine/interface/controls/Button.h"
#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

REGISTER_TYPE(PanelButtonsClickSound);
DEFINE_REFLECTION(SingleButtonClickSound, NoBase, _button, _sound)
REGISTER_TYPE(SingleButtonClickSound);
REGISTER_TYPE(OnButtonClickShake);

void PanelButtonsClickSound::OnWake() {
    // Buttons that are hidden now must be included, because the search isn't repeated when they
    // are shown. For the same reason a button added below later stays silent.
    for (const Ref<Button>& button : Owner().GetAllBelow<Button>(Inactive::Include)) {
        const SceneObject& object = button->Owner();
        // These play a sound themselves, and a second one would sound with the same click.
        if (object.Get<SingleButtonClickSound>() || object.Get<BaseButton>()) continue;
        button->OnClick.Add(Bind<&PanelButtonsClickSound::PlayClick>(this));
    }
}

void PanelButtonsClickSound::PlayClick() const {
    if (_soundHandler) _soundHandler->PlayButton();
}

void SingleButtonClickSound::OnWake() {
    if (!_button) _button = Owner().GetBelow<Button>(Inactive::Include);
}

void SingleButtonClickSound::OnEnable() {
    if (_button) {
        _subscriptions.Add(_button->OnClick, Bind<&SingleButtonClickSound::PlayClick>(this));
    } else {
        Log::Warning("Button component is not assigned in SingleButtonClickSound", *this);
        // Without a button there is nothing to listen to, so the component switches itself off
        // after the warning.
        SetEnabled(false);
    }
}

void SingleButtonClickSound::PlayClick() const {
    if (!_soundHandler) return;
    _sound ? _soundHandler->PlayUI(_sound) : _soundHandler->PlayButton();
}

void OnButtonClickShake::OnWake() { _button = Owner().Get<Button>(); }

void OnButtonClickShake::OnEnable() {
    if (_button) _subscriptions.Add(_button->OnClick, Bind<&OnButtonClickShake::Shake>(this));
}

void OnButtonClickShake::OnDisable() {
    _subscriptions.Clear();
    // Finishes the shake instead of cutting it off, so the object isn't left askew while the
    // component is disabled.
    _shakeTween.Kill(true);
}

void OnButtonClickShake::Shake() {
    _shakeTween.Kill(true);  // the next one must begin at rest
    _shakeTween = _shakePreset.CreateTween(Owner().Transform());
}

}  // namespace game
