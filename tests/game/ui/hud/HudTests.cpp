/*
 * Plays the game through a Visit and checks what the heads-up display shows: counters, black
 * screen, joystick, quest, cutter badge and the room they need together. A test changes something
 * through a service, an event or a press, lets time pass with Play() and then reads elements by
 * their paths. Where a check follows without Play(), the display has to react within the call
 * itself. Counters have two sources, the store's true count and the icons reported to
 * IResourceCounterRefreshService, and several tests let these two disagree.
 */
#include "engine/drawing/HighlightEffect.h"
#include "engine/interface/Canvas.h"
#include "game/config/GameConfig.h"
#include "game/core/InputEvents.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/shop/IAPProductSO.h"
#include "game/shop/ITimedResourcePurchasesContext.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/StationTaskObjects.h"
#include "game/ui/UIEvents.h"
#include "game/ui/hud/InGameUIController.h"
#include "game/ui/hud/ResourceCounter.h"
#include "game/ui/hud/ToolVisualizerInGameView.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"
#include "support/Meet.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <cstdlib>
#include <random>

namespace game {
namespace {

// Gives "hidden" in place of a number, so that one comparison tells a counter that is away from
// one that shows zero.
std::string TextOf(Visit& visit, std::string_view counter) {
    if (!visit.IsShown(counter)) return "hidden";
    return visit.TextOf(std::string(counter) + "/Number");
}

TEST(Hud, CountsWhatThePlayerOwns) {
    Visit visit;
    auto& store = visit.Get<IResourcesService>();
    visit.Give("Coins", 12500);
    visit.Play(0.05);
    // The gift is in the store at once, but the text needs time: after 0.05 seconds it must still
    // differ from the final value, after 0.55 it must have arrived.
    EXPECT_NE(TextOf(visit, "Coins"), "12.5k") << "it rolls";
    visit.Play(0.5);
    EXPECT_EQ(TextOf(visit, "Coins"), "12.5k");
    // At zero, money and materials differ: Gems stay in sight with "0", while Wood has no counter
    // until she owns some.
    EXPECT_EQ(TextOf(visit, "Gems"), "0");
    EXPECT_EQ(TextOf(visit, "Wood"), "hidden");

    visit.Give("Wood", 30);
    visit.Play(0.1);
    EXPECT_EQ(TextOf(visit, "Wood"), "30");
    const auto wood = visit.Get<IResourceDataRepository>().GetResource(1);
    auto& landing = visit.Get<IResourceCounterRefreshService>();
    // A silent gift changes the store only, here from 30 to 35. The counter may follow only as
    // NotifyPickedUp reports the icons that land.
    store.AddResourceSilent(wood, 5);
    EXPECT_EQ(TextOf(visit, "Wood"), "30") << "the icons are still on their way";
    landing.NotifyPickedUp(wood, 1, 31);
    EXPECT_EQ(TextOf(visit, "Wood"), "31");
    // The store goes from 35 to 2 while four icons are still in the air. The counter must take the
    // store's 2; subtracting 33 from the 31 it shows would give -2.
    store.RemoveResource(1, 33);
    EXPECT_EQ(TextOf(visit, "Wood"), "2");
    // The last icons still bring the 35 that was right when they set out. Taking that number, or
    // adding 4 to the 2, would show wood that is already spent.
    landing.NotifyPickedUp(wood, 4, 35);
    EXPECT_EQ(TextOf(visit, "Wood"), "2") << "the rest was spent while it flew";
    store.RemoveResource(1, 2);
    visit.Play(0.1);
    EXPECT_EQ(TextOf(visit, "Wood"), "hidden");

    visit.Give("Wood", 1);
    visit.Play(0.1);
    std::string wanted;
    // The handler writes into a local string by reference, so it may run only while this test
    // does.
    const auto hear = Bind([&](const SearchResourceMessage& message) { wanted = message.Resource->Name; });
    visit.Get<IMessagingService>().Subscribe<SearchResourceMessage>(hear, SubscriptionType::Disposable);
    visit.Press("Materials/Wood");
    EXPECT_EQ(wanted, "Wood");
}

TEST(Hud, SwellsCountersInWindowsToo) {
    Visit visit;
    visit.Get<UISMController>().OpenShop();
    visit.Play(1);
    visit.Give("Coins", 500);
    const Ref<RectTransform> coins = visit.Element("ShopWindow/Money/Coins");
    // Watches the scale on every step for up to two seconds, so the test needn't know at which
    // moment the counter is largest.
    EXPECT_TRUE(visit.PlayUntil([&] { return coins->LocalScale().X > 1.03f; }, 2));
}

TEST(Hud, LetsNoLateIconBringBackWhatWasSpent) {
    Visit visit;
    auto& store = visit.Get<IResourcesService>();
    auto& landing = visit.Get<IResourceCounterRefreshService>();
    for (const std::string money : {"Coins", "Gems"}) {
        const auto resource = visit.Resource(money);
        // The store holds 50 + 2 - 45 = 7 when the first icon lands and claims 51. After 3 more it
        // holds 10, and the second icon claims 7. Both claims are out of date, one too high and
        // one too low, so neither may reach the text.
        visit.Give(money, 50);
        store.AddResourceSilent(resource, 2);
        store.RemoveResource(resource, 45);
        landing.NotifyPickedUp(resource, 1, 51);
        visit.Play(1);
        EXPECT_EQ(TextOf(visit, money), "7");
        visit.Give(money, 3);
        landing.NotifyPickedUp(resource, 1, 7);
        visit.Play(1);
        EXPECT_EQ(TextOf(visit, money), "10") << "others were gained while it flew";
    }
}

/// The names in the column from top to bottom.
std::vector<std::string> Column(Visit& visit) {
    std::vector<std::string> names;
    for (const Ref<SceneObject>& counter : visit.Element("Materials")->Owner().Children()) {
        // The arrow counts as an entry, so a folded column has six names: five materials and
        // "Arrow". "Landing" is a child too, but no counter.
        if (counter->IsActive() && counter->Name() != "Landing") names.push_back(counter->Name());
    }
    return names;
}

TEST(Hud, FoldsTheColumnBelowTheLatestFive) {
    Visit visit;
    const std::vector<std::string> kinds{"Wood", "Scrap", "Panel", "Metal", "Lens", "Rime", "Nanochip", "Fuel", "Orbs"};
    // The short wait after each gift gives them an order in time, which decides who stays when the
    // column folds. Fuel and Orbs come last and yet are not expected in the column, so seven kinds
    // compete for five places.
    for (const std::string& kind : kinds) visit.Give(kind, 2), visit.Play(0.05);
    EXPECT_EQ(Column(visit), (std::vector<std::string>{"Nanochip", "Rime", "Lens", "Metal", "Panel", "Arrow"}));
    int searches = 0;
    const auto hear = Bind([&](const SearchResourceMessage&) { ++searches; });
    visit.Get<IMessagingService>().Subscribe<SearchResourceMessage>(hear, SubscriptionType::Disposable);
    // The place is kept from before the press, because the arrow moves away as the column unfolds.
    // Later taps hit whatever lies there by then.
    const Vector2 arrow = visit.PlaceOf("Arrow");
    visit.Press("Arrow");
    visit.Play(0.05);
    // Six entries were there before, and 0.05 seconds later there is just one more. All seven
    // materials and the arrow would be eight.
    EXPECT_EQ(Column(visit).size(), 7) << "one after the other";
    const auto tap = [&] {
        visit.Hand().Press(arrow);
        visit.Play(0.05);
        visit.Hand().Release(arrow);
        visit.Play(0.05);
    };
    visit.Play(0.1);
    // This tap comes about 0.15 seconds after the press on the arrow, as the second half of a
    // hasty double tap would. It must not count as a wish to search for the material that has slid
    // under the finger.
    tap();
    EXPECT_EQ(searches, 0) << "she only wanted to see more";
    visit.Play(0.5);
    // Half a second later the same tap at the same place is meant for the counter and has to send
    // the message.
    tap();
    EXPECT_EQ(searches, 1);
    visit.Play(0.3);
    EXPECT_EQ(Column(visit).size(), 8);
    visit.Play(3.5);
    EXPECT_EQ(Column(visit).size(), 6) << "folded by itself";

    // Both were given 2, so this takes them to zero and leaves five kinds. Five fit without
    // folding: the arrow goes, and Scrap and Wood move up from the folded part.
    visit.Get<IResourcesService>().RemoveResource(visit.Resource("Lens"), 2);
    visit.Get<IResourcesService>().RemoveResource(visit.Resource("Rime"), 2);
    visit.Play(0.1);
    EXPECT_EQ(Column(visit), (std::vector<std::string>{"Nanochip", "Metal", "Panel", "Scrap", "Wood"}));

    for (const char* kind : {"Lens", "Rime"}) visit.Give(kind, 2);
    visit.ComeBack();
    // No landing is ever reported for this one. The column has to find it in the store by the time
    // the settings window has been opened and closed again, and has to put it first although seven
    // other materials are owned.
    visit.Get<IResourcesService>().AddResourceSilent(visit.Resource("Bio Core"), 1);  // as in a raid
    visit.Press("SettingsButton");
    visit.Play(0.5);
    visit.Press("Settings/Window/Exit");
    visit.Play(0.5);
    EXPECT_EQ(Column(visit).front(), "Bio Core") << "she pays her turrets with it";
}

// Makes 150 random changes to the store, the display and the column, and now and then lets
// everything settle to compare the counters with the store. It returns nothing because the ASSERT
// macros of GoogleTest leave the function with a plain return.
void SpendAndGainWildly(unsigned seed) {
    Visit visit;
    // The standard fixes the sequence of this generator, so the same seed repeats the same rounds,
    // and a failure can be played again.
    std::minstd_rand dice(seed);
    // Gives 0 to sides - 1. So roll(7) fits the seven kinds as an index, and the seven branches of
    // the switch as well.
    const auto roll = [&](int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); };
    auto& store = visit.Get<IResourcesService>();
    auto& landing = visit.Get<IResourceCounterRefreshService>();
    const auto display = Find<InGameUIController>();
    std::vector<Ptr<ResourceData>> flying;
    const std::vector<std::string> kinds{"Wood", "Scrap", "Panel", "Metal", "Lens", "Rime", "Nanochip"};
    for (int round = 0; round < 150; ++round) {
        const auto resource = visit.Resource(kinds[static_cast<size_t>(roll(7))]);
        switch (roll(7)) {
            case 0:
                store.AddResource(resource, 1 + roll(9));
                break;
            case 1:
                // Remembers the icon, for the store has grown by one that the display hasn't been
                // told about. It is reported below, often after other gains and losses of the same
                // kind.
                store.AddResourceSilent(resource, 1), flying.push_back(resource);
                break;
            case 2:
                // May ask for up to 11, which can be more than she owns. The checks below compare
                // with what the store then says, not with a sum of their own.
                store.RemoveResource(resource, roll(12));
                break;
            case 3:
                display->Deactivate();
                break;
            case 4:
                display->Activate();
                break;
            case 5:
                if (visit.IsShown("Arrow")) visit.Press("Arrow");
                break;
            default:
                visit.Play(0.1 * roll(4));
        }
        // Checks in about one round of four, so that several changes usually pile up before the
        // display has time to settle.
        if (roll(4) > 0) continue;
        // The exchange empties the list while its old content is being walked, so each icon lands
        // once and the next rounds start with none in the air.
        for (const auto& icon : std::exchange(flying, {})) {
            landing.NotifyPickedUp(icon, 1, store.GetResourceCount(icon));
        }
        // An earlier round may have left the display switched off. Then five seconds pass, enough
        // for an unfolded column to fold by itself, as the check for five counters needs.
        display->Activate();
        visit.Play(5);
        std::set<std::string> owned;
        for (const std::string& kind : kinds) {
            const int count = visit.CountOf(kind);
            if (count > 0) owned.insert(kind);
            // Folded counters are inactive, but they have to know their count too, since they may
            // move up at any time. Hence the search includes them.
            const Ref<SceneObject> counter = visit.Element("Materials")->Owner().FindBelow(kind, Inactive::Include);
            if (count > 0) ASSERT_EQ(counter->Get<ResourceCounter>()->Count(), count) << kind << " in round " << round;
        }
        std::vector<std::string> shown = Column(visit);
        std::erase(shown, "Arrow");
        // With seven kinds owned five are shown, with three all three. The arrow was taken out
        // above because it stands for no material.
        ASSERT_EQ(shown.size(), std::min<size_t>(owned.size(), 5)) << "in round " << round;
        // Erasing gives 1 only for a kind that is owned and hasn't been met yet, so this finds
        // both a counter for nothing and the same counter twice.
        for (const std::string& kind : shown) ASSERT_EQ(owned.erase(kind), 1) << kind;
    }
}

TEST(Hud, NeverShowsAnythingElseThanTheStoreHolds) {
    // An ASSERT leaves only the helper, so the loop has to ask for failures itself to stop at the
    // first bad seed. The trace adds the seed to the message.
    for (unsigned seed = 1; seed <= 4 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        SpendAndGainWildly(seed);
    }
}

/// How dark the whole screen is.
float Darkness(Visit& visit) {
    // The dark picture may be switched off between fades, and then counts as no darkness at all.
    return visit.IsShown("Fade/Dark") ? visit.Element("Fade/Dark")->Owner().Get<Image>()->Alpha() : 0;
}

TEST(BlackScreen, IsBlackForEverybodyWhoAsksForIt) {
    Visit visit;
    auto& messages = visit.Get<IMessagingService>();
    std::vector<float> seen;
    // Notes how dark it is at the moment of each call. A request done right therefore leaves a 1
    // from its OnFadeIn and a 0 from its OnFadeOut.
    const Delegate<void()> look = Bind([&] { seen.push_back(Darkness(visit)); });
    const UIEvents::OnFadeInOut request{.OnFadeIn = look, .OnFadeOut = look};
    const auto ask = [&] { messages.Publish(request); };
    struct Case {
        const char* Name;
        UIEvents::OnFadeInOut First;
        std::vector<float> Seen;
    };
    for (const Case& each : {
             // In the first case two more ask while the screen is already black. They join the
             // same darkness: three calls at 1, then three at 0. In the second case the new
             // request comes when the light is back, so the screen has to go dark a second time:
             // 1, 0, 1, 0.
             Case{"three at once",
                  {.OnFadeIn = Bind([&] { look(), ask(), ask(); }), .OnFadeOut = look},
                  {1, 1, 1, 0, 0, 0}},
             Case{"one at the end of another",
                  {.OnFadeIn = look, .OnFadeOut = Bind([&] { look(), ask(); })},
                  {1, 0, 1, 0}},
         }) {
        seen.clear();
        messages.Publish(each.First);
        visit.Play(5);
        EXPECT_EQ(seen, each.Seen) << each.Name;
        EXPECT_FALSE(visit.IsShown("Fade/Dark"));
    }

    // Who waits for the light hears of it, though somebody else darkens the screen again.
    seen.clear();
    messages.Publish(request);
    // The screen is also bright before the fade starts, so the first entry in the list is needed
    // to know that it was black and is now on its way back.
    ASSERT_TRUE(visit.PlayUntil([&] { return !seen.empty() && Darkness(visit) < 0.5f; }));
    ask();
    // There was no Play() since ask(), so the first request's OnFadeOut must have been called
    // while the new one was being published. How dark it was then isn't checked, as the light was
    // only half back.
    EXPECT_EQ(seen.size(), 2);
    visit.Play(3);
    EXPECT_EQ(seen.size(), 4);
    // The second request hears of black only when it is fully black again, not at the half-light
    // in which it was made.
    EXPECT_EQ(seen[2], 1);
}

TEST(Hud, DrawsTheJoystickUnderTheFinger) {
    for (const Vector2Int size : {Vector2Int{1920, 1080}, {1440, 1080}, {2560, 1440}, {720, 1280}}) {
        Visit visit({.Size = size});
        TestHand hand = visit.Hand();
        const Vector2 place{500, 400};
        // The ring is measured by the shorter side: 0.14 * 1080 = 151.2 pixels at 1920x1080, and
        // 0.14 * 720 = 100.8 on the upright screen.
        const float radius = 0.14f * static_cast<float>(std::min(size.X, size.Y));
        const auto placeOf = [&](const char* part) { return visit.Element(part)->ScreenPoint(); };
        const auto alphaOf = [&](const char* part) { return visit.Element(part)->Owner().Get<CanvasGroup>()->Alpha(); };
        visit.Play(0.5);
        const Vector2 rest = placeOf("Ring");
        // Corners 0 and 2 lie opposite each other, so the difference of their X is the width of
        // the ring, twice the radius.
        const std::array<Vector3, 4> ring = visit.Element("Ring")->WorldCorners();
        EXPECT_NEAR(ring[2].X - ring[0].X, 2 * radius, 1);

        hand.Press(place), visit.Play(0.5);
        hand.Move(place + Vector2{0, radius / 2}), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Ring"), place), 0.5f);
        EXPECT_LT(Distance(placeOf("Knob"), place + Vector2{0, radius / 2}), 0.5f);
        EXPECT_EQ(alphaOf("Ring"), 1);
        hand.Move(place + Vector2{radius, 0}), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Knob"), place + Vector2{radius, 0}), 0.5f);
        EXPECT_EQ(visit.Element("Knob")->LocalScale().X, 1);
        // Up to one radius the knob stays under the finger at full size. Beyond that it is held
        // back: at 1.5 radii, 226.8 pixels for a radius of 151.2, it stops at 1.03 radii, about
        // 155.7, and shrinks to 0.9.
        hand.Move(place + Vector2{radius * 1.5f, 0}), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Knob"), place + Vector2{radius * 1.03f, 0}), 0.5f);
        EXPECT_NEAR(visit.Element("Knob")->LocalScale().X, 0.9f, 0.01f);
        hand.Release(place), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Ring"), rest), 0.5f);
        EXPECT_NEAR(alphaOf("Ring"), 0.4f, 0.01f);

        // Keys push the knob a full radius to the right, but the ring neither moves nor brightens,
        // unlike under a finger.
        hand.PressKey(SDLK_RIGHT), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Knob"), rest + Vector2{radius, 0}), 0.5f) << "keys move it where it rests";
        EXPECT_NEAR(alphaOf("Ring"), 0.4f, 0.01f);
        // The right key is still held here, so the finger has to win over it and fetch the ring to
        // its own place.
        hand.Press(place), visit.Play(0.1);
        hand.Move(place + Vector2{0, radius}), visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Ring"), place), 0.5f) << "a finger takes over";
        hand.ReleaseKey(SDLK_RIGHT), hand.Release(place), visit.Play(0.5);

        hand.Press(place), hand.Move(place + Vector2{0, radius}), visit.Play(0.5);
        HeroControl control("a window");  // opens while the finger is down
        control.Take();
        const auto display = Find<InGameUIController>();
        display->Deactivate();
        visit.Play(0.5);
        // The finger goes up while the display is switched off and the hero's control is taken.
        // The joystick must not miss this, or it would come back still held at the old place.
        hand.Release(place);
        control.Release();
        display->Activate();
        visit.Play(0.5);
        EXPECT_LT(Distance(placeOf("Ring"), rest), 0.5f) << "after the window";
        EXPECT_NEAR(alphaOf("Safe/Joystick"), 0.6f, 0.01f);
    }
}

TEST(Hud, LetsEnemiesShineThroughTheQuest) {
    Visit visit;
    visit.Play(5);  // the camera has come down
    const Ref<RectTransform> quest = visit.Element("Safe/Task");
    const auto alpha = [&] { return quest->Owner().Get<CanvasGroup>()->Alpha(); };
    EXPECT_EQ(alpha(), 1);
    const Vector2 place = quest->ScreenPoint();
    const Vector3 eye = Camera::Main()->Owner().Transform().Position();
    const Vector3 way = Camera::Main()->ScreenToWorld({place.X, place.Y, 1}) - eye;
    // Follows the line from the camera through the quest down to the ground at height 0. With
    // eye.Y = 10 and way.Y = -0.5 the factor is -20, so the point is eye + way * 20, whose height
    // is 10 - 10 = 0. The enemy therefore stands behind the quest in the picture.
    const auto enemy = Meet(visit, "Guard_Range", eye - way * (eye.Y / way.Y), 1'000'000);
    visit.Play(0.5);
    EXPECT_EQ(alpha(), 1) << "she must be able to read it before she fights";
    // The second enemy stands three units from the hero and starts the fight. The quest fades for
    // the first one, though: once that is destroyed it is solid again, while this one is still
    // there.
    Meet(visit, "Keeper_1", visit.Hero().GetPosition() + Vector3{0, 0, 3}, 1'000'000);
    EXPECT_TRUE(visit.PlayUntil([&] { return alpha() < 0.5f; }, 2));
    Destroy(enemy->Owner());
    EXPECT_TRUE(visit.PlayUntil([&] { return alpha() == 1; }, 4));

    const Vector3 ahead = Camera::Main()->Owner().Transform().Forward();
    // A point on the ground, four to the left and one unit in front of the camera, provided the
    // camera isn't turned sideways. With eye.Y = 10 and ahead = (0, -0.8, 0.6), Z is (1 - 8) / 0.6
    // = -11.67, and the depth is 10 * 0.8 - 11.67 * 0.6 = 1. So it isn't behind the camera, yet
    // far below the picture.
    const Vector3 belowCamera = eye + Vector3{-4, -eye.Y, (1 + ahead.Y * eye.Y) / ahead.Z};
    Meet(visit, "Guard_Range", belowCamera, 1'000'000);
    visit.Play(0.5);
    EXPECT_EQ(alpha(), 1) << "who isn't in the picture needn't shine through";
}

TEST(Hud, ShowsTheCutterAndItsFailures) {
    Visit visit;
    const auto upgrade = [](int level) {
        // Raises only the event, with the tool of that level from the configuration, so the badge
        // is tested without giving her a cutter.
        EventHolder<TaskEvents::Task::OnToolUpgraded>::CallEvent(
            {GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(level)});
    };
    EXPECT_FALSE(visit.IsShown("ToolBadge/Level"));
    upgrade(1), visit.Play(0.1);
    EXPECT_TRUE(visit.IsShown("ToolBadge/Level"));
    visit.Play(1);
    EXPECT_EQ(visit.TextOf("ToolBadge/Level"), "1");
    upgrade(2), visit.Play(0.1);
    EXPECT_EQ(visit.TextOf("ToolBadge/Level"), "1") << "until it is largest";
    // Level 3 arrives before the swelling for level 2 has reached its largest size, where the
    // number changes. The pending 2 has to be written at once, and the 3 then waits for its own
    // swelling.
    upgrade(3);
    EXPECT_EQ(visit.TextOf("ToolBadge/Level"), "2") << "the first swelling is cut short";
    visit.Play(1);
    EXPECT_EQ(visit.TextOf("ToolBadge/Level"), "3");
    EXPECT_NEAR(visit.Element("ToolBadge/Content")->LocalScale().X, 1, 0.01f);
    visit.Get<IMessagingService>().Publish(LootableFailedHitMessage{});
    visit.Play(0.1);
    // Checked after 0.1 seconds because the icon has to be caught while it is still turned.
    EXPECT_NE(visit.Element("ToolBadge/Icon")->LocalRotation().Z, 0);
}

TEST(Hud, SwellsTheBadgeOnceTheDisplayIsBack) {
    Visit visit;
    visit.GiveCutter(1);
    visit.Play(1);
    const auto display = Find<InGameUIController>();
    display->Deactivate();
    // The upgrade happens while the display is off, and a whole second passes. A swelling that ran
    // unseen would be over by now, so the size shortly after Activate() shows that it has waited.
    visit.GiveCutter(2);
    visit.Play(1);
    display->Activate();
    visit.Play(0.15);
    EXPECT_GT(visit.Element("ToolBadge/Content")->LocalScale().X, 1.1f);
    visit.Play(1);
    EXPECT_EQ(visit.TextOf("ToolBadge/Level"), "2");
}

TEST(Hud, LeavesNoGapForButtonsThatAreNotThereYet) {
    Visit visit;
    visit.Get<ITaskProvider>().OnTaskIndexUpdateTo(5);
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("FeatureUnlockWindow/Close"); }));
    visit.Press("FeatureUnlockWindow/Close");
    visit.Play(1.5);
    const auto topOf = [&](const char* element) { return visit.Element(element)->WorldCorners()[1].Y; };
    // Without a cutter the badge takes no room, so the button starts right at the top of its
    // column. Once she has one, the badge gets exactly this place and the button moves down.
    EXPECT_NEAR(topOf("StationsButton/Button"), topOf("Counters/Features"), 0.01f) << "she has no cutter";
    const float before = topOf("StationsButton/Button");
    visit.GiveCutter(1);
    visit.Play(1);
    EXPECT_NEAR(topOf("ToolBadge/Content"), before, 0.01f);
    EXPECT_LT(topOf("StationsButton/Button"), before - 0.1f);
}

