#pragma once

#include "game/ui/toolkit/animation/AnimationPresets.h"

namespace game {

class FeatureUnlockData;
class IFeatureUnlockReceiver;

/// Presents one new feature: its icon shakes, breathes, and flies to the feature's button when the player closes the
/// window. In real time. Destroys itself at the end.
class FeatureUnlockWindow final : public Component {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }
    /// Without a receiver the icon stays where it is.
    void Show(const FeatureUnlockData& data, const Ref<IFeatureUnlockReceiver>& receiver);

    void OnDestroy() override;

private:
    void Breathe();
    void Close();
    /// Shortly before the icon lands, so that its button is to be seen.
    void GiveDisplayBack();
    void Land();

    Ref<SceneObject> _content;
    Ref<Label> _info;
    Ref<Label> _use;
    Ref<Image> _icon;
    Ref<BaseButton> _closeButton;
    Ptr<AudioData> _appearAudioData;
    ShakePreset _shakePreset;
    LoopScalePreset _scalePreset;
    std::vector<Ref<SceneObject>> _elementsToDisable;  // while it flies
    float _animationDuration = 1;
    float _earlyCallbackOffset = 0.2f;
    ChangableCurve _motionCurve;
    ChangableCurve _scaleCurve;

    Tween _animation;
    Ref<IFeatureUnlockReceiver> _receiver;
    Ref<SoundHandler> _soundHandler;
    DECLARE_REFLECTION(FeatureUnlockWindow)
};

}  // namespace game
