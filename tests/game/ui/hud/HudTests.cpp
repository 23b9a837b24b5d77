#include "engine/events/EventHolder.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/text/Label.h"
#include "game/core/UIEvents.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/ui/hud/InGameUIController.h"
#include "support/Visit.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace game {
namespace {

std::string TextOf(Visit& visit, std::string_view counter) {
    if (!visit.IsShown(counter)) return "hidden";
    return visit.Element(std::string(counter) + "/Number")->Owner().Get<Label>()->Text();
}

TEST(Hud, CountsWhatThePlayerOwns) {
    Visit visit;
    auto& store = visit.Get<IResourcesService>();
    visit.Give("Coins", 12500);
    EXPECT_EQ(TextOf(visit, "Coins"), "12.5k");
    EXPECT_EQ(TextOf(visit, "Gems"), "0");
    EXPECT_EQ(TextOf(visit, "Wood"), "hidden");

    visit.Give("Wood", 30);
    EXPECT_EQ(TextOf(visit, "Wood"), "30");
    const auto wood = visit.Get<IResourceDataRepository>().GetResource(1);
    store.AddResourceSilent(wood, 5);
    EXPECT_EQ(TextOf(visit, "Wood"), "30") << "the icons are still on their way";
    store.TriggerResourceRefreshAll();
    EXPECT_EQ(TextOf(visit, "Wood"), "35");
    store.RemoveResource(1, 35);
    EXPECT_EQ(TextOf(visit, "Wood"), "hidden");
}

TEST(Hud, DrawsTheJoystickUnderTheFinger) {
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2560, 1440}}) {
        Visit visit({.Size = size});
        TestHand hand = visit.Hand();
        const Vector2 place{500, 400};
        const float radius = 0.14f * static_cast<float>(size.Y);
        const auto placeOf = [&](const char* part) { return visit.Element(part)->ScreenPoint(); };
        EXPECT_FALSE(visit.IsShown("Ring"));

        hand.Press(place), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Ring"), place), 0.5f);
        hand.Move(place + Vector2{0, radius / 2}), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Knob"), place + Vector2{0, radius / 2}), 0.5f);
        hand.Move(place + Vector2{radius * 3, 0}), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Knob"), place + Vector2{radius, 0}), 0.5f);
        hand.Release(place), visit.Play(0.5);
        EXPECT_FALSE(visit.IsShown("Ring"));

        hand.Press(place), visit.Play(0.5);
        EventHolder<UIEvents::OnJoysticHide>::CallEvent({});  // a window opens while the finger is down
        visit.Play(0.5);
        EXPECT_FALSE(visit.IsShown("Ring"));

        hand.Release(place), visit.Play(0.5);
        hand.Press(place), visit.Play(0.5);
        const auto display = Find<InGameUIController>();
        display->Deactivate();
        EventHolder<UIEvents::OnJoysticHide>::CallEvent({});
        display->Activate();
        visit.Play(0.5);
        EXPECT_FALSE(visit.IsShown("Ring")) << "after the window";
    }
}

/// Set CINDERHOLD_PICTURES to a folder to look at the heads-up display there.
TEST(HudPictures, OnEveryScreen) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2560, 1080}}) {
        Visit visit({.Size = size, .HasPictures = true});
        int count = 7;
        for (const auto& resource : visit.Get<IResourceDataRepository>().Resources()) {
            visit.Give(resource->Name, count = count * 3 % 20011);
        }
        TestHand hand = visit.Hand();
        hand.Press({420, 300}), visit.Play(0.5);
        hand.Move({500, 380}), visit.Play(0.5);
        visit.SavePicture(std::filesystem::path(folder) / ("hud" + std::to_string(size.X) + ".png"));
    }
}

}  // namespace
}  // namespace game
