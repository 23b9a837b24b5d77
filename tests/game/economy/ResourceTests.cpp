/*
 * Checks how resources are counted, saved and told about, then what is built around them: the
 * catalogue, the ranking by recency, drop boosts, developer cheats, milestones and the counters
 * that icons fly to. The fixture can restart its EconomyGame over the same saves, which separates
 * what was stored from what was only in memory. News() returns the messages since its last call as
 * text: wood=5 is a value, wood+5 a change, and removed(wood 8 0) a loss of 8 that left 0. The
 * last test needs no economy and builds a small world with a fallback target of its own.
 */
#include "engine/assets/AssetStore.h"
#include "game/economy/MilestonesService.h"
#include "game/economy/resources/EarlyCoinCounter.h"
#include "game/economy/resources/IFlyTargetFallbackProvider.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/RecentResourcePickupRegistry.h"
#include "game/economy/resources/ResourceCounterRegistry.h"
#include "game/economy/resources/ResourceDropBoostService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/resources/ResourceSaveHandler.h"
#include "game/economy/resources/ResourcesSRCheats.h"
#include "game/economy/resources/ResourcesServiceInstaller.h"
#include "game/messaging/IMessagingService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

class Resources : public testing::Test {
protected:
    IResourcesService& Store() { return Game->Get<IResourcesService>(); }
    IResourceCounterRefreshService& Refresh() { return Game->Get<IResourceCounterRefreshService>(); }
    ISaveService& Saves() { return Game->Get<ISaveService>(); }
    // Whatever is found after this came from the saves. References to services of the old game are
    // dead by then, so fetch them again through Store() and the like.
    void Restart() {
        Saves().ForceSave();
        Game.reset();
        Game.emplace();
    }
    // The member Game is made before SetUp() runs and may hold what an earlier test saved. The
    // restart replaces it with one that starts from the wiped saves.
    void SetUp() override {
        Saves().WipeAll();
        Restart();
    }

    std::optional<EconomyGame> Game{std::in_place};
};

TEST_F(Resources, AreCountedSavedAndTold) {
    Store().AddResource(Game->Wood, 5);
    EXPECT_EQ(Game->News(), "wood=5 wood+5 ");
    // Only 5 are there, so the count stops at 0, while the messages still name the 8 that were
    // asked for.
    Store().RemoveResource(Game->Wood, 8);
    EXPECT_EQ(Game->News(), "wood=0 wood-8 removed(wood 8 0) ");
    // None of these four calls may send a message, but two of them count: the silent one leaves 7
    // wood, and the unknown ID 999 is kept with 3, as the restart below shows.
    Store().RemoveResource(Game->Iron, 1);  // never had any
    Store().AddResourceSilent(Game->Wood, 7);
    Store().AddResource(999, 3);  // not in the catalogue
    Store().AddResource(nullptr, 3);
    EXPECT_EQ(Game->News(), "");
    // The entries of a list are taken and told one by one, 7 - 3 = 4 and 4 - 3 = 1, even when a
    // resource comes twice. Iron, which was never owned, is passed over and gets no record, so it
    // is missing from the refresh of all resources further down.
    Store().RemoveResource({{Game->Wood, 3}, {Game->Iron, 3}, {Game->Wood, 3}});
    EXPECT_EQ(Game->News(), "wood=4 wood-3 removed(wood 3 4) wood=1 wood-3 removed(wood 3 1) ");

    Restart();
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), 1);
    EXPECT_EQ(Store().GetResourceCount(999), 3);
    Store().TriggerResourceRefreshAll();
    EXPECT_EQ(Game->News(), "wood=1 999=3 ");
    Store().RemoveAllResources();
    EXPECT_EQ(Game->News(), "wood=0 999=0 ");
}

TEST_F(Resources, AreEnoughByTheRulesOfEachQuestion) {
    // Puts the same question to four overloads and returns one letter for each, in this order: a
    // single capacity, a list of capacities, a resource with an amount, an ID with an amount.
    const auto answers = [&](int amount) {
        return std::string() + (Store().IsResourceEnough({Game->Wood, amount}) ? "y" : "n") +
               (Store().IsResourcesEnough({{Game->Wood, amount}}) ? "y" : "n") +
               (Store().IsResourcesEnough(Game->Wood, amount) ? "y" : "n") +
               (Store().IsResourceEnough(Game->Wood->ID, amount) ? "y" : "n");
    };
    // For a resource that was never owned, the two forms with a capacity refuse even 0, while the
    // other two accept it.
    EXPECT_EQ(answers(0), "nnyy");
    EXPECT_EQ(answers(1), "nnnn");
    Store().AddResource(Game->Wood, 2);
    EXPECT_EQ(answers(2), "yyyy");
    EXPECT_EQ(answers(3), "nnnn");
    Store().RemoveAllResources();
    // Removing everything keeps the record of the wood with a count of 0, so now the capacity
    // forms accept 0 as well. IsResource() looks at the count and not at the record, and so it
    // says no.
    EXPECT_EQ(answers(0), "yyyy");
    EXPECT_FALSE(Store().IsResource(Game->Wood));
    EXPECT_TRUE(Store().IsResourcesEnough(std::vector<ResourceCapacity>()));
}

