#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/CountUpTextAnimator.h"

namespace game {

class ICharacterLevelSystem;
class ProposeBounceAnimator;

/// Her level on the display, and how strong she is. Opens the road of levels, and bounces while perks wait there to be
/// chosen anew.
class LevelUpButton final : public BaseButton {
public:
    void Construct(ICharacterLevelSystem& levels, Optional<ITotalPowerProvider> totalPower,
                   Optional<SoundHandler> sounds);

    DECLARE_REFLECTION(LevelUpButton, BaseButton)

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void PressAction() override;

private:
    void ShowPower(int before, int now);
    void RemindOfPerks();

    Ref<SceneObject> _powerPlate;  // hidden as long as she has no power
    Ref<Label> _powerCounter;
    Ref<SceneObject> _flowingUpArrow;  // there is a new level to be seen
    Ref<ProposeBounceAnimator> _proposeBounceAnimator;
    Ptr<AudioData> _notificationAudio;
    float _notificationAudioDelay = 0.5f;

    ICharacterLevelSystem* _levels = nullptr;
    Ref<ITotalPowerProvider> _totalPower;
    Ref<SoundHandler> _sounds;
    Subscriptions _subscriptions;
    CountUpTextAnimator _counting;
    Tween _notification;
};

}  // namespace game
