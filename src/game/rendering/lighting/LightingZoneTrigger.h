#pragma once

#include "game/rendering/lighting/LightingConfig.h"
#include "game/tasks/ActiveAfterTaskHelper.h"

namespace game {

class ILightingService;

/// Asks for a light when the player comes in. It stays until another zone asks for another.
class LightingZoneTrigger : public Component {
public:
    void Construct(ILightingService& lightingService) { LightingService = &lightingService; }

    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    void FillUnset() override;
    DECLARE_REFLECTION(LightingZoneTrigger)

protected:
    virtual LightPresetType ResolvePresetType() const { return _presetType; }
    virtual void HandleEnter();

    ILightingService* LightingService = nullptr;

private:
    LightPresetType _presetType = LightPresetType::Default;
    Ref<BaseInteractionTrigger> _playerTrigger;
    Subscriptions _subscriptions;
};

/// Asks for another one once a task is done, at once if the player has been there already.
class ConditionalLightingZoneTrigger final : public LightingZoneTrigger {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }

    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(ConditionalLightingZoneTrigger, LightingZoneTrigger)

protected:
    LightPresetType ResolvePresetType() const override;
    void HandleEnter() override;

private:
    void HandleUnlock();

    LightPresetType _afterUnlockPresetType = LightPresetType::Default;
    ActiveAfterTaskHelper _activeAfterTask;
    ITaskProvider* _taskProvider = nullptr;
    bool _hasPlayerEntered = false;
};

}  // namespace game
