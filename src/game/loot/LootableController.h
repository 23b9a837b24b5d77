#pragma once

#include "game/loot/LootPointDistributor.h"
#include "game/loot/LootableViewLogic.h"
#include "game/loot/SourceInterfaces.h"

namespace game {

class ColliderLootableLogic;
class ILootableInitializationQueue;
class ISceneLootables;

struct LootableDependencies : Dependencies {
    Optional<::game::ResourcesHandler> ResourcesHandler;
    Optional<::game::SoundHandler> SoundHandler;
    Optional<ISceneLootables> SceneLootables;
    Optional<ILootableInitializationQueue> InitializationQueue;
    LootableViewDependencies Views;
};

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
    void Construct(LootableDependencies services) { _services = std::move(services); }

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

    /// Its turn: the health that it was left with, or its full one.
    void InitializeFromQueue();

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

protected:
    LootableModel model;

private:
    void CreateViewLogics();
    void Enqueue();
    void PlayHitSound(const Ptr<AudioData>& sound, bool isPlayer, bool withDelay) const;
    /// None for one that nobody touched.
    void HandleHit();
    void HandleHealthOver();
    void HandleImmediatelyDestroy();

    // Points and parts that designers leave out cost only what needs them.
    Ref<Transform> _uiAnchor;
    Ref<Transform> _damageVisualizationPoint;
    Ref<Transform> _fxPoint;
    Ref<Transform> _resourceEmitPoint;
    Ref<HighlightEffect> _highlightEffect;
    Ref<MeshRenderer> _meshReceiver;  // shows the shapes
    Ref<SceneObject> _meshHolder;     // hidden when it bursts
    Ref<Transform> _scaleTransform;   // what blows shake
    bool _isHealthOverHideDownAnim = false;
    std::vector<Ref<Collider>> _colliders;

    LootableDependencies _services;
    std::vector<Ptr<LootableViewLogic>> _viewLogics;
    Ref<ColliderLootableLogic> _colliderLogic;
    std::optional<LootPointDistributor> _lootPoints;
    Subscriptions _subscriptions;
    bool _isOverlapActive = true;
    bool _isInitQueued = false;

public:
    DECLARE_REFLECTION(LootableController)
};

}  // namespace game
