/*
 * Plays the squad panel by pressing its elements, and holds what it shows against SquadService,
 * the purse and the units in the scene. Three tests follow fixed paths through equipping,
 * training, buying places and replacing a unit. The last one presses at random, and after each
 * step Check works out again what must be left of everything that was given. A press is followed
 * by Play, since the panel needs time before the next one.
 */
#include "engine/interface/Canvas.h"
#include "game/core/StateMachine.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/squad/SquadPanelUI.h"
#include "game/ui/squad/SquadUnitFullscreenCardView.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "support/Visit.h"

#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for pictures of the panel.

namespace game {
namespace {

// Read once, before the tests run. Null means no pictures: the visits are made without them, and
// Show does nothing.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

void Open(Visit& visit) {
    // The panel is asked for by message, so no button in the game has to be within reach. The
    // pause lets it come in before anything is pressed.
    visit.Get<IMessagingService>().Publish(AskSquadPanelOpen{});
    visit.Play(0.6);
}
void Show(Visit& visit, const std::string& name) {
    if (Pictures) visit.SavePicture(std::string(Pictures) + "/squad " + name + ".png");
}
// Places count from 0 here but from 1 in the names of the elements: Place4 on the screen is place
// 3. The result is empty when nobody stands there.
std::string UnitAt(Visit& visit, int place) {
    return visit.Get<SquadService>().GetAllSelectorData()[place].EquippedUnitId;
}

TEST(SquadPanel, TakesAUnitAlongAndTrainsIt) {
    Visit visit({.HasPictures = Pictures != nullptr});
    auto& squad = visit.Get<SquadService>();
    auto& screens = visit.Get<UISMController>();
    squad.AddCardToUnit("stellaria_1", 3);
    Open(visit);
    EXPECT_EQ(screens.CurrentState(), UIType::Squad);
    Show(visit, "with one card");

    // The second place is pressed, yet the unit goes to place 0, because the squad fills up from
    // the front.
    visit.Press("Place2/Empty");
    visit.Play(0.5);
    EXPECT_EQ(UnitAt(visit, 0), "stellaria_1") << "the first free place";
    visit.Press("stellaria_1");
    visit.Play(0.6);
    // Two texts are joined so that one check covers both: health is 90 now and 104 at the next
    // level. After the upgrade 104 is the current one.
    EXPECT_EQ(visit.TextOf("Health/Current") + " " + visit.TextOf("Health/Next"), "90 104");
    EXPECT_EQ(visit.TextOf("Power/Current") + " " + visit.TextOf("Power/Next"), "40 50");
    EXPECT_EQ(visit.TextOf("Gun/Current"), "10") << "the next level leaves it as it is";
    visit.Press("UnitInFull/Upgrade");
    visit.Play(0.5);
    EXPECT_EQ(squad.TryGetCardDataById("stellaria_1")->Level, 1) << "there are no Orbs to pay with";
    EXPECT_EQ(screens.CurrentState(), UIType::Squad) << "a price that she lacks leads her nowhere unasked";
    visit.Give("Orbs", 100);
    visit.Play(0.3);
    Show(visit, "unit");
    visit.Press("UnitInFull/Upgrade");
    visit.Play(1);
    // The step from level 1 to 2 costs 70 Orbs and one card: 100 - 70 = 30 Orbs, and 3 - 1 = 2
    // cards.
    EXPECT_EQ(visit.CountOf("Orbs"), 30);
    EXPECT_EQ(squad.TryGetCardDataById("stellaria_1")->CurrentCardAmount, 2);
    EXPECT_EQ(visit.TextOf("UnitInFull/Level") + " " + visit.TextOf("Health/Current"), "Level 2 104");
    // The same button takes a unit out again when it already stands in the squad, and the sheet
    // closes with it.
    visit.Press("UnitInFull/Equip");
    visit.Play(0.5);
    EXPECT_EQ(UnitAt(visit, 0), "");
    EXPECT_FALSE(visit.IsShown("UnitInFull/Sheet"));
    visit.Press("CloseSquad");
    visit.Play(0.5);
    EXPECT_EQ(screens.CurrentState(), UIType::InGame);

    // Strangers can be looked at, but they don't come along.
    Open(visit);
    visit.Press("kite_18");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Portrait/Locked"));
    EXPECT_EQ(visit.TextOf("Gun/Current") + " " + visit.TextOf("Gun/Next"), "43 46") << "what she would begin with";
    Show(visit, "stranger");
    // She has no card of this unit, so the press must change nothing. The squad is empty because
    // the first unit was taken out above.
    visit.Press("UnitInFull/Equip");
    visit.Play(0.3);
    EXPECT_TRUE(squad.IsSelectedSquadEmpty());
}

TEST(SquadPanel, SellsPlacesAndAsksWhomToReplace) {
    Visit visit({.Size = {1440, 1080}, .HasPictures = Pictures != nullptr});
    auto& squad = visit.Get<SquadService>();
    // Five units for the three places that are there from the start, so two are left waiting.
    for (const char* unit : {"stellaria_1", "pip_2", "moss_4", "gorilla_6", "vera_7"}) squad.AddCardToUnit(unit, 1);
    Open(visit);
    visit.Press("EquipBest");
    visit.Play(0.5);
    EXPECT_EQ(UnitAt(visit, 0) + " " + UnitAt(visit, 1), "gorilla_6 vera_7") << "the strongest first";
    EXPECT_FALSE(visit.IsShown("EquipBest/Dot/Mark"));
    Show(visit, "narrow");

    visit.Press("moss_4");
    visit.Play(0.5);
    // With all three places taken, Equip can't simply put the unit in. It asks whom to replace,
    // and the press on Place2 is the answer.
    visit.Press("UnitInFull/Equip");
    visit.Play(0.5);
    Show(visit, "replace");
    // Has to be read before the press, since moss_4 stands in this place afterwards.
    const std::string leaving = UnitAt(visit, 1);
    visit.Press("Place2/Card");
    visit.Play(0.5);
    EXPECT_EQ(UnitAt(visit, 1), "moss_4");
    ASSERT_NE(leaving, "");
    EXPECT_FALSE(squad.TryGetCardDataById(leaving)->IsEquipped);

    EXPECT_FALSE(visit.IsShown("Place4/Buy/Dot/Mark"));
    // 600 Gems cover the 500 for the fourth place, and units are waiting, so the mark comes on.
    // The fifth place isn't offered before the fourth is bought.
    visit.Give("Gems", 600);
    visit.Play(0.3);
    EXPECT_TRUE(visit.IsShown("Place4/Buy/Dot/Mark")) << "somebody waits for it";
    EXPECT_FALSE(visit.IsShown("Place5/Buy"));
    visit.Press(leaving);
    visit.Play(0.5);
    // This raises the question whom to replace once more. Buying a place answers it, and the
    // waiting unit moves straight into the new one.
    visit.Press("UnitInFull/Equip");
    visit.Play(0.5);
    visit.Press("Place4/Buy");
    visit.Play(0.5);
    EXPECT_EQ(visit.CountOf("Gems"), 100);
    EXPECT_EQ(UnitAt(visit, 3), leaving) << "nobody must make room any more";
    EXPECT_EQ(visit.TextOf("Place5/Buy/Price"), "1200");
    EXPECT_FALSE(visit.IsShown("Place5/Buy/Dot/Mark"));
    // 100 Gems are left of 600 and the place costs 1200, so this press must neither buy nor take
    // anything.
    visit.Press("Place5/Buy");
    visit.Play(0.5);
    EXPECT_EQ(visit.CountOf("Gems"), 100);
    EXPECT_FALSE(squad.GetAllSelectorData()[4].IsBought);
}

TEST(SquadPanel, AsksForNoRoomForWhoHasIt) {
    Visit visit;
    auto& squad = visit.Get<SquadService>();
    for (const char* unit : {"stellaria_1", "pip_2", "vera_7", "gorilla_6"}) squad.AddCardToUnit(unit, 1);
    // The three places are filled through the service before the panel opens, so it has no free
    // one to offer.
    for (const char* unit : {"stellaria_1", "pip_2", "vera_7"}) squad.EquipUnit(unit);
    Open(visit);
    // Equip raises the question for gorilla_6, then EquipBest gives it a place while the question
    // still stands. The question has to go with that, or the next tap on a card would be taken for
    // its answer.
    for (const char* button : {"gorilla_6", "UnitInFull/Equip", "EquipBest"}) {
        visit.Press(button);
        visit.Play(0.5);
    }
    ASSERT_TRUE(squad.TryGetCardDataById("gorilla_6")->IsEquipped);
    EXPECT_FALSE(visit.IsShown("Question"));
    visit.Press("Place2/Card");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("UnitInFull")) << "the tap was lost";
}

// ---- Whatever is pressed, in whatever order

/// What the player should have, from what she got and what she has made of it.
struct Accounts {
    // Only what was given is added up here. What she spent is worked out in Check, from the levels
    // and places she has by then.
    int Orbs = 0, Gems = 0;
    std::map<std::string, int> Cards;  // that she got
};

// Takes the price of each bought place and each level reached from what was given, and expects
// exactly the rest. A payment that was lost, or made twice, shows up as a difference.
void Check(Visit& visit, const Accounts& got) {
    const auto& squad = visit.Get<SquadService>();
    int orbs = got.Orbs, gems = got.Gems;
    // A multiset, because a unit standing in two places has to count twice and fail below. A plain
    // set would hide it.
    std::multiset<std::string> standing;
    for (const SelectedCardData& place : squad.GetAllSelectorData()) {
        // The places with ids 0 to 2 cost nothing, id 3 costs 500 and those after it 1200. With
        // 600 Gems given and the fourth place bought, 100 must remain.
        if (place.SelectorId >= 3 && place.IsBought) gems -= place.SelectorId == 3 ? 500 : 1200;
        EXPECT_EQ(place.IsEquipped, !place.EquippedUnitId.empty());
        EXPECT_TRUE(place.IsBought || !place.IsEquipped);
        if (place.IsEquipped) standing.insert(place.EquippedUnitId);
    }
    for (const UnitCardData* card : squad.GetAllCardData()) {
        SCOPED_TRACE(card->CardUnitId);
        const UnitSquadData& unit = *squad.TryGetUnitMainDataById(card->CardUnitId);
        const auto found = got.Cards.find(card->CardUnitId);
        int cards = found == got.Cards.end() ? 0 : found->second;
        EXPECT_EQ(card->IsUnlocked, cards > 0);
        // Each level below the present one was paid for once: a unit at level 3 has paid the steps
        // of 1 and 2, one at level 1 nothing.
        for (int level = 1; level < card->Level; ++level) {
            const UpgradeDataByLevel step = unit.UpgradeUnitSquadData->GetLevelUpgradeData(level);
            cards -= step.CardCount;
            orbs -= step.UpgradeCost.Capacity;
        }
        EXPECT_EQ(card->CurrentCardAmount, cards);
        // Ties the card to the places: an equipped unit stands in exactly one, any other in none.
        EXPECT_EQ(standing.count(card->CardUnitId), card->IsEquipped ? 1u : 0u);
    }
    std::multiset<std::string> inScene;
    for (const auto& unit : FindAll<SquadUnitCharacterController>()) {
        // Characters that the unit manager didn't set up are left out, as they belong to no place.
        if (unit->IsInitedFromUnitManager()) inScene.emplace(unit->UnitId());
    }
    EXPECT_EQ(inScene, standing);
    EXPECT_EQ(visit.CountOf("Orbs"), orbs);
    EXPECT_EQ(visit.CountOf("Gems"), gems);
}

TEST(SquadPanel, KeepsItsAccountsWhateverIsPressed) {
    Visit visit({.FramesPerSecond = 20});
    // A fixed seed makes the same walk every time, so a step that fails can be reached again.
    Random random(38);
    Accounts got;
    const auto pick = [&](const auto& from) -> decltype(auto) {
        // Relies on Range leaving out its upper bound, which would lie one past the end. The list
        // mustn't be empty.
        return from[static_cast<size_t>(random.Range(0, static_cast<int>(from.size())))];
    };
    // Stops at the first failure, so the step in the trace is the one that broke the accounts.
    for (int step = 0; step < 500 && !testing::Test::HasFailure(); ++step) {
        SCOPED_TRACE(step);
        // Fetched anew in each step, so that no reference is carried over a ComeBack.
        auto& squad = visit.Get<SquadService>();
        // From 0 to 99: below 12 gives cards, 12 to 17 Orbs, 18 to 20 Gems, 21 to 23 lets a unit
        // die and 24 comes back. The other 75 open the panel, or press in it when it is open.
        const int what = random.Range(0, 100);
        if (what < 12) {
            const std::string unit = pick(squad.GetAllUnitData())->Id;
            const int count = random.Range(1, 5);
            squad.AddCardToUnit(unit, count);
            got.Cards[unit] += count;
        } else if (what < 18) {
            const int count = random.Range(1, 200);
            visit.Give("Orbs", count);
            got.Orbs += count;
        } else if (what < 21) {
            const int count = random.Range(1, 400);
            visit.Give("Gems", count);
            got.Gems += count;
        } else if (what < 24) {
            const std::string unit = pick(squad.GetAllSelectorData()).EquippedUnitId;
            if (!unit.empty()) squad.SaveUnitDeathDate(unit);
        } else if (what < 25) {
            visit.ComeBack();
        } else if (!squad.SquadPanelUI->IsOpen()) {
            visit.Get<IMessagingService>().Publish(AskSquadPanelOpen{});
        } else {
            const auto buttons = squad.SquadPanelUI->Owner().GetAllBelow<BaseButton>();
            const RectTransform& button = *RectOf(*pick(buttons));
            const std::array<Vector3, 4> corners = button.WorldCorners();
            // Corners 0 and 2 lie opposite each other, so their mean is the middle of the button.
            // The touch goes to that point on the screen, and whatever lies on top there gets it.
            const Vector2 place = ToScreen(button.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
            TestHand thumb = visit.Hand();
            thumb.Press(place);
            visit.Play(0.05);
            thumb.Release(place);
        }
        // The pause is often shorter than the half second that the other tests allow, so presses
        // also fall into movements that aren't finished.
        visit.Play(random.Range(0.05f, 0.5f));
        Check(visit, got);
    }
    int levels = 0;
    // Makes sure that the walk got somewhere, for accounts of nothing would always be right. A
    // unit at level 3 adds 2, and one below level 1 adds 0 instead of taking something away.
    for (const UnitCardData* card : visit.Get<SquadService>().GetAllCardData()) levels += std::max(0, card->Level - 1);
    EXPECT_GT(levels, 2);
    EXPECT_TRUE(visit.Get<SquadService>().GetAllSelectorData()[3].IsBought);
}

}  // namespace
}  // namespace game
