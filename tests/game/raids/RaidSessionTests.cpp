/*
 * Follows raids from leaving home to coming back, through restarts, faults and the save file.
 * LoadRaid and UnloadCurrentRaid only begin a change of scene and Arrive plays until it is over,
 * so nothing about the new scene can be checked before that. RaidTrip joins a Visit with the
 * checks for being at home or on a raid, each of which ends with a short walk to prove that she
 * can act. What a restart leads to depends on the session in the save. The last tests look at the
 * save, the list of raids and their remote values alone.
 */
#include "engine/drawing/RenderSettings.h"
#include "game/assets/SOLoader.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/LootableController.h"
#include "game/raids/RaidEnvironmentApplier.h"
#include "game/raids/RaidEnvironmentConfig.h"
#include "game/raids/RaidEvents.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidRemoteContainerService.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/rendering/lighting/ILightingService.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

// To a raid and home again.

namespace game {
namespace {

class RaidTrip {
public:
    explicit RaidTrip(VisitOptions options = {}) : Player(std::move(options)) {}

    RaidSessionController& Session() { return Player.Get<RaidSessionController>(); }
    TowerDefenseRaidSaveHandler& Save() { return Player.Get<TowerDefenseRaidSaveHandler>(); }
    Ptr<TowerDefenseRaidInfo> Raid(std::string_view id = "td_b1_1") {
        return Player.Get<ITowerDefenseRaidInfoResolver>().TryResolve(id);
    }
    /// On arrival she is shown where the raid leads, and nobody steers her meanwhile.
    void LookAround() {
        // The short wait lets the showing begin. Without it the hero might still count as free and
        // the next check would pass too early.
        Player.Play(0.1);
        EXPECT_TRUE(Player.PlayUntil([] { return HeroControl::IsFree(); }, 15));
    }
    void ExpectHome() {
        EXPECT_EQ(Scenes::ActiveName(), "Home");
        EXPECT_FALSE(Session().IsOnRaid());
        ExpectToAct();
    }
    void ExpectRaid() {
        EXPECT_EQ(Scenes::ActiveName(), "DefenseRaid");
        EXPECT_TRUE(Session().IsOnTowerDefenseRaid());
        LookAround();
        ExpectToAct();
    }
    void ExpectToAct() {
        const Vector3 start = Player.Hero().GetPosition();
        // Walks from wherever she stands, so it works in any scene that leaves 1.5 of open ground
        // in that direction.
        Player.WalkTo(start + Vector3{0, 0, 1.5f});
    }

