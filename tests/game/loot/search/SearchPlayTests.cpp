/*
 * A search for a resource is played in the full game, and the tests check where the trail, the
 * glow or the raid map sends the hero. Four of the six use Guided, which runs a second
 * ResourceSearch on the visit's services but with its own bus, trail and task. Ask publishes on
 * that bus, waits for the camera and names the trail's target, while offered raids are kept in a
 * list. The other two publish to the game's own search. What she owns and which things still stand
 * decide the answer, so the order of the steps matters.
 */
#include "engine/drawing/HighlightEffect.h"
#include "game/assets/SOLoader.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/guidance/IWaypointArbiter.h"
#include "game/guidance/WayPointerController.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/CraftController.h"
#include "game/home/stations/craft/ResourceSourceProvider.h"
#include "game/loot/LootableController.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/search/ResourceSearch.h"
#include "game/messaging/MessagingService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Visit.h"

namespace game {
namespace {

Ptr<ResourceData> Resource(const std::string& name) { return Assets::Load<ResourceData>("Resources/" + name); }

/// A task that asks for so many panels.
struct PanelTask final : Object, ITaskResourceNeedProvider {
    Ref<IResourcesService> Resources;
    int Wanted = 0;

    int GetMissingAmount(const Ptr<ResourceData>& resource) const override {
        // Compares pointers, which relies on Assets::Load giving the same object for the same
        // name. With 3 wanted and 2 owned, 1 is missing; owning more than wanted gives 0, not a
        // negative number.
        return resource == Resource("Panel") ? std::max(0, Wanted - Resources->GetResourceCount(resource)) : 0;
    }
    int GetRequiredCraftCount(std::string_view) const override { return 0; }
    bool IsResourceMissing(const Ptr<ResourceData>& resource) const override { return GetMissingAmount(resource) > 0; }
    Ptr<ResourceData> TryGetFirstMissingResource(const Ptr<ResourceData>& exclude) const override {
        const Ptr<ResourceData> panel = Resource("Panel");
        // Null means that nothing else is missing: either there are enough panels or the caller
        // has excluded them.
        return panel != exclude && IsResourceMissing(panel) ? panel : nullptr;
    }
};

struct Trail final : Object, IWaypointArbiter {
    Ref<Transform> Target;
    // The priority is ignored and the latest claim wins, which is enough while the search is the
    // only one claiming.
    void Claim(WaypointClaimPriority, const Ref<Transform>& target) override { Target = target; }
    void Release(WaypointClaimPriority priority) override {
        // Letting go under another priority must not wipe the target that the search has set.
        if (priority == WaypointClaimPriority::ResourceFollow) Target = {};
    }
    void ReleaseAll() override { Target = {}; }
};

/// The game's own search beside the real one, for a task that there isn't yet. It hears only what is published here.
struct Guided {
    explicit Guided(Visit& visit, int wantedPanels = 0) : visit(visit) {
        // Must be set before the search is made: the resolver below takes task->Resources, and
        // GetMissingAmount reads through it.
        task->Resources = Ref<IResourcesService>(&visit.Get<IResourcesService>());
        task->Wanted = wantedPanels;
        const Ref<ResourcesHandler> sources(&visit.Get<ResourcesHandler>());
        search = New<ResourceSearch>(
            ResourceSearch::Services{{},
                                     sources,
                                     Ref<CameraSMController>(&visit.Get<CameraSMController>()),
                                     Ref<IMessagingService>(bus),
                                     Ref<IResourceSourceProvider>(&visit.Get<IResourceSourceProvider>()),
                                     Optional(Ref<IWaypointArbiter>(trail)),
                                     Optional(Ref<ITaskResourceNeedProvider>(task))},
            ResourceSourceResolver::Services{{},
                                             sources,
                                             Ref<PlayerCharacterController>(&visit.Hero()),
                                             Ref<IToolProgressService>(&visit.Get<IToolProgressService>()),
                                             task->Resources,
                                             Optional(Ref<ITaskResourceNeedProvider>(task))});
        search->Initialize();
        // Changes in what she owns happen on the game's bus, and the search under test would miss
        // them. Nothing else crosses over, so the game's own search and this one don't answer each
        // other's requests.
        forwarding.Hear<ResourceValueUpdatedMessage>(
            visit.Get<IMessagingService>(),
            Bind(bus.Get(), [this](const ResourceValueUpdatedMessage& change) { bus->Publish(change); }));
        // Keeps the raids on offer. The list stays until a test takes it out or another message
        // replaces it.
        forwarding.Hear<OpenRaidForResourceMessage>(
            *bus,
            Bind(bus.Get(), [this](const OpenRaidForResourceMessage& message) { raids = message.RaidIdsByAmount; }));
    }

