/*
 * Plays the hero's first melee fights in the real level and checks blows, losses, coins and what
 * remains after a return. The fixture owns one visit per test; enemies come either from the
 * level's own group or from Meet, which places one near her. Game time moves while the tests play
 * or walk, and most waits end on a condition or a time limit.
 */
#include "engine/objects/Layers.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/weapons/melee/MeleeTriggers.h"
#include "game/save/ILevelSaveService.h"
#include "support/Meet.h"

// The first fight of the game, won and lost. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

// Read once when the program starts; without it the visit runs without pictures and Photograph
// does nothing.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class FirstFight : public testing::Test {
protected:
    // Searches the scene anew at each call, because coming back replaces the enemies that were
    // there before.
    static std::vector<Ref<DefaultEnemyController>> Walkers() {
        std::vector<Ref<DefaultEnemyController>> walkers;
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() != "yard_walkers") continue;
            for (const auto& enemy : group->Enemies()) walkers.push_back(Cast<DefaultEnemyController>(enemy));
        }
        return walkers;
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(FirstFight, HerCutterBeatsTheGateGuardsForGood) {
    Player.GiveCutter();
    // A saved checkpoint takes effect on the return, which puts her beside the walkers.
    Player.Get<ILevelSaveService>().SaveCheckPoint({33, 0, -2});
    Player.ComeBack();
    const auto walkers = Walkers();
    ASSERT_EQ(walkers.size(), 3u);

    // Each falls at the fourth blow, and no swing hits one twice.
    std::vector<int> blows;
    for (const auto& walker : walkers) {
        walker->Model().OnDamageVisualize.Add(Bind([&blows](int damage, bool, int) { blows.push_back(damage); }));
    }
    EXPECT_TRUE(Player.PlayUntil([&] { return blows.size() >= 4; }));
    Photograph("fight");
    EXPECT_TRUE(Player.PlayUntil([&] { return blows.size() >= 12; }, 20));
    Photograph("won");
    // Twelve blows of 8 each, three walkers at four blows. The round brackets matter: braces would
    // make a list of the two numbers 12 and 8.
    EXPECT_EQ(blows, std::vector<int>(12, 8));
    const int health = Player.Hero().Model().CurrentHealth;
    EXPECT_LT(health, 100);
    EXPECT_GT(health, 50);

    // Gives her time to gather the coins. After the return the count must be the same and the
    // walkers must stay gone.
    Player.Play(4);
    EXPECT_EQ(Player.CountOf("Coins"), 6);
    Player.ComeBack();
    EXPECT_EQ(Player.CountOf("Coins"), 6);
    EXPECT_TRUE(Walkers().empty());
}

TEST_F(FirstFight, IsNotLostByWhoRunsAboutAmongThemAndForgetsToStrike) {
    Player.GiveCutter();
    Player.Get<ILevelSaveService>().SaveCheckPoint({33, 0, -2});
    Player.ComeBack();
    // The end is fixed when the lambda is made, 16 unscaled seconds ahead. The walks get the same
    // condition, so they break off with it too.
    const auto isOver = [&, end = Clock::Now(ClockKind::Unscaled) + 16] {
        return Player.Hero().IsDead() || Clock::Now(ClockKind::Unscaled) > end;
    };
    // Runs to and fro between 38 and 34, turning at the end of each walk.
    for (float side = 2; !isOver(); side = -side) Player.WalkTo({36 + side, 0, -2}, 0.5f, isOver);
    EXPECT_FALSE(Player.Hero().IsDead());
    // Without a wound the walkers would never have reached her, and her survival would prove
    // nothing.
    EXPECT_LT(Player.Hero().Model().CurrentHealth, 100);
}

TEST_F(FirstFight, SheStrikesWhoStandsBesideHerAlreadyAndNobodyOnceSheHasFallen) {
    Player.GiveCutter();
    // Placed within reach from the start, so she must strike without anyone walking up to her.
    const auto bulk = Meet(Player, "HugeZombie", Player.Hero().GetPosition() + Vector3::Right * 1.8f);
    int blows = 0;
    bulk->Model().OnDamageVisualize.Add(Bind([&blows](int, bool, int) { ++blows; }));
    EXPECT_TRUE(Player.PlayUntil([&] { return blows == 2; }, 4));

    bool isSwinging = false;
    Player.Hero().Model().OnMeleeAttackHitStart.Add(Bind([&isSwinging] { isSwinging = true; }));
    // She has to fall in the middle of a swing, as only then is there an open blade to be closed.
    ASSERT_TRUE(Player.PlayUntil([&] { return isSwinging; }, 2));
    Player.Hero().ApplyDamage({.Damage = 1000});
    EXPECT_TRUE(FindAll<BaseEnemyInteractionTrigger>().empty()) << "her blade is still open";
}

TEST_F(FirstFight, AllOfTheFallenLetHerPassForASecond) {
    const auto isBlocked = [] { return Layers::Meet(Layers::ByName("Ragdoll"), Layers::ByName("Player")); };
    for (const float distance : {3.f, 4.f}) {
        Meet(Player, "DefaultZombie", Player.Hero().GetPosition() + Vector3::Right * distance)
            ->ApplyDamage({.Damage = 1000});
        // By the check below, the first fell 1.4 seconds ago and the second 0.7. The way must
        // still be free, so the second counts from the last to fall; after another 0.5 it is over
        // for both.
        Player.Play(0.7);
    }
    EXPECT_FALSE(isBlocked()) << "the second has just fallen";
    Player.Play(0.5);
    EXPECT_TRUE(isBlocked());
}

}  // namespace
}  // namespace game