TEST_F(Resources, StayBetweenNoneAndTheLargestNumber) {
    Store().AddResource(Game->Wood, INT_MAX);
    Store().AddResource(Game->Wood, INT_MAX);
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), INT_MAX);
    // INT_MAX + INT_MIN is -1, which is raised to 0, and the -5 after it changes nothing.
    Store().AddResource(Game->Wood, INT_MIN);
    Store().AddResource(Game->Wood, -5);
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), 0);
    // Removing a negative amount adds it. The opposite of INT_MIN is one more than an int can
    // hold, so the result has to be limited to INT_MAX without negating in int.
    Store().RemoveResource(Game->Wood, INT_MIN);
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), INT_MAX);
}

TEST_F(Resources, AreToldWhenTheirIconsHaveLanded) {
    Store().AddResourceSilent(Game->Wood, 2);
    // The 3 are counted at once and only their message waits 1.5 s of real time. It carries the
    // count from the moment of the call, 2 + 3 = 5, although 4 more have come silently before it
    // is sent.
    Store().AddResourceDelayed(Game->Wood, 3, 1.5f);
    Clock::SetTimeScale(0);  // in a pause too
    Game->Step(1.4f);
    Store().AddResourceSilent(Game->Wood, 4);
    EXPECT_EQ(Game->News(), "");
    Game->Step(0.2f);
    EXPECT_EQ(Game->News(), "wood=5 wood+3 ");  // as it was then
    // The calls of the refresh service only tell the numbers they are given. The store isn't
    // changed by them, so the count at the end is still 2 + 3 + 4 = 9.
    Refresh().NotifyPickedUp(Game->Wood, 1, 7);
    EXPECT_EQ(Game->News(), "picked(wood 1 7) wood=7? ");
    Refresh().RefreshCounter(Game->Wood, 9);
    Refresh().RefreshCounterDelayed(Game->Wood, 4, 9, 0.5f);
    EXPECT_EQ(Game->News(), "wood=9 ");
    Game->Step(0.6f);
    EXPECT_EQ(Game->News(), "wood=9 wood+4 ");
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), 9);
}

TEST_F(Resources, GoOnWhenAListenerFails) {
    const auto failing = New<Object>();
    // Throws on every updated value, so each change below meets a failing listener. Both entries
    // of the list must be taken all the same, and the restart proves that 5 - 2 = 3 of each also
    // reached the saves.
    const auto fail = [] { throw std::runtime_error("a broken counter"); };
    Game->Get<IMessagingService>().Subscribe<ResourceValueUpdatedMessage>(Bind(failing.Get(), fail),
                                                                          SubscriptionType::Permanent);
    Store().AddResource(Game->Wood, 5);
    Store().AddResource(Game->Iron, 5);
    Store().RemoveResource({{Game->Wood, 2}, {Game->Iron, 2}});
    Restart();
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), 3);
    EXPECT_EQ(Store().GetResourceCount(Game->Iron), 3);
}

TEST_F(Resources, LeaveTheOldCoinCounterItsFieldAndReadOddRecords) {
    // Shares the ResourceSaveHandler with the store, so both write into one record. A save by the
    // store must keep the 77 coins that it doesn't manage itself.
    const auto counter = New<EarlyCoinCounter>(Game->Get<ResourceSaveHandler>());
    counter->Initialize();
    counter->SetCoins(77);
    Store().AddResource(Game->Wood, 1);
    auto record = Saves().Load<ResourcesSaveData>("ResourcesData");
    EXPECT_EQ(record.Coins, 77);
    EXPECT_EQ(record.Version, 1);

    // ID 1 comes twice and the last entry counts, giving 4 and not 10 or 14. The negative count of
    // ID 2 is read as 0.
    record.SaveResources = {{1, 10}, {2, -4}, {1, 4}};
    record.EnergyStartTimerDate = 5;
    Saves().Save("ResourcesData", record);
    Restart();
    EXPECT_EQ(Store().GetResourceCount(1), 4);
    EXPECT_EQ(Store().GetResourceCount(2), 0);
    // Makes the store save again, which must carry along the date it has no use for.
    Store().AddResource(Game->Wood, 1);
    EXPECT_EQ(Saves().Load<ResourcesSaveData>("ResourcesData").EnergyStartTimerDate, 5);
}

