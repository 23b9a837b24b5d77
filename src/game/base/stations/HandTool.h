#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/math/Vector3.h"
#include "game/base/stations/ToolController.h"

namespace game {

class LootableColliderResolver;
class PerksBonusProvider;
class ToolData;

/// A tool on a figure: in its hand, or across its back. Beside it stands the trigger collider that it sweeps with.
class HandTool final : public ToolController {
public:
    void Construct(Optional<LootableColliderResolver> lootables, Optional<PerksBonusProvider> perks);

    int Level() const override;
    int Damage() const override;
    int CritDamage() const override;
    int BeforeCritHitCount() const override;

    void ActivateToolTrigger() override { SetTrigger(true); }
    void DeactivateToolTrigger() override { SetTrigger(false); }
    void ResetLootables() override { _hit.clear(); }
    void OnShow() override;
    void OnHide() override;
    void PutToHand() override;
    void PutToBack() override;
    void SetPoints(const Ref<Transform>& back, const Ref<Transform>& hand) override;

    void OnWake() override;
    void OnTriggerEnter(Collider& other) override;

private:
    int WithPerks(int damage) const;
    void SetTrigger(bool isOn);
    void Place(const Ref<Transform>& point, Vector3 position, Vector3 rotation);

    Ptr<ToolData> _data;
    Ref<SceneObject> _figure;  // in a common shape: the points are found by name
    Ref<Transform> _backPoint;
    Ref<Transform> _handPoint;
    bool _isInHand = false;
    Vector3 _backPosition;
    Vector3 _backRotation;
    Ref<LootableColliderResolver> _lootables;
    Ref<PerksBonusProvider> _perks;
    std::vector<Ref<LootableController>> _hit;  // in this swing

public:
    DECLARE_REFLECTION(HandTool)
};

}  // namespace game
