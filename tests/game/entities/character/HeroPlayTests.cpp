/*
 * Plays the hero through the whole chain of input. Thumb makes SDL finger events for Input,
 * InputHandler turns them into press, drag and release, and the Joystick component hands the
 * latest drag to the hero at each fixed step. Steer runs one frame towards a place and LetGo lifts
 * the thumb, so the tests read like a player's course: walk somewhere, stop, and see what happens.
 * They cover speed at different frame rates, walls, work, enemies, and death and return.
 */
#include "Dummies.h"
#include "HeroWorld.h"
#include "engine/input/Input.h"
#include "game/core/LevelEvents.h"
#include "game/device/InputHandler.h"

#include <SDL2/SDL.h>

// The hero as a player has her: a thumb on the screen, and what is to be seen. CINDERHOLD_PICTURES names a folder for
// pictures of it.

namespace game {
namespace {

/// Hands a dragged thumb to the hero, once for each fixed step.
class Joystick : public Component {
public:
    // Has to be called before the first frame, because OnUpdate uses the handler without asking
    // whether there is one. The handler stays the caller's.
    void Use(InputHandler& input, Ref<PlayerCharacterController> hero) {
        _input = &input;
        _hero = std::move(hero);
        _input->OnPress.Add(Bind(this, [this] { _isHeld = true; }));
        _input->OnDrag.Add(Bind(this, [this](Vector3 direction, float force) {
            _direction = direction;
            _force = force;
        }));
        _input->OnUnpress.Add(Bind(this, [this] {
            _isHeld = false;
            // A new press sets no force of its own. Without this she would run off with the old
            // one before the thumb is dragged.
            _force = 0;
            _hero->CharacterInputOver();
        }));
    }
    void OnUpdate() override { _input->Update(); }
    // Frames and steps don't match: at 144 frames a second nearly three frames share a step, at 30
    // some frames have two. The last drag is therefore kept and repeated.
    void OnFixedStep() override {
        if (_isHeld) _hero->CharacterInput(_direction, _force);
    }

private:
    InputHandler* _input = nullptr;
    Ref<PlayerCharacterController> _hero;
    bool _isHeld = false;
    Vector3 _direction;
    float _force = 0;
};

/// Hits whoever stands beside it, twice a second.
class PracticeDummy : public Component {
public:
    void Construct(CharacterColliderResolver& characters) { _characters = &characters; }
    void OnTriggerEnter(Collider& other) override { _victim = _characters->TryResolve(&other); }
    void OnTriggerExit(Collider&) override { _victim = {}; }
    void OnFixedStep() override {
        // Steps count only while somebody is there, so the first blow falls after 25 steps, or 0.5
        // s. The count isn't reset on leaving: whoever goes after 10 steps and returns is hit
        // after 15 more. Four blows of 30 use up a health of 100.
        if (_victim && ++_steps % 25 == 0) _victim->ApplyDamage({.Damage = 30, .ScaleImpact = 0.9f});
    }

private:
    CharacterColliderResolver* _characters = nullptr;
    Ref<IDamageableCharacter> _victim;
    int _steps = 0;
};

class HeroPlay : public HeroWorld {
protected:
    HeroPlay() : HeroWorld([](Container& container) { container.Install<InputSystemProjectInstaller>(); }) {
        // The container supplies the input settings, and they are initialized before the handler
        // is made from them.
        Game.Get<IInputConfig>().Initialize();
        Handler = New<InputHandler>(Game.Get<IInputConfig>(), *Hand, *View, Optional<ISceneCurtain>());
        CreateObject("Joystick")->Add<Joystick>()->Use(*Handler, Hero);
    }

    /// Pushes the joystick towards a place on the ground, as far as it goes, for one frame.
    void Steer(Vector3 place, double seconds) {
        const Vector3 way = place - Place();
        // The first call puts the thumb down and runs a frame of no length, so the press is
        // handled by itself before the drag begins.
        if (!std::exchange(IsTouching, true)) {
            Thumb(SDL_FINGERDOWN, {});
            Game.Frame(0);
        }
        // X and Z on the ground become right and up on the screen. The drag is 200 pixels long
        // however near the place is, so she doesn't slow down on arrival.
        Thumb(SDL_FINGERMOTION, Vector2{way.X, way.Z}.Normalized() * 200);
        Game.Frame(seconds);
    }
    // Runs no frame itself. The tests step the game afterwards to let her come to rest.
    void LetGo() {
        IsTouching = false;
        Thumb(SDL_FINGERUP, {});
    }
    /// From close by.
    void Portray(const std::string& name) {
        if (!Display) return;
        Camera::Main()->Owner().Transform().SetPosition(Place() + Vector3{1.2f, 3.2f, -4.6f});
        Camera::Main()->Owner().Transform().LookAt(Place() + Vector3::Up * 0.8f);
        // Draws the scene from the new camera place without letting game time pass.
        Game.Frame(0);
        Photograph(name);
    }

