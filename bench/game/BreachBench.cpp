// The busiest moment of the first quarter of an hour: walkers and runners come through the torn hull, a turret and five
// people fight beside the hero, and the whole display is up. Then the last fight of the home, which may cost no more.
#include "Fight.h"
#include "game/base/repairs/IRepairableSaveHandler.h"
#include "game/entities/enemies/bosses/BossZoneSaveHandler.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/raids/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/raids/buildspots/TurretBuildSpotState.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITask.h"

namespace game {
namespace {

Ref<EnemyGroupSpawner> FindGroup(std::string_view id) {
    const auto groups = FindAll<EnemyGroupSpawner>();
    const auto found =
        std::ranges::find(groups, id, [](const Ref<EnemyGroupSpawner>& group) { return group->SpawnerID(); });
    return found == groups.end() ? nullptr : *found;
}

std::vector<double> FightAtTheBreach(bool hasPictures) {
    Home home({.HasCrew = true, .HasQuests = true, .HasPictures = hasPictures});
    const auto& quests = Scenes::ActiveContainer().Resolve<ITaskProvider>();
    for (ITask* quest = nullptr; !quest || quest->ID() != "task_hold_breach"; quest = quests.CurrentTask()) {
        if (quest) quest->Complete(false);
        home.Play(0.5);
    }
    auto& spots = Scenes::ActiveContainer().Resolve<TurretBuildSpotSaveHandler>();
    spots.GetOrCreate("row_spot_1").State = static_cast<int>(TurretBuildSpotState::Built);
    spots.Persist();
    Scenes::ActiveContainer().Resolve<IRepairableSaveHandler>().SaveClaimed("Repair_TerminalHQ");  // opens the gate
    Scenes::ActiveContainer().Resolve<ILevelSaveService>().SaveCheckPoint({56, 0, 0});
    ComeBackToFight(home);
    const Ref<EnemyGroupSpawner> enemies = FindGroup("breach_pack");
    const auto frames = Fight(home, {70.5f, 0, -2}, hasPictures,
                              [&] { return !enemies || enemies->KilledCount() == enemies->AllRequestCount(); });
    return enemies && enemies->KilledCount() > 0 ? frames : std::vector<double>();
}

std::vector<double> FightDoctorVell(bool hasPictures) {
    Home home({.HasCrew = true, .HasPictures = hasPictures});
    Scenes::ActiveContainer().Resolve<IRepairableSaveHandler>().SaveClaimed("Repair_PortalGenerator");
    Scenes::ActiveContainer().Resolve<IBossZoneSaveHandler>().SaveZoneState(4, BossZoneState::Fighting);
    Scenes::ActiveContainer().Resolve<ILevelSaveService>().SaveCheckPoint({0, 0, 133});
    ComeBackToFight(home);
    const Ref<EnemyGroupSpawner> doctor = FindGroup("BOSS_ZONE_SPAWNER_4");
    const int health = home.Hero->Model().CurrentHealth;
    const auto frames = Fight(home, {0, 0, 133}, hasPictures, [&] { return !doctor || doctor->IsAllDead(); });
    return home.Hero->Model().CurrentHealth < health ? frames : std::vector<double>();
}

void HoldTheBreach(benchmark::State& state) { MeasureFight(state, FightAtTheBreach); }
void FaceDoctorVell(benchmark::State& state) { MeasureFight(state, FightDoctorVell); }
BENCHMARK(HoldTheBreach)->Arg(0)->Arg(1)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FaceDoctorVell)->Arg(0)->Arg(1)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