TEST_F(Resources, AreKnownByTheFirstEntryOfTheirId) {
    const auto catalogue = Assets::Load<ResourcesDataConfig>(ResourcesDataConfig::ConfigKey);
    const auto again = New<ResourceData>();
    again->ID = 1;
    // The catalogue is changed in place, so the repository has to be initialised again to see it.
    // It drops the null and lists both entries with ID 1, but a lookup by that ID finds the first.
    catalogue->Resources = {Game->Wood, nullptr, again};
    auto& repository = Game->Get<IResourceDataRepository>();
    repository.Initialize();
    EXPECT_THAT(repository.Resources(), testing::ElementsAre(Game->Wood, again));
    EXPECT_EQ(repository.GetResource(1), Game->Wood);
    std::string errors;
    // TryGetResource() must stay quiet about an unknown ID, while GetResource() also returns
    // nothing but logs an error.
    Log::OnLine.Add(Bind([&](const LogLine& line) { errors += line.Text; }));
    EXPECT_FALSE(repository.TryGetResource(999));
    EXPECT_EQ(errors, "");
    EXPECT_FALSE(repository.GetResource(999));
    EXPECT_EQ(errors, "[ResourceDataRepository] ResourceData not found for ID: 999");
    // The listener refers to the local string errors and must be gone before the test ends.
    Log::OnLine.Clear();

    // Numbers at the start of a name are compared as numbers, so 2 comes before 10, where plain
    // text would put "10_Rope" first. The name without a number goes last and the null is dropped.
    again->SetName("10_Rope");
    Game->Iron->SetName("2_Iron");
    Game->Wood->SetName("Wood");
    catalogue->Resources = {Game->Wood, nullptr, again, Game->Iron};
    catalogue->SortByName();
    EXPECT_THAT(catalogue->Resources, testing::ElementsAre(Game->Iron, again, Game->Wood));
}

TEST_F(Resources, AreRankedByHowRecentlyTheyCame) {
    const auto& recent = Game->Get<IRecentResourcePickupRegistry>();
    const auto catalogue = Assets::Load<ResourcesDataConfig>(ResourcesDataConfig::ConfigKey);
    // Adds 13 resources in turn, of which the last 12 are remembered: 112 has rank 0 and 101 has
    // rank 11. The oldest, 100, has been pushed out and gets INT_MAX.
    for (int id = 100; id < 113; ++id) {
        catalogue->Resources.push_back(New<ResourceData>());
        catalogue->Resources.back()->ID = id;
        Store().AddResource(id, 1);
    }
    EXPECT_EQ(recent.GetRecencyRank(100), INT_MAX);
    EXPECT_EQ(recent.GetRecencyRank(101), 11);
    // A pickup moves 105 to the front and 112 back to rank 1. Removing 106 and silently adding 107
    // don't count as coming in. The rank of 101 stays 11, since 105 was ahead of it before as
    // well.
    Refresh().NotifyPickedUp(catalogue->TryGetResourceBy(105), 1, 1);
    Store().RemoveResource(106, 1);
    Store().AddResourceSilent(107, 1);
    EXPECT_EQ(recent.GetRecencyRank(105), 0);
    EXPECT_EQ(recent.GetRecencyRank(112), 1);
    EXPECT_EQ(recent.GetRecencyRank(101), 11);
}

TEST_F(Resources, DropMoreWhileTheyAreBoosted) {
    auto& boosts = Game->Get<IResourceDropBoostService>();
    boosts.RegisterBoost(Game->Wood, 2);
    boosts.RegisterBoost(Game->Iron, 1);
    // The boost multiplies the amount, 3 * 2 = 6, and a product too large for an int stops at
    // INT_MAX.
    EXPECT_EQ(boosts.ApplyBoost({Game->Wood, 3}).Capacity, 6);
    EXPECT_EQ(boosts.ApplyBoost({Game->Wood, INT_MAX}).Capacity, INT_MAX);
    EXPECT_EQ(boosts.ApplyBoost({Game->Iron, 3}).Capacity, 3);
    boosts.UnregisterBoost(Game->Wood);
    EXPECT_EQ(boosts.ApplyBoost({Game->Wood, 3}).Capacity, 3);
}

