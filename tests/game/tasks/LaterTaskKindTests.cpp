#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/IGachaSaveHandler.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/home/stations/ITransportService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/lootbox/ILootboxService.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/towerdefense/IFirstSpawnEnemies.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/save/ISaveService.h"
#include "game/shop/IShopTabService.h"
#include "game/tasks/IWaveProgressSource.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/kinds/TimedTask.h"
#include "support/EconomyGame.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

// Numbers and events are separate here: raising an event changes no count. A case that has to last
// beyond its task sets the field in the same call, as in OnWaveStarted(Started = 2), so that a
// task started later can read it.
struct Waves final : Object, IWaveProgressSource {
    int Completed = 0, Started = 0, Killed = 0;
    int CompletedWaveCount() const override { return Completed; }
    int StartedWaveCount() const override { return Started; }
    bool IsWaveInProgress() const override { return Started > Completed; }
    int CurrentWaveNumber() const override { return Completed + 1; }
    int CurrentWaveKilledEnemyCount() const override { return Killed; }
    int GetWaveEnemyCount(int wave) const override { return wave <= 3 ? 10 : 0; }
    std::vector<Ref<Transform>> ActiveEnemyTransforms() const override { return {}; }
    Ref<Transform> CurrentZoneInfoTriggerPoint() const override { return {}; }
    Ref<ISceneTaskObject> CurrentZoneTaskObject() const override { return {}; }
};

struct Power final : Object, ITotalPowerProvider {
    int Value = 0;
    int GetTotalPowerValue() const override { return Value; }
    void RecalculateTotalPower() override {}
    void SilenceRecalculateTotalPower() override {}
    // The new value is stored before the event goes out, so a handler that asks for the total gets
    // the same number it is told. Going from 200 to 300 sends 200 and 300.
    void Change(int value) { OnValueChanged(std::exchange(Value, value), value); }
};

/// What tasks have the features remember for them.
struct Counts : Object {
    // The transparent comparison lets Find look up a string_view without building a string;
    // erasing by key still needs one.
    std::map<std::string, int, std::less<>> Values;
    std::optional<int> Find(std::string_view id) const {
        const auto found = Values.find(id);
        return found == Values.end() ? std::nullopt : std::optional(found->second);
    }
    void Forget(std::string_view id) { Values.erase(std::string(id)); }
};
struct Calls final : Counts, IGachaSaveHandler {
    // Not zero at the start, so that a task which took the total instead of the difference to its
    // baseline would show it.
    std::map<std::string, int, std::less<>> Made{{"basic", 5}, {"great", 2}};
    bool IsFirstUnitGet() const override { return true; }
    void SaveFirstUnitGet() override {}
    // Asks for a box that is listed in Made; the result of the search is used as it is.
    int GetBoxOpenCount(std::string_view boxId) const override { return Made.find(boxId)->second; }
    std::optional<int> TryGetShardTaskBaseline(std::string_view id) const override { return Find(id); }
    void SetShardTaskBaseline(const std::string& id, int baseline) override { Values[id] = baseline; }
    void ClearShardTaskBaseline(std::string_view id) override { Forget(id); }
};
struct Tabs final : Object, IShopTabService {
    bool IsUnlocked() const override { return true; }
    ShopTabType Tab = ShopTabType::Main;
    ShopTabType ActiveTab() const override { return Tab; }
    void SelectTab(ShopTabType tab) override { Tab = tab; }
};
struct Guards final : Object, IFirstSpawnEnemies {
    int Killed = 0;
    std::vector<Ref<IEnemyDamageable>> Left;
    int GetFirstSpawnEnemyTotalCount() const override { return 4; }
    int GetKilledFirstSpawnEnemyCount() const override { return Killed; }
    const std::vector<Ref<IEnemyDamageable>>& GetActiveFirstSpawnEnemies() const override { return Left; }
    // Sends the new total, not the number just killed: Kill(3) and then Kill(1) send 3 and 4, and
    // 4 is all there are.
    void Kill(int count) { OnFirstSpawnEnemyKilled(Killed += count); }
};

