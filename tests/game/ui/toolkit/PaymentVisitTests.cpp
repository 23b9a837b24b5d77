#include "game/economy/resources/IResourcesService.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "support/Visit.h"

namespace game {
namespace {

/// In the real game: 12 panels burst out of their station and are counted when they land, and a window that came up
/// meanwhile is closed by thumb.
TEST(PaymentVisit, CountsWhatFliesInAndClosesTheWindow) {
    Visit visit;
    visit.Give("Panel", 3);
    const auto panel = Assets::Load<ResourceData>("Resources/Panel");
    auto& store = visit.Get<IResourcesService>();
    const auto shown = [&] { return visit.Element("Panel/Number")->Owner().Get<Label>()->Text(); };
    store.AddResourceSilent(panel, 12);
    const auto tell = [&] {
        visit.Get<IResourceCounterRefreshService>().RefreshCounter(panel, visit.CountOf("Panel"));
    };
    visit.Get<IConvertedPickupMotionPlayer>().Play(panel, Vector3{-2, 1, -6}, ResourceCounterType::Resource, 12,
                                                   Bind(tell));
    visit.Play(0.4);
    EXPECT_EQ(shown(), "3");
    visit.Get<INoInternetConnectionCanvas>().Show();
    visit.Play(1.5);
    EXPECT_EQ(shown(), "15");
    visit.Press("NoInternet/close");
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("NoInternet"));
}

}  // namespace
}  // namespace game
