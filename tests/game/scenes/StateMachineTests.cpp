#include "engine/cameras/CameraBrain.h"
#include "engine/drawing/Camera.h"
#include "engine/events/EventHolder.h"
#include "engine/input/Input.h"
#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/core/UIEvents.h"
#include "game/device/InputHandler.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/HeroWorld.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/level/LevelSmController.h"
#include "game/tasks/TaskEvents.h"

#include <SDL2/SDL.h>

namespace game {
namespace {

/// The hero and the cameras, run by the machines of the home scene as it starts them.
class StateMachines : public HeroWorld {
protected:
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
        Machines = Game.Build(R"({"prefab": "@Gameplay/StateMachines"})");
        Player = Game.Get<PlayerSMController>();
        Cameras = Game.Get<CameraSMController>();
        Level = Machines->Get<LevelSmController>();
        Player->Init();
        Cameras->Init();
        Level->Init();
    }

    void Thumb(uint32_t type, Vector2 way = {}) {
        SDL_Event event{.type = type};
        event.tfinger.touchId = event.tfinger.fingerId = 1;
        event.tfinger.x = 0.5f + way.X / static_cast<float>(View->Size().X);
        event.tfinger.y = 0.5f - way.Y / static_cast<float>(View->Size().Y);
        Game.Get<Input>().Take(event);
        Game.Frame();
    }
    void PushLeft() {
        Thumb(SDL_FINGERDOWN);
        Thumb(SDL_FINGERMOTION, {-200, 0});
    }
    float Walked(float seconds) {
        const Vector3 from = Place();
        Game.Step(seconds);
        return Distance(from, Place());
    }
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

    PushLeft();
    EXPECT_GT(Walked(0.5f), 1);
    Thumb(SDL_FINGERUP);
    Game.Step(0.2f);
    EXPECT_FALSE(Hero->Model().IsMotion);
    EXPECT_LT(Walked(0.5f), 0.01f);
    EXPECT_EQ(releases, 1);

    // Whoever takes or gives the control during a drag stops her, until the next press.
    const auto activate = [] { EventHolder<InputEvents::OnActivateInput>::CallEvent({}); };
    const auto deactivate = [] { EventHolder<InputEvents::OnDeactivateInput>::CallEvent({}); };
    for (const std::function<void()>& interrupt :
         {std::function<void()>(activate), std::function<void()>(deactivate)}) {
        PushLeft();
        Game.Step(0.3f);
        EXPECT_TRUE(Hero->Model().IsMotion);
        interrupt();
        EXPECT_FALSE(Hero->Model().IsMotion);
        Game.Step(0.2f);
        EXPECT_LT(Walked(0.5f), 0.01f);
        Thumb(SDL_FINGERUP);
    }
    PushLeft();
    EXPECT_LT(Walked(0.5f), 0.01f);
    activate();
    Thumb(SDL_FINGERUP);
    EXPECT_EQ(releases, 1);
    EXPECT_EQ(presses, 3);
    EXPECT_EQ(touches, 4);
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

    EventHolder<TaskEvents::Observe::OnTaskObserveStart>::CallEvent({});
    attack();
    follow();
    EXPECT_EQ(LiveRig(), rigs.TaskObserveCamera);
    EXPECT_TRUE(Cameras->IsCurrentStateTaskObserve());

