/*
 * Plays calls the way they unfold on screen, from the opening box to the last card. A call starts
 * either at a beacon built beside the hero or straight through the controller that opens boxes.
 * Both ways lead to the tap hint, and from there the tests press on in small steps of played time.
 * What the screen shows is then compared with the cards that the squad service has counted.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/gacha/SquadGachaController.h"
#include "game/ui/states/UISMController.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

// Calls as players make them: at the beacon, with everything that they see.

namespace game {
namespace {

class Calls : public testing::Test {
protected:
    // The beacon stands two units along Z from her and at height 0, since just X and Z go into the
    // text. The caller names what to wait for because the panel comes without its button once the
    // gift has been taken.
    void GoToBeacon(const char* until = "InformPanel/Action") {
        const Vector3 place = Player.Hero().Owner().Transform().Position() + Vector3{0, 0, 2};
        Build(Format(R"({{"prefab": "@Gameplay/CallBeacon", "position": [{0}, 0, {1}]}})", place.X, place.Z));
        ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown(until); }, 3));
    }
    void Call() {
        GoToBeacon();
        Player.Press("InformPanel/Action");
        ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("TapHint"); }, 2));
    }
    /// The button with which she pays for another card comes up right below her thumb.
    void TapThrough(const char* calls, const char* button) {
        const auto box = Assets::Load<BoxData>(calls);
        Player.Get<SquadGachaController>().OpenChest(std::vector<Ptr<const BoxData>>(3, box), {});
        ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("TapHint"); }, 2));
        Vector2 thumb = Player.PlaceOf("Tap");
        int shown = 0;
        // A tap takes 0.26 seconds, so 200 of them end the loop after about 52 seconds, plus one
        // second per card shown.
        for (int taps = 0; shown < 3 && taps < 200; ++taps) {
            Player.Hand().Press(thumb);
            Player.Play(0.06);
            Player.Hand().Release(thumb);
            Player.Play(0.2);
            if (!Player.IsShown("Cards/Continue")) continue;
            Player.Play(1);
            EXPECT_TRUE(Player.IsShown(button)) << "it is still to be had";
            // From here on the taps fall where the paying button will appear, so the next card
            // brings it up under a thumb that is already moving. Those taps must not buy: a second
            // later the button still has to be there.
            thumb = Player.PlaceOf(button);
            // The third card stays open, so the deliberate press after the loop finds the button.
            if (++shown < 3) Player.Press("Cards/Continue");
        }
        EXPECT_EQ(shown, 3);
        Player.Press(button);
        Player.Play(1);
        EXPECT_FALSE(Player.IsShown(button)) << "now she means it";
    }
    const UnitCardData& Echo() { return *Player.Get<SquadService>().TryGetCardDataById("echo_8"); }
    UIType Screen() { return Player.Get<UISMController>().CurrentState(); }

    Visit Player;
};

TEST_F(Calls, BringEchoWhoRunsBesideTheHeroFromThenOn) {
    Call();
    Player.Press("Tap");
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Cards/Main"); }, 7)) << "nothing waits for long";
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Cards/Continue"); }, 2));
    EXPECT_FALSE(Player.IsShown("Cards/Bonus")) << "a gift has none";
    Player.Hand().PressKey(SDLK_ESCAPE);
    Player.Play(0.5);
    EXPECT_EQ(Screen(), UIType::InGame);
    EXPECT_EQ(Echo().CurrentCardAmount, 3);
    EXPECT_TRUE(Echo().IsEquipped);
}

TEST_F(Calls, GiveNothingAgainToWhomTheyWereInterruptedFor) {
    Call();
    // Broken off before a single tap, so the three cards can't depend on the reveal being watched.
    Player.BreakDown();
    EXPECT_EQ(Screen(), UIType::InGame);
    EXPECT_EQ(Echo().CurrentCardAmount, 3) << "saved before the screen went dark";
    GoToBeacon("InformPanel/Panel");
    EXPECT_FALSE(Player.IsShown("InformPanel/Action")) << "nor a button that does nothing";
}

TEST_F(Calls, SellNoCardsToWhoTapsThroughThem) {
    Player.Give("Gems", 5000);
    TapThrough("Gacha/Boxes/PremiumBox", "Cards/Bonus/Gems");
}
TEST_F(Calls, ShowNoVideoToWhoTapsThroughThem) { TapThrough("Gacha/Boxes/BasicBox", "Cards/Bonus/Video"); }

TEST_F(Calls, TenInARowAreShownOnceEachAndQuickly) {
    const auto box = Assets::Load<BoxData>("Gacha/Boxes/BasicBox");
    Player.Get<SquadGachaController>().OpenChest(std::vector<Ptr<const BoxData>>(10, box), {});
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("TapHint"); }, 2));
    const float begin = Clock::UnscaledTime();
    int shown = 0;
    // The limit is one above ten: a card shown twice is counted and fails the check below.
    while (!Player.IsShown("OneMore/Content") && shown < 11) {
        Player.Play(0.25);  // as quick as fingers are
        if (Player.IsShown("Dark")) continue;
        if (!Player.IsShown("Cards/Content")) {
            Player.Press("Tap");
        } else if (Player.IsShown("Cards/Continue")) {
            Player.Press("Cards/Continue");
            Player.Play(0.2);
            ++shown;
        }
    }
    EXPECT_EQ(shown, 10);
    EXPECT_EQ(Player.TextOf("OneMore/Content/Title"), "10 more calls?") << "that is what the button sells";
    // Four seconds a card, on the clock that a changed time scale doesn't touch.
    EXPECT_LT(Clock::UnscaledTime() - begin, 40);
}

}  // namespace
}  // namespace game
