/*
 * Plays the places that send out enemies: an egg with its first four, a hole that keeps sending,
 * and a group that stragglers follow. The tests count living, moving enemies around a place with
 * EnemiesNear and let time pass until the count or the egg's health changes. The egg can be hurt
 * only after its first enemies are dead, so the tests that break it deal with those first. The
 * hero strikes by herself when she stands near enough; other tests apply damage directly to save
 * time.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EggSpawnerController.h"
#include "game/entities/enemies/EggStaticEnemy.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/enemies/spawning/PermanentSpawnerController.h"
#include "game/loot/LootableController.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"
#include "game/ui/hud/EggDeathLaunchToUiEffect.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

// Places that send enemies, in the home as it is.

namespace game {
namespace {

// The middle of the circle of 10 m in which the first three tests count enemies.
constexpr Vector3 Nest{-66, 0, -12};
/// In reach of the egg. One of those who come out of it ends right behind it.
constexpr Vector3 Stand{-65.3f, 0, -13.7f};

/// Those who can move, near a place.
std::vector<Ref<IEnemyDamageable>> EnemiesNear(Visit& visit, Vector3 place, float radius) {
    // A copy, so erasing from it leaves the registry's list alone, and callers can kill those they
    // get while they loop over them.
    std::vector<Ref<IEnemyDamageable>> near = visit.Get<IEnemyRegistry>().Enemies();
    // The cast drops enemies of other kinds, such as the egg itself, which would otherwise keep
    // the count above zero.
    std::erase_if(near, [&](const Ref<IEnemyDamageable>& enemy) {
        return enemy->IsDead() || !Cast<DefaultEnemyController>(enemy) ||
               HorizontalDistance(enemy->GetPosition(), place) > radius;
    });
    return near;
}

TEST(Nests, TheEggIsFoughtByThumbAndNeverComesBack) {
    // A reached level would stop the fight for its choice.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"IsPerkSystemAvailable": false}}}})");
    Visit visit;
    visit.Get<ICutscenesSaveHandler>().MarkShowed("enemy_intro_01");  // it brings one more enemy
    // The cutscene has to be marked before the return, so that this visit begins with it already
    // seen.
    visit.ComeBack();
    visit.GiveCutter(2);
    // The list is fetched anew for each blow, since the trunk broken before is no longer standing.
    for (int i = 0; i < 3; ++i) visit.Break(visit.Standing("FallenTrunk").front());  // they bar the way
    // About 9.5 m from the nest: near enough to count those around it, too far to wake the egg.
    visit.WalkTo({-57, 0, -9});
    const Ref<EggStaticEnemy> egg = Find<EggStaticEnemy>();
    EXPECT_FALSE(egg->IsActivated());
    EXPECT_TRUE(EnemiesNear(visit, Nest, 10).empty()) << "nobody hatches before she comes near";

    // The task starts while the egg is alive, so it has to complete through the egg's death. A
    // later test starts it after the death.
    const Ptr<TaskData> quest = Assets::Load<TaskData>("TaskData/task_first_nest");
    const Ptr<ITask> task = quest->CreateTask(Scenes::ActiveContainer());
    task->Start();

    visit.Hero().Model().InitHealth(10000);  // alone, without a perk, she may fall
    visit.WalkTo(Stand, 0.2f);
    ASSERT_TRUE(visit.PlayUntil([&] { return EnemiesNear(visit, Nest, 10).size() == 4; }, 5));
    egg->ApplyDamage({.Damage = 50});
    // The blow of 50 must leave the ratio at exactly 1, since the four are still alive.
    EXPECT_EQ(egg->HpRatio(), 1) << "blows go through it while the first ones live";
    // Nothing is struck by the test here: she has to beat the four by herself before the egg's
    // health can fall.
    ASSERT_TRUE(visit.PlayUntil([&] { return egg->HpRatio() < 1; }, 25)) << "somebody hides";
    visit.WalkTo({-57, 0, -9});
    // Counted after she has walked off, because some may have hatched on the way. During the next
    // 20 seconds the number may fall but not rise.
    const size_t left = EnemiesNear(visit, Nest, 10).size();
    visit.Play(20);
    EXPECT_LE(EnemiesNear(visit, Nest, 10).size(), left) << "nobody hatches while she is away";
    visit.WalkTo(Stand, 0.2f);
    // The egg may die before it sends anybody else, so either outcome ends the wait.
    EXPECT_TRUE(visit.PlayUntil([&] { return egg->IsDead() || !EnemiesNear(visit, Nest, 10).empty(); }, 9));
    ASSERT_TRUE(visit.PlayUntil([&] { return egg->IsDead(); }, 45)) << "she strikes the egg also when it is alone";
    EXPECT_TRUE(task->IsCompleted());
    EXPECT_TRUE(visit.PlayUntil([&] { return Find<EggDeathLaunchToUiEffect>()->FlightCount() == 3; }, 1));
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("EggSplashes/Splash3"); }, 2));
    // Counted before the return: the dead egg's spawner is still in the scene then, and has to be
    // missing from the next one.
    const size_t eggs = FindAll<EggSpawnerController>().size();
    visit.ComeBack();
    EXPECT_EQ(FindAll<EggSpawnerController>().size(), eggs - 1) << "the place is clean";
    visit.WalkTo({-28.3f, 0, 0}, 0.5f);
    // Leads to the egg's own place, to within 0.6 m, which the living egg would have filled.
    visit.WalkTo(Nest, 0.6f);
}

TEST(Nests, SoundLikeAFightAlsoWhileNobodyHuntsHer) {
    Visit visit;
    visit.Get<ICutscenesSaveHandler>().MarkShowed("enemy_intro_01");
    visit.ComeBack();
    visit.GiveCutter(2);
    visit.Hero().Model().InitHealth(10000);
    visit.Hero().SetTo(Stand);
    visit.Play(9);
    for (const Ref<IEnemyDamageable>& enemy : EnemiesNear(visit, Nest, 10)) enemy->ApplyDamage({.Damage = 1000});
    const Ref<EggStaticEnemy> egg = Find<EggStaticEnemy>();
    const Ref<AudioSource> music = visit.Get<SoundHandler>().Owner().FindBelow("Music")->Get<AudioSource>();
    // The wait looks for a frame in which the egg lives and other music plays, and must not find
    // one. Once the egg is dead the condition can't hold, so the change of music after the fight
    // does no harm.
    EXPECT_FALSE(visit.PlayUntil([&] { return !egg->IsDead() && music->Clip()->Name() != "Tense"; }, 10));
    // Makes sure that there was a fight to hear: had she stood idle, the egg would still be whole.
    EXPECT_LT(egg->HpRatio(), 0.5f) << "she strikes it";
}

TEST(Nests, AnEggThatDiedBeforeItsQuestCompletesIt) {
    Visit visit;
    visit.Hero().Owner().Transform().SetPosition(Nest + Vector3{4, 0, 0});
    const Ref<EggStaticEnemy> egg = Find<EggStaticEnemy>();
    ASSERT_TRUE(visit.PlayUntil([&] { return EnemiesNear(visit, Nest, 10).size() == 4; }, 6));
    visit.Play(2);  // until they are all out, nothing hurts them
    const auto first = EnemiesNear(visit, Nest, 10);
    for (const Ref<IEnemyDamageable>& enemy : first) enemy->ApplyDamage({.Damage = 1000});
    // The collider comes on when the egg can be hurt. A blow before that would be lost, so the
    // test waits for it after the four are killed.
    ASSERT_TRUE(visit.PlayUntil([&] { return egg->Owner().Get<Collider>()->Enabled(); }, 2));
    egg->ApplyDamage({.Damage = 1000});
    visit.Play(0.1);
    visit.BreakDown();
    const Ptr<TaskData> quest = Assets::Load<TaskData>("TaskData/task_first_nest");
    // Made only now, after the death, so no event can complete it any more; Start has to notice by
    // itself that the egg is gone.
    const Ptr<ITask> task = quest->CreateTask(Scenes::ActiveContainer());
    task->Start();
    EXPECT_TRUE(task->IsCompleted());
}

TEST(Nests, TheHoleNeverHasMoreOutThanItHasPlacesFor) {
    Visit visit;
    const Vector3 hole{73, 0, -12};
    // The spawner's object is switched off, so a plain search would not find it.
    const Ref<PermanentSpawnerController> spawner = Find<PermanentSpawnerController>(Inactive::Include);
    EXPECT_FALSE(spawner->Owner().IsActive()) << "the breach wasn't held yet";
    visit.Hero().Owner().Transform().SetPosition(hole - Vector3{7, 0, 0});
    spawner->Owner().SetActive(true);
    int most = 0;
    // The condition returns false in each frame, so the full 40 seconds are played and the highest
    // count of any frame is kept. She is put back 7 m from the hole each time, so that no fight or
    // push moves her away.
    visit.PlayUntil(
        [&] {
            const auto out = EnemiesNear(visit, hole, 30);
            most = std::max(most, static_cast<int>(out.size()));
            visit.Hero().Owner().Transform().SetPosition(hole - Vector3{7, 0, 0});
            return false;
        },
        40);
    // Equality checks both sides: four places are really used, and a fifth enemy never shows.
    EXPECT_EQ(most, 4);
}

TEST(Nests, StragglersFollowABeatenGroupOnlyUnseenAndWhileSheWalks) {
    Visit visit;
    const Vector3 place{-54, 0, 0};
    // Returns how many there were before the blows, so the first call also checks the size of the
    // group.
    const auto beat = [&] {
        const auto enemies = EnemiesNear(visit, place, 40);
        for (const Ref<IEnemyDamageable>& enemy : enemies) enemy->ApplyDamage({.Damage = 1000});
        return enemies.size();
    };
    visit.Hero().Owner().Transform().SetPosition(place);
    visit.Play(0.5);
    EXPECT_EQ(beat(), 8U);
    visit.Play(70);
    EXPECT_EQ(EnemiesNear(visit, place, 40).size(), 0U) << "she stands still";

    const Vector3 besideOneOfTheirPlaces{-39.5f, 0, 14};
    visit.Hero().SetTo(besideOneOfTheirPlaces);
    const auto hasCome = [&] { return !EnemiesNear(visit, place, 40).empty(); };
    // She goes to and fro between X = -41 and -38, up to thirty times, because stragglers come
    // only while she walks. The walk is given hasCome too, so it can end as soon as somebody is
    // there and before he has gone far.
    for (int i = 0; i < 30 && !hasCome(); ++i) {
        visit.WalkTo(besideOneOfTheirPlaces + Vector3{i % 2 ? 1.5f : -1.5f, 0, 0}, 0.3f, hasCome);
    }
    const auto stragglers = EnemiesNear(visit, place, 40);
    ASSERT_EQ(stragglers.size(), 1U) << "they come one by one";
    // His place on the screen has to lie outside the 1920 by 1080 picture at the moment he is
    // noticed.
    const Vector3 pixel = Camera::Main()->WorldToScreen(stragglers.front()->GetPosition());
    EXPECT_TRUE(pixel.X < 0 || pixel.X > 1920 || pixel.Y < 0 || pixel.Y > 1080) << pixel.X << ", " << pixel.Y;
}

}  // namespace
}  // namespace game
