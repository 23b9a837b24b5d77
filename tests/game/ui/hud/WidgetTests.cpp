/*
 * Tries out single widgets of the heads-up display inside a running Visit. Page() builds a gallery
 * with widgets that have no place in the game yet, and Part() or a search below the page finds the
 * one to test. The tests call its methods directly, raise UI events or press its buttons, then let
 * time pass and read what is shown. Other tests need no gallery and use the display that the game
 * itself builds, such as the enemy warnings and the cutscene bars.
 */
#include "engine/assets/AssetStore.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/Perk.h"
#include "game/raids/IRaidHud.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/ui/UIEvents.h"
#include "game/ui/hud/EggDeathLaunchToUiEffect.h"
#include "game/ui/hud/EnergyCounter.h"
#include "game/ui/hud/HandTutorial.h"
#include "game/ui/hud/InGameUIController.h"
#include "game/ui/hud/TransportHpView.h"
#include "game/ui/hud/TutorialMessanger.h"
#include "game/ui/squad/CallSquadButton.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

/// Widgets that other features will place, on a page of their own.
Ref<SceneObject> Page() {
    // The root has to be added before Build(), which looks up the gallery by its path.
    AssetStore::Current().AddRoot("tests/content");
    return Build(R"({ "prefab": "@Gallery/Hud" })");
}
template <class T>
Ref<T> Part() {
    // Some widgets hide until they are needed, so a search among active objects alone would miss
    // them.
    return Find<T>(Inactive::Include);
}

// Looks for the interface by casting one component after another and takes the first that fits.
// Without any it gives an empty Ref; the callers use the result unchecked, so the page must
// contain one.
Ref<IWaveAutoStartView> WaveIn(SceneObject& page) {
    for (const Ref<Component>& part : page.FindBelow("WaveCountdown")->GetAll<Component>()) {
        if (const auto wave = Cast<IWaveAutoStartView>(part)) return wave;
    }
    return {};
}

TEST(HudWidgets, ShowTheTransportOnlyWhileItNeedsHelp) {
    Visit visit;
    Page();
    const auto transport = Part<TransportHpView>();
    struct Case {
        int Health, Of;
        std::string Shown;
    };
    // The cases lie on both sides of each limit: 85 of 100 shows nothing and 84 the normal bar, 36
    // is still normal and 35 is danger. With a maximum of 0 there is no share to speak of, and
    // nothing is shown.
    for (const Case& each : {Case{90, 100, ""}, Case{85, 100, ""}, Case{84, 100, "Normal"}, Case{35, 100, "Danger"},
                             Case{36, 100, "Normal"}, Case{5, 0, ""}}) {
        transport->SetTransportHp(each.Health, each.Of);
        visit.Play(0.5);
        for (const std::string bar : {"Normal", "Danger"}) {
            // An empty Shown equals neither name, so both bars have to be hidden.
            EXPECT_EQ(visit.IsShown("TransportHp/" + bar), bar == each.Shown) << each.Health;
        }
    }

    transport->SetTransportHp(20, 100);
    visit.Play(0.5);
    const auto place = visit.Hero().Owner().Transform().Position();
    const auto target = Build(R"({ "name": "Transport" })");
    target->Transform().SetPosition(place + Vector3{6, 0, 6});
    transport->BindTarget(target->Transform());
    visit.Press("TransportHp/Focus");
    // The second press comes while the camera is already on its way. It must not add another look,
    // so within six seconds the camera has to be back in another state.
    visit.Press("TransportHp/Focus");
    auto& cameras = visit.Get<CameraSMController>();
    EXPECT_TRUE(cameras.IsCurrentStateTaskObserve());
    EXPECT_TRUE(visit.PlayUntil([&] { return !cameras.IsCurrentStateTaskObserve(); }, 6)) << "and not twice";
}

TEST(HudWidgets, LeaveHealthAndLevelAwayInTheFirstLesson) {
    Visit visit({.HasQuests = true});
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("MovementTutorial"); }));
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("Health") || visit.IsShown("LevelBar"));
    // Two units of walking are what the lesson asks for; only then do health and level appear.
    visit.WalkTo(visit.Hero().GetPosition() + Vector3{0, 0, 2}, 1);
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Health") && visit.IsShown("LevelBar"); }));
}

