#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

class ToolController;

/// The tool with which the character breaks things: in the hand while it swings, else on the back. What it aims at is
/// hit when the swing's clip says so; everything else that the tool touches on the way takes a hit too.
class ToolCharacterView : public CharacterView {
public:
    void Construct(Optional<HapticController> haptic, Optional<IToolProgressService> toolProgress);

    /// For a while it hits harder.
    bool IsToolMultiply() const;

    void OnSubscribeEvents() override;

    DECLARE_REFLECTION(ToolCharacterView)

private:
    void OnActivateLoot();
    void OnDeactivateLoot();
    void CritStart();
    void CritEnd();
    void OnLootableDamaged();
    void OnCritLootableDamaged();
    void OnLootableFailHitAction();
    void OnLootableCatched(const Ref<LootableController>& lootable);
    bool IsToolCritAsked();

    void OnLootCatched();
    void OnFailStateEnter();
    void OnLootOver(bool isImmediately);
    void OnLootFailedOver();
    void HideLootTool(const Ref<Transform>& place);
    void TurnOffLootOnDead();
    void TurnOnLootOnRestore();
    void TakeInHand();
    void PutToBack();
    void Vibrate();

    Ref<ToolController> _tool;
    Ref<HapticController> _haptic;
    Ref<IToolProgressService> _toolProgress;
    TimerHandle _lootOverDelay;
    int _currentHitCount = 0;
    bool _isLootable = false;  // it may hit now
    bool _isCriticalHitInProcess = false;
};

}  // namespace game
