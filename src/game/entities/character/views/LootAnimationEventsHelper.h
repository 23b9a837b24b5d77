/*
 * Declares the helper that drives the loot swings, between Subscribe and Unsubscribe.
 */
#pragma once

namespace game {

class MotionAnimationHelper;

/// Swings the tool, each time differently. The animation view owns it.
class LootAnimationEventsHelper final : public Object {
public:
    LootAnimationEventsHelper(Ref<Animator> animator, Ref<CharacterModel> model, Ref<MotionAnimationHelper> motion);
    void Subscribe();
    void Unsubscribe() { _subscriptions.Clear(); }
    // The handlers read this member when an event comes, so a new animator needs no new
    // subscription.
    void SetAnimator(Ref<Animator> animator) { _animator = std::move(animator); }

private:
    static constexpr int SwingCount = 3;

    void OnLootCatched();
    void OnAskCritAnim();
    void OnLootOver(bool isImmediately);
    void NextLootType();

    Ref<Animator> _animator;
    Ref<CharacterModel> _model;
    Ref<MotionAnimationHelper> _motion;
    Subscriptions _subscriptions;
    // Stays within 0 and SwingCount - 1.
    int _lootType = 0;
};

}  // namespace game
