/*
 * Checks three rules behind the stations: how large an order may be, how a resource is classed by
 * its source, and how remote values change a tool. RemoteBalance supplies the remote settings
 * while a Visit runs the real services, and each expectation is a fixed number.
 */
#include "game/config/GameConfig.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/ToolRemoteContainer.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/home/stations/craft/CraftMaxCountResolver.h"
#include "game/loot/IResourceSourceProvider.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(StationRules, AnOrderIsAsLargeAsItsTimeAllowsInWholeFives) {
    Visit visit;
    RemoteBalance remote;
    const auto resolve = [&](int secondsPerUnit, int limit) {
        remote.Values.CraftMaxTotalDurationSeconds = limit;
        const auto craft = New<CraftData>();
        craft->ID = "Any";
        craft->CraftCondition = {.Timer = TimeDuration(secondsPerUnit), .MaxCountToCraft = 33};
        return visit.Get<ICraftMaxCountResolver>().Resolve(*craft);
    };
    // The limit divided by the time per unit is rounded up to a multiple of five: 7200 / 70 is
    // 102.9 and gives 105, while 7200 / 10000 is below one and gives 5. If either number is zero,
    // the craft's own maximum of 33 stands, without rounding.
    EXPECT_EQ(resolve(60, 7200), 120);
    EXPECT_EQ(resolve(70, 7200), 105);
    EXPECT_EQ(resolve(10000, 7200), 5);
    EXPECT_EQ(resolve(0, 7200), 33);
    EXPECT_EQ(resolve(60, 0), 33);
}

TEST(StationRules, ResourcesAreKnownByWhatMakesThem) {
    Visit visit;
    const auto& sources = visit.Get<IResourceSourceProvider>();
    constexpr int Wood = 1, Metal = 12, Gems = 42;
    EXPECT_EQ(sources.GetSourceType(Wood), ResourceSourceType::PickupOnly);
    EXPECT_EQ(sources.GetSourceType(Metal), ResourceSourceType::Crafted);
    EXPECT_EQ(sources.GetSourceType(Gems), ResourceSourceType::Default);
    ASSERT_TRUE(sources.TryGetCraftRecipe(Metal));
    EXPECT_EQ(sources.TryGetCraftRecipe(Metal)->InputAmount, 2);
}

TEST(StationRules, ToolsAreTunedFromAfarValueByValue) {
    Visit visit;
    RemoteBalance remote;
    remote.Values.InGameBalance.Tool = {true, R"({"Tools": [{"Id": "tool_2", "Damage": 1},
        {"Id": "tool_2", "CritDamage": 25, "Resources": [{"ResourceId": 12, "Capacity": 9}]}]})"};
    auto& tools = visit.Get<IToolRemoteContainer>();
    // Must follow the assignment above, so that the remote text is in place when the container
    // reads it.
    tools.Initialize();
    const ToolLevelContainer& levels = GameConfig::Instance->Tool->ToolLevelContainer;
    const Ptr<ToolData> designed = levels.TryGetToolBy(2);
    const Ptr<ToolData> tuned = tools.GetData(designed);
    EXPECT_EQ(tuned->Damage, designed->Damage);
    EXPECT_EQ(tuned->CritDamage, 25);
    // Resources are merged one by one: the first isn't named remotely and keeps 3, while resource
    // 12 goes from 5 to 9.
    EXPECT_EQ(tuned->Resources()[0].Capacity, 3);
    EXPECT_EQ(tuned->Resources()[1].Capacity, 9);
    EXPECT_EQ(designed->Resources()[1].Capacity, 5) << "the workshop's price stays";
    // Without a remote entry the very same object comes back, not an equal one.
    EXPECT_EQ(tools.GetData(levels.TryGetToolBy(3)), levels.TryGetToolBy(3));
    // The designed tool is recognised by identity, so a clone with the same content is left
    // untuned.
    const Ptr<ToolData> copy = designed->Clone();
    EXPECT_EQ(tools.GetData(copy), copy) << "a unit's own tool";
}

}  // namespace
}  // namespace game