TEST(HudWidgets, CountDownToAWaveAndTypeMessages) {
    Visit visit;
    const auto page = Page();
    const auto wave = WaveIn(*page);
    int starts = 0;
    wave->OnStartNowPressed.Add(Bind([&] { ++starts; }));
    EXPECT_FALSE(visit.IsShown("WaveCountdown/Start"));
    wave->SetWaveNumber(3, 9);
    wave->ShowCountdown(75, 90);
    visit.Play(0.5);
    EXPECT_EQ(visit.TextOf("WaveCountdown/Wave"), "Wave 3 in:");
    // 75 seconds are one minute and 15 seconds. The second argument, 90, doesn't show in the text.
    EXPECT_EQ(visit.TextOf("WaveCountdown/Time"), "1m 15s");
    visit.Press("WaveCountdown/Start");
    EXPECT_EQ(starts, 1);
    wave->Hide();
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("WaveCountdown/Start"));

    const auto box = Part<TutorialMessanger>();
    const auto message = New<LocalizationTextSetter>();
    message->LocalizationObject = Assets::Load<LocalizationObject>("Texts/common.upgrade");
    box->Appear();
    visit.Play(0.5);
    box->SetText(message);
    visit.Play(0.5);
    const std::string typed = visit.TextOf("MessageBox/Text");
    // The text is typed letter by letter: after half a second some, but not all, of the 7 letters
    // of "Upgrade" are there.
    EXPECT_TRUE(typed.size() > 0 && typed.size() < 7) << typed;
    // Sets the same text again in the middle of typing. The end must be one whole word, without
    // letters left over from the first run.
    box->SetText(message);
    visit.Play(2);
    EXPECT_EQ(visit.TextOf("MessageBox/Text"), "Upgrade");
}

TEST(HudWidgets, WarnAtTheSideFromWhichEnemiesCome) {
    Visit visit;
    visit.Play(0.1);
    InGameUIModel& model = Find<InGameUIController>()->Model();
    const Transform& eye = Camera::Main()->Owner().Transform();
    const auto warnings = [&] {
        std::vector<Vector2> places;
        for (const auto& warning : visit.Element("Warnings/Area")->Owner().Children()) {
            if (warning->IsActive()) places.push_back(RectOf(*warning)->AnchoredPosition());
        }
        return places;
    };
    const Vector3 right = eye.Right() * 100;
    // Four groups: straight ahead, ahead to the right, behind to the left, and again ahead to the
    // right but 5 higher. The first needs no warning, so the indices below are one less than in
    // this list.
    model.OnEnemyGroupDeterminated({eye.Position() + eye.Forward() * 10, eye.Position() + eye.Forward() * 20 + right,
                                    eye.Position() - eye.Forward() * 20 - right,
                                    eye.Position() + eye.Forward() * 20 + right + eye.Up() * 5});
    ASSERT_EQ(warnings().size(), 3) << "the first is in sight";
    // Half of 1920 is 960, and the warning keeps 90 from the edge: 870 on the right, -870 on the
    // left.
    EXPECT_NEAR(warnings()[0].X, 960 - 90, 1);
    EXPECT_NEAR(warnings()[2].X, 960 - 90, 1);
    EXPECT_GT(warnings()[2].Y, warnings()[0].Y + 100) << "as high as they are seen";
    // A point behind the camera is mirrored by a perspective projection, so without care this
    // warning would turn up on the right.
    EXPECT_NEAR(warnings()[1].X, 90 - 960, 1) << "behind the camera, to the left";
    model.OnEnemyWarningClean();
    EXPECT_TRUE(warnings().empty());
}

