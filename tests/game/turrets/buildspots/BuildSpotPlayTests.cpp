/*
 * Takes the turret spots through their cycle of building, claiming and improving. The first tests
 * press the buttons a player would; others call the spot's controller directly, or write a saved
 * state, persist it and reopen the game to begin in the middle. Spot looks a controller up by its
 * id on each call, so a test may reopen the game in between. The last test does 150 random steps
 * on three spots and compares them with Expected, a small model of the same rules, which is moved
 * on by the time that has passed.
 */
#include "engine/drawing/Renderer.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/interaction/plates/InteractionPlateView.h"
#include "game/progression/choices/ChoicePanel.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ISceneTaskObject.h"
#include "game/tasks/ISubtask.h"
#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskEvents.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
using enum TurretBuildSpotState;

class BuildSpotPlay : public testing::Test {
protected:
    BuildSpotPlay() {
        // Saved first and then reopened, so that she starts beside row_spot_1.
        Player.Get<ILevelSaveService>().SaveCheckPoint(Beside);
        Player.ComeBack();
    }
    // Finds inactive spots as well. An unknown id gives an empty Ref, which the callers don't
    // check, so ids have to be right.
    Ref<TurretBuildSpotController> Spot(const std::string& id = "row_spot_1") {
        for (const auto& spot : FindAll<TurretBuildSpotController>(Inactive::Include)) {
            if (spot->SpotId() == id) return spot;
        }
        return {};
    }
    void Photograph(const std::string& name) {
        if (Pictures && *Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }
    // Time goes on after the press, so that what it opens or starts is there for the next line.
    void Press(const std::string& element, double thenSeconds = 0.7) {
        Player.Press(element);
        Player.Play(thenSeconds);
    }

    const Vector3 Beside{59, 0, 3.2f};
    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(BuildSpotPlay, GivesATurretThatIsPaidBuiltClaimedAndImproved) {
    Photograph("plate");
    const Vector3 over = Camera::Main()->WorldToScreen({62, 2.2f, 0});
    const auto plates = FindAll<InteractionPlateView>();
    // The plate is found by its place on the screen: within 50 pixels of a point 2.2 above the
    // ground at the spot.
    const auto plate = std::ranges::find_if(plates, [&](const Ref<InteractionPlateView>& each) {
        return (RectOf(*each)->ScreenPoint() - Vector2{over.X, over.Y}).Length() < 50;
    });
    ASSERT_NE(plate, plates.end()) << "the price is right over its spot";
    Player.Give("Panel", 3);
    Player.Play(0.3);
    // She has 3 panels, and the plate still shows the whole price of 4, not the 1 that is missing.
    EXPECT_EQ((*plate)->Owner().GetBelow<Label>()->Text(), "4") << "the price";
    Player.Give("Panel", 8);
    Player.Give("Metal", 13);
    Player.Give("Coins", 250);
    Player.WalkTo({60.4f, 0, 0.5f});
    Player.Play(0.5);
    Photograph("offer");
    Press("BuildSpots/Build/Order", 1);
    Press("TurretCard");
    Photograph("choice");
    Press("TurretPanel/Choose");
    // Of 11 panels, 13 metal and 250 coins the building took 4, 3 and 100.
    EXPECT_EQ(Player.CountOf("Panel"), 7);
    EXPECT_EQ(Player.CountOf("Metal"), 10);
    EXPECT_EQ(Player.CountOf("Coins"), 150);
    ASSERT_EQ(Spot()->CurrentState(), Building);
    Photograph("building");
    Spot()->ClaimBuild();
    EXPECT_EQ(Spot()->CurrentState(), Building) << "it isn't finished";
    // Building takes 6 seconds, and then the spot waits in BuildReady until it is claimed.
    Player.Play(6);
    ASSERT_EQ(Spot()->CurrentState(), BuildReady);
    Photograph("ready");
    Press("BuildSpots/Claim", 0.3);
    Photograph("claimed");
    Player.Play(1.5);
    ASSERT_TRUE(Spot()->Turret());
    EXPECT_EQ(Spot()->Turret()->Context().Damage(), 9);

    const Ptr<ITask> quest = Assets::Load<TaskData>("TaskData/task_turret_two")->CreateTask(Scenes::ActiveContainer());
    quest->Start();
    Photograph("upgrade");
    Press("BuildSpots/Upgrade/Order", 1);
    // The first improvement takes 6 panels and 10 metal, which leaves 1 of 7 and 0 of 10.
    EXPECT_EQ(Player.CountOf("Panel"), 1);
    EXPECT_EQ(Player.CountOf("Metal"), 0);
    EXPECT_EQ(Player.CountOf("Coins"), 150) << "the first improvement asks for none";
    ASSERT_EQ(Spot()->CurrentState(), Upgrading);
    // The turret still exists while it is improved, but it is switched off and doesn't fight until
    // the claim.
    EXPECT_FALSE(Spot()->Turret()->Owner().IsActive());
    Photograph("upgrading");
    Player.Play(20);
    // The 20 seconds of the improvement are over, but the quest counts only what has been claimed.
    EXPECT_FALSE(quest->IsCompleted());
    Press("BuildSpots/Claim", 3);
    EXPECT_TRUE(quest->IsCompleted());
    EXPECT_TRUE(Spot()->Turret()->Owner().IsActive());
    EXPECT_EQ(Spot()->Turret()->Context().Damage(), 11);
    EXPECT_FLOAT_EQ(Spot()->Turret()->Context().AttackRange(), 9.2f);
    Photograph("upgraded");
    Player.WalkTo(Beside);
}

TEST_F(BuildSpotPlay, HasWhoeverStandsThereStepOffWhenATurretIsBuilt) {
    for (const char* resource : {"Panel", "Metal", "Coins"}) Player.Give(resource, 100);
    Player.Get<SquadService>().AddCardToUnit("stellaria_1", 1);
    Player.Get<SquadService>().EquipUnit("stellaria_1");
    Player.WalkTo({60.4f, 0, 0.5f});
    const Vector3 pad = Spot()->Owner().Transform().Position();
    const auto stella = Find<SquadUnitCharacterController>();
    // Sends her to the pad again every tenth of a second for 4 seconds, so that she ends up there
    // and not beside the hero.
    for (int step = 0; step < 40; ++step) {
        stella->SetTo(pad);
        Player.Play(0.1);
    }
    Player.Play(1);
    // Unless she really stands on the pad, the checks for stepping off would prove nothing.
    ASSERT_LT(Distance(stella->GetPosition(), pad), 0.5f) << "she rests there";
    Press("BuildSpots/Build/Order", 1);
    Press("TurretCard");
    Press("TurretPanel/Choose", 4);
    Photograph("stella-steps-off");
    EXPECT_EQ(Spot()->CurrentState(), Building);
    EXPECT_GT(Distance(stella->GetPosition(), pad), 0.8f);
    // She has to make room without being sent far off: more than 0.8 from the pad, yet within 4 of
    // the hero.
    EXPECT_LT(Distance(stella->GetPosition(), Player.Hero().GetPosition()), 4);
}

TEST_F(BuildSpotPlay, EndsItsQuestsOnEitherSpotAtTheBreach) {
    const auto ask = [](const std::string& id) {
        const Ptr<ITask> quest = Assets::Load<TaskData>("TaskData/" + id)->CreateTask(Scenes::ActiveContainer());
        quest->Start();
        return quest;
    };
    const Ptr<ITask> build = ask("task_first_turret");
    for (const char* resource : {"Panel", "Metal", "Coins"}) Player.Give(resource, 100);
    // Beside the second spot, while the first one stays empty for the whole test.
    Player.WalkTo({66.4f, 0, 6.5f});
    Player.Play(0.5);
    Press("BuildSpots/Build/Order", 1);
    Press("TurretCard");
    Press("TurretPanel/Choose", 1);
    const auto& steps = dynamic_cast<ISubtasksProvider&>(*build).Subtasks();
    // With the turret already being built, the quest's first step has to be the waiting time and
    // no longer the gathering of resources.
    EXPECT_TRUE(dynamic_cast<ITimerSubtask*>(steps.front().Get())) << "nothing is missing any longer";
    Player.Play(6);
    EXPECT_FALSE(build->IsCompleted());
    Press("BuildSpots/Claim", 3);
    EXPECT_TRUE(build->IsCompleted()) << "who improves this one can't pay for a second, and nothing gives coins yet";
    const Ptr<ITask> upgrade = ask("task_turret_two");
    Subscriptions hints;
    std::string aim;
    hints.Hear<HintRequest>(Bind([&](const HintRequest& hint) { aim = hint.TaskObject->ID(); }));
    upgrade->Hint(TaskHintType::Manual);
    EXPECT_EQ(aim, "row_spot_2") << "nothing stands on the first one";
    // The press is followed by 21 seconds, one more than the first improvement takes, so it is
    // ready to be claimed.
    Press("BuildSpots/Upgrade/Order", 21);
    Press("BuildSpots/Claim", 3);
    EXPECT_TRUE(upgrade->IsCompleted());
}

TEST_F(BuildSpotPlay, TakesNothingWhenThePriceIsGoneAtTheEnd) {
    // Exactly the price of a turret, so that a single metal less is too little.
    Player.Give("Panel", 4);
    Player.Give("Metal", 3);
    Player.Give("Coins", 100);
    Player.Get<DamageTextController>().HealingVisualize(2, Beside);
    EXPECT_TRUE(Player.IsShown("DamageNumber"));
    Spot()->StartBuild();
    // The second call comes while the first is still under way, and everything below has to hold
    // all the same.
    Spot()->StartBuild();
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("DamageNumber")) << "it would stand still before the camera";
    Press("TurretCard");
    // Taken away while the choice is open. The price was there at the start, so only a check at
    // the moment of choosing can notice that 2 metal aren't 3.
    Player.Give("Metal", -1);
    Press("TurretPanel/Choose");
    EXPECT_TRUE(Player.IsShown("ConvertMessage"));
    Photograph("missing");
    // Metal is what's missing, and the panels must not have been taken on their own.
    EXPECT_EQ(Player.CountOf("Panel"), 4);
    EXPECT_EQ(Spot()->CurrentState(), Idle);
    // The preview shown during the choice has to be gone again, or it would stand on an idle spot.
    EXPECT_FALSE(Spot()->Owner().FindBelow("DualLaserPreview"));
    Player.WalkTo({60.4f, 0, 0.5f});
    EXPECT_TRUE(Player.IsShown("BuildSpots/Build"));

    // A wave keeps everything that isn't under way out of reach.
    auto& lock = Player.Get<IBuildInteractionLock>();
    lock.Lock();
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("BuildSpots/Build"));
    // The lock has to hold in the controller too, not only by hiding the button.
    Spot()->StartBuild();
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("TurretCard"));
    lock.Unlock();
    Player.Play(0.5);
    EXPECT_TRUE(Player.IsShown("BuildSpots/Build"));
}