TEST(TimedTask, WaitsOnWhileTheGameIsClosedAndAnewEachTime) {
    // Held in an optional so that the game can be closed and opened again with another clock
    // within one test.
    std::optional<EconomyGame> game(std::in_place);
    game->Get<ISaveService>().WipeAll();
    const auto openAt = [&](const char* time) {
        // Stored before the game is destroyed, because the running timer has to be found by the
        // next one.
        game->Get<ISaveService>().ForceSave();
        game.reset();
        game.emplace(*DateTime::Parse(time));
    };
    std::string ends;
    const auto start = [&] {
        const auto task = New<TimedTask>("rest", TaskInfo(), game->Get<ITimerService>(), TimeSpan::FromSeconds(60));
        // Listens before Start, since a task whose time ran out while the game was closed ends
        // inside Start. The flag tells that end from one reached while playing.
        task->OnComplete.Add(Bind([&](ITask&, bool isAuto) { ends += isAuto ? "auto " : "played "; }));
        task->Start();
        return task;
    };
    openAt("2031-04-05T12:00:00Z");
    start()->Dispose();
    // 40 of the 60 seconds went by while the game was closed. The next two frames make it 56, so
    // nothing may have ended yet; the two after them make it 67.
    openAt("2031-04-05T12:00:40Z");
    auto task = start();
    game->Frame(15);
    game->Frame(1);
    EXPECT_EQ(ends, "");
    game->Frame(10);
    game->Frame(1);
    EXPECT_EQ(ends, "played ");

    // A new run is begun and left at once. An hour later its 60 seconds are long over, so the
    // start below ends it without a single frame.
    start()->Dispose();
    openAt("2031-04-05T13:00:00Z");
    start();
    EXPECT_EQ(ends, "played auto ");
    // The same ID again, straight after a run that ended. The timer of that run must not count for
    // this one.
    task = start();
    EXPECT_FALSE(task->IsCompleted()) << "the next run waits for its own time";
    task->Dispose();
}