TEST(Hud, FliesToTheWorkshopOnATapAndBack) {
    Visit visit;
    visit.GiveCutter(1);
    visit.Play(3);  // the first look at the camp is over
    const Vector3 before = Camera::Main()->Owner().Transform().Position();
    // Two taps 0.1 seconds apart must lead to one flight. If the second were kept for later, the
    // camera would set out again after its return, and the last check would find it observing.
    visit.Press("ToolBadge/Content");
    visit.Play(0.1);
    visit.Press("ToolBadge/Content");
    const auto glow = Find<ToolWorkshopTaskObject>()->Owner().GetAbove<HighlightEffect>();
    EXPECT_TRUE(visit.PlayUntil([&] { return glow->Highlighted(); }));
    EXPECT_GT(Distance(Camera::Main()->Owner().Transform().Position(), before), 4);
    EXPECT_TRUE(
        visit.PlayUntil([&] { return Distance(Camera::Main()->Owner().Transform().Position(), before) < 0.5f; }, 15));
    visit.Play(1);
    EXPECT_FALSE(visit.Get<CameraSMController>().IsCurrentStateTaskObserve()) << "once for both";
}

TEST(Hud, FlashesOnceForManyHits) {
    Visit visit;
    const auto hit = [&] {
        EventHolder<CharacterEvents::OnDamaged>::CallEvent({});
        visit.Play(0.1);
        return visit.IsShown("Damage/Edge");
    };
    EXPECT_TRUE(hit());
    EXPECT_TRUE(visit.PlayUntil([&] { return !visit.IsShown("Damage/Edge"); }, 1));
    // This hit comes just after the first flash has ended and must not start another. Only after
    // two more quiet seconds does a hit flash again.
    EXPECT_FALSE(hit());
    visit.Play(2);
    EXPECT_TRUE(hit());
}

