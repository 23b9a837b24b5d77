/*
 * Opens two things over the game, at once or a little apart, then presses whatever leads on until
 * the game runs freely again. A Cover knows how to open one such thing, and Expect takes a list of
 * pairs with the time between them. The pairs of a test share one Visit and follow each other in
 * it, so anything that one leaves behind also troubles the next.
 */
#include "engine/data/Files.h"
#include "engine/phone/IStore.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/GachaDropResult.h"
#include "game/lootbox/ILootboxService.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/publisher/promo/CrossPromoUI.h"
#include "game/publisher/rating/RatePopupController.h"
#include "game/raids/RaidSessionController.h"
#include "game/shop/offers/OfferPopupService.h"
#include "game/story/video/VideoPlayerProjectProxy.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/states/UISMController.h"
#include "support/Visit.h"

// Two things come at the same time, and lie over each other: in the end she is back in the game.

namespace game {
namespace {

/// They wait for that in the game, too.
Task<> WhenQuiet(Visit& her, void (*open)(Visit& her)) {
    // Waits for as long as something else is open, so a cover that comes this way may appear only
    // after the other has been closed. The callers don't wait for the task, and the test runs on
    // meanwhile.
    co_await Until([] { return QuietMoment::IsNow(); });
    open(her);
}

void Deliver(Visit& her, const char* product) {
    // Counts on through both tests, so no two purchases carry the same number.
    static int purchases = 0;
    her.Get<IStore>().OnPurchased(
        New<Product>(CatalogueEntry{product, ProductKind::Consumable}, std::to_string(++purchases)));
}

/// Something that covers the game, as it comes there.
struct Cover {
    const char* Name;
    // A plain function pointer: the lambdas below can't capture anything and take all they need
    // from the visit.
    void (*Open)(Visit& her);
};

const Cover Settings{"settings", [](Visit& her) { her.Press("SettingsButton"); }};
const Cover Shop{"shop", [](Visit& her) { her.Press("ShopButton/Button"); }};
const Cover WayOut{"way out", [](Visit& her) { her.Press("RaidExit"); }};
const Cover Chest{"chest", [](Visit& her) {
                      her.Get<ILootboxService>().OpenWorld("meeting", LootboxType::Great, "chest_great",
                                                           LootboxOpenContext::Free);
                  }};
const Cover Call{"call", [](Visit& her) {
                     const UnitSquadData* unit = her.Get<SquadService>().TryGetUnitMainDataById("echo_8");
                     // The drop is put together by hand, so it is always the same unit and no
                     // chance is involved.
                     her.Get<ISquadGachaController>().OpenChest({.CardSquadDrop = {Ref(unit), 1}});
                 }};
const Cover NewLevel{"new level", [](Visit& her) {
                         auto& levels = her.Get<ICharacterLevelSystem>();
                         // Gives just what is missing: at 70 of 100 that is 30. It is never less
                         // than 1, so something is added even when nothing is missing.
                         levels.AddExperience(std::max(levels.TargetExperience() - levels.CurrentExperience(), 1));
                     }};
const Cover Film{
    "film", [](Visit& her) {
        WhenQuiet(her, [](Visit& her) { her.Get<VideoPlayerProjectProxy>().PlayAsync("portal").Forget(); }).Forget();
    }};
const Cover Stars{
    "stars", [](Visit& her) { WhenQuiet(her, [](Visit&) { RatePopupController::DebugShowRatePopup(); }).Forget(); }};
const Cover OtherGame{"other game", [](Visit& her) {
                          WhenQuiet(her, [](Visit&) {
                              const auto window = Assets::Load<SceneObject>("UI/Promotion/Window");
                              Scenes::ActiveContainer().Instantiate(*window)->Get<CrossPromoUI>()->Show({});
                          }).Forget();
                      }};
const Cover Offer{"offer", [](Visit& her) { her.Get<OfferPopupService>().ShowGemOffer(50, {}); }};
const Cover Fall{"fall", [](Visit& her) { her.Hero().ApplyDamage({.Damage = 1'000'000}); }};
// The purchase arrives straight from the store, with no shop open, like one that was paid for
// earlier.
const Cover LatePack{"late pack", [](Visit& her) { Deliver(her, "pistol_epic"); }};
const Cover LateLegend{"late legend", [](Visit& her) { Deliver(her, "legend_1"); }};

class Meetings : public testing::Test {
protected:
    struct Meeting {
        const Cover& First;
        double After;  // seconds
        const Cover& Second;
    };

