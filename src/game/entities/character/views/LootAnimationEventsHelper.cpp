/*
 * Translates the model's loot events into animator parameters. A catch raises the loot flag, a
 * critical swing raises a second one, and the end of looting lowers both. Each finished swing
 * picks the variant for the next. The motion helper shares the animator, so entries into walking
 * are cleared before a swing and set again when looting is cut short.
 */
#include "game/entities/character/views/LootAnimationEventsHelper.h"

#include "game/entities/character/model/CharacterModel.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"
#include "game/entities/character/views/MotionAnimationHelper.h"

namespace game {

using Keys = CharacterAnimatorInfo::Keys;

LootAnimationEventsHelper::LootAnimationEventsHelper(Ref<Animator> animator, Ref<CharacterModel> model,
                                                     Ref<MotionAnimationHelper> motion)
    : _animator(std::move(animator)), _model(std::move(model)), _motion(std::move(motion)) {}

void LootAnimationEventsHelper::Subscribe() {
    using Self = LootAnimationEventsHelper;
    _subscriptions.Add(_model->OnLootCatched, Bind<&Self::OnLootCatched>(this));
    _subscriptions.Add(_model->OnAskCritAnim, Bind<&Self::OnAskCritAnim>(this));
    _subscriptions.Add(_model->OnAskDisableCritAnim, Bind(this, [this] { _animator->SetBool(Keys::LootCrit, false); }));
    _subscriptions.Add(_model->OnLootOver, Bind<&Self::OnLootOver>(this));
    _subscriptions.Add(_model->OnLootFailedLootCaught, Bind(this, [this] { _animator->SetTrigger(Keys::LootFailed); }));
    _subscriptions.Add(_model->OnLootAnimEnd, Bind<&Self::NextLootType>(this));
}

void LootAnimationEventsHelper::OnLootCatched() {
    _motion->ResetMotionEnters();
    _animator->SetBool(Keys::Loot, true);
}

void LootAnimationEventsHelper::OnAskCritAnim() {
    _motion->ResetMotionEnters();
    _animator->SetBool(Keys::LootCrit, true);
}

void LootAnimationEventsHelper::OnLootOver(bool isImmediately) {
    if (isImmediately) {
        // Walking is prepared before the loot flags fall, so the animator already has its next
        // state when it leaves the swing.
        _motion->SetMotionFastEnter();
        _motion->SetMotionState(_model->IsMotion);
    }
    _animator->SetBool(Keys::LootCrit, false);
    _animator->SetBool(Keys::Loot, false);
}

void LootAnimationEventsHelper::NextLootType() {
    // Runs 0, 1, 2 and back to 0, so neighbouring swings differ.
    _lootType = (_lootType + 1) % SwingCount;
    _animator->SetFloat(Keys::LootType, static_cast<float>(_lootType));
}

}  // namespace game
