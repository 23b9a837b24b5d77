/*
 * Plays the rescue of a squad unit as a player meets it: the hero comes near, the action button
 * appears and is pressed, the words are spoken, and then the unit's card counts. A Visit drives
 * each test by moving the hero and letting time pass, and ComeBack leaves the game and returns to
 * see what was kept. SquadService is asked for the stored result and InScene for the unit standing
 * in the world.
 */
#include "engine/interface/Canvas.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/localization/LocalizationService.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

// Gives the first unit controller with this id, or an empty Ref if there is none, so a test can
// use it as a yes or no.
Ref<SquadUnitCharacterController> InScene(std::string_view id) {
    for (const auto& unit : FindAll<SquadUnitCharacterController>()) {
        if (unit->UnitId() == id) return unit;
    }
    return {};
}

TEST(Rescue, StellaWaitsUntilSheWasHeardOutAndOnlyOnce) {
    Visit visit({.FramesPerSecond = 30});
    const auto comeNear = [&] {
        visit.Hero().SetTo({43.2f, 0, -12});
        return visit.PlayUntil([&] { return visit.IsShown("Interactive/Action"); }, 3);
    };
    EXPECT_TRUE(visit.IsShown("HelpBubble"));
    Localization::Instance()->SetLanguages(Language::Russian);
    EXPECT_EQ(visit.TextOf("HelpBubble/Name"), "Незнакомый голос") << "she hasn't told her name";
    Localization::Instance()->SetLanguages(Language::English);
    ASSERT_TRUE(comeNear());
    Localization::Instance()->SetLanguages(Language::Russian);
    EXPECT_EQ(visit.TextOf("Interactive/Action/Text"), "СПАСТИ");
    Localization::Instance()->SetLanguages(Language::English);
    visit.Press("Interactive/Action");
    visit.Play(2);
    visit.ComeBack();  // in the middle of her words
    // Leaving before the words end must count for nothing, so the same rescue is offered again
    // below.
    EXPECT_FALSE(visit.Get<SquadService>().IsUnitActivatedManually("stellaria_1"));
    ASSERT_TRUE(comeNear());
    visit.Press("Interactive/Action");
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Get<SquadService>().IsUnitActivatedManually("stellaria_1"); }, 40));
    EXPECT_EQ(visit.Get<SquadService>().TryGetCardDataById("stellaria_1")->CurrentCardAmount, 1);
    EXPECT_TRUE(visit.Get<SquadService>().IsSelectedSquadEmpty()) << "the player is to take her along by herself";
    EXPECT_TRUE(InScene("stellaria_1"));
    visit.ComeBack();
    // A rescued unit that nobody equipped doesn't stand in the scene after a return, and its place
    // offers no button again.
    EXPECT_FALSE(InScene("stellaria_1"));
    EXPECT_FALSE(comeNear());
}

TEST(Rescue, HasItsWholeButtonOnUprightScreens) {
    constexpr Vector2Int Upright{1080, 1920};
    Visit visit({.Size = Upright, .FramesPerSecond = 30});
    // The hero stands at x 40.5, then at 47.5. The first corner is held against the left edge of
    // the screen and the third against the right one at 1080.
    for (const float aside : {-3.5f, 3.5f}) {
        visit.Hero().SetTo({44 + aside, 0, -9});
        visit.Play(2);
        const std::array<Vector3, 4> corners = visit.Element("Interactive")->WorldCorners();
        EXPECT_GE(ToScreen(Camera::Main(), corners[0]).X, 0) << aside;
        EXPECT_LE(ToScreen(Camera::Main(), corners[2]).X, Upright.X) << aside;
    }
}

TEST(Rescue, CanTakeTheUnitAlongAtOnceAndNeedsNoWordsTwice) {
    Visit visit({.FramesPerSecond = 30});
    auto& squad = visit.Get<SquadService>();
    squad.SetFeatureUnlocked();
    std::vector<std::string> cards;
    squad.OnAskReceiveVisualize.Add(
        Bind([&](const Ref<SceneObject>&, int count, const Ptr<Sprite>&) { cards.push_back(std::to_string(count)); }));
    const auto free = [&](const std::string& unit, double atMost) {
        // The unit's id is spliced in between two raw strings. With a radius of 30 the trigger
        // reaches the hero where he is, so he needn't be moved.
        const auto place = Build(R"({ "id": "place", "position": [0, 0, -4], "components": [
            { "type": "NPCUnitIngameSummonController", "UnitData": "@Units/)" +
                                 unit + R"(", "PlayerTrigger": "#zone",
              "ResqueDialogueData": "@Dialogues/Lines/line_stella_joins", "AutoEquipOnRescue": true,
              "ButtonText": { "LocalizationObject": "@Texts/squad.rescue" } }],
            "children": [{ "id": "zone", "layer": "Trigger", "components": [
                { "type": "SphereCollider", "IsTrigger": true, "Radius": 30 }, { "type": "PlayerInteractionTrigger" }] }] })");
        EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Interactive/Action"); }, 3));
        visit.Press("Interactive/Action");
        EXPECT_TRUE(visit.PlayUntil([&] { return squad.TryGetCardDataById(unit)->IsEquipped; }, atMost)) << unit;
        EXPECT_TRUE(InScene(unit)->IsUserCalled());
    };
    free("pip_2", 15);
    // A limit of 0.1 leaves no room for the dialogue, for which the first rescue had up to 15, so
    // this passes only if words already heard are skipped.
    free("moss_4", 0.1);  // the game was left just when the same words had ended
    EXPECT_EQ(cards, (std::vector<std::string>{"1", "1"})) << "cards fly to the squad's button";
}

}  // namespace
}  // namespace game
