/*
 * Plays cutscenes in a running game and checks that they take control from the hero and hand it
 * back, however they end. WalkToBreach sets off the breach scene, the tests then follow
 * CutsceneManager::IsCutsceneActive, and CanWalk tells whether the player has the game again. One
 * test builds a small world from JSON instead, to watch the manager switch objects off and on.
 * Several tests carry the same Visit on through ComeBack or BreakDown to see what is left of a
 * scene afterwards.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "game/audio/SoundHandler.h"
#include "game/core/PauseService.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/cutscenes/CutsceneManager.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/IDialogueService.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

/// Her way to the breach, where she is shown what comes through it.
void WalkToBreach(Visit& visit) {
    // The wait gives up after 2 seconds without failing, so a caller that needs the scene has to
    // check IsCutsceneActive itself. The once-only test counts on this, as its second walk must
    // not start anything.
    visit.Hero().SetTo({53, 0, -2});
    visit.Play(0.5);
    TestHand hand = visit.Hand();
    hand.PressKey(SDLK_d);
    visit.PlayUntil([&] { return visit.Get<CutsceneManager>().IsCutsceneActive(); }, 2);
    hand.ReleaseKey(SDLK_d);
}

// Asks for more than 0.5 units of way in half a second and for the counters on the screen, so a
// false can come from either. The call moves her and lets time pass. The default key leads away
// from the breach, which WalkToBreach approaches with D.
bool CanWalk(Visit& visit, SDL_Keycode key = SDLK_a) {
    const Vector3 start = visit.Hero().GetPosition();
    TestHand hand = visit.Hand();
    hand.PressKey(key);
    visit.Play(0.5);
    hand.ReleaseKey(key);
    return Distance(start, visit.Hero().GetPosition()) > 0.5f && visit.IsShown("Counters");
}

TEST(Cutscenes, ShowTheBreachOnceAndGiveTheGameBack) {
    Visit visit;
    WalkToBreach(visit);
    ASSERT_TRUE(visit.Get<CutsceneManager>().IsCutsceneActive());
    visit.Play(1);
    EXPECT_FALSE(CanWalk(visit));
    visit.Hero().ApplyDamage({.Damage = 100'000});
    EXPECT_FALSE(visit.Hero().IsDead()) << "who can only watch isn't hurt";
    EXPECT_TRUE(visit.PlayUntil([&] { return !visit.Get<CutsceneManager>().IsCutsceneActive(); }));
    visit.Play(2);
    EXPECT_TRUE(CanWalk(visit));

    visit.ComeBack();
    WalkToBreach(visit);
    EXPECT_FALSE(visit.Get<CutsceneManager>().IsCutsceneActive());
}

TEST(Cutscenes, AreNotTalkedInto) {
    Visit visit;
    // A talk that is held back can't be heard, so this asks for both a talk under way and a free
    // TalkPause.
    const auto isHeard = [&] { return visit.Get<IDialogueService>().IsTalking() && TalkPause::IsFree(); };
    visit.Get<IDialogueService>().StartDialogue(Assets::Load<DialogueObject>("Dialogues/dlg_signal"));
    WalkToBreach(visit);
    EXPECT_FALSE(isHeard());
    EXPECT_TRUE(visit.PlayUntil([&] { return !visit.Get<CutsceneManager>().IsCutsceneActive(); }));
    EXPECT_TRUE(isHeard()) << "it goes on";
}

TEST(Cutscenes, LeaveOpenWhatTheirEndOpens) {
    TestWorld world;
    // The manager hides the barrier and the sign while the scene runs and brings them back after
    // it, but the scene's own end event switches the barrier off. The sign proves the return, the
    // barrier that it doesn't undo the event.
    const Ref<SceneObject> place = world.Build(R"({
        "components": [{ "type": "CutsceneManager", "Presets": [{ "Data": { "type": "CutsceneData", "Id": 5 },
            "Cutscene": "#look", "DeactivateDuringCutscene": ["#barrier", "#sign"] }] }],
        "children": [{ "id": "barrier", "name": "Barrier" }, { "id": "sign", "name": "Sign" }, { "id": "light" },
            { "id": "look", "active": false, "components": [
                { "type": "Timeline", "Switches": [{ "From": 0, "To": 0.5, "Target": "#light" }] },
                { "type": "Cutscene", "Playable": "#look",
                  "OnCutsceneEnd": [{ "target": "#barrier", "call": "SetActive", "value": false }] }] }] })");
    const auto data = New<CutsceneData>();
    // Only the Id ties this new object to the preset above.
    data->Id = 5;
    place->Get<CutsceneManager>()->Start(data, {});
    // The timeline lasts 0.5 seconds: 0.2 lies in its middle, 1.2 in sum is past its end. The
    // lookups need Inactive::Include because the objects may be switched off.
    world.Step(0.2f);
    EXPECT_FALSE(place->FindBelow("Sign", Inactive::Include)->IsActive());
    world.Step(1);
    EXPECT_TRUE(place->FindBelow("Sign", Inactive::Include)->IsActive());
    EXPECT_FALSE(place->FindBelow("Barrier", Inactive::Include)->IsActive());
}

TEST(Cutscenes, CanShowWhatIsToDoNow) {
    Visit visit({.HasQuests = true});
    visit.Play(8);  // the quest has been shown already
    // Set on the loaded asset before the walk, so that the scene finds the flag when it starts.
    Assets::Load<CutsceneData>("Cutscenes/Breach")->ShowCurrentTaskOnEnd = true;
    WalkToBreach(visit);
    const auto isOver = [&] { return !visit.Get<CutsceneManager>().IsCutsceneActive(); };
    // Without this, a walk that set nothing off would pass as a scene that is over.
    ASSERT_FALSE(isOver());
    ASSERT_TRUE(visit.PlayUntil(isOver));
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Get<CameraSMController>().IsCurrentStateTaskObserve(); }, 4));
}

TEST(Cutscenes, GiveBackTheMusicThatTheyChange) {
    Visit visit;
    Assets::Load<CutsceneData>("Cutscenes/Breach")->ActiveMusicOnStart = true;
    const Ref<AudioSource> music = visit.Get<SoundHandler>().Owner().FindBelow("Music")->Get<AudioSource>();
    WalkToBreach(visit);
    EXPECT_EQ(music->Clip()->Name(), "Call");
    EXPECT_TRUE(visit.PlayUntil([&] { return !visit.Get<CutsceneManager>().IsCutsceneActive(); }));
    // No time passes after the end, so the old clip must be back in the same frame in which the
    // scene reports that it is over.
    EXPECT_EQ(music->Clip()->Name(), "Calm");
}

TEST(Cutscenes, CanBeSkipped) {
    Visit visit;
    WalkToBreach(visit);
    visit.Play(1);
    visit.Press("Skip");
    visit.Play(2);
    EXPECT_TRUE(CanWalk(visit));
}

TEST(Cutscenes, LeaveNobodyBoundWhenTheGameEndsInTheirMiddle) {
    // Counted from the frame in which the scene begins, because WalkToBreach returns then.
    for (const double moment : {0.05, 1.0, 5.0, 5.8}) {
        SCOPED_TRACE(moment);
        Visit interrupted;
        WalkToBreach(interrupted);
        interrupted.Play(moment);
        interrupted.BreakDown();
        EXPECT_TRUE(CanWalk(interrupted));
    }
}

TEST(Cutscenes, GiveTheGameBackWhenTheirSceneIsGone) {
    Visit visit;
    WalkToBreach(visit);
    visit.Play(1);
    // The scene vanishes in its middle and can't report its end any more, so the manager has to
    // get out of it alone.
    DestroyNow(FindAll<Cutscene>().front()->Owner());
    visit.Play(4);
    EXPECT_FALSE(visit.Get<CutsceneManager>().IsCutsceneActive());
    EXPECT_TRUE(CanWalk(visit));
}

TEST(Cutscenes, LeaveWindowsAloneThatOpenBeforeTheyAreOver) {
    for (const bool isAtTheEnd : {false, true}) {
        SCOPED_TRACE(isAtTheEnd);
        Visit visit;
        WalkToBreach(visit);
        const auto isOver = [&] { return !visit.Get<CutsceneManager>().IsCutsceneActive(); };
        // The window opens either one second into the scene or in the very frame in which it ends.
        // The cast gives both branches the type void.
        isAtTheEnd ? (void)visit.PlayUntil(isOver) : visit.Play(1);
        EventHolder<CharacterLevelEvents::OnLevelUpWindowShow>::CallEvent({});
        visit.Play(4);
        // Four seconds later the window must still hold the pause; a scene that cleans up after
        // itself mustn't release what isn't its own.
        EXPECT_TRUE(visit.Get<PauseService>().IsPaused());
        EventHolder<CharacterLevelEvents::OnLevelUpWindowHide>::CallEvent({});
        EXPECT_TRUE(visit.PlayUntil(isOver));
        visit.Play(2);
        EXPECT_TRUE(CanWalk(visit));
    }
}

TEST(Cutscenes, KeepTheHeroWhoeverElseLetsHerGo) {
    Visit visit;
    visit.Hero().SetTo({53, 0, -2});
    visit.Play(0.5);
    BindPointerAndMask(visit.Element("Settings")->Owner(), "lesson", visit.Get<ITutorialRegistry>());
    visit.Get<ITutorialProvider>().ShowTutorial("lesson", true);
    visit.Play(0.5);
    // The lesson is showing, so she is put at the breach instead of walking there.
    visit.Hero().SetTo({55, 0, -2});
    const auto isPlaying = [&] { return visit.Get<CutsceneManager>().IsCutsceneActive(); };
    ASSERT_TRUE(visit.PlayUntil(isPlaying));
    visit.Hero().ApplyDamage({.Damage = 10000});  // the mask has gone with the display, now she falls, too
    while (isPlaying()) {
        // Looked at each tenth of a second, since a release in the middle would go unnoticed in a
        // check at the end.
        EXPECT_EQ(visit.Get<PlayerSMController>().CurrentState(), PlayerType::None);
        visit.Play(0.1);
    }
    visit.Play(2);
    EXPECT_FALSE(CanWalk(visit)) << "the lesson goes on";
    visit.Get<ITutorialProvider>().HideTutorial("lesson");
    EXPECT_TRUE(CanWalk(visit));
}

TEST(Cutscenes, ShowWhoHatchesInTheGreenhouseOnce) {
    Visit visit;
    const auto walkToEgg = [&] {
        visit.Hero().SetTo({-54, 0, -10});
        visit.Play(0.5);
        TestHand hand = visit.Hand();
        // A leads to the egg, so the checks below walk away from it with D.
        hand.PressKey(SDLK_a);
        visit.Play(1);
        hand.ReleaseKey(SDLK_a);
    };
    walkToEgg();
    EXPECT_FALSE(visit.IsShown("Counters"));
    const Transform& camera = Camera::Main()->Owner().Transform();
    // The shaking shows as a sideways turn of the camera: 0.002 is about a tenth of a degree.
    EXPECT_TRUE(visit.PlayUntil([&] { return std::abs(camera.Forward().X) > 0.002f; }, 5))
        << "the ground doesn't shake";
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Counters"); }, 15));
    visit.Play(0.5);
    EXPECT_TRUE(CanWalk(visit, SDLK_d));
    visit.ComeBack();
    walkToEgg();
    EXPECT_TRUE(CanWalk(visit, SDLK_d));
}

}  // namespace
}  // namespace game
