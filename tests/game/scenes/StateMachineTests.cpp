/*
 * Runs the state machines of the hero, the cameras and the level together in one small world and
 * checks what they make of a thumb, of camera events and of a death. The fixture builds the prefab
 * with the machines first and then starts player, cameras and level, in this order. Tests send
 * input or events in, let frames pass where the answer needs time, and read the result from the
 * machines' states, the hero's model and the live camera. Where no step stands between event and
 * expectation, the answer has to come within the call itself.
 */
#include "engine/cameras/CameraBrain.h"
#include "engine/input/Input.h"
#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/device/InputHandler.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/HeroWorld.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/level/LevelSmController.h"
#include "game/ui/UIEvents.h"

#include <SDL2/SDL.h>

namespace game {
namespace {

/// The hero and the cameras, run by the machines of the home scene as it starts them.
class StateMachines : public HeroWorld {
protected:
    // The callback may run while the base is still being constructed, when the fields of this
    // class don't exist yet, so it touches nothing of `this` but View.
    StateMachines()
        : HeroWorld(
              [this](Container& container) {
                  container.Bind<Screen>().Instance(*View);
                  container.Bind<Input>().ToSelf().Single();
                  container.Install<InputSystemProjectInstaller>();
                  container.Install<InputSystemSceneInstaller>();
              },
              "CameraCourse") {
        Game.Get<IInputConfig>().Initialize();
        Machines = Game.Build(R"({"prefab": "@Gameplay/StateMachines",
            "components": [{"type": "LevelSmController"}, {"type": "SMControllersInstaller"}]})");
        Player = Game.Get<PlayerSMController>();
        Cameras = Game.Get<CameraSMController>();
        Level = Machines->Get<LevelSmController>();
        Player->Init();
        Cameras->Init();
        Level->Init();
    }

    // `way` is in pixels from the middle of the view with y upwards, while SDL wants fractions of
    // the view with y downwards, hence the division and the minus. On a view 1000 wide, -200 gives
    // x = 0.5 - 0.2 = 0.3.
    void Thumb(uint32_t type, Vector2 way = {}) {
        SDL_Event event{.type = type};
        // The ids stay the same from call to call, so that down, motion and up belong to one
        // finger.
        event.tfinger.touchId = event.tfinger.fingerId = 1;
        event.tfinger.x = 0.5f + way.X / static_cast<float>(View->Size().X);
        event.tfinger.y = 0.5f - way.Y / static_cast<float>(View->Size().Y);
        Game.Get<Input>().Take(event);
        Game.Frame();
    }
    // Leaves the finger down. Send SDL_FINGERUP before the next push, or it won't count as a new
    // touch.
    void PushLeft() {
        Thumb(SDL_FINGERDOWN);
        Thumb(SDL_FINGERMOTION, {-200, 0});
    }
    float Walked(float seconds) {
        const Vector3 from = Place();
        Game.Step(seconds);
        return Distance(from, Place());
    }
    // The frame comes first, so that the brain can act on an event sent just before. The result
    // can be compared with the rigs in the container.
    Ref<CameraController> LiveRig() {
        Game.Frame();
        return Game.Get<CameraContainer>().CameraBrain->Live()->Owner().Get<CameraController>();
    }