TEST_F(BuildSpotPlay, LetsHerChooseWhatALevelBringsWhereThatIsSoFromAfar) {
    auto& spots = Player.Get<TurretBuildSpotSaveHandler>();
    // Replaces the whole saved record. It has to be persisted before ComeBack, which loads the
    // spot from it.
    spots.GetOrCreate("row_spot_1") = {.State = static_cast<int>(Built), .UpgradeLevel = 2};
    spots.Persist();
    Player.ComeBack();
    RemoteBalance remote;
    // Switches from improvements that are fixed to ones with a choice, so StartUpgrade now opens
    // the panel.
    remote.Values.GlobalTurretUpgradeSingleOptionMode = false;
    for (const char* resource : {"Panel", "Metal", "Coins"}) Player.Give(resource, 200);
    Spot()->StartUpgrade();
    Player.Play(1);
    const Ref<IChoiceScenario> choice = Find<ChoicePanel>()->Scenario();
    choice->SelectOption(choice->Asset().OptionId(2));
    Player.Play(0.5);
    Photograph("upgrade choice");
    Press("TurretPanel/Choose");
    // Going from level 2 to 3 costs 16 metal, and 200 less 16 is 184.
    EXPECT_EQ(Player.CountOf("Metal"), 184);
    // One second more than the 300 that this improvement takes.
    Player.Play(301);
    Spot()->ClaimUpgrade();
    Player.Play(3);
    EXPECT_EQ(Spot()->UpgradeLevel(), 3);
    EXPECT_FLOAT_EQ(Spot()->Turret()->Context().AttackRate(), 2.62f) << "two levels without a choice, then hers";
}

