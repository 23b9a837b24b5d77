/*
 * Runs one endless routine while the component is enabled: after a start delay it plays the listed
 * buttons in turn, pauses, and begins again. Disabling ends the routine first, so that it can't
 * play a button that was just stopped.
 */
#include "game/ui/toolkit/buttons/ButtonBounce.h"

namespace game {

/// Lets its buttons bounce one after the other, to draw the eye.
class SpecialAnimationShopView final : public Component {
public:
    void OnEnable() override { _loop = StartRoutine(Propose()); }
    void OnDisable() override {
        _loop.Stop();
        for (const Ref<ProposeBounceAnimator>& button : _proposeAnimator) button->Stop();
    }

private:
    Routine Propose() {
        co_await Seconds(_startDelay, ClockKind::Unscaled);
        while (true) {
            for (const Ref<ProposeBounceAnimator>& button : _proposeAnimator) {
                button->Play();
                co_await Seconds(_perProposeDelay, ClockKind::Unscaled);
            }
            // With an empty list nothing else in the loop takes time, so the floor of 0.1 keeps a
            // delay of zero from spinning.
            co_await Seconds(std::max(_perLoopDelay, 0.1f), ClockKind::Unscaled);
        }
    }

    float _startDelay = 2;
    float _perProposeDelay = 0.4f;
    float _perLoopDelay = 6;
    std::vector<Ref<ProposeBounceAnimator>> _proposeAnimator;
    RoutineHandle _loop;
    REFLECT(SpecialAnimationShopView, _startDelay, _perProposeDelay, _perLoopDelay, _proposeAnimator)
};
REGISTER_TYPE(SpecialAnimationShopView);

}  // namespace game
