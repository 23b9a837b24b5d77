#include "engine/objects/Transform.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

#include <algorithm>
#include <gtest/gtest.h>

// The first enemies as a player meets them, behind the east gate. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

using EnemyList = std::vector<Ref<IEnemyDamageable>>;

class EnemyPlay : public testing::Test {
protected:
    /// The gate is still shut: her last checkpoint lies behind it.
    void BeginAt(Vector3 place) {
        Player.Get<ILevelSaveService>().SaveCheckPoint(place);
        Player.ComeBack();
    }
    static EnemyList Group(std::string_view id) {
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() == id) return group->Enemies();
        }
        ADD_FAILURE() << "There is no group " << id;
        return {};
    }
    static BaseEnemyModel& ModelOf(const Ref<IEnemyDamageable>& enemy) {
        return Cast<DefaultEnemyController>(enemy)->Model();
    }
    bool WaitUntilAll(const EnemyList& enemies, const std::function<bool(BaseEnemyModel&)>& condition, double atMost) {
        return Player.PlayUntil(
            [&] { return std::ranges::all_of(enemies, [&](const auto& each) { return condition(ModelOf(each)); }); },
            atMost);
    }
    float DistanceToHero(const BaseEnemyModel& enemy) {
        return Distance(enemy.EnemyTransform->Position(), Player.Hero().GetPosition());
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(EnemyPlay, GateGuardsHuntHerLoseHerAndStayBeaten) {
    BeginAt({33, 0, -2});
    const EnemyList walkers = Group("yard_walkers");
    ASSERT_EQ(walkers.size(), 3u);

    // They come, each at its own pace, and strike from arm's length.
    const int health = Player.Hero().Model().CurrentHealth;
    const auto isBeforeHer = [&](BaseEnemyModel& enemy) {
        const Vector3 way = (Player.Hero().GetPosition() - enemy.EnemyTransform->Position()).Normalized();
        return DistanceToHero(enemy) <= 1.45f && Dot(way, enemy.EnemyTransform->Forward()) > 0.8f;
    };
    EXPECT_TRUE(WaitUntilAll(walkers, isBeforeHer, 8));
    Player.Play(1);
    Photograph("hunted");
    EXPECT_LT(Player.Hero().Model().CurrentHealth, health);
    for (const auto& walker : walkers) EXPECT_GT(DistanceToHero(ModelOf(walker)), 0.7f);

    // Behind a wall they lose her, go home and stand as they stood.
    Player.WalkTo({36.5f, 0, 8.5f});
    const auto isHome = [](BaseEnemyModel& enemy) {
        return enemy.StateName == "IdleZone" && !enemy.Target &&
               Distance(enemy.EnemyTransform->Position(), enemy.ZonePoint->Position()) <= 1 &&
               Dot(enemy.EnemyTransform->Forward(), enemy.ZonePoint->Forward()) > 0.99f;
    };
    EXPECT_TRUE(WaitUntilAll(walkers, isHome, 15));
    Photograph("home");

    // Who is beaten falls, is gone soon, and doesn't come back.
    for (const int i : {0, 2}) {
        walkers[static_cast<size_t>(i)]->ApplyDamage({.Damage = 100, .HitDirection = Vector3::Forward});
    }
    Player.Play(0.5);
    Photograph("beaten");
    EXPECT_TRUE(Cast<DefaultEnemyController>(walkers[0])->Owner().IsActive());
    Player.Play(1.2);
    EXPECT_FALSE(Cast<DefaultEnemyController>(walkers[0])->Owner().IsActive());
    const Vector3 placeOfLast = ModelOf(walkers[1]).ZonePoint->Position();
    Player.ComeBack();
    const EnemyList rest = Group("yard_walkers");
    ASSERT_EQ(rest.size(), 1u);
    EXPECT_EQ(ModelOf(rest[0]).ZonePoint->Position(), placeOfLast);
}

}  // namespace
}  // namespace game