/// What has a picture of its own behind it, with all that lies upon it.
void CollectPlates(const SceneObject& object, std::vector<Ref<RectTransform>>& plates) {
    if (!object.IsActive()) return;
    // A group with alpha 0 hides everything below it, so none of its children can cover anything.
    if (const auto group = object.Get<CanvasGroup>(); group && group->Alpha() == 0) return;
    if (const auto image = object.Get<Image>(); image && image->Color().A > 0) {
        // Stops at the first visible picture. Whatever lies on it belongs to the same plate, and
        // would otherwise be reported for covering its own background.
        return plates.push_back(RectOf(object));
    }
    for (const Ref<SceneObject>& child : object.Children()) CollectPlates(*child, plates);
}

/// Nothing covers anything else, nor leaves the screen.
void ExpectRoom(Visit& visit, std::initializer_list<const char*> parts) {
    for (const Vector2Int size : {Vector2Int{1920, 1080}, {1440, 1080}, {2560, 1080}, {720, 1280}}) {
        SCOPED_TRACE(std::to_string(size.X) + "x" + std::to_string(size.Y));
        visit.Get<Screen>().SetSize(size);
        // Gives the layout time to follow the new size before anything is measured.
        visit.Play(1);
        std::vector<Ref<RectTransform>> plates;
        for (const char* part : parts) CollectPlates(visit.Element(part)->Owner(), plates);
        // Guards against passing with nothing to compare, for instance when the parts are hidden.
        EXPECT_GT(plates.size(), 8u);
        const auto edgesOf = [](const RectTransform& element) {  // in pixels from the middle of the screen
            const Canvas& canvas = element.Canvas()->Root();
            // Measures every plate in the root canvas, so that plates from different canvases can
            // be compared, and turns units into pixels. At 1920x1080 the screen then reaches from
            // -960 to 960 and from -540 to 540.
            const Rect place = element.BoundsIn(*RectOf(canvas.Owner()));
            return std::pair(place.Min * canvas.PixelsPerUnit(), place.Max() * canvas.PixelsPerUnit());
        };
        for (size_t i = 0; i < plates.size(); ++i) {
            const auto [low, high] = edgesOf(*plates[i]);
            const std::string name = plates[i]->Owner().Name();
            const Vector2 corner = Vector2(size) / 2;
            EXPECT_TRUE(low.X >= -corner.X && low.Y >= -corner.Y && high.X <= corner.X && high.Y <= corner.Y) << name;
            // Compares each pair once. Plates may touch: one from 0 to 100 and one from 100 to 180
            // are apart.
            for (size_t j = 0; j < i; ++j) {
                const auto [otherLow, otherHigh] = edgesOf(*plates[j]);
                const bool isApart =
                    high.X <= otherLow.X || otherHigh.X <= low.X || high.Y <= otherLow.Y || otherHigh.Y <= low.Y;
                EXPECT_TRUE(isApart) << plates[i]->Owner().Parent()->Name() << "/" << name << " covers "
                                     << plates[j]->Owner().Parent()->Name() << "/" << plates[j]->Owner().Name();
            }
        }
    }
}

