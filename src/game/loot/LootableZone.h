#pragma once

namespace game {

class ILevelSaveService;

/// A part of the map. It opens with the end of a task, and stays open: from then on searches lead to what stands there.
class LootableZone final : public Component {
public:
    void Construct(ITaskProvider& taskProvider, ILevelSaveService& levelSave, Optional<PlayerCharacterController> hero);

    Event<LootableZone&> OnZoneActivated;

    /// Opens it if that was earned, else as soon as it is.
    void Initialize();
    bool IsActive() const { return _isActive; }
    int ZoneSaveID() const { return _zoneSaveID; }
    const Ptr<const TaskData>& ActivatedAfterTask() const { return _activatedAfterTask; }
    Bounds GetBounds() const;

    void FillUnset() override;

private:
    void CheckTask();
    void Open();

    int _zoneSaveID = 0;
    Ptr<const TaskData> _activatedAfterTask;
    Ref<Collider> _activeZoneCollider;
    bool _isOverridePlayerSpawnPoint = false;  // opening it moves the checkpoint to the point
    Optional<Transform> _spawnPoint;           // else who falls here gets up there

    ITaskProvider* _taskProvider = nullptr;
    ILevelSaveService* _levelSave = nullptr;
    Ref<PlayerCharacterController> _hero;
    Subscriptions _subscriptions;
    bool _isActive = false;

public:
    DECLARE_REFLECTION(LootableZone)
};

}  // namespace game