TEST_F(Resources, CanBeChangedByDevelopers) {
    ResourcesSRCheats cheats(Store(), Game->Get<IResourceDataRepository>());
    EXPECT_EQ(cheats.ResourceName(), "wood");
    // Going back from the first resource leads round to the last one.
    cheats.PrevResource();
    EXPECT_EQ(cheats.ResourceName(), "orbs");
    cheats.NextResource();
    cheats.SetResourceIndex(1);
    // Adds the preset Amount, which must be 100: after 30 are removed and 30 added again, 100 are
    // left. The wood gets its 30 from AddToAll() alone.
    cheats.AddToSelected();
    cheats.Amount = 30;
    cheats.RemoveFromSelected();
    cheats.AddToAll();
    EXPECT_EQ(cheats.ResourceCount(), 100);
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), 30);
    // An index past the end is moved to the last resource.
    cheats.SetResourceIndex(99);
    EXPECT_EQ(cheats.ResourceIndex(), 7);
    cheats.ClearAllResources();
    EXPECT_EQ(cheats.ResourceCount(), 0);
}

TEST_F(Resources, RememberMilestonesForEver) {
    auto& milestones = Game->Get<IMilestonesService>();
    milestones.Reach("feature_unlock_craft");
    EXPECT_TRUE(milestones.IsReached("feature_unlock_craft"));
    // One frame has to be enough to store the milestone. Restart() can't be used here, as its
    // ForceSave() would hide a milestone that was still only in memory.
    Game->Frame(0);
    Saves().ReloadSlot();  // as if the power was cut
    Game.reset();
    Game.emplace();
    EXPECT_TRUE(Game->Get<IMilestonesService>().IsReached("feature_unlock_craft"));
    EXPECT_FALSE(Game->Get<IMilestonesService>().IsReached("Feature_unlock_craft"));
}

struct Fallback final : Object, IFlyTargetFallbackProvider {
    // Reads Place without a check, so Place must be set before the registry is asked for a target.
    Ref<Transform> FallbackPlace() const override { return Ref<Transform>(Place->Transform()); }
    Vector2 FallbackIconSize() const override { return {32, 32}; }
    void OnAnimationStarted() override { ++Started; }
    void OnAnimationCompleted() override { ++Completed; }
    Ref<SceneObject> Place;
    int Started = 0, Completed = 0;
};

TEST(ResourceCounters, AreFlownToWhileTheyAreShownElseTheFallbackIs) {
    // Declared before the world, which gets it by reference, so that it is destroyed after it.
    const auto fallback = New<Fallback>();
    TestWorld world([&](Container& container) {
        container.Bind<IFlyTargetFallbackProvider>().Instance(*fallback);
        container.Install<ResourceCounterRegistryProjectInstaller>();
    });
    auto& registry = ProjectContainer().Resolve<IResourceCounterRegistry>();
    const auto addCounter = [](const char* name, float x) {
        const auto object = CreateObject(name);
        // Kept inactive until the marker has been added, filled and injected, so that it is
        // complete when it becomes active.
        object->SetActive(false);
        object->Transform().SetPosition({x, 0, 0});
        object->Add<ResourceCounterMarker>()->FillUnset();
        ProjectContainer().Inject(*object);
        object->SetActive(true);
        return object;
    };
    // The x position tells who was chosen: 9 is the fallback, 1 the Hud, 2 the Shop. Of several
    // shown counters the one shown last wins, and hiding it brings back the one before.
    const auto target = [&] { return registry.GetActiveCounter(ResourceCounterType::Resource).Place->Position().X; };
    fallback->Place = CreateObject("Fallback");
    fallback->Place->Transform().SetPosition({9, 0, 0});
    EXPECT_EQ(target(), 9);
    const auto hud = addCounter("Hud", 1), shop = addCounter("Shop", 2);
    EXPECT_EQ(target(), 2);
    shop->SetActive(false);
    EXPECT_EQ(target(), 1);
    EXPECT_TRUE(registry.GetActiveCounter(ResourceCounterType::Gems).IsFallback);

    std::vector<Tween> flights;
    for (const float seconds : {0.1f, 0.3f, 5.f}) flights.push_back(DelayedCall(seconds, nullptr));
    // Three flights share one use of the fallback: it starts once and completes once, when the
    // last flight is over. After 0.5 s the one of 5 s still runs, and killing it counts as its
    // end.
    for (const Tween& flight : flights) registry.EnableFallback(flight);
    world.Step(0.5f);
    EXPECT_EQ(fallback->Completed, 0);
    flights.back().Kill();
    EXPECT_EQ(fallback->Started, 1);
    EXPECT_EQ(fallback->Completed, 1);
}

}  // namespace
}  // namespace game