TEST(HudWidgets, PointWithAHandThatOutlivesItsTargets) {
    Visit visit;
    const auto page = Page();
    HandTutorial& hand = visit.Get<HandTutorial>();
    hand.Activate();
    hand.PlaySwipe(visit.Element("AdsButton"), false);
    visit.Play(0.3);
    EXPECT_EQ(hand.CurrentState, HandTutorialState::Swipe);
    EXPECT_LT(Distance(RectOf(hand)->ScreenPoint(), visit.Element("AdsButton")->ScreenPoint()), 1);
    // With no target given, the hand still has to change from swiping to pressing.
    hand.PlayPress(nullptr, false);
    EXPECT_EQ(hand.CurrentState, HandTutorialState::Press);
    Destroy(page);
    visit.Play(0.1);
    // The page is gone, and the hand must notice and hide rather than follow something destroyed.
    // Afterwards it has to work again with a new target.
    EXPECT_FALSE(hand.Owner().IsActive());
    hand.Activate();
    hand.PlayPress(visit.Element("Health"), false);
    visit.Play(0.1);
    EXPECT_TRUE(visit.IsShown("HandTutorial/Picture"));
    // A scale of -1 mirrors the hand, so that it points from the other side.
    EXPECT_EQ(RectOf(hand)->LocalScale().X, -1) << "near the left edge";
}

TEST(HudWidgets, FrameAScene) {
    Visit visit;
    int ends = 0;
    const Callback end = Bind([&] { ++ends; });
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EventHolder<UIEvents::OnCinematicModeEnter>::CallEvent({});
    visit.Play(1);
    EXPECT_NEAR(visit.Element("Cutscene/Upper")->AnchoredPosition().Y, 0, 0.1f);
    EXPECT_FALSE(visit.IsShown("Health"));
    EventHolder<UIEvents::OnCinematicModeExit>::CallEvent({end});
    visit.Play(0.1);
    // The bars turn round 0.1 seconds after they began to leave. Whoever waits for the end is
    // called at once, within this call, and must not be called again later: the next exit brings
    // the count to 2, not 3.
    EventHolder<UIEvents::OnCinematicModeEnter>::CallEvent({});
    EXPECT_EQ(ends, 1) << "who waits hears the end, although the bars turn round";
    EventHolder<UIEvents::OnCinematicModeExit>::CallEvent({end});
    visit.Play(1);
    EXPECT_EQ(ends, 2);
    EventHolder<UIEvents::OnCutsceneUIDeactivate>::CallEvent({});
    visit.Play(0.1);
    EXPECT_TRUE(visit.IsShown("Health"));

    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EventHolder<UIEvents::OnCinematicModeEnter>::CallEvent({});
    visit.Play(1);
    // Deactivates without an exit, while the bars are fully in. The next scene has to start with
    // the upper bar outside again, more than 100 above its place, and not where the last scene
    // left it.
    EventHolder<UIEvents::OnCutsceneUIDeactivate>::CallEvent({});
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EXPECT_GT(visit.Element("Cutscene/Upper")->AnchoredPosition().Y, 100) << "left in the middle, it begins anew";
}

TEST(HudWidgets, ComeBackAfterAScriptedMoment) {
    Visit visit;
    const Ref<CanvasGroup> display = visit.Element("Counters")->Owner().Get<CanvasGroup>();
    int ends = 0;
    EventHolder<UIEvents::OnFadeDisappear>::CallEvent({Bind([&] { ++ends; })});
    visit.Play(0.5);
    EXPECT_EQ(display->Alpha(), 0);
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EventHolder<UIEvents::OnFadeRestore>::CallEvent({});
    // There is no Play() before this, so the display must be back at once, even though the
    // cutscene is still active.
    EXPECT_EQ(display->Alpha(), 1) << "also while a scene is told";
    EventHolder<UIEvents::OnFadeDisappear>::CallEvent({Bind([&] { ++ends; })});
    visit.Play(0.5);
    // The second disappearance falls into the active cutscene and has to call its waiter all the
    // same.
    EXPECT_EQ(ends, 2);
}

TEST(HudWidgets, TellWhetherTheCrewCanBeCalled) {
    Visit visit;
    const auto page = Page();
    visit.Play(0.5);
    const auto time = [&](const char* button) { return visit.TextOf(std::string(button) + "/Time"); };
    EXPECT_TRUE(visit.IsShown("CallThere/There"));
    EXPECT_EQ(time("CallThere"), "0s") << "nobody was ever called, and still they come along";
    const auto ready = page->FindBelow("CallReady")->Get<CallSquadButton>();
    ready->Show(CallSquadButton::Look::Default);
    visit.Play(0.5);
    // Without a crew the press only brings up a message, and the button must stay ready instead of
    // starting to wait.
    visit.Press("CallReady");
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Message"); })) << "there is no crew";
    EXPECT_TRUE(visit.IsShown("CallReady/Ready"));

    auto& squad = visit.Get<SquadService>();
    squad.AddCardToUnit("stellaria_1", 1);
    squad.EquipUnit("stellaria_1");
    visit.Press("CallReady");
    visit.Play(0.5);
    // Only one button was pressed, yet both have to show the waiting time, as there is one crew
    // for all buttons.
    for (const char* button : {"CallReady", "CallThere"}) EXPECT_EQ(time(button), "9999s");
    EXPECT_FALSE(visit.IsShown("CallReady/Ready"));
}

