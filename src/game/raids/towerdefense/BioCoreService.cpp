/*
 * Keeps bio cores inside defense raids: their resource is loaded from the config, emptied when a
 * scene loads outside such a raid, and given the bought start value when a visit begins.
 * Initialize has to run first, since the other methods work on the resource that it loads. Without
 * a purchases context there is neither a doubling nor a start bonus.
 */
#include "game/raids/towerdefense/BioCoreService.h"

#include "game/core/SceneMessages.h"
#include "game/economy/resources/IResourceDropBoostService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/shop/ITowerDefensePurchasesContext.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidglobalConfig, NoBase, BioCoreResource)
REGISTER_TYPE(TowerDefenseRaidglobalConfig);

void BioCoreService::Initialize() {
    _resource = Assets::Load<TowerDefenseRaidglobalConfig>(TowerDefenseRaidglobalConfig::ConfigKey)->BioCoreResource;
    // Some may land after the end of a visit, or the game may be killed before she is home.
    _services.Messages.Subscribe<SceneLoadedMessage>(Bind(this,
                                                          [this] {
                                                              if (!_services.Session.IsOnTowerDefenseRaid()) Reset();
                                                          }),
                                                     SubscriptionType::Permanent);
    // Comes after the load above, as Boost passes _resource on.
    if (_services.Purchases) _services.Purchases->IsBioCoreX2().SubscribeAndNotify(Bind<&BioCoreService::Boost>(this));
}

void BioCoreService::Boost(bool isDoubled) {
    isDoubled ? _services.Boosts.RegisterBoost(_resource, 2) : _services.Boosts.UnregisterBoost(_resource);
}

void BioCoreService::ApplyStartValueBonus() {
    const int bonus = _services.Purchases ? _services.Purchases->BioCoreStartValue().CurrentValue() : 0;
    if (bonus > 0) _services.Resources.AddResource(_resource, bonus);
}

void BioCoreService::Reset() {
    const int left = _services.Resources.GetResourceCount(_resource);
    // Takes exactly what was counted: with 7 left, 7 go, and a second call finds 0 and does
    // nothing.
    if (left > 0) _services.Resources.RemoveResource(_resource, left);
}

}  // namespace game
