#pragma once

#include "game/loot/LootableViewLogic.h"

// How a thing loses piece after piece, and what it pays for them.

namespace game {

enum class DropKind;
struct ResourceCapacity;

/// Shows the shape that belongs to the health, and tells each stage that a blow passes.
class MeshReplacerLootableLogic final : public LootableViewLogic {
public:
    explicit MeshReplacerLootableLogic(Ref<MeshRenderer> mesh) : _mesh(std::move(mesh)) {}
    void Subscribe() override;

private:
    /// A thing that was cut before isn't paid for again: stages count from the first shape that it shows.
    void ShowShape(float percentage);
    void HandleHealthUpdate(float percentage);

    Ref<MeshRenderer> _mesh;
    std::optional<int> _stage;
};

/// Pays for each stage, and at the end.
class ResourceFXLootableLogic final : public LootableViewLogic {
public:
    ResourceFXLootableLogic(Ref<Transform> emitPoint, const LootableViewDependencies& services);
    void Subscribe() override;

private:
    void HandleStageChanged(int stage);
    void HandleHealthOver();
    /// With what perks and boosts add.
    void Pay(ResourceCapacity amount) const;
    void Drop(const ResourceCapacity& amount, DropKind kind) const;

    Ref<Transform> _emitPoint;
    Ref<PerksBonusProvider> _perks;
    Ref<IResourceDropBoostService> _boosts;
    Ref<IResourceParticleService> _particles;
};

}  // namespace game
