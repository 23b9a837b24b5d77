/*
 * Plays a timeline once and tells its caller how it ended. The timeline's stop and the skip button
 * both lead to End, which reports true; OnDestroy reports false if End hasn't run.
 */
#include "game/story/cutscenes/Cutscene.h"

#include "engine/animation/Timeline.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(Cutscene, NoBase, _playable, AS(_onCutsceneEndEvent, "OnCutsceneEnd"), _skipButton)
REGISTER_TYPE(Cutscene);

void Cutscene::InitializeAndPlay(const EndDelegate& onEnd) {
    _onEnd = onEnd;
    Owner().SetActive(true);
    _subscriptions.Add(_playable->OnStopped, Bind<&Cutscene::End>(this));
    _playable->Play();
    if (!_skipButton) return;
    _skipButton->Subscribe(Bind<&Cutscene::End>(this));
    SetActiveWithAnimation(Ref<SceneObject>(_skipButton->Owner()));
}

void Cutscene::BeforeCompleteDelayedEvent(const Delegate<void()>& onEvent, float delayBeforeComplete) {
    const auto seconds = static_cast<float>(_playable->Duration()) - delayBeforeComplete;
    // With a duration of 10 and 1.5 before the end, the call comes after 8.5 seconds; a lead
    // longer than the timeline gives 0.
    DelayedCall(std::max(seconds, 0.f), onEvent).SetLink(*this);
}

void Cutscene::End() {
    // Cleared first, or stopping the timeline could lead back into End.
    _subscriptions.Clear();
    _playable->Stop();
    std::exchange(_onEnd, {})(true);
    Invoke(_onCutsceneEndEvent);  // last: what it switches stays so
    Destroy(Ref<Object>(&Owner()));
}

void Cutscene::OnDestroy() { std::exchange(_onEnd, {})(false); }

}  // namespace game
