#pragma once

#include "engine/data/EventList.h"

namespace game {

/// A timeline that is watched once: its object goes with its end.
class Cutscene final : public Component {
public:
    /// True at the end and when it was skipped, false when it went before.
    using EndDelegate = Delegate<void(bool)>;
    void InitializeAndPlay(const EndDelegate& onEnd);
    /// A moment before the end, unless it is skipped.
    void BeforeCompleteDelayedEvent(const Delegate<void()>& onEvent, float delayBeforeComplete);

    void OnDestroy() override;
    DECLARE_REFLECTION(Cutscene)

private:
    void End();

    Ref<Timeline> _playable;
    EventList _onCutsceneEndEvent;
    Ref<BaseButton> _skipButton;  // none: nobody skips it

    EndDelegate _onEnd;
    Subscriptions _subscriptions;
};

}  // namespace game
