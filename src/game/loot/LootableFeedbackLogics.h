#pragma once

#include "game/loot/LootableViewLogic.h"

// What the player sees and feels of her blows.

namespace game {

/// Flashes with each blow, and glows while the player is shown the thing.
class HighlightLootableLogic final : public LootableViewLogic {
public:
    HighlightLootableLogic(Ref<HighlightEffect> effect, const LootableViewDependencies& services);
    void Subscribe() override;
    void Unsubscribe() override;

private:
    void Warmup();
    void HandleHit();
    void HandleFailHit();
    void HandleObserve();
    void Flash(const Color& color, float seconds);
    void SetHighlighted(bool isOn);

    Ref<HighlightEffect> _effect;
    Ref<IHighlightTaskConfigProvider> _config;
    Ref<IHighlightWarmupService> _warmup;
    Tween _tween;
};

/// Swells and staggers with each blow. At the end it bursts, or sinks into the ground.
class TweenLootableLogic final : public LootableViewLogic {
public:
    struct Parts {
        Ref<MeshRenderer> Mesh;
        Ref<Transform> Scale;
        Ref<SceneObject> MeshHolder;
        bool IsSinking = false;
    };
    TweenLootableLogic(Parts parts, const LootableViewDependencies& services);
    void Subscribe() override;
    void Unsubscribe() override;

private:
    void Punch();
    void Disappear();
    void Sink();
    void Burst();

    Parts _parts;
    Ref<PlayerCharacterController> _hero;
    Sequence _punch;
};

/// A bar hangs over it from the first blow on, until nobody has hit it for a while.
class HealthBarLootableLogic final : public LootableViewLogic {
public:
    HealthBarLootableLogic(Ref<Transform> anchor, const LootableViewDependencies& services);
    void Subscribe() override;
    void Unsubscribe() override;

private:
    void HandleDamaged(int healthBefore);
    void TakeBar(int healthBefore);
    void GiveBarBack();
    void HideBar();
    float Fraction(int health) const { return Model->PercentageOf(health) / 100; }

    Ref<Transform> _anchor;
    Ref<BasePoolObject<LootableHealthBar>> _pool;
    Ref<IMessagingService> _messagingService;
    Ref<LootableHealthBar> _healthBar;
    Subscriptions _barSubscriptions;
};

/// Numbers that rise from it.
class DamageVisualizerLootableLogic final : public LootableViewLogic {
public:
    DamageVisualizerLootableLogic(Ref<Transform> point, const LootableViewDependencies& services);
    void Subscribe() override;

private:
    void Show(int damage, bool isCritical) const;

    Ref<Transform> _point;
    Ref<DamageTextController> _numbers;
};

/// Chips of its own colour, sparks and dust.
class FXLootableLogic final : public LootableViewLogic {
public:
    FXLootableLogic(Ref<Transform> point, const LootableViewDependencies& services);
    void Subscribe() override;

private:
    void Play(FXType type) const;

    Ref<Transform> _point;
    Ref<FXPoolProvider> _pools;
};

/// Asks for the message that names the tool it takes.
class UIAnchorLootableLogic final : public LootableViewLogic {
public:
    UIAnchorLootableLogic(Ref<Transform> anchor, const LootableViewDependencies& services);
    void Subscribe() override;

private:
    void HandleFailHit() const;

    Ref<Transform> _anchor;
    Ref<IMessagingService> _messagingService;
};

/// Lets tools and searches find the thing, and everybody walk where it stood.
class ColliderLootableLogic final : public LootableViewLogic {
public:
    ColliderLootableLogic(std::vector<Ref<Collider>> colliders, Ref<LootableController> owner,
                          const LootableViewDependencies& services);
    void Subscribe() override;
    /// Of the boxes around its colliders; its own place without any.
    Vector3 GetClosestPoint(Vector3 position) const;

private:
    void OnInitializing() override;
    void GiveWay();

    std::vector<Ref<Collider>> _colliders;
    Ref<LootableController> _owner;
    Ref<LootableColliderResolver> _resolver;
};

}  // namespace game