TEST_F(BuildSpotPlay, KeepsTheScaffoldingUntilSheClaimsWhatIsInIt) {
    auto& spots = Player.Get<TurretBuildSpotSaveHandler>();
    spots.GetOrCreate("row_spot_1") = {.State = static_cast<int>(BuildReady)};
    spots.Persist();
    Player.ComeBack();
    // The ring is off in the plain model and on in building mode, so it tells that the turret
    // isn't claimed yet.
    EXPECT_TRUE(Spot()->Owner().FindBelow("Ring")->Get<Renderer>()->Enabled()) << "it looks as if it were hers";
}

TEST_F(BuildSpotPlay, LetsATurretThatIsReadyInAFightGoOnByItself) {
    auto& spots = Player.Get<TurretBuildSpotSaveHandler>();
    spots.GetOrCreate("row_spot_1") = {.State = static_cast<int>(Built)};
    spots.Persist();
    Player.ComeBack();
    for (const char* resource : {"Panel", "Metal", "Coins"}) Player.Give(resource, 200);
    auto& lock = Player.Get<IBuildInteractionLock>();
    Spot()->StartUpgrade();
    Player.Play(1);
    lock.Lock();
    // The improvement ends under the lock, where no claim is possible. Nobody claims it here, and
    // still the level must rise and the turret fight.
    Player.Play(22);
    EXPECT_EQ(Spot()->UpgradeLevel(), 1) << "ready in the middle of it";
    EXPECT_TRUE(Spot()->Turret()->Owner().IsActive());
    lock.Unlock();
    Spot()->StartUpgrade();
    Player.Play(61);
    // Without a lock, a finished improvement waits for her. The lock that follows then has to
    // claim it in her place.
    ASSERT_EQ(Spot()->CurrentState(), UpgradeReady);
    lock.Lock();
    Player.Play(2.5);
    EXPECT_EQ(Spot()->UpgradeLevel(), 2) << "ready before";
    EXPECT_TRUE(Spot()->Turret()->Owner().IsActive());
}