/// Late in the quest line, when she has everything, somebody speaks over the radio and she stands at a station.
TEST(Hud, HasRoomForEverythingOnEveryScreen) {
    // Set before the visit begins, so that the whole visit runs with this value.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})");
    Visit visit({.HasQuests = true});
    const auto current = [&] { return visit.Get<ITaskProvider>().CurrentTask(); };
    // Completes one task after another until this one is current. Between two tasks there may be
    // none, and then the loop only lets time pass. The ID has to exist in the quest line, for
    // nothing else ends the loop.
    while (!current() || current()->ID() != "task_north_wrecks") {
        if (current()) current()->Complete(false);
        visit.Play(0.5);
    }
    for (const char* material : {"Wood", "Panel", "Metal", "Scrap", "Gems", "Coins"}) visit.Give(material, 12345);
    visit.GiveCutter(2);
    visit.CloseNews();
    visit.ComeBack();
    visit.WalkTo({-10, 0, 5.5f}, 0.6f);
    visit.Play(1);
    visit.Get<IDialogueService>().StartDialogue(Assets::Load<DialogueObject>("Dialogues/dlg_drill"));
    for (const char* pack : {"Products/starter_pack", "Products/special_pack"}) {
        visit.Get<ITimedResourcePurchasesContext>().ActivateOffer(*Assets::Load<IAPProductSO>(pack));
    }
    // Switched on by hand, so that its plate is measured whether or not the offer would be open
    // now.
    visit.Element("CutterBoost")->Owner().FindBelow("BoostOffer", Inactive::Include)->SetActive(true);
    ExpectRoom(visit, {"Counters", "Dialogues", "Offer"});
}

