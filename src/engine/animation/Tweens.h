#pragma once

#include "engine/animation/Tween.h"

namespace engine {

/// All tweens there are.
struct Tweens {
    /// The frame loop's call for each phase but Manual.
    static void Advance(TweenPhase phase);
    /// Forgets all of them without a word, and all settings: for the end of a test.
    static void Reset();
};

/// Steps the tweens of the phase Manual; nothing else does.
void AdvanceManualTweens(float delta);

/// Ends all tweens with exactly this target. Out of a sequence that has others too only its own parts are taken.
void KillTarget(const Object& target, bool complete = false);
/// Completes none.
void KillAll();
/// Multiplies the game clock of all tweens.
void SetGlobalTweenTimeScale(float factor);

}  // namespace engine
