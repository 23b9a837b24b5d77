/*
 * Leads the hero through her states with events on her model, damage and joystick input, and
 * checks State() along the way. Several tests break a change off halfway and then let more time
 * pass, because a leftover timer would show only later. Defeats counts the announcements of her
 * defeat, which come some time after the death itself.
 */
#include "Dummies.h"
#include "HeroWorld.h"
#include "game/core/LevelEvents.h"
#include "game/entities/character/CharacterConfig.h"

namespace game {
namespace {

class CharacterStates : public HeroWorld {
protected:
    CharacterStates() {
        EventHolder<CharacterEvents::OnCharacterHealthOver>::AddListener(Bind([this] { ++Defeats; }));
    }
    /// The joystick, held for so many steps.
    void Push(Vector3 direction, int steps) {
        // The input is given anew before each step of 0.02 s, so 15 steps are 0.3 s. Push doesn't
        // end the input: a test that wants her to stop calls CharacterInputOver.
        while (steps-- > 0) {
            Hero->CharacterInput(direction, 1);
            Game.Frame(Clock::StepSeconds);
        }
    }

    CharacterModel& Model = Hero->Model();
    int Defeats = 0;
};

TEST_F(CharacterStates, LeadThroughAFightAndBack) {
    Hero->OverlapCharacterView()->SetOverlapActive(false);  // the test chooses her targets
    const CharacterCombatConfig& times = Model.CharacterConfig().CharacterCombat;
    const auto enemy = DummyEnemy::Make({-8, 0, -8});
    Model.IsInAttackArea = true;
    Model.CallTargetCatchedEvent(enemy);
    EXPECT_EQ(State(), CharacterState::MeleeAttackEnter);
    Game.Step(times.AttackMeleeEnterTime + 0.05f);
    EXPECT_EQ(State(), CharacterState::MeleeAttack);

    // The enemy stands towards +X, which is yaw 90, and she is pushed towards -X. Way and facing
    // must be independent during a fight.
    const float x = Place().X;
    Push({-1, 0, 0}, 15);
    EXPECT_LT(Place().X, x - 0.5f) << "she steps back from the enemy";
    EXPECT_NEAR(Hero->Owner().Transform().Rotation().Yaw(), 90, 5) << "and looks at it";
    Hero->CharacterInputOver();

    Model.CallTargetLostEvent();
    EXPECT_EQ(State(), CharacterState::MeleeAttackExit);
    // The target comes back while she is still leaving the fight, so she has to enter it again
    // without passing through Motion.
    Model.CallTargetCatchedEvent(enemy);
    EXPECT_EQ(State(), CharacterState::MeleeAttackEnter);
    Model.CallTargetLostEvent();
    Game.Step(times.AttackMeleeExitTime + 0.05f);
    EXPECT_EQ(State(), CharacterState::Motion);
    Game.Step(1);
    EXPECT_EQ(State(), CharacterState::Motion) << "nothing of the broken off attack is left";

    // What she doesn't know changes nothing.
    Hero->StateSwitcher()->SetState(CharacterState::WaitForCall);
    EXPECT_EQ(State(), CharacterState::Motion);
}

TEST_F(CharacterStates, LetHerWalkWhileSheIsPuttingHerWeaponAway) {
    Hero->OverlapCharacterView()->SetOverlapActive(false);
    // Catching and losing the target at once leaves her in the exit state, whose time hasn't run
    // out after the 0.1 s of walking below.
    Model.CallTargetCatchedEvent(DummyEnemy::Make({-8, 0, -8}));
    Model.CallTargetLostEvent();
    const float z = Place().Z;
    Push(Vector3::Forward, 5);
    EXPECT_EQ(State(), CharacterState::MeleeAttackExit);
    EXPECT_GT(Place().Z, z + 0.05f);
}

TEST_F(CharacterStates, EndWorkWhenSheWalksAway) {
    std::string log;
    Model.OnLootOver.Add(Bind([&](bool isImmediately) { log += isImmediately ? "now " : "over "; }));
    Model.OnFailStateEnter.Add(Bind([&] { log += "failed "; }));
    const auto thing = DummyThing::Make({-9, 0, -8});
    Model.CallLootCatchedEvent(thing);
    EXPECT_TRUE(Hero->IsInLootState());
    Push(Vector3::Forward, 5);
    EXPECT_EQ(State(), CharacterState::Motion);
    Hero->CharacterInputOver();
    // Walking away has already ended the work with "now ". The failure reported afterwards must
    // not end it a second time, and its own state is entered a few frames later, not in the next
    // one.
    Model.CallLootFailedEvent(thing);
    Game.Frame();
    EXPECT_EQ(log, "now ");
    Game.Frame();
    Game.Frame();
    EXPECT_EQ(log, "now failed ");
    Model.CallLootCatchedEvent(thing);
    // An enemy takes precedence over work in progress.
    Model.CallTargetCatchedEvent(DummyEnemy::Make());
    EXPECT_EQ(State(), CharacterState::MeleeAttackEnter);
}

TEST_F(CharacterStates, KeepHerDownUntilSheIsRevived) {
    Hero->WeaponEventStart();
    EXPECT_EQ(State(), CharacterState::None);
    Hero->SimulateDamage(1000);
    // She died between the start and the end of the weapon event. Its end must not lift her out of
    // Dead.
    Hero->WeaponEventOver();
    EXPECT_EQ(State(), CharacterState::Dead);
    EXPECT_TRUE(Hero->IsDead());
    const Vector3 place = Place();
    Push(Vector3::Forward, 25);
    EXPECT_LT(Distance(Place(), place), 0.01f);
    // Half a second has passed since her death, which is less than DeadDelay, so nothing has been
    // announced yet.
    EXPECT_EQ(Defeats, 0);
    Game.Step(Game.Get<IEntityCombatConfig>().DeadDelay());
    EXPECT_EQ(Defeats, 1);

    // The dead are told of their death again: her body comes back all the same.
    Hero->HandleDead();
    // The restart puts her at the saved checkpoint, so it has to be saved before the event is
    // raised.
    Game.Get<ILevelSaveService>().SaveCheckPoint({3, 0, -8});
    EventHolder<LevelEvents::OnRestart>::CallEvent({});
    EXPECT_EQ(State(), CharacterState::Motion);
    EXPECT_EQ(Model.CurrentHealth, 100);
    EXPECT_LT(Distance(Place(), {3, 0, -8}), 0.01f);
    Push(Vector3::Right, 25);
    EXPECT_GT(Place().X, 4);

    // A saved raid position goes before the checkpoint at x = 3 and brings its rotation along.
    Hero->SaveRaidPosition({-4, 0, 6}, AngleAxis(180, Vector3::Up));
    Hero->Respawn();
    EXPECT_LT(Distance(Place(), {-4, 0, 6}), 0.01f);
    EXPECT_NEAR(Hero->Owner().Transform().Rotation().Yaw(), 180, 0.01f);
}

TEST_F(CharacterStates, DontReportADefeatThatWasAverted) {
    Hero->SimulateDamage(1000);
    // Respawning before DeadDelay is over must cancel the pending announcement. The 5 s afterwards
    // are long enough for it to come if it were still waiting.
    Game.Step(0.5f);
    Hero->Respawn();
    Game.Step(5);
    EXPECT_EQ(Defeats, 0) << "she lives";
    Hero->SimulateDamage(1000);
    Game.Enter("Elsewhere", [](Scene&) {});
    Game.Step(5);
    EXPECT_EQ(Defeats, 0) << "nobody is there any more";
}

TEST_F(CharacterStates, HearEverythingOnceAfterSheWasSwitchedOff) {
    const Vector3 start = Place();
    // Covers 0.2 s of input and the run-out after it. Handlers subscribed twice or not at all
    // after Activate would change the distance.
    const auto run = [&] {
        Hero->SetTo(start);
        Push(Vector3::Right, 10);
        Hero->CharacterInputOver();
        Game.Step(0.5f);
        return Distance(Place(), start);
    };
    const float before = run();
    Hero->Deactivate();
    Game.Step(0.2f);
    Hero->Activate();
    EXPECT_NEAR(run(), before, 0.01f);
}

}  // namespace
}  // namespace game
