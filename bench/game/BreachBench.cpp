// The busiest moment of the first quarter of an hour: walkers and runners come through the torn hull, a turret and five
// people fight beside the hero, and the whole display is up. Then fights of later weeks, which may cost no more: all
// machines run, five turrets stand, and stragglers come to a nest's help; and the last fight of the home.
#include "Fight.h"
#include "game/entities/enemies/EggSpawnerController.h"
#include "game/entities/enemies/bosses/BossZoneSaveHandler.h"
#include "game/entities/enemies/bosses/EnemyBossZone.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/enemies/spawning/SpawnerKillProgress.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairableController.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITask.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"

namespace game {
namespace {

// Completes one task after the other until the wanted one is current, and leaves that one open.
// The first round has no task yet and only plays half a second, so that the tasks can begin. With
// tasks A, B and the wanted one, it completes A, plays, completes B, plays and stops. While no
// task is current it just plays on. The wanted task must still lie ahead, since the loop has no
// other end.
void PlayUpTo(Home& home, std::string_view last) {
    const auto& quests = Scenes::ActiveContainer().Resolve<ITaskProvider>();
    for (ITask* quest = nullptr; !quest || quest->ID() != last; quest = quests.CurrentTask()) {
        if (quest) quest->Complete(false);
        home.Play(0.5);
    }
}

// Plays the home up to the breach, saves a turret, a repair and a checkpoint, and comes back into
// that state to fight. An empty result says that the fight didn't take place as intended, so that
// the frames of a quiet scene don't pass for a measurement.
std::vector<double> FightAtTheBreach(bool hasPictures) {
    Home home({.HasCrew = true, .HasQuests = true, .HasPictures = hasPictures});
    PlayUpTo(home, "task_hold_breach");
    auto& spots = Scenes::ActiveContainer().Resolve<TurretBuildSpotSaveHandler>();
    spots.GetOrCreate("row_spot_1").State = static_cast<int>(TurretBuildSpotState::Built);
    // The state was changed in the handler's own record, so it has to be persisted before
    // ComeBackToFight.
    spots.Persist();
    Scenes::ActiveContainer().Resolve<IRepairableSaveHandler>().SaveClaimed("Repair_TerminalHQ");  // opens the gate
    Scenes::ActiveContainer().Resolve<ILevelSaveService>().SaveCheckPoint({56, 0, 0});
    ComeBackToFight(home);
    // Looked for only after the return, so that it is the spawner of the scene in which the fight
    // is played. If it isn't found, the condition below is true at once and the result is empty.
    Ref<EnemyGroupSpawner> enemies;
    for (const auto& group : FindAll<EnemyGroupSpawner>()) {
        if (group->SpawnerID() == "breach_pack") enemies = group;
    }
    const auto frames = Fight(home, {70.5f, 0, -2}, hasPictures,
                              [&] { return !enemies || enemies->KilledCount() == enemies->AllRequestCount(); });
    // One kill is enough: the frames also count when the fight ended before the whole group was
    // dead.
    return enemies && enemies->KilledCount() > 0 ? frames : std::vector<double>();
}

std::vector<double> FightInThirdWeek(bool hasPictures) {
    Home home({.HasCrew = true, .HasQuests = true, .HasPictures = hasPictures});
    auto& repairs = Scenes::ActiveContainer().Resolve<IRepairableSaveHandler>();
    // Inactive things are included, so that repairs which the story hasn't opened yet are claimed
    // as well.
    for (const Ref<RepairableController>& thing : FindAll<RepairableController>(Inactive::Include)) {
        repairs.SaveClaimed(thing->Data()->ID);
    }
    // The home comes back with all repairs claimed before the tasks are played. After this the
    // handlers are resolved anew from the active container, and the reference from above is no
    // longer used.
    home.ComeBack();
    PlayUpTo(home, "task_hall_nest");
    auto& spots = Scenes::ActiveContainer().Resolve<TurretBuildSpotSaveHandler>();
    for (const char* id : {"row_spot_1", "row_spot_2", "green_spot_1", "hill_spot_1", "hall_spot_1"}) {
        spots.GetOrCreate(id).State = static_cast<int>(TurretBuildSpotState::Built);
    }
    spots.Persist();
    Scenes::ActiveContainer().Resolve<ISpawnerKillProgressSaveHandler>().RecordKill("hall_pack", 0, 1);
    Scenes::ActiveContainer().Resolve<ILevelSaveService>().SaveCheckPoint({58, 0, 46});
    ComeBackToFight(home);
    const auto nests = FindAll<EggSpawnerController>();
    const auto nest = std::ranges::find(nests, "egg_hall", [](const auto& egg) { return egg->Id(); });
    // Without the nest there is nothing to fight, and the iterator must not be followed below.
    if (nest == nests.end()) return {};
    // Counts the enemies that the nest calls during the fight. The handler holds a reference to
    // this local, which lives until the function returns. If the count stays 0, the stragglers
    // that make this fight expensive never came, and the frames are thrown away.
    int helpers = 0;
    (*nest)->OnEnemySpawned.Add(Bind([&](const Ref<IEnemyDamageable>&) { ++helpers; }));
    const auto frames = Fight(home, {71.5f, 0, 46}, hasPictures, [&] { return (*nest)->IsEggDead(); });
    return helpers > 0 ? frames : std::vector<double>();
}

std::vector<double> FightDoctorVell(bool hasPictures) {
    Home home({.HasCrew = true, .HasQuests = true, .HasPictures = hasPictures});
    for (const char* id : {"Repair_DualLaserTurret", "Repair_PortalGenerator"}) {
        Scenes::ActiveContainer().Resolve<IRepairableSaveHandler>().SaveClaimed(id);
    }
    home.ComeBack();
    PlayUpTo(home, "task_doctor");
    // The zone is saved as already fighting, so the fight doesn't depend on the hero walking in
    // first. The same number 4 finds the zone again after the return.
    Scenes::ActiveContainer().Resolve<IBossZoneSaveHandler>().SaveZoneState(4, BossZoneState::Fighting);
    Scenes::ActiveContainer().Resolve<ILevelSaveService>().SaveCheckPoint({0, 0, 133});
    ComeBackToFight(home);
    const auto places = FindAll<EnemyBossZone>();
    const auto place = std::ranges::find(places, 4, [](const Ref<EnemyBossZone>& zone) { return zone->ID(); });
    if (place == places.end()) return {};
    const auto doctor = (*place)->Owner().GetBelow<EnemyGroupSpawner>();
    if (doctor->Enemies().empty()) return {};
    // The first enemy of the group is taken as the boss. The check above makes sure that there is
    // one.
    const auto boss = Cast<DefaultEnemyController>(doctor->Enemies().front());
    // Taken before the fight, to compare with afterwards. The boss need not die: any loss of
    // health shows that he was really fought, and without one the result is empty.
    const int health = boss->Model().CurrentHealth();
    const auto frames = Fight(home, {0, 0, 133}, hasPictures, [&] { return doctor->IsAllDead(); });
    return boss->Model().CurrentHealth() < health ? frames : std::vector<double>();
}

void HoldTheBreach(benchmark::State& state) { MeasureFight(state, FightAtTheBreach); }
void FightInTheThirdWeek(benchmark::State& state) { MeasureFight(state, FightInThirdWeek); }
void FaceDoctorVell(benchmark::State& state) { MeasureFight(state, FightDoctorVell); }
// Each fight runs with the arguments 0 and 1, three rounds each. The count is fixed because a
// round means playing a whole home, too long for the library to search for a count of its own.
// With manual time the report shows what is set on the state, not the time that the round took.
BENCHMARK(HoldTheBreach)->Arg(0)->Arg(1)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FightInTheThirdWeek)->Arg(0)->Arg(1)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FaceDoctorVell)->Arg(0)->Arg(1)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
