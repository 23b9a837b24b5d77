#pragma once

#include "game/core/BasePoolObject.h"
#include "game/entities/weapons/HealthBar.h"

namespace game {

/// Hangs over a thing that is being broken, on a canvas in front of the scene.
class LootableHealthBar final : public BaseHealthBar {
public:
    /// Stays over that point of the world, wherever the camera goes.
    void SetAnchor(Vector3 point, const Ref<RectTransform>& canvas);
    void RemoveAnchor() { _canvas = {}; }

    void OnLateUpdate() override { Follow(); }

private:
    void Follow();

    Vector3 _point;
    Ref<RectTransform> _canvas;

public:
    REFLECT_DERIVED(LootableHealthBar, BaseHealthBar)
};

class LootablesHBPoolData final : public BasePoolObjectData<LootableHealthBar> {};
using LootablesHBPoolObject = BasePoolObject<LootableHealthBar>;

/// The bars of one scene.
class UIPoolProvider final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ptr<LootablesHBPoolData> _poolLootablesHBData;
    Ref<PoolParent> _poolParent;
    Ptr<LootablesHBPoolObject> _lootablesHBPool;

public:
    DECLARE_REFLECTION(UIPoolProvider)
};

}  // namespace game
