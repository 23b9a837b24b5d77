/*
 * Spots register here by id, and each start of a job at one of them leads to Spawn, which copies
 * the template panel and hands it the spot. Subscriptions and panels lie in separate maps, so a
 * spot that leaves the first keeps its entry in the second.
 */
#include "game/ui/buildspots/TurretBuildSpotProgressionSpawner.h"

#include "game/economy/timers/ITimer.h"
#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"
#include "game/ui/buildspots/BuildSpotProgressionPanelController.h"

namespace game {

DEFINE_REFLECTION(TurretBuildSpotProgressionSpawner, NoBase, _template)
REGISTER_TYPE(TurretBuildSpotProgressionSpawner);

void TurretBuildSpotProgressionSpawner::Install(Container& container) {
    _container = Ref<Container>(container);
    container.Bind<IBuildSpotProgressionSpawner>().Instance(*this);
}

void TurretBuildSpotProgressionSpawner::Register(IBuildSpotProgressionOwner& spot) {
    const auto [subscriptions, isNew] = _spots.try_emplace(spot.SpotId());
    if (!isNew) return;
    subscriptions->second.Add(spot.OnProgressionStarted,
                              Bind(this, [this, &spot](const Ptr<ITimer>&) { Spawn(spot); }));
    // A job that began before the spot registered has already sent its event, so it is asked for
    // here.
    if (spot.HasActiveProgression()) Spawn(spot);
}
void TurretBuildSpotProgressionSpawner::Unregister(IBuildSpotProgressionOwner& spot) { _spots.erase(spot.SpotId()); }

void TurretBuildSpotProgressionSpawner::Spawn(IBuildSpotProgressionOwner& spot) {
    Ref<BuildSpotProgressionPanelController>& panel = _panels[spot.SpotId()];
    // A living panel is kept, so another start gives no second one.
    if (panel && !panel->IsDoomed()) return;
    panel = _container->Instantiate(*_template, {.Parent = _template->Owner().Parent()});
    panel->Owner().SetActive(true);
    panel->Show(spot);
}

}  // namespace game
