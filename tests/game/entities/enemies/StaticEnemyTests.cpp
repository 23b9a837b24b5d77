/*
 * Builds enemies that stay in one place from their prefabs and plays their lives: a heart that is
 * activated, shared out among attackers, struck and broken, a crystal that flies off, and a pit
 * that kills. The heart ignores damage and is missing from the enemy registry until Activate is
 * called, so the tests that need it call that first. Its events are gathered as words in one list,
 * which lets the test compare their order. The heart also passes a target on to the walking
 * enemies.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/NativeCrystalSummon.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/raids/HpStageVisualHelper.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

// Null when the variable isn't set; the visit is then made without pictures and the photograph is
// skipped.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

TEST(StaticEnemies, TheHeartIsFoundFoughtAndBroken) {
    Visit visit({.HasPictures = Pictures != nullptr});
    const auto heart =
        Build(R"({"prefab": "@Enemies/Nests/MurkHeart", "position": [-62, 0, 0]})")->Get<TowerDefenseOutpost>();
    // Asks for exactly one entry, so being registered twice fails as well as being absent.
    const auto isKnown = [&] {
        const auto& enemies = visit.Get<IEnemyRegistry>().Enemies();
        return std::ranges::count(enemies, Ref<IEnemyDamageable>(heart)) == 1;
    };
    std::vector<std::string> told;
    // The list is captured by reference and the word by value, so one helper serves three events.
    const auto note = [&](const char* what) { return Bind(heart.Get(), [&told, what] { told.push_back(what); }); };
    heart->OnDamageReceived.Add(note("hit"));
    heart->OnDeactivateAsWaypointTarget.Add(Bind(heart.Get(), [&](IWaypointTarget&) { told.push_back("no target"); }));
    heart->OnEnemyKilled.Add(Bind(heart.Get(), [&](const Ref<IEnemyDamageable>&) { told.push_back("killed"); }));
    heart->OnDead.Add(note("dead"));
    heart->OnDespawned.Add(note("gone"));

    heart->ApplyDamage({.Damage = 100});
    // Before Activate the blow of 100 must leave no trace: no event, full health, no registration
    // and no place to attack from.
    EXPECT_TRUE(told.empty() && heart->HpRatio() == 1 && !isKnown() && !heart->IsFreePlaceExist());
    heart->Activate();
    EXPECT_TRUE(isKnown());

    // Six places, each for one; whoever comes later shares one of them.
    std::vector<Vector3> places;
    // Six claims from the same spot. The asker stands at Z = -9 and the heart at 0, so the first
    // place given has to lie on the near side, below -2.
    for (int i = 0; i < 6; ++i) places.push_back(heart->ClaimAttackPoint({-62, 0, -9}));
    EXPECT_LT(places.front().Z, -2) << "the nearest first";
    EXPECT_FALSE(heart->IsFreePlaceExist());
    // With the six gone, the seventh claim gets a place that occurs once in the list: it is
    // shared, and the six were not given twice.
    EXPECT_EQ(std::ranges::count(places, heart->ClaimAttackPoint({-62, 0, -9})), 1);
    // The freed place has to be the next one given, ahead of sharing another.
    heart->ReleaseAttackPoint(places[3]);
    EXPECT_EQ(heart->ClaimAttackPoint({-62, 0, -9}), places[3]);

    if (Pictures) {
        visit.Hero().Owner().Transform().SetPosition({-62, 0, -5});
        visit.Play(4);
        visit.SavePicture(std::string(Pictures) + "/heart.png");
    }
    const auto stage = heart->Owner().Get<HpStageVisualHelper>();
    EXPECT_EQ(stage->ActiveIndex(), 0);
    heart->ApplyDamage({.Damage = 160});
    EXPECT_EQ(stage->ActiveIndex(), 1);
    // Forgets the first hit, so the list below covers just the last blows.
    told.clear();
    // With the 160 before, this makes 294 and breaks the heart. The further blow of 10 must add
    // nothing: the list has a single hit, and the order of the words is the order of the events.
    heart->ApplyDamage({.Damage = 134});
    heart->ApplyDamage({.Damage = 10});
    EXPECT_EQ(told, (std::vector<std::string>{"hit", "no target", "killed", "dead", "gone"}));
    EXPECT_EQ(stage->ActiveIndex(), 2);
    EXPECT_FALSE(isKnown());
}

TEST(StaticEnemies, GuardsComeForWhoeverHurtsTheHeartHoweverFarTheyStand) {
    Visit visit;
    const auto heart =
        Build(R"({"prefab": "@Enemies/Nests/MurkHeart", "position": [-62, 0, 0]})")->Get<TowerDefenseOutpost>();
    heart->Activate();
    const auto guards = FindAll<DefaultEnemyController>();
    ASSERT_FALSE(guards.empty());
    const auto isHuntingHer = [&](const auto& guard) { return guard->Model().HuntedCharacter() == &visit.Hero(); };
    EXPECT_TRUE(std::ranges::none_of(guards, isHuntingHer));
    // The heart is told, not the guards; it has to pass the target on to them wherever they are.
    heart->TrySetTarget(&visit.Hero());
    EXPECT_TRUE(std::ranges::all_of(guards, isHuntingHer));

    // Also who climbs out of his hole meanwhile, and has a post.
    const Ref<DefaultEnemyController>& late = guards.front();
    visit.Hero().SetTo(late->GetPosition() + Vector3{0, 0, 4});
    // The guard gets a post and is still climbing out when the second call comes. He has to
    // remember the target until he is out, and then follow her instead of going to his post.
    late->ZoneAppear(Ref<Transform>(heart->Owner().Transform()));
    heart->TrySetTarget(&visit.Hero());
    const auto isOut = [&] { return !late->Model().StateName.starts_with("Appear"); };
    ASSERT_TRUE(visit.PlayUntil(isOut, 10));
    EXPECT_EQ(late->Model().StateName, "CharacterFollow");
}

TEST(StaticEnemies, OneThatIsDestroyedAliveIsForgotten) {
    Visit visit;
    const size_t before = visit.Get<IEnemyRegistry>().Enemies().size();
    const auto heart = Build(R"({"prefab": "@Enemies/Nests/MurkHeart", "position": [-62, 0, 0]})");
    heart->Get<TowerDefenseOutpost>()->Activate();
    // Destroyed without having been killed, so the registry must lose it through the destruction
    // itself.
    DestroyNow(*heart);
    EXPECT_EQ(visit.Get<IEnemyRegistry>().Enemies().size(), before);
}

TEST(StaticEnemies, NoWalkerLeavesThePitAndTheCrystalFliesOff) {
    Visit visit;
    const auto crystal = Build(R"({"prefab": "@Enemies/Nests/SummoningCrystal", "position": [-62, 0, 0]})")
                             ->GetBelow<NativeCrystalSummon>();
    crystal->TriggerSummon();
    // After 1.2 seconds it is on its way, and half a second later it has arrived, 20 further along
    // its own Z.
    visit.Play(1.2);
    EXPECT_EQ(crystal->State(), NativeCrystalSummon::SummonState::Launch);
    visit.Play(0.5);
    EXPECT_EQ(crystal->State(), NativeCrystalSummon::SummonState::Finished);
    EXPECT_NEAR(crystal->Owner().Transform().LocalPosition().Z, 20, 0.01f);

    const auto walkers = FindAll<DefaultEnemyController>();
    ASSERT_FALSE(walkers.empty());
    const Ref<DefaultEnemyController> walker = walkers.front();
    const auto pit = Build(R"({"prefab": "@Enemies/Nests/Pit"})");
    // The pit is put under a living walker, who doesn't have to step into it.
    pit->Transform().SetPosition(walker->GetPosition());
    EXPECT_TRUE(visit.PlayUntil([&] { return walker->IsDead(); }, 1));
}

}  // namespace
}  // namespace game