    Ref<SceneObject> Machines;
    Ref<PlayerSMController> Player;
    Ref<CameraSMController> Cameras;
    Ref<LevelSmController> Level;
};

TEST_F(StateMachines, LetTheThumbSteerTheHeroWhileItMay) {
    int presses = 0, releases = 0, touches = 0;
    auto& messages = Game.Get<IMessagingService>();
    messages.Subscribe<InputPressMessage>(Bind([&] { ++presses; }), SubscriptionType::Permanent);
    messages.Subscribe<InputUnpressMessage>(Bind([&] { ++releases; }), SubscriptionType::Permanent);
    messages.Subscribe<InputClearPressMessage>(Bind([&] { ++touches; }), SubscriptionType::Permanent);

    // The counts at the end come from three pushes. The first gives a press, a touch and a
    // release. The second gives a press and a touch, but its release is swallowed since the
    // control was taken during the drag. The third comes while the scene still holds the control
    // and gives a touch alone. That makes 2 presses, 3 touches and 1 release.
    PushLeft();
    EXPECT_GT(Walked(0.5f), 1);
    Thumb(SDL_FINGERUP);
    Game.Step(0.2f);
    EXPECT_FALSE(Hero->Model().IsMotion);
    EXPECT_LT(Walked(0.5f), 0.01f);
    EXPECT_EQ(releases, 1);

    // Who takes the control during a drag stops her, until the next press after everybody has given it back.
    HeroControl scene("a scene");
    {
        HeroControl window("a window");
        PushLeft();
        Game.Step(0.3f);
        EXPECT_TRUE(Hero->Model().IsMotion);
        window.Take();
        EXPECT_FALSE(Hero->Model().IsMotion);
        // The scene takes the control before the window lets go at the end of the block, so there
        // is no moment between them in which nobody holds it.
        scene.Take();
        Game.Step(0.2f);
    }
    EXPECT_LT(Walked(0.5f), 0.01f);
    Thumb(SDL_FINGERUP);
    PushLeft();
    EXPECT_LT(Walked(0.5f), 0.01f) << "the window has closed, the scene goes on";
    scene.Release();
    Thumb(SDL_FINGERUP);
    EXPECT_EQ(releases, 1);
    EXPECT_EQ(presses, 2);
    EXPECT_EQ(touches, 3);
}

TEST_F(StateMachines, ShowTheHeroUnlessThereIsSomethingElseToSee) {
    const CameraContainer& rigs = Game.Get<CameraContainer>();
    const auto follow = [] { EventHolder<CameraEvents::OnFollowingCamera>::CallEvent({}); };
    const auto attack = [] { EventHolder<CameraEvents::OnAttackCamera>::CallEvent({}); };
    EXPECT_EQ(LiveRig(), rigs.FollowingCamera);
    attack();
    EXPECT_EQ(LiveRig(), rigs.AttackCamera);
    follow();
    EXPECT_EQ(LiveRig(), rigs.FollowingCamera);

    // One place after the other, whoever asks; and not for those who have gone or only press.
    std::string seen;
    // Queues a look at a place on the x axis. The sign of x tells the places apart in `seen`,
    // where `look` writes east beyond 10 and west beyond -10.
    const auto show = [&](float x, Delegate<void()> whenThere, bool canWait = true) {
        const auto place = CreateObject("Place");
        place->Transform().SetPosition({x, 0, 0});
        EventHolder<CameraEvents::OnShowAsked>::CallEvent(
            {.Places = {place->Transform()}, .CanWait = canWait, .WhenThere = whenThere, .WhenBack = Bind([&] {
                                                                                             seen += "back ";
                                                                                         })});
    };
    const auto look = [&] {
        const float x = rigs.TutorialObserveCamera->Owner().Transform().Position().X;
        seen += x > 10 ? "east " : x < -10 ? "west " : "? ";
    };
    auto gone = New<Object>();
    show(15, Bind(look));
    show(99, Bind(look), false);
    show(50, Bind(gone.Get(), look));
    show(-15, Bind(look));
    EXPECT_EQ(LiveRig(), rigs.TutorialObserveCamera);
    follow();
    EXPECT_EQ(LiveRig(), rigs.TutorialObserveCamera) << "a fight has ended";
    HeroControl scene("a scene");
    scene.Take();
    attack();
    EXPECT_EQ(LiveRig(), rigs.TutorialObserveCamera) << "nobody can steer her yet";
    scene.Release();
    // It dies after its request has been queued and before its turn, so its `look` must not run.
    // The expected text has east and back for 15, a single bare back for the two requests after
    // it, and west and back for -15.
    gone = nullptr;
    Hero->OverlapCharacterView()->SetOverlapActive(false);
    Hero->Model().IsInAttackArea = true;
    EXPECT_TRUE(Game.StepUntil([&] { return !Cameras->IsCurrentStateTaskObserve(); }, 20));
    EXPECT_EQ(seen, "east back back west back ");
    EXPECT_EQ(Cameras->CurrentState(), CameraType::Attack) << "back into a fight";
    follow();
    EXPECT_EQ(LiveRig(), rigs.FollowingCamera);

    // Nobody waits for a camera that is off.
    rigs.CameraBrain->Owner().SetActive(false);
    seen = "";
    // Both callbacks run within the event, without a frame, so whoever waits for them goes on at
    // once.
    show(15, Bind([&] { seen += "there "; }));
    EXPECT_EQ(seen, "there back ");
    EXPECT_EQ(Cameras->CurrentState(), CameraType::Following);
}

TEST_F(StateMachines, LookAtTheSpotOfATurretAndLeaveTheBrainAsItWas) {
    const Ref<CameraBrain> brain = Game.Get<CameraContainer>().CameraBrain;
    // The mode is set to Step first because the turret camera switches to Late. Had it been Late
    // before, nobody could tell whether it was restored.
    brain->SetUpdateMethod(CameraUpdate::Step);
    const auto spot = CreateObject("Spot");
    spot->Transform().SetPosition({3, 8, 2});
    EventHolder<CameraEvents::OnTurretChoiceCameraSet>::CallEvent({spot->Transform()});
    Game.Step(1);
    EXPECT_EQ(Camera::Main()->Owner().Transform().Position(), Vector3(3, 8, 2));
    EXPECT_EQ(brain->UpdateMethod(), CameraUpdate::Late);
    EventHolder<CameraEvents::OnTurretChoiceCameraRelease>::CallEvent({});
    EXPECT_EQ(brain->UpdateMethod(), CameraUpdate::Step);
    EXPECT_EQ(Cameras->CurrentState(), CameraType::Following);
}

TEST_F(StateMachines, ReturnTheFallenHeroBehindADarkScreen) {
    const Vector3 start = Place();
    EXPECT_TRUE(Level->IsInited());
    EXPECT_EQ(Level->CurrentState(), LevelType::Process);
    EXPECT_EQ(Game.Get<ILevelSaveService>().GetCheckPoint(), start);

    Delegate<void()> dark, bright;
    // The listeners only keep the callbacks, so the test itself decides when the screen is dark
    // and when it is bright again.
    EventHolder<UIEvents::OnFadeIn>::AddListener(Bind([&](const UIEvents::OnFadeIn& fade) { dark = fade.OnComplete; }));
    EventHolder<UIEvents::OnFadeOut>::AddListener(
        Bind([&](const UIEvents::OnFadeOut& fade) { bright = fade.OnComplete; }));
    for (int life = 0; life < 2; ++life) {
        PushLeft();
        EXPECT_GT(Walked(0.5f), 1);
        Hero->ApplyDamage({.Damage = 100000});
        ASSERT_TRUE(Game.StepUntil([&] { return Level->CurrentState() == LevelType::Lose; }));
        EXPECT_EQ(Player->CurrentState(), PlayerType::None);
        // She is revived and put back while the screen is dark, but the player's machine stays at
        // None until `bright` is called.
        dark();
        EXPECT_EQ(Level->CurrentState(), LevelType::Process);
        EXPECT_EQ(Player->CurrentState(), PlayerType::None);
        EXPECT_FALSE(Hero->IsDead());
        EXPECT_EQ(Hero->Model().CurrentHealth, Hero->GetMaxHealth());
        Game.Step(0.1f);
        EXPECT_NEAR(Distance(Place(), start), 0, 0.05f);
        bright();
        EXPECT_EQ(Player->CurrentState(), PlayerType::Await);
        // Ends the push that outlasted her death, so that the next life begins with a fresh one.
        Thumb(SDL_FINGERUP);
    }

    // The next start begins at the checkpoint, and doesn't set it anew.
    Hero->SetTo(start + Vector3{-4, 0, 0});
    Game.Frame();
    // She stands 4 away from the checkpoint now. If the new level machine saved her place instead
    // of using the old checkpoint, the distance below would be 4 and not 0.
    Destroy(Machines);
    Game.Frame();
    Game.Build(R"({"components": [{"type": "LevelSmController"}]})")->Get<LevelSmController>()->Init();
    Game.Frame();
    EXPECT_NEAR(Distance(Place(), start), 0, 0.05f);
}

}  // namespace
}  // namespace game