TEST(HudWidgets, KeepTheSplashesOfAnEggThatDiesSoonAfterAnother) {
    Visit visit;
    const auto effect = Part<EggDeathLaunchToUiEffect>();
    const Vector3 egg = visit.Hero().GetPosition() + Vector3{0, 1, 4};
    effect->PlayLaunch(egg);
    visit.Play(1.1);
    effect->PlayLaunch(egg);
    // No flight is under way right after the launch either, so the test waits for the first one
    // before it waits for the last to end.
    ASSERT_TRUE(visit.PlayUntil([&] { return effect->FlightCount() > 0; }));
    ASSERT_TRUE(visit.PlayUntil([&] { return effect->FlightCount() == 0; }));
    visit.Play(0.7);
    // The second launch comes 1.1 seconds after the first. Whatever tidies up after the first must
    // not take away the splashes of the second.
    EXPECT_TRUE(visit.IsShown("EggSplashes/Splash3"));
}

TEST(HudWidgets, WriteTheTimeUntilThereIsFuel) {
    // Seconds have two digits, even alone: 5 gives "05s". 187 is 3 * 60 + 7, and 3605 is 60 * 60 +
    // 5, which stays 60 minutes because hours aren't written.
    for (const auto& [seconds, text] : {std::pair{45, "45s"}, {5, "05s"}, {187, "3m 07s"}, {3605, "60m 05s"}}) {
        EXPECT_EQ(EnergyCounter::TimeText(TimeSpan::FromSeconds(seconds)), text);
    }
}

/// Set CINDERHOLD_PICTURES to a folder to look at the widgets there.
TEST(HudPictures, Widgets) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    Visit visit({.HasPictures = true});
    const auto page = Page();
    const auto wave = WaveIn(*Part<TransportHpView>()->Owner().Parent());
    wave->SetWaveNumber(3, 9);
    wave->ShowCountdown(75, 90);
    const Vector3 hero = visit.Hero().GetPosition();
    const auto crate = Build(R"({ "prefab": "@Props/Hull/Wall" })");
    crate->Transform().SetPosition(hero + Vector3{3, 0, 0});
    // A sign in the world, 300 by 80 units at a scale of 0.01, so 3 by 0.8 in size. It is put 1.5
    // further along Z than the crate, to see in the picture how the two overlap.
    const auto sign =
        Build(R"({ "name": "Sign", "rect": { "at": "Center", "size": [300, 80] }, "scale": [0.01, 0.01, 0.01],
        "components": [{ "type": "Canvas", "Mode": "World" }, { "type": "WorldSpaceOverlayUI" }],
        "children": [{ "rect": { "at": "Fill" }, "components": [{ "type": "Label", "Font": "@Fonts/Numbers", "Size": 60, "Text": "Behind" }] }] })");
    sign->Transform().SetPosition(hero + Vector3{3, 0.5f, 1.5f});
    Part<TransportHpView>()->SetTransportHp(35, 100);
    page->FindBelow("CallReady")->Get<CallSquadButton>()->Show(CallSquadButton::Look::Default);
    page->FindBelow("CallResting")->Get<CallSquadButton>()->Show(CallSquadButton::Look::Refresh, 5);
    visit.Get<HandTutorial>().Activate();
    visit.Get<HandTutorial>().PlayPress(visit.Element("AdsButton"), false);
    const Transform& eye = Camera::Main()->Owner().Transform();
    // A single group far to the right, so that the picture has a warning at the edge as well.
    Find<InGameUIController>()->Model().OnEnemyGroupDeterminated(
        {eye.Position() + eye.Forward() * 20 + eye.Right() * 100});
    visit.Play(1);
    visit.SavePicture(std::filesystem::path(folder) / "widgets.png");
}

}  // namespace
}  // namespace game