TEST(Hud, HasRoomForAllOfALootRaidOnEveryScreen) {
    Visit visit;
    for (int victory = 0; victory < 2; ++victory)
        visit.Get<TowerDefenseRaidSaveHandler>().IncrementCompleted("td_b1_1");
    for (const char* material : {"Wood", "Panel", "Metal", "Scrap", "Gems", "Coins"}) visit.Give(material, 12345);
    visit.GiveCutter(2);
    visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/Loot/loot_1"));
    visit.Arrive();
    visit.Play(4);
    ExpectRoom(visit, {"Counters"});
}

/// The next wave is announced while the ship is still hurt.
TEST(Hud, HasRoomForAllOfADefenseRaidOnEveryScreen) {
    Visit visit;
    visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/Defense/td_b1_1"));
    visit.Arrive();
    visit.Give("Bio Core", 12345);
    // Both are switched on directly, because the test needs them at the same time and doesn't play
    // until that happens.
    for (const char* place : {"Wave", "Ship"}) {
        visit.Element(place)->Owner().FindBelow("Content", Inactive::Include)->SetActive(true);
    }
    ExpectRoom(visit, {"Counters"});
}

/// Set CINDERHOLD_PICTURES to a folder to look at the heads-up display there.
TEST(HudPictures, OnEveryScreen) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2560, 1080}}) {
        Visit visit({.Size = size, .HasPictures = true});
        int count = 7;
        for (const auto& resource : visit.Get<IResourceDataRepository>().Resources()) {
            // Runs through 21, 63, 189, 567 up to 15309, and then 45927 % 20011 = 5905, so the
            // counters show numbers of different lengths.
            visit.Give(resource->Name, count = count * 3 % 20011);
        }
        TestHand hand = visit.Hand();
        visit.GiveCutter(2);
        // The picture is taken 0.15 seconds after this hit, with the finger still down, so that it
        // has both the damage edge and the joystick in use.
        EventHolder<CharacterEvents::OnDamaged>::CallEvent({});
        hand.Press({420, 300}), visit.Play(0.1);
        hand.Move({500, 380}), visit.Play(0.05);
        visit.SavePicture(std::filesystem::path(folder) / ("hud" + std::to_string(size.X) + ".png"));
    }
}

