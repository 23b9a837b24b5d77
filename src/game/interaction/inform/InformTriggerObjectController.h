#pragma once

#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class InformTriggerData;

/// A place that says something on the panel while the player stands in it. Its button leads to the present task; the
/// kinds that derive from it show and do something else.
class InformTriggerObjectController : public Component {
public:
    void Construct(Optional<ITaskProvider> taskProvider) { _taskProvider = taskProvider; }

    /// It has done what it was there for.
    Event<> OnComplete;

    /// For one who stood there before it was switched on.
    void TryEnter();
    void ResetTrigger();
    virtual void Complete();
    /// What it says now: the same object each time, and that of no other place.
    virtual Ptr<InformTriggerData> GetInformData() { return Data(); }

    void OnEnable() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(InformTriggerObjectController)

protected:
    virtual void EnterAction() {}
    virtual void ExitAction() {}
    virtual void ButtonClickAction() { HintCurrentTask(); }

    /// The panel shows what the place says by now.
    void Activation();
    /// As if she had left.
    void Exit();
    void HintCurrentTask();
    const Ptr<InformTriggerData>& Data();
    const Ref<ITaskProvider>& TaskProvider() const { return _taskProvider; }

private:
    void Enter();
    void Follow();
    void OnButtonClick(const Ptr<InformTriggerData>& pressed);

    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ref<Transform> _uiAnchor;
    Ptr<InformTriggerData> _informTriggerData;  // as designers wrote it; all places of a prefab share it

    Ref<ITaskProvider> _taskProvider;
    bool _isInTrigger = false;
    Ptr<InformTriggerData> _data;
    ScreenUIPositioner _positioner;
    Subscriptions _visits;
    Subscriptions _presses;
};

}  // namespace game