    /// Where the trail leads after the camera has come back.
    std::string Ask(const std::string& resource, bool ignoreLevel = false) {
        bus->Publish(SearchResourceMessage{Resource(resource), ignoreLevel});
        const auto isShown = [this] { return visit.Get<CameraSMController>().IsCurrentStateTaskObserve(); };
        // If the camera has set off, time runs until it is back. If there was nothing to show, no
        // time passes and the place is read at once.
        if (isShown()) EXPECT_TRUE(visit.PlayUntil([&] { return !isShown(); }));
        return Place();
    }
    // Empty text stands for a trail without a target.
    std::string Place() const { return trail->Target ? trail->Target->Owner().Name() : ""; }

    // A reference, so a test must declare its Visit before the Guided that uses it.
    Visit& visit;
    Ptr<MessagingService> bus = New<MessagingService>();
    Ptr<PanelTask> task = New<PanelTask>();
    Ptr<Trail> trail = New<Trail>();
    Ptr<ResourceSearch> search;
    // Declared after the bus and therefore destroyed before it, so that forwarding ends first.
    Subscriptions forwarding;
    std::vector<std::string> raids;
};

/// Panels lie ready in them.
void LeaveOutCrates(Visit& visit) {
    // A standing crate is the answer to a search for panels, so tests about the press have to
    // clear them away first.
    for (const Ref<LootableController>& crate : visit.Standing("Crate")) Destroy(Ref<Object>(&crate->Owner()));
    visit.Play(0.2);
}

TEST(SearchPlay, LeadsToTheNearestThingThatHelps) {
    Visit visit;
    visit.WalkTo({-9, 0, -1}, 1);
    visit.Play(2);
    Guided guided(visit);
    EXPECT_EQ(guided.Ask("Wood"), "") << "nothing breaks without a cutter";
    // Taking the list out leaves it empty, so the check after "Fuel" can show that no raid has
    // been offered since.
    EXPECT_EQ(std::exchange(guided.raids, {}).front(), "loot_9") << "but raids have it";
    // With ignoreLevel the sapling is named although she has no tool for it yet.
    EXPECT_EQ(guided.Ask("Wood", true), "Sapling");
    visit.GiveCutter();
    EXPECT_EQ(guided.Ask("Wood"), "Sapling");
    EXPECT_EQ(guided.Ask("Panel"), "Crate") << "some lie ready";
    LeaveOutCrates(visit);
    EXPECT_EQ(guided.Ask("Panel"), "Sapling") << "the press has nothing to press";
    visit.Give("Wood", 2);
    EXPECT_EQ(guided.Ask("Panel"), "Station");
    // Until now no task wanted panels, and two pieces of wood were enough for the station. With
    // three wanted, the way leads back to the wood.
    guided.task->Wanted = 3;
    EXPECT_EQ(guided.Ask("Panel"), "Sapling") << "two pieces of wood don't make three panels";
    EXPECT_EQ(guided.Ask("Scrap"), "ScrapHeap");
    // The third piece would now be enough for three panels, but her latest search was for scrap
    // and must stand.
    visit.Give("Wood", 1);
    visit.Play(0.2);
    EXPECT_EQ(guided.Place(), "ScrapHeap") << "what she looks for herself, whatever else lands";
    // For fuel there is neither a place here nor a raid to offer.
    EXPECT_EQ(guided.Ask("Fuel"), "");
    EXPECT_TRUE(guided.raids.empty());
    EXPECT_EQ(guided.Ask("Coins"), "");
    EXPECT_EQ(guided.raids.front(), "loot_12") << "their boxes have money";
}

TEST(SearchPlay, WhatItShowsGlowsAroundItself) {
    Visit visit;
    visit.GiveCutter();
    // What a broken station will make is looked for there.
    for (const auto& [resource, place] : {std::pair("Wood", "Sapling"),
                                          {"Metal", "Repair_CraftMetal"},
                                          {"Lens", "Repair_CraftGlass"},
                                          {"Nanochip", "Repair_CraftMotherboard"}}) {
        visit.Get<IMessagingService>().Publish(SearchResourceMessage{visit.Resource(resource)});
        const auto glows = [place](const Ref<HighlightEffect>& effect) {
            // The effect may sit on the named thing or on a direct child of it, so both the owner
            // and its parent are compared. A root has no parent, hence the test before its name is
            // read.
            const Ref<SceneObject> above = effect->Owner().Parent();
            const bool isIt = effect->Owner().Name() == place || (above && above->Name() == place);
            return isIt && effect->IsDrawn() && effect->Glow() > 0.5f;
        };
        EXPECT_TRUE(visit.PlayUntil([&] { return std::ranges::any_of(FindAll<HighlightEffect>(), glows); })) << place;
        // Lets this showing run out before the next search asks for the camera.
        visit.Play(6);
    }
}

TEST(SearchPlay, LaysATrailWhileTheCameraIsElsewhere) {
    Visit visit;
    visit.GiveCutter();
    const Vector3 wood = visit.Standing("Sapling").front()->Owner().Transform().Position();
    bool hasTrail = false;
    // The last corner must lie within 12 units of the sapling on the ground. Once a path has
    // fulfilled this, |= keeps it, whatever later paths look like. The listener writes to a local,
    // so it must not be called after the test ends.
    Find<WayPointerController>()->Model().OnPathCompleted.Add(Bind(&visit.Hero(), [&](const Path& trail) {
        hasTrail |= !trail.Corners.empty() && HorizontalDistance(trail.Corners.back(), wood) < 12;
    }));
    const Ref<Transform> pod(Visit::Thing("stella_pod")->Transform());
    // Sends the camera to the pod first, so the search 0.3 seconds later finds it busy and has to
    // lay the trail without it.
    EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {pod}});
    visit.Play(0.3);
    visit.Get<IMessagingService>().Publish(SearchResourceMessage{visit.Resource("Wood")});
    EXPECT_TRUE(visit.PlayUntil([&] { return hasTrail; }, 12));
}