TEST(Hud, EscapeClosesTheWindowThatLiesOnTop) {
    Visit visit;
    const auto escape = [&] {
        visit.Hand().PressKey(SDLK_ESCAPE);
        visit.Play(0.1);
        visit.Hand().ReleaseKey(SDLK_ESCAPE);
        visit.Play(1);
    };
    // With no window open the key must leave the game usable: the settings button has to work
    // right after it.
    escape();
    visit.Press("SettingsButton");
    visit.Play(1);
    // Now two windows lie on top of each other. One press may close only the upper one, and the
    // second press the settings below.
    visit.Get<INoInternetConnectionCanvas>().Show();
    visit.Play(1);
    escape();
    EXPECT_FALSE(visit.IsShown("NoInternet/Window"));
    ASSERT_TRUE(visit.IsShown("Settings/Window"));
    escape();
    EXPECT_FALSE(visit.IsShown("Settings/Window"));
    visit.GiveCutter(2);
    EventHolder<UpgradeToolEvents::OnResultShow>::CallEvent({});
    visit.Play(1);
    ASSERT_TRUE(visit.IsShown("ToolResult/Content"));
    escape();
    EXPECT_FALSE(visit.IsShown("ToolResult/Content"));
    EXPECT_TRUE(visit.CanPress("SettingsButton")) << "the game goes on";
}

}  // namespace
}  // namespace game