    Meetings() {
        // The saves must lie in the data folder before the Visit starts, so the copy comes first.
        std::filesystem::create_directories(Files::DataFolder() / "saves");
        std::filesystem::copy("tests/content/Saves/DayFour", Files::DataFolder() / "saves/main");
        Her.emplace(VisitOptions{.FramesPerSecond = 30});
        // Enough for the ways on that cost Gems, such as the one after a fall.
        Her->Give("Gems", 100'000);
    }

    void Expect(const std::vector<Meeting>& meetings) {
        for (const auto& [first, after, second] : meetings) {
            SCOPED_TRACE(Format("{0}, and {1} after {2:F2} s", first.Name, second.Name, after));
            first.Open(*Her);
            Her->Play(after);
            second.Open(*Her);
            CloseAll();
            // ASSERT leaves Expect at once: in a game that is stuck, the remaining pairs would
            // tell nothing.
            ASSERT_TRUE(IsFree()) << "it stands still for good";
            // The state alone can say that the game is free while a window still lies over it, so
            // each window is looked for by name.
            for (const char* window :
                 {"CloseShop", "Window/Exit", "LeaveWindow", "LootboxWindow", "Cards/Continue", "PerkCard", "Revive",
                  "CustomRatePopupUI/Panel", "CrossPromoUI/Window", "Film/Picture"}) {
                EXPECT_FALSE(Her->IsShown(window)) << "it runs on behind " << window;
            }
        }
    }
    bool IsFree() {
        // All of these are needed: no window state, time that runs, a hero who can be steered, and
        // no offer, which is asked for separately.
        return Her->Get<UISMController>().CurrentState() == UIType::InGame && Clock::TimeScale() > 0 &&
               HeroControl::IsFree() && !Her->Get<OfferPopupService>().IsAnyShown();
    }
    /// Presses whatever leads on, until nothing has come for as long as a new level waits.
    void CloseAll() {
        // Thirteen free steps of 0.25 s in a row make 3.25 s, longer than the 2.7 s after which
        // the cards of a new level come. One step that isn't free starts the count again, and
        // after 60 s it gives up, leaving the verdict to Expect.
        constexpr double Step = 0.25, LongEnough = 3.25, AtMost = 60;
        double calm = 0;
        for (double time = 0; calm < LongEnough && time < AtMost; time += Step) {
            Her->Play(Step);
            calm = IsFree() ? calm + Step : 0;
            if (calm == 0) LeadOn();
        }
    }
    void LeadOn() {
        // The first way that can be pressed is taken, one for each call, so the order decides when
        // several are open. LeaveWindow is answered with Stay, which keeps her in the raid.
        for (const char* way : {"Cards/Continue", "PerkPanel/Choose", "PerkCard", "LootboxWindow/Continue",
                                "Revive/Free", "Revive/Ways/Gems", "Revive/Ways/Video", "LeaveWindow/Stay", "Tap"}) {
            if (Her->CanPress(way)) return Her->Press(way);
        }
        // No button of the list is there, so Escape has to close what is open, such as the shop or
        // the settings, whose crosses the list doesn't name.
        TestHand hand = Her->Hand();
        hand.PressKey(SDLK_ESCAPE);
        Her->Play(0.05);
        hand.ReleaseKey(SDLK_ESCAPE);
    }

    std::optional<Visit> Her;
};

TEST_F(Meetings, LeaveTheGameRunningAtHome) {
    constexpr double CardsCome = 2.7;  // of a new level
    // The call comes at 2.6 s, just before the cards, and the legend at 3.7 s, when they already
    // lie there.
    std::vector<Meeting> meetings{{NewLevel, CardsCome - 0.1, Call},
                                  {NewLevel, CardsCome + 1, LateLegend},
                                  {Film, 1, LateLegend},
                                  {Stars, 0, LatePack},
                                  {Chest, 0, Stars},
                                  {Shop, 1, LateLegend},
                                  {Settings, 0, NewLevel},
                                  {Offer, 0, Fall}};
    const Cover* each[] = {&NewLevel, &Film, &Stars, &OtherGame, &Call};
    for (const Cover* first : each) {
        // Five covers give 25 pairs in both orders, each also with itself. With the eight above
        // that makes 33 meetings.
        for (const Cover* second : each) meetings.push_back({*first, 0, *second});
    }
    Expect(meetings);
}

TEST_F(Meetings, LeaveTheGameRunningInARaid) {
    // The raid is loaded into the visit that the fixture has begun, and she must have arrived
    // before anything can meet there.
    Her->Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/Defense/td_b1_3"));
    Her->Arrive();
    constexpr double Asked = 1.6;  // soon she is asked what now
    // The fall comes first, and the second cover follows 1.6 s later, shortly before the question.
    // The other pairs turn the order round or leave the fall out.
    Expect({{Fall, Asked, OtherGame},
            {Fall, Asked, WayOut},
            {WayOut, 0, Fall},
            {OtherGame, 1, Fall},
            {NewLevel, 0, LateLegend}});
}

}  // namespace
}  // namespace game
