/*
 * Checks where the marks for things in the world are put on the screen, first as bare geometry and
 * then in a played visit. The visit tests give the plate service a key and a transform, let some
 * time play so that views can appear or finish hiding, and then count the views or measure one
 * against its expected place. The key ties the calls together: a later call with the same key
 * changes, suppresses or hides the plate that an earlier one asked for.
 */
#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/interaction/plates/InteractionPlateView.h"
#include "game/interaction/plates/PlatePlacement.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/ui/states/QuietMoment.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

constexpr Vector2 Screen{1920, 1080};

TEST(Plates, MarkersStandWhereTheWayOutCrossesTheEdge) {
    struct Case {
        const char* What;
        Vector3 Seen;
        std::optional<Vector2> Place;
        Vector2 Direction;
    };
    // Places count from the middle of the screen and stop 90 short of its sides: 1920 / 2 - 90 =
    // 870 across and 1080 / 2 - 90 = 450 up. A negative depth lies behind the camera, where left
    // and right change places, so 0.9 leads to the left edge. Straight behind has no side of its
    // own and goes to the top.
    const Case cases[] = {
        {"in view", {0.5f, 0.9f, 5}, std::nullopt, {}},
        {"to the right", {1.5f, 0.5f, 5}, Vector2{870, 0}, {1, 0}},
        {"far above", {0.5f, 4, 5}, Vector2{0, 450}, {0, 1}},
        {"behind, mirrored", {0.9f, 0.5f, -5}, Vector2{-870, 0}, {-1, 0}},
        {"exactly behind", {0.5f, 0.5f, -5}, Vector2{0, 450}, {0, 1}},
    };
    for (const Case& each : cases) {
        const auto place = PlaceAtEdge(each.Seen, Screen, {}, 0);
        ASSERT_EQ(place.has_value(), each.Place.has_value()) << each.What;
        if (!place) continue;
        EXPECT_LT(Distance(place->Position, *each.Place), 0.1f) << each.What;
        EXPECT_LT(Distance(place->Direction, each.Direction), 0.001f) << each.What;
    }
    // The last argument shifts the mark along the edge: 0 becomes 28 here, while the 500 below is
    // stopped at 450.
    EXPECT_EQ(PlaceAtEdge({1.5f, 0.5f, 5}, Screen, {}, 28)->Position.Y, 28);
    EXPECT_EQ(PlaceAtEdge({2, 2, 5}, Screen, {}, 500)->Position.Y, 450) << "never past the corner";
}

TEST(Plates, PointAtNoEnemyWhoIsSeenAndCoverNone) {
    Visit visit;
    visit.Hero().SetTo({0, 0, -6});
    visit.Play(0.5);
    auto& plates = visit.Get<IInteractionPlateService>();
    Vector3 edge = visit.Hero().GetPosition();
    while (Camera::Main()->WorldToViewport(edge).Y < 0.97f) edge.Z += 0.1f;  // his feet are in the picture
    // The first enemy stands on the point found above, the second 4 beyond it and out of the
    // picture. The second is due a mark, but it would cover the first, so none is shown until the
    // first is hidden.
    for (const float behind : {0.f, 4.f}) {
        const Ref<SceneObject> enemy = CreateObject("enemy");
        enemy->Transform().SetPosition(edge + Vector3{0, 0, behind});
        plates.ShowOrUpdateOffScreenEnemy(behind > 0 ? "second" : "first", enemy->Transform(), nullptr, false);
    }
    visit.Play(0.5);
    EXPECT_TRUE(FindAll<InteractionPlateView>().empty());
    plates.Hide("first");
    visit.Play(0.5);
    EXPECT_EQ(FindAll<InteractionPlateView>().size(), 1u);
}

TEST(Plates, MarkNothingBeyondTheEdgeWhileSheIsShownAPlace) {
    Visit visit;
    visit.Get<RaidSessionController>().LoadRaid(visit.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b2_5"));
    visit.Arrive();
    ASSERT_TRUE(visit.PlayUntil([] { return QuietMoment::IsShownSomething(); }, 3));
    visit.Play(0.3);
    bool isMarked = false;
    visit.PlayUntil(
        [&] {
            // Asks first whether the moment is over, so that a mark which returns together with
            // its end isn't counted.
            if (!QuietMoment::IsShownSomething()) return true;
            isMarked |= visit.IsShown("EnemyPlate") || visit.IsShown("ChestPointer/Pointer/Plate");
            return false;
        },
        20);
    EXPECT_FALSE(isMarked);
}

TEST(Plates, FloatOverTheirThingsWhileSheRuns) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    visit.Hero().SetTo({0, 0, -6});  // away from things with plates of their own
    visit.Play(0.5);
    auto& plates = visit.Get<IInteractionPlateService>();
    const auto mark = [](std::string name, Vector3 place) {
        const Ref<SceneObject> object = CreateObject(std::move(name));
        object->Transform().SetPosition(place);
        return Ref<Transform>(object->Transform());
    };
    const auto wood = Assets::Load<ResourceData>("Resources/Wood");
    const Vector3 hero = visit.Hero().GetPosition();
    const Ref<Transform> near = mark("near", hero + Vector3{2, 0, 1});
    plates.ShowOrUpdatePrice("cheap", near, 12, wood->Icon, true);
    plates.ShowOrUpdatePrice("dear", mark("left", hero + Vector3{-3, 0, 1}), 340, wood->Icon, false);
    plates.ShowOrUpdateIcon("icon", mark("top", hero + Vector3{0, 0, 3}), wood->Icon);
    plates.ShowOrUpdateOffScreenEnemy("enemy", mark("behind", hero + Vector3{-6, 0, -40}), wood->Icon, true);
    visit.Play(0.5);
    if (folder) visit.SavePicture(std::string(folder) + "/plates.png");

    const auto shown = [] { return FindAll<InteractionPlateView>(); };
    EXPECT_EQ(shown().size(), 4);
    plates.SetSuppressed("dear", true);
    visit.Play(0.05);
    // Comes while the plate is still hiding. The new price and transform must neither bring it
    // back nor stop the hiding halfway.
    plates.ShowOrUpdatePrice("dear", near, 341, wood->Icon, false);
    visit.Play(0.5);
    EXPECT_EQ(shown().size(), 3) << "it stays away, and its hiding comes to an end";
    plates.Hide("icon");
    plates.Hide("enemy");
    plates.SetSuppressed("dear", false);
    plates.Hide("dear");
    visit.Play(0.5);
    ASSERT_EQ(shown().size(), 1);

    const auto& plate = static_cast<RectTransform&>(shown().front()->Owner().Transform());
    float farthest = 0;
    visit.PlayUntil(
        [&] {
            const Vector3 seen = Camera::Main()->WorldToViewport(near->Position() + Vector3{0, 2.2f, 0});
            // Measures before near moves on, so the plate has had time to follow the previous step
            // of 0.05. The largest gap of the whole run is kept, and returning false lets the run
            // last its full 0.3 seconds.
            farthest = std::max(farthest, Distance(plate.AnchoredPosition(), *PlaceOnScreen(seen, Screen, 0.1f)));
            near->SetPosition(near->Position() + Vector3{0.05f, 0, 0});
            return false;
        },
        0.3);
    EXPECT_LT(farthest, 0.5f) << "it lags behind";
}

}  // namespace
}  // namespace game
