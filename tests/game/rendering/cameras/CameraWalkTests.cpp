/*
 * Checks where the main camera goes while the hero walks, stops, is moved, comes near a sight or
 * fights. The first tests steer the hero by hand: Push feeds the joystick frame by frame, and the
 * camera's position and the hero's place in the picture are read back. The later ones play a whole
 * Visit with enemies from Meet and read the same camera, in a picture that runs from 0 to 1 each
 * way. The camera takes time to settle, so some play has to pass before a resting value is read.
 */
#include "engine/cameras/VirtualCamera.h"
#include "engine/drawing/RenderSettings.h"
#include "game/entities/character/CameraConfig.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/entities/character/HeroWorld.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/rendering/cameras/CameraContainer.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/CameraFocus.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "support/Meet.h"

namespace game {
namespace {

/// The hero with the cameras of every scene, on a course with stairs, corners and something worth a look.
class CameraWalk : public HeroWorld {
protected:
    CameraWalk() : HeroWorld({}, "CameraCourse") {}

    static Vector3 Seen() { return Camera::Main()->Owner().Transform().Position(); }
    /// Where the hero is seen, in parts of the picture.
    Vector3 OnScreen() const { return Camera::Main()->WorldToViewport(Hero->Owner().Transform().Position()); }
    /// Pushes the joystick for some time; no direction lets it go.
    void Push(Vector3 direction, float seconds, const std::function<void(float)>& afterFrame = [](float) {}) {
        // The game clock decides the end, not a number of frames. Four frames of 1/60 and one of
        // 1/30 make 0.1 seconds, so a push of 2 takes about 100 frames. Nothing lets go of the
        // joystick at the end.
        const double end = Clock::Now(ClockKind::Game) + seconds;
        for (int i = 0; Clock::Now(ClockKind::Game) < end; ++i) {
            direction == Vector3::Zero ? Hero->CharacterInputOver() : Hero->CharacterInput(direction, 1);
            const double frame = i % 5 == 4 ? 1.0 / 30 : 1.0 / 60;  // one comes late now and then
            Game.Frame(frame);
            afterFrame(static_cast<float>(frame));
        }
    }
};

TEST_F(CameraWalk, KeepsTheHeroInSightWithoutAJerkOnStairsAndTurnsAndInUnevenFrames) {
    Vector3 place = Seen();
    Vector3 velocity;
    float hardest = 0;  // change of speed in a sixtieth of a second
    // The change of speed is brought to a sixtieth of a second, or late frames would look like
    // jerks: from 4 to 6 within 1/30 counts as 2 / 2 = 1. Place and velocity live outside, so the
    // joints between the pushes are measured too.
    const auto watch = [&](float frame) {
        const Vector3 next = (Seen() - std::exchange(place, Seen())) / frame;
        hardest = std::max(hardest, (next - std::exchange(velocity, next)).Length() / (frame * 60));
        EXPECT_NEAR(OnScreen().X, 0.5f, 0.12f);
        EXPECT_NEAR(OnScreen().Y, 0.5f, 0.12f);
    };
    Push({1, 0, 0}, 2, watch);
    EXPECT_GT(Place().Y, 1.5f);  // up the stairs
    Push({-1, 0, 0}, 2, watch);
    Push({0, 0, 1}, 0.7f, watch);
    Push({-1, 0, 1}, 1, watch);  // along the wall of the hut
    Push({}, 1, watch);
    EXPECT_LT(hardest, 2.2f);
}

TEST_F(CameraWalk, ComesToRestSoftlyWhenTheHeroStops) {
    Hero->SetTo({-10, 0, -8});
    Push({1, 0, 0}, 2);
    Vector3 place = Seen();
    Game.Frame();
    Vector3 velocity = (Seen() - std::exchange(place, Seen())) * 60;
    EXPECT_GT(velocity.X, 4);
    Hero->CharacterInputOver();
    // No frame may change the speed by 1 or more, so the way from above 4 to below 0.5 takes at
    // least four frames.
    for (int i = 0; i < 90; ++i) {
        Game.Frame();
        const Vector3 next = (Seen() - std::exchange(place, Seen())) * 60;
        EXPECT_LT((next - std::exchange(velocity, next)).Length(), 1) << "frame " << i;
    }
    EXPECT_LT(velocity.Length(), 0.5f);
}

TEST_F(CameraWalk, IsThereAtOnceWhenTheHeroIsPlacedElsewhere) {
    const Vector3 usual = OnScreen();
    for (const Vector3 place : {Vector3{-18, 0, -14}, Vector3{8, 1.6f, 0}, Vector3{18, 0, 14}}) {
        Hero->SetTo(place);
        Game.Frame();
        EXPECT_NEAR(Distance(OnScreen(), usual), 0, 0.02f);
        const Vector3 seen = Seen();
        Game.Step(0.5f);
        EXPECT_LT(Distance(Seen(), seen), 0.2f);
    }
}

TEST_F(CameraWalk, StretchesTowardsWhatTheHeroPushesAgainst) {
    Hero->SetTo({-18.9f, 0, 0});
    Push({-1, 0, 0}, 0.3f);  // turns to the wall
    Push({}, 2);
    // Read with the hero at the wall and at rest, so that the shift of 1.5 below is the camera's
    // own and not her walking.
    const float usual = Seen().X;
    Push({-1, 0, 0}, 3);
    EXPECT_NEAR(Seen().X, usual - 1.5f, 0.1f);
    Push({}, 3);
    EXPECT_NEAR(Seen().X, usual, 0.1f);
}

TEST_F(CameraWalk, LeansTowardsTheLatestSightWhileTheHeroIsInItsZone) {
    const Ref<Transform> focus = Find<CameraFocusPoint>()->Owner().Transform();
    const auto zone = Find<CameraFocusTrigger>();
    const float share = GameConfig::Instance->Camera->MoveCameraConfig.CameraTriggerFocusLerping;
    // The focus stands on the way from the hero to the sight: with a share of 0.25, the hero at x
    // 0 and the sight at x 8, it is at x 2.
    const auto expectLean = [&](Vector3 sight) {
        Game.Step(3);
        EXPECT_NEAR(Distance(focus->Position(), Lerp(Place(), sight, share)), 0, 0.05f);
    };
    const Vector3 sight = zone->FocusTarget()->Position();
    Hero->SetTo({-8, 0, -4});
    expectLean(sight);

    const auto inner = Game.Build(R"({"id": "inner", "position": [5, 0, 5], "components": [
        {"type": "CameraFocusTrigger", "FocusTarget": "#inner"}]})");
    // The entry is announced by hand, since the hero stays where she is. Of two zones the later
    // wins, and once it is destroyed the earlier takes over without a new entry.
    EventHolder<CharacterEvents::OnEnteredInCameraFocusZone>::CallEvent({inner->Get<CameraFocusTrigger>()});
    expectLean({5, 0, 5});
    Destroy(inner);
    expectLean(sight);

