/*
 * Checks how far the hero turns for the joystick, for the smooth turn of an attack and for aiming
 * at a target. Face sets a known yaw, a call on the model asks for the turn, and the yaw is read
 * back from the rigid body. TurnOnce reads it straight after the call, with no step in between, so
 * it measures what that one call did.
 */
#include "Dummies.h"
#include "HeroWorld.h"
#include "game/entities/character/CharacterConfig.h"

namespace game {
namespace {

class CharacterRotation : public HeroWorld {
protected:
    void Face(float yaw) {
        Hero->RotationSet(AngleAxis(yaw, Vector3::Up));
        Game.Frame(Clock::StepSeconds);
    }
    float Yaw() { return Hero->Owner().Get<RigidBody>()->Rotation().Yaw(); }
    /// How far one step of the joystick turns her.
    float TurnOnce(float yaw) {
        const float before = Yaw();
        // The upward part must not matter: only the heading on the ground counts.
        Model.CallRotateToEvent(RotateAboutUp(Vector3::Forward, yaw) + Vector3::Up * 5, 1);
        return std::abs(DeltaAngle(before, Yaw()));
    }

    CharacterModel& Model = Hero->Model();
};

TEST_F(CharacterRotation, FollowsTheJoystickAndWhirlsRoundAtOnce) {
    const struct {
        // At 1080 degrees a second a step of 0.02 s allows 21.6 degrees. 90 and 99 are cut to
        // that, while 101 and 180 are made in one go, so the limit between turning and whirling
        // round lies between 99 and 101.
        float To, Turned;
    } cases[] = {{10, 10}, {90, 21.6f}, {99, 21.6f}, {101, 101}, {180, 180}};
    for (const auto& [to, turned] : cases) {
        Face(0);
        EXPECT_NEAR(TurnOnce(to), turned, 0.1f) << to;
    }
    Face(40);
    // Straight up has no heading on the ground, so she must keep the 40 degrees.
    Model.CallRotateToEvent(Vector3::Up, 1);
    EXPECT_NEAR(Yaw(), 40, 0.01f);
}

TEST_F(CharacterRotation, IsSlowForAMomentAfterAFight) {
    Face(0);
    Model.CallMeleeAttackStateExitEvent();
    EXPECT_EQ(TurnOnce(180), 0);
    Game.Step(Model.CharacterConfig().CharacterCombat.RotationBackAfterCombat.Duration / 2);
    const float halfWay = TurnOnce(180);
    EXPECT_GT(halfWay, 0.5f);
    EXPECT_LT(halfWay, 15);
    Game.Step(1);
    Face(0);
    EXPECT_NEAR(TurnOnce(180), 180, 0.1f);

    // The joystick gives the turn after an attack its goal, and takes over once it is there.
    Face(0);
    Model.CallSmoothRotateToEvent(Vector3::Right);
    EXPECT_EQ(TurnOnce(45), 0);
    Game.Step(0.4f);
    EXPECT_NEAR(Yaw(), 45, 1.5f);
    EXPECT_GT(TurnOnce(0), 15);
}

TEST_F(CharacterRotation, AimsAtLivingTargets) {
    Hero->OverlapCharacterView()->SetOverlapActive(false);  // the test chooses her targets
    const auto enemy = DummyEnemy::Make(Place() + Vector3{3, 2, 0});
    Model.Target = Ref<IEnemyDamageable>(enemy);
    Face(0);
    Model.CallTargetAimEvent();
    EXPECT_NEAR(Yaw(), Model.CharacterConfig().CharacterCombat.AttackRotationSpeed * Clock::StepSeconds, 0.1f);
    // The enemy lies towards yaw 90, which is 150 degrees from here and thus beyond the limit for
    // gradual turning.
    Face(-60);
    Model.CallTargetAimEvent();
    EXPECT_NEAR(Yaw(), 90, 0.1f) << "behind her: at once";
    Face(0);
    enemy->Health = 0;
    Model.CallTargetAimEvent();
    EXPECT_NEAR(Yaw(), 0, 0.01f);
}

}  // namespace
}  // namespace game
