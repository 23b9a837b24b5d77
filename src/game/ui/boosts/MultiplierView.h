#pragma once

#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

class SimpleTimerUI;

/// Starts double damage for a while: for nothing, or for a video.
class MultiplierButton final : public AdsButton {
public:
    void Initialize(std::string placement, bool isFree);

protected:
    bool IsFree() const override { return _isFree || AdsButton::IsFree(); }

private:
    Ref<SceneObject> _firstTimeSign;  // who has bought the skip pays nothing either, but knows it
    bool _isFree = false;

public:
    REFLECT_DERIVED(MultiplierButton, AdsButton, _firstTimeSign)
};

/// Either the button that offers a boost, or the badge that counts down the one that runs.
class MultiplierView final : public Component {
public:
    void Construct(Optional<SoundHandler> sounds) { _sounds = sounds; }

    Event<BasePayButton&>& OnBought() { return _button->OnSucceeded; }

    /// In both places. None: the one before stays.
    void SetIcon(const Ptr<Sprite>& icon);
    void SetMultiplyCounter(int factor);

    void ShowButton(std::string placement, bool isFree);
    void HideButton();
    /// In the place of the button.
    void ShowProgress(const Ptr<ITimer>& timer);
    void HideAll();

    void PlayOffer() { Play(_offerSound); }
    void PlayStart();
    void PlayEnd() { Play(_endSound); }

private:
    void Play(const Ptr<AudioData>& sound);

    Ref<SceneObject> _offer;
    Ref<MultiplierButton> _button;
    Ref<SceneObject> _badge;
    Ref<SimpleTimerUI> _clock;
    Ref<InterfaceParticles> _startEffect;
    std::vector<Ref<Image>> _icons;
    std::vector<Ref<Label>> _counters;
    Ptr<AudioData> _offerSound;
    Ptr<AudioData> _startSound;
    Ptr<AudioData> _endSound;
    Ref<SoundHandler> _sounds;
    DECLARE_REFLECTION(MultiplierView)
};

/// Lets a part of them breathe, and another one shake from time to time.
class MultiplierIdle final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Shake();

    Ref<Transform> _breathing;
    Optional<Transform> _shaking;
    Tween _breath;
    Tween _shake;
    TimerHandle _nextShake;
    DECLARE_REFLECTION(MultiplierIdle)
};

}  // namespace game