    // Switched off and on again around her, it still knows that she is there.
    zone->SetEnabled(false);
    Game.Step(3);
    EXPECT_LT(Distance(focus->Position(), Place()), 1.3f);
    zone->SetEnabled(true);
    expectLean(sight);
    Hero->SetTo({0, 0, 8});
    Game.Step(1);
    EXPECT_LT(Distance(focus->Position(), Place()), 1.3f);
}

TEST_F(CameraWalk, TellsWhatTheJoystickMeansOnTheGround) {
    Hero->SetEnabled(false);
    Hero->SetEnabled(true);  // its answer is the latest now
    Transform& view = Camera::Main()->Owner().Transform();
    const auto ask = [&](Vector3 direction) { return Hero->Model().OnCameraRelativeDirectionRequest(direction); };
    view.SetEulerAngles({50, 90, 0});
    // Turned by 90 degrees, the camera looks along +X and has -Z at its right. The tilt of 50 must
    // leave no trace in the answer, which stays flat and of full length.
    EXPECT_EQ(ask({0, 0, 1}), Vector3::Right);
    EXPECT_EQ(ask({1, 0, 0}), -Vector3::Forward);
    view.SetEulerAngles({90, 0, 0});  // straight down: it has no forward
    // The 0.8 ahead falls away and the 0.6 to the right stays as it is, not stretched to full
    // length.
    EXPECT_EQ(ask({0.6f, 0, 0.8f}), Vector3::Right * 0.6f);
}

TEST(CameraInPeace, ShowsWhoWalksBesideHerInAnUprightPicture) {
    Visit player{{.Size = {720, 1280}}};
    player.WalkTo(player.Hero().GetPosition() + Vector3{6, 0, 0});
    player.Play(3);
    constexpr float PlaceOfCrew = 2.2f;
    const Vector3 behind = player.Hero().GetPosition() - Vector3{PlaceOfCrew, 0, 0};
    EXPECT_GT(Camera::Main()->WorldToViewport(behind).X, 0);
}

