#pragma once

#include "engine/container/Injection.h"
#include "game/base/loot/LootableModel.h"
#include "game/base/loot/SourceInterfaces.h"

#include <memory>

namespace engine {
class Collider;
class HighlightEffect;
class MeshRenderer;
}  // namespace engine

namespace game {

class ColliderLootableLogic;
class ILootableInitializationQueue;
class ILootableSaveService;
class LootPointDistributor;
class LootableViewLogic;
class RaidSessionController;
class ResourcesHandler;
class SimpleObserverById;
class SoundHandler;
class TowerDefenceRaidSaveHandler;
struct LootableViewDependencies;

/// A thing that tools break: a tree, scrap, a crate. It changes its shape with its health, pays for each stage, and
/// what was broken at home stays broken.
///
/// It wakes with the scene, but its health is known only when the initialization queue comes to it.
class LootableController : public Component,
                           public IIDSettable,
                           public IWaypointTarget,
                           public IObserveable,
                           public IIdObservable {
public:
    LootableController();
    ~LootableController() override;

    /// Raised once, when it breaks.
    Event<> OnDestroyed;

    const Ptr<LootableData>& GetData() const { return model.Data; }
    LootableModel& Model() { return model; }
    /// The lowest level of a tool that breaks it.
    virtual int Level() const;
    virtual bool IsDestroyed() const { return model.CurrentHealth < 1; }
    /// Whether it takes hits at present.
    virtual bool IsOverlapActive() const { return _isOverlapActive; }
    void EnableOverlap(bool isEnabled) { _isOverlapActive = isEnabled; }
    virtual Vector3 GetClosestPoint(Vector3 position) const;

    /// Reserves a place around it, until it is given back.
    virtual Vector3 GetSquadPoint(const Ref<Transform>& asker);
    virtual void ReleaseSquadPoint(const Ref<Transform>& asker);

    /// How a hit looks and sounds. The damage comes on its own.
    virtual void Hit(bool isPlayer, bool isCrit);
    /// The tool was too weak.
    virtual void FailHit(bool isPlayer);
    virtual void CallFx(FXType type);
    virtual void DamageReceive(int damage);
    virtual void CritDamageReceive(int damage);

    void Observe() override;
    Ref<Transform> GetTransform() const override;
    bool IsAvailable() const override { return !IsDestroyed() && IsOverlapActive(); }
    uint32_t GetID() const override { return model.ID; }
    void SetID(uint32_t id) override { model.ID = id; }
    std::string ObservableID() const override;

protected:
    LootableModel model;

private:
    bool _isOverlapActive = true;

public:
    DECLARE_REFLECTION(LootableController)
};

}  // namespace game