/// The rules of one spot, told plainly.
struct Expected {
    std::string Id;
    TurretBuildSpotState State = Idle;
    // Index of the chosen option, and so also the index into Damages.
    int Kind = 0;
    int Level = 0;
    double Left = 0;  // seconds

    // Left goes on falling below zero, so it also tells how long ago a spot became ready. A spot
    // in any other state just lets the time run.
    void Pass(double seconds) {
        Left -= seconds;
        if (Left > 0) return;
        if (State == Building) State = BuildReady;
        if (State == Upgrading) State = UpgradeReady;
    }
};

TEST_F(BuildSpotPlay, KeepsToItsRulesWhateverIsDoneWhenever) {
    // Seconds for an improvement by the level it starts from, and the last entry serves all higher
    // levels: a spot at level 5 uses index 3 and takes 1200.
    constexpr std::array UpgradeSeconds{20, 60, 300, 1200};
    constexpr std::array Damages{9, 6, 2};
    std::array<Expected, 3> spots{{{"row_spot_1"}, {"row_spot_2"}, {"green_spot_1"}}};
    // A fixed seed gives the same steps in each run, so a failure can be repeated by its step
    // number.
    Random random(11);
    for (const char* resource : {"Panel", "Metal", "Lens", "Nanochip", "Coins"}) Player.Give(resource, 5000);
    // Metal alone is followed, as each building and each improvement takes some of it.
    int metal = 5000;
    DateTime before = DateTime::UtcNow();
    // Moves all three spots on by the time since the last call. It has to run before a state or
    // Left is changed, or time from before the change would be taken off the new wait.
    const auto pass = [&] {
        const DateTime now = DateTime::UtcNow();
        for (Expected& each : spots) each.Pass((now - before).TotalSeconds());
        before = now;
    };
    for (int step = 0; step < 150; ++step) {
        SCOPED_TRACE(step);
        Expected& chosen = spots[static_cast<size_t>(random.Range(0, 3))];
        const Ref<TurretBuildSpotController> spot = Spot(chosen.Id);
        // Of 24 numbers, 0 to 5 build, 6 to 11 improve, 12 to 19 claim and 20 to 23 let time pass.
        const int action = random.Range(0, 24);
        pass();
        if (action < 6) {
            // Called in whatever state the spot is. The model changes only when it is idle, so in
            // any other state the call must have no effect and cost nothing.
            spot->StartBuild();
            if (chosen.State == Idle) {
                Player.Play(0.5);
                const Ref<IChoiceScenario> choice = Find<ChoicePanel>()->Scenario();
                // Range leaves out its upper end, so this picks option 0 or 2.
                chosen.Kind = random.Range(0, 2) * 2;
                choice->SelectOption(choice->Asset().OptionId(static_cast<size_t>(chosen.Kind)));
                choice->ConfirmSelectionAsync().Forget();
                Player.Play(0.1);
                // The time spent choosing has to be used up before Left becomes 6, or the model
                // would be ready too early.
                pass();
                chosen.State = Building;
                chosen.Left = 6;
                metal -= 3;
            }
        } else if (action < 12) {
            spot->StartUpgrade();
            // At level 8 the improvements end: the call must neither take metal nor change the
            // state.
            if (chosen.State == Built && chosen.Level < 8) {
                const auto price = static_cast<size_t>(std::min(chosen.Level, 3));
                metal -= std::array{10, 12, 16, 50}[price];
                chosen.State = Upgrading;
                chosen.Left = UpgradeSeconds[price];
            }
        } else if (action < 20) {
            // Both claims are called, whatever the state. At most one of them fits, and the other
            // must do nothing.
            spot->ClaimBuild();
            spot->ClaimUpgrade();
            // Has to come before the next line, which turns UpgradeReady into Built and would hide
            // that a level was gained.
            if (chosen.State == UpgradeReady) ++chosen.Level;
            if (chosen.State == BuildReady || chosen.State == UpgradeReady) chosen.State = Built;
            action < 18 ? Player.Play(2.5) : Player.ComeBack();  // in the middle of it
        } else {
            // 20 to 22 play on for 1 to 8 seconds. 23 closes the game for 2 to 900 seconds, which
            // have to count for the waiting just as played ones do.
            action < 23 ? Player.Play(random.Range(1.f, 8.f))
                        : Player.ComeBack(TimeSpan::FromSeconds(random.Range(2.f, 900.f)));
        }
        Player.Play(0.3);
        pass();
        EXPECT_EQ(Player.CountOf("Metal"), metal);
        // All three spots are compared, not just the chosen one, so an action that spills over to
        // another spot is noticed. Within 1.5 seconds of a change the state is left out, but the
        // level is still compared.
        for (const Expected& each : spots) {
            const Ref<TurretBuildSpotController> now = Spot(each.Id);
            SCOPED_TRACE(each.Id);
            // The trusted clock starts at a whole second.
            if (std::abs(each.Left) > 1.5) ASSERT_EQ(now->CurrentState(), each.State);
            EXPECT_EQ(now->UpgradeLevel(), each.Level);
        }
    }
    Player.Play(3);
    pass();
    for (const Expected& each : spots) {
        const Ref<BaseTurretController> turret = Spot(each.Id)->Turret();
        // Relies on the order of the enum: Built and the two states of improving come after those
        // without a turret.
        ASSERT_EQ(turret.IsSet(), each.State >= Built);
        if (!turret) continue;
        const float damage = static_cast<float>(Damages[static_cast<size_t>(each.Kind)]);
        // Damage is a whole number, so half a point is allowed for rounding. For kind 0 at level
        // 2, 9 times 1.25 squared is 14.06, and 14 passes.
        EXPECT_NEAR(static_cast<float>(turret->Context().Damage()),
                    damage * std::pow(1.25f, static_cast<float>(each.Level)), 0.51f);
        // While it is improved or waits to be claimed, the turret is there but switched off.
        EXPECT_EQ(turret->Owner().IsActive(), each.State == Built);
    }
}

}  // namespace
}  // namespace game