TEST(CameraInFights, LeavesRoomWhereTheEnemiesComeFrom) {
    Visit player;
    const Vector3 hero = player.Hero().GetPosition();
    const Ref<Transform> focus = Find<CameraFocusPoint>()->Owner().Transform();
    player.Hero().Model().InitHealth(1'000'000);
    const auto far = Meet(player, "Guard_Range", hero + Vector3{0, 0, 6.5f}, 1'000'000);
    player.PlayUntil([&] { return player.Hero().IsInAttackArea(); });
    player.Play(2.5);
    const auto leansTo = [&](Vector3 enemy) {
        // How far the focus is off the hero in the enemy's direction: an offset of (1, 0, 3) with
        // the enemy straight along Z gives 3.
        return Dot((enemy - player.Hero().GetPosition()).Normalized(), focus->Position() - player.Hero().GetPosition());
    };
    EXPECT_NEAR(leansTo(far->GetPosition()), 3, 0.3f);
    far->ApplyDamage({.Damage = 2'000'000});
    player.Play(1.2);
    EXPECT_GT(leansTo(far->GetPosition()), 2.5f) << "his fall is seen";
    player.Play(4);
    EXPECT_LT(Distance(focus->Position(), player.Hero().GetPosition()), 1.3f);
}

TEST(CameraInFights, ComesDownWhenSheGetsUpElsewhere) {
    Visit player;
    const auto& camera = player.Get<CameraSMController>();
    const auto enemy = Meet(player, "Keeper_1", player.Hero().GetPosition() + Vector3{0, 0, 3}, 1'000'000);
    ASSERT_TRUE(player.PlayUntil([&] { return camera.CurrentState() == CameraType::Attack; }));
    player.Hero().ApplyDamage({.Damage = 100'000});
    player.Play(0.5);
    // Gone while she is down, so that it can't draw the camera back into the attack state once she
    // is up.
    enemy->Owner().SetActive(false);
    ASSERT_TRUE(player.PlayUntil([&] { return !player.Hero().IsDead(); }));
    player.Play(1);
    EXPECT_EQ(camera.CurrentState(), CameraType::Following);
}

TEST(CameraInFights, KeepsHerInAnUprightPicture) {
    Visit player{{.Size = {720, 1280}}};
    const Vector3 hero = player.Hero().GetPosition();
    player.Hero().Model().InitHealth(1'000'000);
    const auto enemy = Meet(player, "Guard_Range", hero + Vector3{11, 0, -1}, 1'000'000);
    enemy->TrySetTarget(Ref<IDamageable>(player.Hero()));  // it comes
    float place = 1;
    // The condition holds as soon as she is too near the left edge, so play stops there and place
    // keeps the bad value. A look at the end alone would miss a short slip.
    player.PlayUntil([&] { return (place = Camera::Main()->WorldToViewport(hero).X) < 0.05f; }, 4);
    EXPECT_GT(place, 0.05f);
}

TEST(CameraInFights, KeepsHerInAnUprightPictureBesideTheHeart) {
    Visit player{{.Size = {720, 1280}}};
    player.Get<RaidSessionController>().LoadRaid(player.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_2"));
    player.Arrive();
    player.Hero().SetTo({0, 0, 54});
    player.Play(8);  // she is shown the Heart first
    for (const Vector3 place : {Vector3{10, 0, 58}, Vector3{-11, 0, 58}}) {
        player.Hero().SetTo(place);
        player.Play(3);
        EXPECT_NEAR(Camera::Main()->WorldToViewport(place).X, 0.5f, 0.4f);
    }
}

TEST(CameraInFights, StepsBackWhereLittleFitsBesideHer) {
    for (const auto& [size, distance] : {std::pair{Vector2Int{720, 1280}, 1.5f}, {Vector2Int{1280, 720}, 1.f}}) {
        Visit player{{.Size = size}};
        const auto camera = [] { return Camera::Main()->Owner().Transform().Position(); };
        const Vector3 hero = player.Hero().GetPosition();
        player.Hero().Model().InitHealth(1'000'000);
        const auto enemy = Meet(player, "Guard_Range", hero + Vector3{5, 0, 7}, 1'000'000);
        player.Play(3);
        const Vector3 seen = Camera::Main()->WorldToViewport(hero + Vector3{5.4f, 1.8f, 7});
        EXPECT_LT(std::max(seen.X, seen.Y), 1) << "who shoots at her isn't whole in the picture";
        const float inFight = camera().Y;
        // The fog moves off with the camera: at 27 from her, its offset has to be 8 to 12.
        EXPECT_NEAR(Distance(camera(), hero) - RenderSettings::Current().FogOffset, 17, 2)
            << "fog hides no more than else";
        enemy->ApplyDamage({.Damage = 2'000'000});
        player.Play(12);
        // Height in the fight against height long after it: 15 against 10 gives the 1.5 of the
        // upright picture. The wide one takes no step back and stays at 1.
        EXPECT_NEAR(inFight / camera().Y, distance, 0.15f);
    }
}

}  // namespace
}  // namespace game
