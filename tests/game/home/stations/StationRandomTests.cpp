/*
 * Plays random mixes of crafting, tool upgrades, walking, waiting and reloading in the home scene,
 * and checks after each step that the total wealth is unchanged. Count reduces everything to wood
 * and metal, including an order still in the press and the prices already paid for the cutter, so
 * turning goods from one form into another leaves the sum alone. Events are raised directly, so
 * claims and skips also come when nothing is ready. The end finishes what is under way and looks
 * for stations that got stuck.
 */
#include "game/config/GameConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/StateSwitcherStationView.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/save/ISaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Visit.h"

namespace game {
namespace {

template <class T>
void Raise(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}

/// All that she has ever been given, wherever it is now: as wood, in the press, as panels, or in her cutter.
struct Wealth {
    int Wood = 0;
    int Metal = 0;
    bool operator==(const Wealth&) const = default;
};
void PrintTo(const Wealth& wealth, std::ostream* out) { *out << wealth.Wood << " wood, " << wealth.Metal << " metal"; }

// The gifts of 60 wood, 4 panels and 16 metal count as 60 + 4 * 2 = 68 wood and 16 metal.
Wealth Count(Visit& visit) {
    constexpr int WoodPerPanel = 2;
    int panels = visit.CountOf("Panel");
    if (const auto order = visit.Get<ICraftSaveHandler>().TryGetData("CraftPlastic")) panels += order->ResourcesToSwap;
    Wealth wealth{.Metal = visit.CountOf("Metal")};
    const auto& tool = visit.Get<IToolProgressService>();
    // An upgrade is paid for when it starts, before the level rises. At level 1 with one under way
    // this gives 2, so the price of level 2 is counted already.
    const int paidLevel = tool.Level() + (tool.ProgressType() != UpgradeProgressType::Await);
    for (int level = 2; level <= paidLevel; ++level) {
        for (const auto& part : GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(level)->Resources()) {
            (part.Data->Name == "Panel" ? panels : wealth.Metal) += part.Capacity;
        }
    }
    // Converted last, because the order and the tool prices above still add panels.
    wealth.Wood = visit.CountOf("Wood") + panels * WoodPerPanel;
    return wealth;
}

class StationChaos : public testing::TestWithParam<uint64_t> {};
INSTANTIATE_TEST_SUITE_P(Seeds, StationChaos, testing::Values(3, 17));

TEST_P(StationChaos, NeverPaysTwiceNorLosesAnything) {
    constexpr Vector3 places[] = {{-9.4f, 0, 5.2f}, {9.7f, 0, 5.6f}, {0, 0, 3}};
    Random random(GetParam());
    Visit visit;
    visit.GiveCutter();
    visit.Give("Wood", 60);
    visit.Give("Panel", 4);
    visit.Give("Metal", 16);
    visit.Get<ISaveService>().ForceSave();
    const Wealth given = Count(visit);
    for (int step = 0; step < 120 && !testing::Test::HasFailure(); ++step) {
        // The upper end is exclusive, so actions run from 0 to 23 and the width of a branch is its
        // weight: 4 in 24 for a move, 1 in 24 for a scene load.
        const int action = random.Range(0, 24);
        if (action < 4) {
            visit.Hero().SetTo(places[random.Range(0, 3)]);
            visit.Play(random.Range(0.f, 0.4f));
        } else if (action < 7) {
            // Amounts run from -1 to 8, so empty and negative orders are tried too.
            Raise<CraftEvent::OnResourcesSwapApply>({random.Range(-1, 9), "CraftPlastic"});
        } else if (action < 10) {
            Raise<CraftEvent::OnClaimClick>({"CraftPlastic"});
        } else if (action < 12) {
            Raise<CraftEvent::OnTimerSkip>({"CraftPlastic"});
        } else if (action < 15) {
            visit.Hero().SetTo(places[1]);
            visit.Play(0.3);
            Raise<UpgradeToolEvents::OnProgress>();
        } else if (action < 17) {
            Raise<UpgradeToolEvents::OnClaimUpgrade>();
        } else if (action < 18) {
            Raise<UpgradeToolEvents::OnResultComplete>();
        } else if (action < 19) {
            Raise<UpgradeToolEvents::OnTimerSkip>();
        } else if (action < 22) {
            visit.Play(random.Range(0.f, 5.f));
        } else if (action == 22) {
            visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
            visit.Arrive();
        } else if (random.Range(0, 2) == 0) {
            visit.ComeBack(TimeSpan::FromSeconds(random.Range(1, 20)));
        } else {
            visit.BreakDown();
        }
        EXPECT_EQ(Count(visit), given) << "after step " << step << ", action " << action;
    }

    // Whatever was under way can be finished.
    visit.ComeBack(TimeSpan::FromSeconds(3600));
    visit.Play(0.3);
    Raise<CraftEvent::OnClaimClick>({"CraftPlastic"});
    Raise<UpgradeToolEvents::OnClaimUpgrade>();
    Raise<UpgradeToolEvents::OnResultComplete>();
    visit.Hero().SetTo(places[2]);
    visit.Play(0.3);
    for (const auto& station : FindAll<StateSwitcherStationView>()) {
        EXPECT_EQ(station->CurrentState(), StationPhase::Await) << station->Owner().Parent()->Name();
    }
    EXPECT_EQ(Count(visit), given);
    // Without this, a run in which each event was refused would pass, since the sums would never
    // move.
    EXPECT_GT(visit.Get<IToolProgressService>().Level(), 1) << "nothing much has happened";
}

}  // namespace
}  // namespace game
