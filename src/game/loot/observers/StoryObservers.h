#pragma once

#include "game/loot/SourceInterfaces.h"

// Places that the player is shown once in her life: after a dialogue, after a task, or when she comes near.

namespace game {

class IObserversSaveHandler;

/// Sends the camera there, has it stay for a while, and goes when it is back. What it lies on stays: mostly that is
/// what it shows.
class BaseObserver : public Component {
public:
    virtual void Observe();

    void OnDisable() override;

private:
    void Focus();

    float _observeDelay = 0;  // before the flight
    bool _isGroupObserve = false;
    std::vector<Ref<Transform>> _targets;  // of a group
    Ref<Transform> _target;
    float _reverseDelay = 0;  // at the place

    TimerHandle _focusDelay;
    Ptr<Object> _sight;  // what it asked the camera for

public:
    DECLARE_REFLECTION(BaseObserver)
};

/// Counts as shown as soon as it fires.
class BaseSaveObserver : public BaseObserver, public IIDSettable {
public:
    void Construct(IObserversSaveHandler& observersSaveHandler) { _observersSaveHandler = &observersSaveHandler; }

    void Observe() override;
    uint32_t GetID() const override { return _id; }
    void SetID(uint32_t id) override { _id = id; }

    void OnStart() override;

protected:
    /// It wasn't shown yet.
    virtual void OnInitialized() {}

private:
    void Initialize();

    uint32_t _id = 0;  // in saves: never changed
    IObserversSaveHandler* _observersSaveHandler = nullptr;
    bool _isInited = false;

public:
    DECLARE_REFLECTION(BaseSaveObserver, BaseObserver)
};

class AfterDialogueObserver final : public BaseSaveObserver {
public:
    void Construct(IObserversSaveHandler& observersSaveHandler, Optional<IDialogueService> dialogueService);
    void OnWake() override;

private:
    void HandleDialoguePlayed(const std::string& id);

    Ptr<DialogueObject> _dialogueObject;
    Ref<IDialogueService> _dialogueService;

public:
    DECLARE_REFLECTION(AfterDialogueObserver, BaseSaveObserver)
};

class AfterTaskObserver final : public BaseSaveObserver {
public:
    void Construct(IObserversSaveHandler& observersSaveHandler, ITaskProvider& taskProvider);
    void OnDestroy() override;

private:
    void OnInitialized() override;
    void TaskPassed() { Observe(); }

    Ptr<const TaskData> _afterTaskData;
    Ref<ITaskProvider> _taskProvider;

public:
    DECLARE_REFLECTION(AfterTaskObserver, BaseSaveObserver)
};

/// Beside a trigger collider.
class TriggerObserver final : public BaseSaveObserver {
public:
    void OnTriggerEnter(Collider& other) override;
    REFLECT_DERIVED(TriggerObserver, BaseSaveObserver)
};

}  // namespace game