    Ptr<Input> Hand = New<Input>(*View);
    Ptr<InputHandler> Handler;
    bool IsTouching = false;

private:
    void Thumb(uint32_t type, Vector2 way) {
        SDL_Event event{.type = type};
        // The same ids each time make the events belong to one finger.
        event.tfinger.touchId = event.tfinger.fingerId = 1;
        // SDL gives touches as shares of the window, with y growing downwards, hence the minus
        // below. In a view 800 pixels wide, a drag of 200 to the right leads from 0.25 to 0.5.
        event.tfinger.x = 0.25f + way.X / static_cast<float>(View->Size().X);
        event.tfinger.y = 0.6f - way.Y / static_cast<float>(View->Size().Y);
        Hand->Take(event);
    }
};

TEST_F(HeroPlay, RunsACourseEquallyFastAtAnyFrameRate) {
    // Through the gate, round the crates, over a step, up a ramp and down from it.
    const std::vector<Vector3> course{{5.8f, 0, -6.5f}, {5.8f, 0, -2}, {10.5f, 0, 0.5f}, {7, 0, 4.5f},
                                      {0, 0, 2.5f},     {-6, 0, 2.5f}, {-11, 0, 6}};
    const Vector3 start = Place();
    std::vector<double> times;
    for (const double framesPerSecond : {30.0, 60.0, 144.0}) {
        Hero->SetTo(start);
        Game.Step(0.5f);
        const double begin = Clock::Now(ClockKind::Game);
        const auto time = [&] { return Clock::Now(ClockKind::Game) - begin; };
        for (const Vector3& place : course) {
            // A place counts as reached within half a metre, so she rounds the corners without
            // stopping.
            while (HorizontalDistance(Place(), place) > 0.5f) {
                Steer(place, 1 / framesPerSecond);
                // Ends the test if she gets caught somewhere, since the loop would otherwise never
                // finish.
                ASSERT_LT(time(), 12) << "stuck at " << Place().X << ", " << Place().Z;
            }
        }
        times.push_back(time());
        LetGo();
        // Lets her run out, so that the next round begins from rest too.
        Game.Step(0.5f);
        EXPECT_FALSE(Hero->Model().IsMotion);
    }
    EXPECT_NEAR(times[0], times[1], 0.15);
    EXPECT_NEAR(times[1], times[2], 0.15);
}

TEST_F(HeroPlay, IsShownWithoutJerksBetweenTheSteps) {
    const Transform& shown = Hero->Owner().Transform();
    for (const double framesPerSecond : {45.0, 60.0, 144.0}) {
        Hero->SetTo({-11, 0, -8});
        // A second of running brings her to full speed before anything is measured.
        for (int i = 0; i < framesPerSecond; ++i) Steer({20, 0, -8}, 1 / framesPerSecond);
        for (int i = 0; i < framesPerSecond / 4; ++i) {
            const Vector3 last = Place();
            Steer({20, 0, -8}, 1 / framesPerSecond);
            // The way shown in each frame must match 6 m/s, about 0.042 m at 144 frames a second.
            // If she were shown only where the fixed steps put her, some frames would show no
            // movement and others 0.12 m.
            EXPECT_NEAR(Distance(Place(), last) * framesPerSecond, 6, 0.05) << framesPerSecond;
        }
        while (shown.Rotation().Yaw() > 80) Steer({Place().X, 0, 20}, 1 / framesPerSecond);
        // She turns from 90 degrees towards 0. At 45 frames a second a frame turns her by 24
        // degrees, so from above 25 she can't reach the goal within a measured frame, which would
        // make that turn too short.
        while (shown.Rotation().Yaw() > 25) {
            const float last = shown.Rotation().Yaw();
            Steer({Place().X, 0, 20}, 1 / framesPerSecond);
            EXPECT_NEAR((last - shown.Rotation().Yaw()) * framesPerSecond, 1080, 5) << framesPerSecond;
        }
        LetGo();
        Game.Step(0.5f);
    }
}

TEST_F(HeroPlay, StopsInFrontOfWallsAndSlidesAlongThem) {
    int turns = 0;
    Hero->Model().OnObstacleAhead.Add(Bind([&] { ++turns; }));
    Hero->Model().OnObstacleDisappear.Add(Bind([&] { ++turns; }));
    // The angle is measured from the direction straight into the wall. Up to 25 degrees she stops,
    // from 45 on she slides along it.
    for (const auto& [angle, isStopped] :
         {std::pair(0.f, true), {25.f, true}, {45.f, false}, {50.f, false}, {65.f, false}, {80.f, false}}) {
        Hero->SetTo({-8, 0, -6});
        Game.Step(0.5f);
        turns = 0;
        const Vector3 way = RotateAboutUp(Vector3::Forward, angle);
        // One second to get to the wall. What follows is measured there.
        for (int i = 0; i < 60; ++i) Steer(Place() + way, 1.0 / 60);
        const Vector3 atWall = Place();
        for (int i = 0; i < 20; ++i) {
            Steer(Place() + way, 1.0 / 60);
            EXPECT_LT(Angle(Hero->GetTransform()->Forward(), way), 5) << "she swings to and fro at " << angle;
        }
        // Both events are counted: noticing the wall once is allowed, but losing it again would
        // already make two.
        EXPECT_LE(turns, 1) << "she trembles at " << angle;
        EXPECT_LT(Place().Z, -4.6f);
        if (isStopped) {
            LetGo();
            Game.Step(0.5f);
            EXPECT_LT(Distance(Place(), atWall), 0.01f) << angle;
        } else {
            // These 20 frames would take her 2 m at full speed, so she has to keep at least half
            // of it along the wall.
            EXPECT_GT(Place().X, atWall.X + 1) << angle;
            LetGo();
            Game.Step(0.5f);
        }
    }
}

TEST_F(HeroPlay, IsLedPastTheEndOfABenchButNotAlongIt) {
    Build(R"({ "name": "Bench", "layer": "Obstacle", "position": [-6, 0, -8],
               "components": [{ "type": "BoxCollider", "Size": [1, 2, 4] }] })");
    // The bench reaches from z = -10 to -6. She meets it 0.2 m and 0.7 m from its end, where she
    // is led round, and then in the middle, where she has to stay.
    for (const auto& [z, isPast] : {std::pair(-6.2f, true), {-6.7f, true}, {-8.f, false}}) {
        Hero->SetTo({-10, 0, z});
        Game.Step(0.5f);
        for (int i = 0; i < 150; ++i) Steer(Place() + Vector3::Right, 1.0 / 60);
        EXPECT_EQ(Place().X > -4, isPast) << "she was at " << z << " and came to " << Place().X;
        LetGo();
        Game.Step(0.5f);
    }
}

TEST_F(HeroPlay, BreaksWhatSheStopsAt) {
    const Vector3 places[] = {{-8, 0, -8}, {-4, 0, -8}, {-2.6f, 0, -8}, {1, 0, -8}};
    std::vector<Ref<DummyThing>> things;
    for (const Vector3& place : places) {
        const auto thing = DummyThing::Make(place + Vector3::Up * 0.5f);
        thing->Owner().SetLayer(Layers::ByName("Lootable"));
        thing->Health = 35;
        const auto body = thing->Owner().Add<BoxCollider>();
        Game.Get<LootableColliderResolver>().Register(thing, body);
        things.push_back(thing);
    }
    // More health than the others have, so that it takes enough blows for a critical one to be
    // among them.
    things[0]->Health = 60;
    things[3]->NeededLevel = 5;
    // Walks towards +X only, and the thumb is lifted as soon as x is passed. She works when she
    // stands, so the pause lets her stop and begin.
    const auto walkTo = [&](float x) {
        while (Place().X < x) Steer({20, 0, -8}, 1.0 / 60);
        LetGo();
        Game.Step(0.7f);
    };
    const auto waitFor = [&](const DummyThing& thing) {
        EXPECT_TRUE(Game.StepUntil([&] { return thing.IsDestroyed(); }, 8)) << thing.Health;
    };
    walkTo(-9);
    Portray("hero-swinging");
    waitFor(*things[0]);
    // The next thing is 4 m further on and must not have been touched by blows meant for the
    // first.
    EXPECT_EQ(things[1]->Health, 35);
    // From here the second thing is about 0.8 m away and the third about 2.2 m.
    walkTo(-4.8f);
    waitFor(*things[1]);
    waitFor(*things[2]);  // within reach: she goes on by herself
    EXPECT_NE(things[0]->Heard.find("crit"), std::string::npos) << "every few hits one is critical";

    walkTo(0);
    // Time enough for several attempts. They are heard as failures and take nothing off the
    // thing's health.
    Game.Step(3);
    EXPECT_EQ(things[3]->Health, 35);
    EXPECT_NE(things[3]->Heard.find("fail"), std::string::npos) << "too hard for her tool";
    EXPECT_EQ(things[3]->Heard.find("hit"), std::string::npos);
}

TEST_F(HeroPlay, WorksOnWhileNoEnemyHasSeenHer) {
    const auto place = [&](Component& dummy, const char* layer) {
        dummy.Owner().SetLayer(Layers::ByName(layer));
        return dummy.Owner().Add<BoxCollider>();
    };
    const auto thing = DummyThing::Make({-8, 0.5f, -8});
    Game.Get<LootableColliderResolver>().Register(thing, place(*thing, "Lootable"));
    const auto enemy = DummyEnemy::Make(Place());
    Game.Get<EnemyColliderResolver>().Register(enemy, place(*enemy, "Enemy"));
    // It was made at her place but moves before a frame has run. From x = -9, where she will work,
    // it is as far away as the radius at which a fight ends, and she must not break off her work
    // for it.
    enemy->GetTransform()->SetPosition({-9 - Game.Get<IEntityCombatConfig>().EndOverlapAttackRadius(), 0.5f, -8});

    while (Place().X < -9) Steer({20, 0, -8}, 1.0 / 60);
    LetGo();
    EXPECT_TRUE(Game.StepUntil([&] { return thing->IsDestroyed(); }, 8)) << thing->Health;
    // Now it is 3 m beside her and must be noticed within a second.
    enemy->GetTransform()->SetPosition(Place() + Vector3{0, 0, 3});
    EXPECT_TRUE(Game.StepUntil([&] { return Hero->IsInAttackArea(); }, 1));
}

TEST_F(HeroPlay, IsHurtFallsAndStandsUpAtTheCheckpoint) {
    const auto dummy = CreateObject("Practice dummy");
    dummy->SetLayer(Layers::ByName("EnemyBlow"));
    dummy->Transform().SetPosition({-6, 0.8f, -7});
    const auto reach = dummy->Add<SphereCollider>();
    // She will stop about 1 m from the centre on the ground, which is inside this radius.
    reach->SetRadius(1.2f);
    reach->SetTrigger(true);
    // The resolver has to be there before the first contact, since OnTriggerEnter uses it at once.
    dummy->Add<PracticeDummy>()->Construct(Game.Get<CharacterColliderResolver>());
    // The restart after her death brings her back to this place, well away from the dummy.
    Game.Get<ILevelSaveService>().SaveCheckPoint({-11, 0, -8});
    // The level answers a defeat with a restart.
    EventHolder<CharacterEvents::OnCharacterHealthOver>::AddListener(
        Bind([] { EventHolder<LevelEvents::OnRestart>::CallEvent({}); }));

    for (int i = 0; i < 30; ++i) Steer({-6, 0, -8}, 1.0 / 60);
    Portray("hero-running");
    while (HorizontalDistance(Place(), {-6, 0, -8}) > 0.3f) Steer({-6, 0, -8}, 1.0 / 60);
    LetGo();
    ASSERT_TRUE(Game.StepUntil([&] { return Hero->Model().CurrentHealth < 100; }, 2));
    Portray("hero-hurt");
    // With a blow every half second she falls after about 2 s, so the limit leaves plenty of time.
    ASSERT_TRUE(Game.StepUntil([&] { return Hero->IsDead(); }, 5));
    Game.Step(1);
    Portray("hero-fallen");
    // Nothing here revives her directly: the announced defeat leads to the restart, and the
    // restart to her return.
    ASSERT_TRUE(Game.StepUntil([&] { return !Hero->IsDead(); }, 5));
    EXPECT_EQ(Hero->Model().CurrentHealth, 100);
    EXPECT_LT(HorizontalDistance(Place(), {-11, 0, -8}), 0.1f);
    Game.Step(0.5f);
    Portray("hero-back");
    // Half a second of steering towards +Z from z = -8 shows that she obeys the joystick again.
    for (int i = 0; i < 30; ++i) Steer({-11, 0, 0}, 1.0 / 60);
    EXPECT_GT(Place().Z, -7);
}

}  // namespace
}  // namespace game