TEST(LaterTaskKinds, BeginCountAndEndAsTheirServicesTell) {
    Visit visit;
    AssetStore& assets = AssetStore::Current();
    const auto waves = New<Waves>();
    const auto power = New<Power>();
    // Everything is bound before the first CreateTask, which gets its services from this
    // container.
    Scenes::ActiveContainer().Bind<IWaveProgressSource>().Instance(*waves);
    Scenes::ActiveContainer().Bind<ITotalPowerProvider>().Instance(*power);
    const auto calls = New<Calls>();
    const auto tabs = New<Tabs>();
    const auto guards = New<Guards>();
    Scenes::ActiveContainer().Bind<IGachaSaveHandler>().Instance(*calls);
    Scenes::ActiveContainer().Bind<IShopTabService>().Instance(*tabs);
    Scenes::ActiveContainer().Bind<IFirstSpawnEnemies>().Instance(*guards);
    // Only raises the event of an opened box, with nothing but its type filled in; no box is
    // really opened or paid for.
    const auto open = [&](LootboxType type) {
        const auto data = New<LootboxData>();
        data->Type = type;
        visit.Get<ILootboxService>().OnLootboxOpen(*data, {});
    };
    auto& messages = visit.Get<IMessagingService>();
    auto& raids = visit.Get<TowerDefenseRaidSaveHandler>();
    auto& session = visit.Get<RaidSessionController>();
    auto& squad = visit.Get<SquadService>();
    auto& transport = visit.Get<ITransportService>();
    auto& gear = visit.Get<IInventoryService>();
    auto& upgrades = visit.Get<IInventoryUpgradesService>();
    gear.UnlockFeature(true);

    // The ID given to the task object is the one that the StaticEnemyDestroyTaskData case names,
    // and the way its task finds this nest.
    const auto heart = Build(R"({"prefab": "@Enemies/Nests/MurkHeart", "position": [-62, 0, 0],
                                 "components": [{"type": "StaticEnemyTaskObject", "ID": "heart"}]})")
                           ->Get<TowerDefenseOutpost>();
    heart->Activate();

    // Writes the level straight into the card, past the service and its costs. The service hands
    // the card out as const, hence the cast, and it can't notice the change, hence the event. The
    // squad must have at least one unit.
    const auto levelTo = [&](int level) {
        const std::string unit = squad.GetAllUnitData().front()->Id;
        const_cast<UnitCardData*>(squad.TryGetCardDataById(unit))->Level = level;
        squad.OnUnitCardDataChanged(unit);
    };

    // Data is the inside of a JSON object without its braces; the loop adds those and the Id.
    // Progress and Target are what the task reports after Part.
    struct Case {
        const char* Data;
        std::function<void()> Part;  // not enough yet
        int Progress, Target;
        // Empty where a raid would have to be won; those kinds are seen to their end after the
        // loop.
        std::function<void()> Rest;
        // True for kinds that look at how things stand, such as a level reached or a wave cleared:
        // a new task from the same data is done as it starts. False for kinds that count what
        // happens from their own start on.
        bool IsDoneAtNextStart;
    };
    // Where a kind names a raid, a box or a category, its Part often does the same with another
    // one first, which must not count. New cases belong at the end: the checks below pick some by
    // number, and later ones build on what earlier ones did.
    const std::vector<Case> cases{
        {R"("type": "WaveStartTaskData", "TargetWaveCount": 2)", [&] { waves->OnWaveStarted(1); }, 0, 1,
         [&] { waves->OnWaveStarted(waves->Started = 2); }, true},
        {R"("type": "WaveCompleteTaskData", "TargetWaveCount": 2)",
         [&] {
             // Wave 1 isn't the one asked for, so its 9 of 10 must leave no trace. The 4 of 12 of
             // wave 2 then give both progress and target.
             waves->OnWaveProgressChanged(1, 9, 10);
             waves->OnWaveProgressChanged(2, 4, 12);
         },
         4, 12, [&] { waves->OnWaveCleared(waves->Completed = 2); }, true},
        {R"("type": "TotalPowerReachTaskData", "TargetPower": 250, "Info": {"Description": "Reach power  "})",
         [&] { power->Change(200); }, 200, 250, [&] { power->Change(300); }, true},
        {R"("type": "TowerDefenseRaidStartTaskData", "RaidId": "ford")", [&] { session.OnRaidStarted("mill"); }, 0, 1,
         [&] { session.OnRaidStarted("ford"); }, false},
        {R"("type": "TowerDefenseRaidCompleteTaskData", "RaidId": "ford")",
         [&] { raids.IncrementCompleted("mill"); },
         0,
         1,
         {},
         false},
        {R"("type": "RollGachaUnitTaskData", "SimpleTaskObjectId": "cage")", [] {}, 0, 1,
         [&] {
             squad.OnAskReceiveVisualize({}, 1, {});  // of an earlier call
             visit.Get<SquadGachaInfoHandler>().RecordPull(SquadUnitRarity::Common);
             squad.OnAskReceiveVisualize({}, 1, {});
         },
         false},
        {R"("type": "SquadUnitUpgradeTaskData", "TargetLevel": 3)", [&] { levelTo(2); }, 2, 3, [&] { levelTo(3); },
         true},
        {R"("type": "StartLootRaidComingSoonTaskData", "RaidId": "ford")", [&] { session.OnRaidStarted("mill"); }, 0, 1,
         [&] { session.OnRaidStarted("ford"); }, false},
        {R"("type": "StartLootRaidComingSoonTaskData")", [] {}, 0, 1, [&] { session.OnRaidStarted("mill"); }, false},
        {R"("type": "TimedTaskData", "DurationSeconds": 5)", [&] { visit.Play(3); }, 0, 1, [&] { visit.Play(3); },
         false},
        {R"("type": "TransportUpgradeTaskData", "UpgradeCategory": "Trunk", "TargetUpgradeLevel": 2)",
         [&] {
             // The engine's upgrade must not count, so one of the two for the trunk is there
             // afterwards.
             transport.ApplyPaidCategoryUpgrade(TransportUpgradeCategory::Engine);
             transport.ApplyPaidCategoryUpgrade(TransportUpgradeCategory::Trunk);
         },
         1, 2, [&] { transport.ApplyPaidCategoryUpgrade(TransportUpgradeCategory::Trunk); }, true},
        {R"("type": "TransportBreakthroughTaskData", "TargetTransportLevel": 1)",
         [&] {
             // Raises each category until the service refuses, which is as far as this transport
             // level goes and what the breakthrough waits for. A TargetTransportLevel of 1 is
             // reported as a target of 2.
             for (const int category : {0, 1, 2}) {
                 while (transport.ApplyPaidCategoryUpgrade(TransportUpgradeCategory(category))) {
                 }
             }
         },
         1, 2, [&] { transport.ApplyPaidBreakthrough(); }, true},
        {R"("type": "LootRaidStartTaskData", "RaidId": "wood")", [&] { session.OnRaidStarted("ford"); }, 0, 1,
         [&] { session.OnRaidStarted("wood"); }, false},
        {R"("type": "LootRaidCompleteTaskData", "RaidId": "wood")",
         [&] { session.OnRaidStarted("wood"); },
         0,
         1,
         {},
         false},
        {R"("type": "AutoClaimLootRaidTaskData", "RaidId": "wood", "Count": 2)",
         [&] {
             // The raid at the ford is not the one asked for, so two messages make a progress of
             // 1.
             messages.Publish(LootRaidAutoClaimedMessage{"ford"});
             messages.Publish(LootRaidAutoClaimedMessage{"wood"});
         },
         1, 2, [&] { messages.Publish(LootRaidAutoClaimedMessage{"wood"}); }, false},
        {R"("type": "OpenLootboxTaskData", "LootboxType": "Rare", "Count": 2)",
         [&] {
             open(LootboxType::Common);
             open(LootboxType::Rare);
         },
         1, 2, [&] { open(LootboxType::Rare); }, false},
        {R"("type": "OpenShardTaskData", "BoxIds": ["basic", "great"])",
         [&] {
             // The baseline is 5 + 2 = 7. At the first message 7 + 2 are made, which gives 2. The
             // third call comes with a message that says open, so the progress stays at 2 until
             // Rest sends the closing one: 10 - 7 = 3.
             calls->Made["basic"] += 2;
             messages.Publish(GachaEvents::GachaStateData{.IsOpen = false});
             ++calls->Made["great"];
             messages.Publish(GachaEvents::GachaStateData{.IsOpen = true});
         },
         2, 3, [&] { messages.Publish(GachaEvents::GachaStateData{.IsOpen = false}); }, false},
        {R"("type": "InventorySlotUpgradeTaskData", "TargetLevel": 2)",
         [&] {
             visit.Give("Coins", 1000);
             gear.EquipItem(gear.AddItem(*visit.Get<InventoryCatalogue>().GetItemData("implant_1")));
             upgrades.Upgrade(gear.GetEquippedItem(InventoryItemType::Head));
         },
         1, 2, [&] { upgrades.Upgrade(gear.GetEquippedItem(InventoryItemType::RangeWeapon)); }, true},
        {R"("type": "StaticEnemyDestroyTaskData", "StaticEnemyObjectID": "heart")",
         [&] { heart->ApplyDamage({.Damage = 1}); }, 0, 1, [&] { heart->ApplyDamage({.Damage = 9999}); }, true},
        {R"("type": "FirstSpawnEnemyTaskData")", [&] { guards->Kill(3); }, 3, 4, [&] { guards->Kill(1); }, true},
    };
    for (size_t i = 0; i < cases.size(); ++i) {
        const std::string id = "kind" + std::to_string(i);
        // File name and Id are the same, "kind0" and so on, and the loop below fetches each by
        // that name. All files are written before their folder becomes a root of the assets.
        Files::Write(Files::DataFolder() / "kinds" / (id + ".json"), "{\"Id\": \"" + id + "\", " + cases[i].Data + "}");
    }
    assets.AddRoot(Files::DataFolder() / "kinds");
    for (size_t i = 0; i < cases.size(); ++i) {
        const Case& each = cases[i];
        SCOPED_TRACE(each.Data);
        const auto data = Cast<TaskData>(assets.Get("kind" + std::to_string(i)));
        ASSERT_TRUE(data);
        const auto task = data->CreateTask(Scenes::ActiveContainer());
        ASSERT_TRUE(task);
        task->Start();
        each.Part();
        EXPECT_FALSE(task->IsCompleted());
        EXPECT_EQ(task->GetCurrentProgress(), each.Progress);
        EXPECT_EQ(task->GetTargetProgress(), each.Target);
        if (each.Rest) {
            each.Rest();
            EXPECT_TRUE(task->IsCompleted());
        }
        // The first task is disposed before the second starts, so the two don't listen side by
        // side, and the second shows what is left without the first.
        task->Dispose();
        const auto next = data->CreateTask(Scenes::ActiveContainer());
        next->Start();
        EXPECT_EQ(next->IsCompleted(), each.IsDoneAtNextStart);
        // Has no result to check; it only has to run through, also for a task that is already
        // done.
        next->Hint(TaskHintType::Start);
        next->Dispose();
        if (each.Data == std::string_view(cases[2].Data)) {
            // The description in the data ends in two spaces, and the target of 250 comes out
            // behind a single one.
            EXPECT_EQ(next->Info().Description(), "Reach power 250");
        }
    }
    // Now both raids are won. Earlier the kinds that ask for a start were not done at a second
    // start, as the raid had only been begun. With a win on record, the kinds for starting and for
    // completing must both be done at once.
    raids.IncrementCompleted("ford");
    visit.Get<ILootRaidService>().MarkRaidCompleted("wood");
    for (const char* key : {"kind3", "kind4", "kind12", "kind13"}) {
        const auto task = Cast<TaskData>(assets.Get(key))->CreateTask(Scenes::ActiveContainer());
        task->Start();
        EXPECT_TRUE(task->IsCompleted()) << "a raid that was won";
    }
}

}  // namespace
}  // namespace game