    // A tutorial may interrupt it. Its first place counts, and the camera comes back by itself, here into a fight.
    const auto placeAt = [](Vector3 position) -> Ref<Transform> {
        const auto object = CreateObject("Place");
        object->Transform().SetPosition(position);
        return object->Transform();
    };
    Vector3 seen;
    EventHolder<CameraEvents::OnCameraOnTarget>::AddListener(
        Bind([&] { seen = Game.Get<CameraContainer>().TutorialObserveCamera->Owner().Transform().Position(); }));
    EventHolder<CameraEvents::OnMotionStart>::CallEvent({});
    EventHolder<CameraEvents::OnCameraTransformTutorialFocus>::CallEvent({placeAt({15, 0, 0}), true});
    EventHolder<CameraEvents::OnCameraGroupTutorialFocus>::CallEvent({{placeAt({-15, 0, 0})}, true});
    EXPECT_EQ(LiveRig(), rigs.TutorialObserveCamera);
    attack();
    EXPECT_EQ(Cameras->CurrentState(), CameraType::TutorialObserve);
    Hero->OverlapCharacterView()->SetOverlapActive(false);
    Hero->Model().IsInAttackArea = true;
    EXPECT_TRUE(Game.StepUntil([&] { return Cameras->CurrentState() == CameraType::Attack; }));
    EXPECT_NEAR(seen.X, 15, 1);
    follow();
    EXPECT_EQ(LiveRig(), rigs.FollowingCamera);
}

TEST_F(StateMachines, LookAtTheSpotOfATurretAndLeaveTheBrainAsItWas) {
    const Ref<CameraBrain> brain = Game.Get<CameraContainer>().CameraBrain;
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

TEST_F(StateMachines, LetNobodyWaitForACameraThatIsOff) {
    int ends = 0;
    EventHolder<TaskEvents::Observe::OnTaskObserveComplete>::AddListener(Bind([&] { ++ends; }));
    const Ref<CameraBrain> brain = Game.Get<CameraContainer>().CameraBrain;
    brain->Owner().SetActive(false);
    EventHolder<TaskEvents::Observe::OnTaskObserveStart>::CallEvent({});
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Cameras->CurrentState(), CameraType::Following);
    brain->Owner().SetActive(true);
    EventHolder<CameraEvents::OnAttackCamera>::CallEvent({});  // not locked
    EXPECT_EQ(Cameras->CurrentState(), CameraType::Attack);
}

TEST_F(StateMachines, ReturnTheFallenHeroBehindADarkScreen) {
    const Vector3 start = Place();
    EXPECT_TRUE(Level->IsInited());
    EXPECT_EQ(Level->CurrentState(), LevelType::Process);
    EXPECT_EQ(Game.Get<ILevelSaveService>().GetCheckPoint(), start);

    Delegate<void()> dark, bright;
    EventHolder<UIEvents::OnFadeIn>::AddListener(Bind([&](const UIEvents::OnFadeIn& fade) { dark = fade.OnComplete; }));
    EventHolder<UIEvents::OnFadeOut>::AddListener(
        Bind([&](const UIEvents::OnFadeOut& fade) { bright = fade.OnComplete; }));
    for (int life = 0; life < 2; ++life) {
        PushLeft();
        EXPECT_GT(Walked(0.5f), 1);
        Hero->ApplyDamage({.Damage = 100000});
        ASSERT_TRUE(Game.StepUntil([&] { return Level->CurrentState() == LevelType::Lose; }));
        EXPECT_EQ(Player->CurrentState(), PlayerType::None);
        dark();
        EXPECT_EQ(Level->CurrentState(), LevelType::Process);
        EXPECT_EQ(Player->CurrentState(), PlayerType::None);
        EXPECT_FALSE(Hero->IsDead());
        EXPECT_EQ(Hero->Model().CurrentHealth, Hero->GetMaxHealth());
        Game.Step(0.1f);
        EXPECT_NEAR(Distance(Place(), start), 0, 0.05f);
        bright();
        EXPECT_EQ(Player->CurrentState(), PlayerType::Await);
        Thumb(SDL_FINGERUP);
    }

    // The next start begins at the checkpoint, and doesn't set it anew.
    Hero->SetTo(start + Vector3{-4, 0, 0});
    Game.Frame();
    Destroy(Machines);
    Game.Frame();
    Game.Build(R"({"components": [{"type": "LevelSmController"}]})")->Get<LevelSmController>()->Init();
    Game.Frame();
    EXPECT_NEAR(Distance(Place(), start), 0, 0.05f);
}

}  // namespace
}  // namespace game
