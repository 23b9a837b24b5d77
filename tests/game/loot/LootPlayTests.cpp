/*
 * Plays the loot loop in a running game through Visit: the hero or a direct call damages
 * lootables, the drops turn into Wood, and the counts are compared after leaving, returning or a
 * breakdown. Visit drives time, so a test has to play on before an effect that needs frames can be
 * seen. Lootables are looked up again through Standing, since they vanish when broken and are made
 * anew when a scene is loaded. The remaining tests follow what hangs on them, such as blocked
 * paths, and a camera flight that must not repeat.
 */
#include "engine/navigation/Navigation.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableData.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/progression/PerksSRCheats.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/save/ISaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Visit.h"

namespace game {

class LootAtFrameRate : public testing::TestWithParam<int> {};
// The same test runs at a low and a high frame rate, so a payout that depends on the length of a
// frame would show up.
INSTANTIATE_TEST_SUITE_P(Screens, LootAtFrameRate, testing::Values(30, 144));

TEST_P(LootAtFrameRate, FiveSaplingsPayFifteenWood) {
    Visit visit({.FramesPerSecond = GetParam()});
    visit.GiveCutter();
    EXPECT_EQ(visit.Standing("Sapling").size(), 5);
    // Asks for the front one anew each time, because a broken sapling no longer stands.
    for (int i = 0; i < 5; ++i) visit.Break(visit.Standing("Sapling").front());
    EXPECT_TRUE(visit.PlayUntil([&visit] { return visit.CountOf("Wood") >= 15; })) << visit.CountOf("Wood");
    // The wait above ends as soon as 15 is reached. Two more seconds give any surplus time to
    // arrive, so that the exact count below means something.
    visit.Play(2);
    EXPECT_EQ(visit.CountOf("Wood"), 15);
}

/// Also where only a wing sticks out, and when she has run a little too far.
TEST(LootPlay, SheWorksOnWhatIsBehindHer) {
    Visit visit({.FramesPerSecond = 30});
    visit.GiveCutter(3);
    // Where she stands, measured from the thing. The distances differ because the things differ in
    // size and shape.
    const std::map<std::string, Vector3> places{
        {"raid_glass", {0, 0, -2.3f}}, {"raid_wreck", {2.7f, 0, 0}}, {"raid_node", {-3.1f, 0, 0.5f}}};
    for (const auto& [name, place] : places) {
        const auto data = Assets::Load<RaidLootableData>("Lootables/" + name);
        const Ref<LootableController> thing = Scenes::ActiveContainer().Instantiate(*data->ControllerPrefab);
        thing->Model().Data = data;
        thing->Owner().Transform().SetPosition({-20, 0, -6});
        visit.Hero().SetTo(thing->Owner().Transform().Position() + place);
        // The offset points from the thing to her, so looking along it turns her back on the
        // thing.
        visit.Hero().RotationSet(LookRotation(place));
        visit.Play(1);
        EXPECT_TRUE(visit.Hero().IsInLootState()) << name;
        // The next thing is put in the same spot, so this one has to go first.
        Destroy(Ref<SceneObject>(thing->Owner()));
        visit.Play(0.5);
    }
}

// Units wait, pop up and fly: whatever they were doing, they count.
TEST(LootPlay, APineFallsToTheFourthBlowTheCriticalOne) {
    Visit visit;
    visit.GiveCutter();
    const Ref<LootableController> pine = visit.Standing("Pine").front();
    std::string blows;
    pine->Model().OnDamageVisualize.Add(Bind([&blows](int) { blows += "hit "; }));
    pine->Model().OnCritDamageVisualize.Add(Bind([&blows](int) { blows += "critical"; }));
    visit.Break(pine);
    // The last blow must raise only the critical event. If it raised both, another "hit " would
    // appear.
    EXPECT_EQ(blows, "hit hit hit critical");

    // A developer helps, and stops again.
    const auto cheats = New<PerksSRCheats>(visit.Get<PerksBonusProvider>());
    // The order matters: the second round checks that the reset really takes the added damage
    // away, so that a pine needs four blows again.
    for (const bool isHelped : {true, false}) {
        isHelped ? cheats->AddToolDamage1000() : cheats->ResetDebugBonuses();
        const Ref<LootableController> next = visit.Standing("Pine").front();
        int count = 0;
        next->Model().OnDamageVisualize.Add(Bind([&count](int) { ++count; }));
        next->Model().OnCritDamageVisualize.Add(Bind([&count](int) { ++count; }));
        visit.Break(next);
        EXPECT_EQ(count, isHelped ? 1 : 4);
    }
}

TEST(LootPlay, LeavingInTheMiddleOfDropsLosesNothing) {
    Visit visit;
    visit.GiveCutter();
    // A fixed seed makes the moments of leaving differ between rounds but repeat from run to run.
    Random random(23);
    int pines = 0;  // that her crew fells in the last moment
    for (int broken = 1; broken <= 5; ++broken) {
        // She herself would go on with what stands beside.
        visit.Standing("Sapling").front()->DamageReceive(10'000);
        // The third round saves and breaks down while drops are on their way. It then goes on like
        // the other odd rounds and comes back.
        if (broken == 3) {  // all is in the air
            visit.Get<ISaveService>().ForceSave();
            visit.BreakDown();
        }
        visit.Play(random.Range(0.f, 1.f));
        if (broken % 2 == 0) {
            // In even rounds a pine is felled while the scene is already being unloaded, the
            // latest moment at which its drops could get lost.
            visit.Get<IMessagingService>().Subscribe<SceneUnloadingMessage>(
                Bind([&] {
                    visit.Standing("Pine").front()->DamageReceive(10'000);
                    ++pines;
                }),
                SubscriptionType::Disposable);
            visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
            visit.Arrive();
        } else {
            visit.ComeBack();
        }
        // A sapling pays 3 and a pine 5. After round 4, with two pines felled, that makes 4 * 3 +
        // 2 * 5 = 22.
        EXPECT_EQ(visit.CountOf("Wood"), broken * 3 + pines * 5);
        EXPECT_EQ(visit.Standing("Sapling").size(), 5 - broken);
    }
}

TEST(LootPlay, AHalfCutPineStandsThereHalfCutAndPaysTheRest) {
    Visit visit;
    visit.GiveCutter();
    // The id is kept instead of the reference, because after coming back the pine is another
    // object with the same id.
    const uint32_t id = visit.Standing("Pine").front()->GetID();
    const auto pine = [&] {
        const auto pines = visit.Standing("Pine");
        const auto found = std::ranges::find(pines, id, &LootableController::GetID);
        return found == pines.end() ? Ref<LootableController>() : *found;
    };
    pine()->DamageReceive(pine()->Model().CurrentHealth / 2);
    const int health = pine()->Model().CurrentHealth;
    visit.ComeBack();
    // The saved health may be read only once the new pine has been initialized.
    EXPECT_TRUE(visit.PlayUntil([&] { return pine()->Model().IsInited; }));
    EXPECT_EQ(pine()->Model().CurrentHealth, health);
    const int paid = visit.CountOf("Wood");
    EXPECT_GT(paid, 0);
    // Half the damage pays a part of the 5 Wood, but not yet all of it. The rest comes when the
    // pine falls, and the sum must be exactly 5.
    EXPECT_LT(paid, 5);
    visit.Break(pine());
    visit.Play(3);
    EXPECT_EQ(visit.CountOf("Wood"), 5);
}

TEST(LootPlay, TrunksBarTheWayUntilTheCutterIsSharp) {
    const Vector3 greenhouse{-50, 0, 0};
    Visit visit;
    visit.GiveCutter();
    // The path is answered through a callback, so the game plays on until an answer is there. No
    // answer in time counts as closed.
    const auto isOpen = [&] {
        std::optional<bool> found;
        Navigation::Current()->RequestPath(visit.Hero().GetPosition(), greenhouse,
                                           Bind([&found](const Path& way) { found = way.Found; }));
        visit.PlayUntil([&found] { return found.has_value(); });
        return found.value_or(false);
    };
    int refusals = 0;
    // Counts only refusals that name level 2 as the one required; the comparison adds 1 or 0.
    visit.Get<IMessagingService>().Subscribe<LootableFailedHitMessage>(
        Bind([&refusals](const LootableFailedHitMessage& message) { refusals += message.RequiredLevel == 2; }),
        SubscriptionType::Permanent);

    visit.WalkTo({-28.6f, 0, 0}, 1);
    EXPECT_TRUE(visit.PlayUntil([&refusals] { return refusals > 0; }));
    EXPECT_EQ(visit.Standing("FallenTrunk").size(), 3);
    EXPECT_FALSE(isOpen());

    visit.GiveCutter(2);
    visit.WalkTo({-25, 0, 0});
    for (int i = 0; i < 3; ++i) visit.Break(visit.Standing("FallenTrunk").front());
    // The way need not be open in the very frame the last trunk breaks, so the path is asked for
    // again for a while.
    EXPECT_TRUE(visit.PlayUntil(isOpen, 2));
    visit.ComeBack();
    // The way must still be open after the scene has been left and entered again.
    EXPECT_TRUE(visit.PlayUntil(isOpen, 2));
}

TEST(LootPlay, TheMastIsShownOnceInHerLife) {
    Visit visit;
    int flights = 0;
    const auto listen = [&] { EventHolder<CameraEvents::OnShowAsked>::AddListener(Bind([&flights] { ++flights; })); };
    // This show is asked for before the listener is added, so it isn't counted. It keeps the
    // camera busy when she reaches the mast.
    EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {visit.Hero().Owner().Transform()}, .Stay = 5});
    listen();
    visit.WalkTo({0, 0, 18}, 1);
    const auto eye = [] { return Camera::Main()->Owner().Transform().Position().Z; };
    // The flight to the mast has to wait for the first show, which stays for 5 seconds, hence the
    // long limit.
    EXPECT_TRUE(visit.PlayUntil([&] { return eye() > 20; }, 15)) << "after what she is shown just then";
    EXPECT_TRUE(visit.PlayUntil([&] { return !visit.Get<CameraSMController>().IsCurrentStateTaskObserve(); }))
        << "still there";
    visit.WalkTo({0, 0, 14}, 1);
    visit.WalkTo({0, 0, 18}, 1);
    visit.ComeBack();
    // Listens again after the return, so that a second flight in the newly loaded scene would be
    // noticed.
    listen();
    visit.WalkTo({0, 0, 14}, 1);
    visit.WalkTo({0, 0, 18}, 1);
    visit.Play(1);
    EXPECT_EQ(flights, 1);
}

}  // namespace game