TEST(SearchPlay, OpensTheRaidMapWhereMostIsToBeHad) {
    Visit visit;
    const auto config = Assets::Load<ResourceSourceConfig>(std::string(ResourceSourceConfig::ConfigKey));
    // Empties the list in the loaded config, which others share, and keeps the real one for the
    // last line.
    const std::vector<Ptr<RaidMainInfo>> sources = std::exchange(config->RaidLootSources, {});
    for (const auto& [id, count] : {std::pair("shore", 5), {"dunes", 20}, {"cliffs", 5}}) {
        const auto raid = New<RaidMainInfo>();
        raid->RaidId = id;
        // Each raid names the resource twice. Going by the larger entry, all would tie at 100 and
        // "shore" would lead; the differing 5, 20 and 5 must still count. "dunes" then comes
        // first, and the two equal ones keep their order.
        raid->Resources = {{Resource("GlassScrap"), count}, {Resource("GlassScrap"), 100}};
        config->RaidLootSources.push_back(raid);
    }
    Guided guided(visit);
    EXPECT_EQ(guided.Ask("GlassScrap"), "");
    EXPECT_EQ(guided.raids, (std::vector<std::string>{"dunes", "shore", "cliffs"}));
    // Later tests load the same config, so the real sources go back. The checks above are EXPECT,
    // not ASSERT, so that a failed one still gets here.
    config->RaidLootSources = sources;
}

TEST(SearchPlay, TheTrailLeavesAStationThatHasServedHerFromAfar) {
    Visit visit;
    visit.GiveCutter();
    LeaveOutCrates(visit);
    visit.Give("Wood", 10);
    Guided guided(visit);
    ASSERT_EQ(guided.Ask("Panel"), "Station");
    visit.Give("Scrap", 1);
    visit.Play(0.5);
    EXPECT_EQ(guided.Place(), "Station") << "whatever else lands";
    // Orders and claims by event, without walking to the station, so the trail can't be ended by
    // her arriving there.
    EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({5, "CraftPlastic"});
    visit.Play(20);
    // The panels are made but not yet claimed, so the station is still where she has to go.
    EXPECT_EQ(guided.Place(), "Station") << "there they are";
    EventHolder<CraftEvent::OnClaimClick>::CallEvent({"CraftPlastic"});
    visit.Play(3);
    EXPECT_EQ(visit.CountOf("Panel"), 5);
    EXPECT_EQ(guided.Place(), "");
}

TEST(SearchPlay, TheTrailAloneLeadsToFivePanels) {
    Visit visit;
    visit.GiveCutter();
    LeaveOutCrates(visit);
    visit.Play(2);
    Guided guided(visit, 5);
    guided.Ask("Panel");
    std::string way;
    // Nine stops at most, so a trail that leads in circles fails the test instead of running on
    // for ever.
    for (int stop = 0; stop < 9 && visit.CountOf("Panel") < 5; ++stop) {
        const Ref<Transform> target = guided.trail->Target;
        ASSERT_TRUE(target) << "after " << way;
        // Noted before the thing is broken, as it may be gone afterwards. The names serve as the
        // message if a check fails.
        way += target->Owner().Name() + " ";
        // Something lootable is broken for what it gives; any other target is treated as the
        // station, where five panels are ordered and claimed.
        if (const Ref<LootableController> tree = target->Owner().Get<LootableController>()) {
            visit.Break(tree);
            visit.Play(3);
        } else {
            visit.WalkTo(target->Position() + Vector3(0.5f, 0, -2.8f), 0.6f);
            visit.Play(0.5);
            EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({5, "CraftPlastic"});
            visit.Play(20);
            EventHolder<CraftEvent::OnClaimClick>::CallEvent({"CraftPlastic"});
        }
    }
    EXPECT_EQ(visit.CountOf("Panel"), 5) << way;
    // The last tree must come right before the last visit to the station: she is sent back only
    // when the wood is there.
    EXPECT_TRUE(way.ends_with("Sapling Station ")) << way;
    visit.Play(3);
    EXPECT_EQ(guided.Place(), "") << "she has them";
}

}  // namespace
}  // namespace game
