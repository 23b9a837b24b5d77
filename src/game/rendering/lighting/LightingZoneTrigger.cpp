/*
 * Turns the player's entering into a preset request. The trigger's OnEnter leads to HandleEnter,
 * which asks the virtual ResolvePresetType for the type and passes it on, so the conditional zone
 * changes the choice without touching the subscription. Its task unlock is a second way to a
 * request.
 */
#include "game/rendering/lighting/LightingZoneTrigger.h"

#include "game/interaction/BaseInteractionTrigger.h"
#include "game/rendering/lighting/ILightingService.h"

namespace game {

DEFINE_REFLECTION(LightingZoneTrigger, NoBase, _presetType, _playerTrigger)
DEFINE_REFLECTION(ConditionalLightingZoneTrigger, LightingZoneTrigger, _afterUnlockPresetType, _activeAfterTask)
REGISTER_TYPE(LightingZoneTrigger);
REGISTER_TYPE(ConditionalLightingZoneTrigger);

void LightingZoneTrigger::FillUnset() {
    if (!_playerTrigger) _playerTrigger = Owner().Get<BaseInteractionTrigger>();
}
void LightingZoneTrigger::OnEnable() {
    if (_playerTrigger) _subscriptions.Add(_playerTrigger->OnEnter, Bind<&LightingZoneTrigger::HandleEnter>(this));
}
void LightingZoneTrigger::HandleEnter() { LightingService->RequestPreset(ResolvePresetType()); }

void ConditionalLightingZoneTrigger::OnStart() {
    _activeAfterTask.Init(*_taskProvider, Bind<&ConditionalLightingZoneTrigger::HandleUnlock>(this));
}
void ConditionalLightingZoneTrigger::OnDestroy() { _activeAfterTask.Dispose(); }

LightPresetType ConditionalLightingZoneTrigger::ResolvePresetType() const {
    return _activeAfterTask.IsActive() ? _afterUnlockPresetType : LightingZoneTrigger::ResolvePresetType();
}
void ConditionalLightingZoneTrigger::HandleEnter() {
    _hasPlayerEntered = true;
    LightingZoneTrigger::HandleEnter();
}
void ConditionalLightingZoneTrigger::HandleUnlock() {
    // If the player hasn't been here, nothing is asked for now; the first entry finds the task
    // done and takes this type through ResolvePresetType.
    if (_hasPlayerEntered) LightingService->RequestPreset(_afterUnlockPresetType);
}

}  // namespace game
