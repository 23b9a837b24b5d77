/*
 * Covers two keepers of enemy data: the container that lays remote balance rows over the local
 * records, and the registry of living enemies. The first must be initialized with its provider
 * before it is asked, and it answers with changed data while the original stays as it was. The
 * second drops enemies by the scope they were registered with when a scene unloads.
 */
#include "engine/scene/Scenes.h"
#include "game/entities/character/Dummies.h"
#include "game/entities/enemies/EnemyRegistry.h"
#include "game/entities/enemies/EnemyRemoteContainerService.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "support/TestGame.h"

namespace game {
namespace {

// Stands in for the remote source with awkward rows: one without an id, one with a negative
// damage, and a second one for the same enemy.
struct Balance final : Object, IEnemyRemoteProvider {
    std::vector<EnemyRemoteCell> GetRemoteData() const override { return Rows; }
    std::vector<EnemyRemoteCell> Rows{{.Id = "", .Health = 1},
                                      {.Id = "DefaultZombie", .Health = 100, .Damage = -5, .RunningPossibility = 0},
                                      {.Id = "DefaultZombie", .Health = 999}};
};

TEST(EnemyRecords, RemoteRowsChangeACopy) {
    TestGame game;
    game.UseContent();
    const auto balance = New<Balance>();
    const auto container = New<EnemyRemoteContainerService>(Optional<IEnemyRemoteProvider>(*balance));
    container->Initialize();  // logs the second row of one kind

    const auto walker = Assets::Load<EnemyData>("Enemies/DefaultZombie")->Clone();
    walker->SetRaidMultiplier(2, 1);
    const Ptr<IEnemyData> changed = container->GetData(walker);
    // That is 141.4, cut to 141. The first row's 100 counts, not the later 999, and the raid
    // multiplier set on the original carries over.
    EXPECT_EQ(changed->GetMaxHp(), 141);  // (100 + 1) * 0.7 * 2
    // The row's damage of -5 is passed over and the local value stays, whereas a running
    // possibility of 0 is taken as it is.
    EXPECT_EQ(changed->GetMeleeDamage(), walker->Damage);
    EXPECT_EQ(changed->RunningPossibility, 0);
    EXPECT_EQ(walker->GetMaxHp(), 57);

    const auto other = Assets::Load<EnemyData>("Enemies/HugeZombie");
    // Without a row of its own, an enemy comes back as the very same object, not as a copy.
    EXPECT_EQ(container->GetData(other), Ptr<IEnemyData>(other));
}

TEST(EnemyRecords, OnlyPermanentEnemiesOutliveTheirScene) {
    TestGame game;
    const auto registry = New<EnemyRegistry>();
    registry->Initialize();
    const Ref<IEnemyDamageable> passing = DummyEnemy::Make();
    const Ref<IEnemyDamageable> staying = DummyEnemy::Make();
    registry->Register(passing, EnemyRegistrationScope::Scene);
    // The first registration decides: this one neither adds a second entry nor lifts the enemy to
    // the permanent scope.
    registry->Register(passing, EnemyRegistrationScope::Permanent);  // too late
    registry->Register(staying, EnemyRegistrationScope::Permanent);
    EXPECT_EQ(registry->Enemies().size(), 2u);
    Scenes::OnUnloaded("Somewhere");
    ASSERT_EQ(registry->Enemies().size(), 1u);
    EXPECT_EQ(registry->Enemies()[0], staying);
    registry->Unregister(staying);
    EXPECT_TRUE(registry->Enemies().empty());
}

}  // namespace
}  // namespace game