    Visit Player;
};

TEST(RaidSession, LeadsToTheRaidAndHomeWithLightAndFog) {
    RaidTrip trip;
    const Color homeFog = RenderSettings::Current().FogColor;
    int starts = 0;
    trip.Player.ExpectError("a fault elsewhere");  // nobody stays behind for that
    // The first listener throws and the second must still be called, which starts == 1 proves
    // further down.
    trip.Session().OnRaidStarted.Add(Bind([](const std::string&) { throw std::runtime_error("a fault elsewhere"); }));
    trip.Session().OnRaidStarted.Add(Bind([&](const std::string&) { ++starts; }));
    trip.Session().LoadRaid(trip.Raid());
    // The raid already under way wins: later there is one start, and the current raid is still the
    // first.
    trip.Session().LoadRaid(trip.Raid("td_b1_2"));  // a second press
    const Ref<LootableController> pine = trip.Player.Standing("Pine").front();
    pine->DamageReceive(10);  // her last blow as she leaves belongs to the home
    // The id and the health are copied now because the pine goes with its scene. After the return
    // the new pine is found by this id.
    const auto id = pine->GetID();
    const int health = pine->Model().CurrentHealth;
    trip.Player.Arrive();
    trip.ExpectRaid();
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(trip.Session().CurrentRaidInfo(), trip.Raid());

    const auto sunder = Assets::Load<RaidEnvironmentConfig>("Raids/Environments/Sunder");
    EXPECT_EQ(RenderSettings::Current().FogEnd, sunder->FogEndDistance);
    EXPECT_EQ(trip.Player.Get<ILightingService>().GetCurrentPreset(), sunder->LightPreset);

    trip.Session().UnloadCurrentRaid();
    // Asking twice to leave has to be the same as asking once.
    trip.Session().UnloadCurrentRaid();
    trip.Player.Arrive();
    trip.ExpectHome();
    const auto pines = trip.Player.Standing("Pine");
    EXPECT_EQ((*std::ranges::find(pines, id, &LootableController::GetID))->Model().CurrentHealth, health);
    EXPECT_EQ(RenderSettings::Current().FogColor, homeFog);
    EXPECT_NE(trip.Player.Get<ILightingService>().GetCurrentPreset(), sunder->LightPreset);
    // The wish to open the map after a raid is handed out once, so the second request gets false.
    EXPECT_TRUE(trip.Session().TryConsumeOpenRaidMapOnReturnRequest());
    EXPECT_FALSE(trip.Session().TryConsumeOpenRaidMapOnReturnRequest());
}

TEST(RaidSession, HasDoorsInTheWorld) {
    RaidTrip trip({.HasTestScenes = true});
    trip.Session().LoadRaid(trip.Raid());
    trip.Player.Arrive();
    // Objects go into the scene that is active at the time, so the doors have to be set up again
    // after each change of scene.
    const auto addDoors = [] { Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Test/RaidDoors")); };
    addDoors();
    // Both are empty until she walks up to a door and the event brings its action, so the walk has
    // to come before the call.
    Delegate<void()> start, leave;
    EventHolder<RaidEvents::RaidLoader::OnShowWorldUI>::AddListener(Bind([&](const auto& shown) {
        EXPECT_EQ(shown.RaidData->RaidId, "loot_1");
        start = shown.OnLoadClick;
    }));
    EventHolder<RaidEvents::RaidUnloader::OnShowUI>::AddListener(
        Bind([&](const auto& shown) { leave = shown.OnUnloadClick; }));

    trip.LookAround();
    trip.Player.WalkTo({-12, 0, 4}, 0.5f);
    std::vector<std::string> starts;
    // Added only after the first raid has begun, so the list holds nothing but the raid behind the
    // door. Two presses on it still give one start.
    trip.Session().OnRaidStarted.Add(Bind([&](const std::string& id) { starts.push_back(id); }));
    start();
    start();
    trip.Player.Arrive();
    EXPECT_EQ(starts, std::vector<std::string>{"loot_1"});
    EXPECT_EQ(Scenes::ActiveName(), "LootRaid");

    addDoors();
    trip.Player.WalkTo({12, 0, 4}, 0.5f);
    leave();
    trip.Player.Arrive();
    trip.ExpectHome();
}

TEST(RaidSession, GoesOnAfterARestart) {
    RaidTrip trip;
    trip.Session().LoadRaid(trip.Raid());
    trip.Player.Arrive();
    // The raid goes on because its session is in the save, without another LoadRaid.
    trip.Player.ComeBack();
    trip.ExpectRaid();

    // A saved session for a raid that no longer exists leads home and is cleared.
    trip.Save().StartSession("td_of_last_year");
    trip.Save().InstantlySave();
    trip.Player.ComeBack();
    trip.ExpectHome();
    EXPECT_FALSE(trip.Save().HasActiveSession());
}

TEST(RaidSession, StaysAtHomeWhileItsSceneCantBeOpened) {
    // The content folder replaces the scene's data with a name that doesn't exist. It has to be
    // written before the trip that reads it.
    Files::Write(Files::DataFolder() / "broken/ScriptableObjects/Scene/DefenseRaid.json",
                 R"({"type": "SceneData", "ObjectUniqueId": {"ID": "defense_raid"}, "SceneName": "Nowhere"})");
    RaidTrip trip({.Content = Files::DataFolder() / "broken"});
    trip.Player.ExpectError("there is no such scene");
    trip.Player.ExpectError("has no scene that can be opened");
    trip.Session().LoadRaid(trip.Raid());
    trip.Player.Play(1);
    trip.ExpectHome();
    // Unlike the session of an unknown raid, this one is kept, since the raid itself exists and
    // only its scene can't be opened.
    trip.Save().StartSession("td_b1_1");
    trip.Save().InstantlySave();
    trip.Player.ComeBack();
    trip.ExpectHome();
    EXPECT_TRUE(trip.Save().HasActiveSession()) << "it may open next time";
}

TEST(RaidSession, EndsWithoutItsGroundOrWithoutAnythingToDo) {
    struct Fault {
        std::string TowerDefenseRaidInfo::* Key;
        const char* Error;
    };
    RaidTrip trip;
    const Ptr<TowerDefenseRaidInfo> raid = trip.Raid();
    for (const Fault& fault : {Fault{&TowerDefenseRaidInfo::RaidChunksDataPath, "no ground 'Raids/nowhere'"},
                               Fault{&TowerDefenseRaidInfo::RaidTaskPool, "has no tasks in 'Raids/nowhere'"}}) {
        SCOPED_TRACE(fault.Error);
        // The raid's data is shared with the game, so the true path is remembered here and put
        // back before the next fault.
        const std::string key = std::exchange((*raid).*fault.Key, "Raids/nowhere");
        trip.Player.ExpectError(fault.Error);
        trip.Session().LoadRaid(raid);
        trip.Player.Arrive();
        // The first Arrive ends on the raid, the second at home, because the raid breaks off by
        // itself.
        trip.Player.Arrive();
        (*raid).*fault.Key = key;
        trip.ExpectHome();
        EXPECT_FALSE(trip.Save().HasActiveSession());
    }
}

TEST(RaidSession, SurvivesBeingClosedAtAnyMoment) {
    RaidTrip trip;
    // The fixed seed gives the same eight steps on each run.
    Random random(7);
    for (int step = 0; step < 8; ++step) {
        const bool isOnRaid = trip.Session().IsOnRaid();
        if (isOnRaid) {
            trip.Session().UnloadCurrentRaid();
        } else {
            trip.Session().LoadRaid(trip.Raid());
        }
        // Up to four seconds, so the closing may fall before, during or after the change of scene.
        trip.Player.Play(random.Range(0.f, 4.f));
        // The session is written by hand, whatever the trip itself has saved. It alone decides
        // where the next start leads, on a raid or at home.
        const bool hasSession = random.Range(0, 2) == 0;
        if (hasSession) {
            trip.Save().StartSession("td_b1_1");
            trip.Save().InstantlySave();
        } else {
            trip.Save().ClearSession();
            trip.Save().InstantlySave();
        }
        trip.Player.Play(0.02f);  // hurried saves are written at the end of the frame
        // She either leaves in good order or the game breaks down, and the outcome has to be the
        // same.
        if (random.Range(0, 2) == 0) {
            trip.Player.ComeBack();
        } else {
            trip.Player.BreakDown();
        }
        SCOPED_TRACE(step);
        hasSession ? trip.ExpectRaid() : trip.ExpectHome();
    }
}

TEST(RaidSave, EndsAVisitButKeepsVictories) {
    RaidTrip trip;
    TowerDefenseRaidSaveHandler& save = trip.Save();
    save.StartSession("a");
    save.IncrementCompleted("a");
    // One victory still counts as the tutorial, two do not.
    EXPECT_TRUE(save.IsTutorRaid());
    save.IncrementCompleted("a");
    EXPECT_FALSE(save.IsTutorRaid());
    // Waves only count upwards: after 5 the lower 3 is refused. A task can be completed once.
    EXPECT_TRUE(save.TryMarkWaveStarted(5));
    EXPECT_FALSE(save.TryMarkWaveStarted(3));
    EXPECT_TRUE(save.TryMarkTaskCompleted("hold"));
    EXPECT_FALSE(save.TryMarkTaskCompleted("hold"));
    save.SaveRaidLootable(7, 3);
    // A later value replaces the earlier one, so 1 is read back and not 3.
    save.SaveRaidLootable(7, 1);
    save.Data().TurretBuildSpots = {{"spot", {.State = 3, .UpgradeOptionChoices = {{0, 2}}}}};
    save.InstantlySave();
    // The write happens at the end of a frame, so one has to pass before the slot is read again.
    trip.Player.Play(0.1);
    trip.Player.Get<ISaveService>().ReloadSlot();

    // A second handler on the reloaded slot, so it sees what was written and not what the first
    // one holds in memory.
    TowerDefenseRaidSaveHandler read(trip.Player.Get<ISaveService>());
    EXPECT_TRUE(read.IsActiveSessionFor("a"));
    EXPECT_FALSE(read.IsActiveSessionFor(""));
    EXPECT_EQ(read.TryGetRaidLootable(7), 1);
    EXPECT_EQ(read.TryGetRaidLootable(8), std::nullopt);
    ASSERT_EQ(read.Data().TurretBuildSpots.size(), 1u);
    EXPECT_EQ(read.Data().TurretBuildSpots[0].Info.UpgradeOptionChoices[0].OptionIndex, 2);

    // Ends the visit with its tasks and build spots, but the two victories stay because they
    // belong to the raid and not to the session.
    read.ClearSession();
    EXPECT_FALSE(read.HasActiveSession());
    EXPECT_FALSE(read.IsTaskCompleted("hold"));
    EXPECT_TRUE(read.Data().TurretBuildSpots.empty());
    EXPECT_EQ(read.GetCompletedCount("a"), 2);
}

TEST(RaidInfos, AreFoundByTheirIdsWhateverTheListHolds) {
    RaidTrip trip{VisitOptions{}};
    const auto list =
        Assets::Load<TowerDefenseRaidInfoResolverConfig>(std::string(TowerDefenseRaidInfoResolverConfig::ConfigKey));
    const auto second = New<TowerDefenseRaidInfo>();
    second->RaidId = "td_b1_1";
    // The list holds a null, a raid without an id, the real one and a second with the same id.
    // Only the real one may be left, so the first to bear an id wins.
    const auto designed = std::exchange(list->RaidInfos, {nullptr, New<TowerDefenseRaidInfo>(), trip.Raid(), second});
    const TowerDefenseRaidInfoResolver raids(trip.Player.Get<ISOLoader>());
    // The list is a shared asset and has to be put back. The resolver made its selection when it
    // was built, so the checks below still hold.
    list->RaidInfos = designed;
    EXPECT_EQ(raids.OrderedRaidInfos(), std::vector{trip.Raid()});
    EXPECT_EQ(raids.TryResolve("td_b1_1"), trip.Raid());
    EXPECT_FALSE(raids.TryResolve(""));
}

TEST(RaidInfos, TakeRemoteValuesThatAreGiven) {
    RemoteBalance remote;
    // Two rows name the same raid and one has no id. For "a" the result is 0 and 50, so a zero
    // that is given counts as a value and isn't taken for a missing one.
    remote.Values.InGameBalance.TowerDefenseRaid = {
        true,
        R"({"Raids": [{"Id": "a", "PowerToOpen": 7}, {"Id": "a", "PowerToOpen": 0, "EnterCostCapacity": 50}, {}]})"};
    TowerDefenseRaidRemoteContainerService container;
    container.Initialize();
    const auto raid = New<TowerDefenseRaidInfo>();
    raid->PowerToOpen = 300;
    raid->EnterCost.Capacity = 10;
    raid->Difficulty = TowerDefenseRaidDifficulty::Hard;
    raid->RaidId = "b";
    // No row names "b", so the raid keeps its own 300. For "a" the difficulty likewise remains, as
    // no row gives it.
    EXPECT_EQ(container.GetData(*raid).PowerToOpen, 300);
    raid->RaidId = "a";
    const TowerDefenseRaidRuntimeData tuned = container.GetData(*raid);
    EXPECT_EQ(tuned.PowerToOpen, 0);
    EXPECT_EQ(tuned.EnterCost.Capacity, 50);
    EXPECT_EQ(tuned.Difficulty, TowerDefenseRaidDifficulty::Hard);
}

TEST(RaidInfos, CountWavesAndGiveEachVisitItsTask) {
    RaidTrip trip{VisitOptions{}};
    const auto& raids = trip.Player.Get<ITowerDefenseRaidInfoResolver>().OrderedRaidInfos();
    EXPECT_EQ(raids.size(), 45u);
    EXPECT_EQ(trip.Raid()->TotalWaves(), 3);
    const auto loot = Assets::Load<LootRaidInfo>("Raids/Loot/loot_1");
    auto& visits = trip.Player.Get<ILootRaidService>();
    // The tasks for 0, 1, 2 and 3 completed visits, so the third visit is the one with enemies.
    const LootRaidTaskType expected[] = {LootRaidTaskType::Looting, LootRaidTaskType::Looting,
                                         LootRaidTaskType::KillEnemies, LootRaidTaskType::Looting};
    for (const LootRaidTaskType task : expected) {
        EXPECT_EQ(loot->GetCurrentTaskType(visits), task) << visits.CompletedRaidCount();
        // Moves the count on by one and with it the task of the next round, so it has to come
        // after the check.
        visits.MarkRaidCompleted(loot->RaidId);
    }
    // A raid without any settings falls back to looting.
    EXPECT_EQ(New<LootRaidInfo>()->GetCurrentTaskType(visits), LootRaidTaskType::Looting);
}

}  // namespace
}  // namespace game
