/*
 * Declares the view that drops an enemy's loot; its services are optional, so it works without
 * perks or boosts.
 */
#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

class IResourceDropBoostService;
class IResourceParticleService;

/// What an enemy carries flies out of it when it dies.
class LootEnemyView final : public GeneralEnemyView {
public:
    struct Services : Dependencies {
        // The type is written with its full path because the member has the same name.
        Optional<::game::PerksBonusProvider> PerksBonusProvider;
        Optional<IResourceDropBoostService> DropBoosts;
        Optional<IResourceParticleService> Particles;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(LootEnemyView)

private:
    void OnDead();

    Services _services;
    // If empty, the enemy's own position is used.
    Ref<Transform> _emittPoint;
};

}  // namespace game
