#include "game/assets/SOLoader.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/lootbox/piles/RewardedResourcePileService.h"
#include "game/lootbox/piles/RewardedResourcePileView.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

/// Now and then puts a pile of what the player lacks before her eyes, at the nearest of its places: the objects below
/// it that are switched on.
class RewardedResourcePileSpawnController final : public Component {
public:
    struct Services : Dependencies {
        Ref<RewardedResourcePileService> Piles;
        Ref<ITaskProvider> Tasks;
        Ref<ISOLoader> Loader;
        Optional<PlayerCharacterController> Hero;
    };
    void Construct(Services services, Container& container) {
        _services = std::move(services);
        _container = &container;
    }
    void OnStart() override { Run().Forget(); }

private:
    Task<> Run();
    /// None if she lacks nothing.
    Ref<RewardedResourcePileView> TrySpawn();
    /// Of those that she sees: elsewhere its time would be over before she passes by.
    Ref<SceneObject> NearestPlace() const;

    Services _services;
    Container* _container = nullptr;
    Ptr<RewardedResourcePileConfig> _config;  // read for the first pile
    REFLECT(RewardedResourcePileSpawnController)
};
REGISTER_TYPE(RewardedResourcePileSpawnController);

Task<> RewardedResourcePileSpawnController::Run() {
    const RewardedResourcePileRemoteData& settings = _services.Piles->Settings();
    if (!settings.IsEnabled) co_return;
    co_await Until([this, &settings] { return _services.Tasks->GlobalTaskIndex() >= settings.MinTaskIndex; });
    co_await Seconds(settings.InitialDelay);
    for (;;) {
        co_await Until([this] { return bool(NearestPlace()); });
        if (const Ref<RewardedResourcePileView> pile = TrySpawn()) co_await Until([pile] { return !pile; });
        co_await Seconds(settings.SpawnDelay);
    }
}

Ref<RewardedResourcePileView> RewardedResourcePileSpawnController::TrySpawn() {
    const std::optional<ResourceCapacity> content = _services.Piles->TryResolveNextPile();
    const Ref<SceneObject> place = NearestPlace();
    if (!content || !place) return {};
    if (!_config) _config = _services.Loader->Load<RewardedResourcePileConfig>(RewardedResourcePileConfig::ConfigKey);
    if (!_config) return {};
    const auto pile = _container->Instantiate(*_config->PilePrefab, {.Parent = place});
    pile->Begin(*content, _services.Piles->Settings().ActiveDuration, _config->CollectVfxPrefab);
    return pile;
}

Ref<SceneObject> RewardedResourcePileSpawnController::NearestPlace() const {
    const Vector3 hero = _services.Hero ? _services.Hero->GetPosition() : Owner().Transform().Position();
    Ref<SceneObject> nearest;
    float least = 15;  // the camera may also show her what is far away
    for (const auto& place : Owner().Children()) {
        const Vector3 position = place->Transform().Position();
        const float distance = Distance(position, hero);
        if (!place->IsActive() || distance >= least || !RewardedResourcePileView::IsInSight(position)) continue;
        nearest = place;
        least = distance;
    }
    return nearest;
}

}  // namespace game
