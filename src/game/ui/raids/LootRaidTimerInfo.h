#pragma once

#include "game/economy/timers/TimerTextConverter.h"

namespace game {

class RaidTimerHelper;

/// How much time is left in a loot raid; a sign in its place once that doesn't matter any more.
class LootRaidTimerInfo final : public Component {
public:
    void Construct(Ref<RaidTimerHelper> clock, Optional<SoundHandler> sounds);

    void OnEnable() override { Refresh(); }
    void OnUpdate() override;
    DECLARE_REFLECTION(LootRaidTimerInfo)

private:
    void Refresh();

    Ref<Image> _fillBar;
    Ref<Label> _timeText;
    Gradient _colorGradient;  // from no time to all of it
    Ref<SceneObject> _time;
    Ref<SceneObject> _doneVisual;
    Ptr<AudioData> _doneSound;

    Ref<RaidTimerHelper> _clock;
    Ref<SoundHandler> _sounds;
    TimerTextConverter _timerTextConverter;
    float _shown = 0;
};

}  // namespace game
