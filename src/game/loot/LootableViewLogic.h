#pragma once

#include "game/core/BasePoolObject.h"
#include "game/loot/LootableModel.h"

namespace game {

class DamageTextController;
class FXPoolProvider;
class IHighlightTaskConfigProvider;
class IHighlightWarmupService;
class IResourceDropBoostService;
class IResourceParticleService;
class LootableColliderResolver;
class LootableHealthBar;

/// What the views of things to break need of others. Each does without what isn't there.
struct LootableViewDependencies : Dependencies {
    Optional<IMessagingService> MessagingService;
    Optional<::game::DamageTextController> DamageTextController;
    Optional<::game::FXPoolProvider> FXPoolProvider;
    Optional<BasePoolObject<LootableHealthBar>> LootableHealthBarPool;
    Optional<IHighlightTaskConfigProvider> HighlightConfigProvider;
    Optional<IHighlightWarmupService> HighlightWarmupService;
    Optional<::game::PerksBonusProvider> PerksBonusProvider;
    Optional<IResourceParticleService> ResourceParticleService;
    Optional<IResourceDropBoostService> ResourceDropBoostService;
    Optional<::game::LootableColliderResolver> LootableColliderResolver;
    Optional<PlayerCharacterController> Hero;
};

/// One way in which a thing answers to blows. It follows the model while the thing is enabled.
class LootableViewLogic : public Object {
public:
    void Initialize(LootableModel& model) {
        Model = Ref<LootableModel>(model);
        OnInitializing();
    }
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() { subscriptions.Clear(); }

protected:
    virtual void OnInitializing() {}

    Ref<LootableModel> Model;
    Subscriptions subscriptions;
};

}  // namespace game
