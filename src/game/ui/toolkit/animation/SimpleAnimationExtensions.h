#pragma once

// The one way in which the game shows and hides anything: with whatever animations it carries, or at once if it carries
// none. A newer request takes the place of one that still runs, whose callback then never comes.
//
// Targets are scene objects or any of their components; nothing happens for a missing one.

namespace game {

/// An inactive object whose auto-activation is off stays as it is, and nobody is called back, unless
/// `isManualHardEnable`.
void SetActiveWithAnimation(const Ref<Object>& target, Callback onAnimationEnd = {}, bool isManualHardEnable = false);
/// The object is deactivated once the last animation has ended, just before the callback.
void SetInactiveWithAnimation(const Ref<Object>& target, Callback onAnimationEnd = {});

/// Whether being shown as a part of something else, or without `isManualHardEnable`, activates the object. One without
/// animations is simply activated.
void SetAnimAutoActivation(const Ref<Object>& target, bool isEnable);
/// Whoever moves the object from now on finds it shown in full.
void CompleteOnEnableAnimations(const Ref<Object>& target);
/// Makes way for a show: what hides the object, and its loops, stop where they are.
void KillOnEnableAnimations(const Ref<Object>& target);

}  // namespace game
