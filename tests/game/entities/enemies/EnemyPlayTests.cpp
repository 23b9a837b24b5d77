#include "engine/objects/Transform.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

#include <gtest/gtest.h>

// The first enemies as a player meets them, behind the east gate. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class Enemies : public testing::Test {
protected:
    /// The gate is still shut: her last checkpoint lies behind it.
    void BeginAt(Vector3 place) {
        Player.Get<ILevelSaveService>().SaveCheckPoint(place);
        Player.ComeBack();
    }
    static Ref<EnemyGroupSpawner> Group(std::string_view id) {
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() == id) return group;
        }
        return {};
    }
    static std::string StateOf(const Ref<IEnemyDamageable>& enemy) {
        return Cast<DefaultEnemyController>(enemy)->Model().StateName;
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(Enemies, Scratch) {
    BeginAt({32.5f, 0, -2});
    Photograph("a0");
    const auto walkers = Group("yard_walkers")->Enemies();
    ASSERT_EQ(walkers.size(), 3u);
    for (int i = 0; i < 20; ++i) {
        for (const auto& each : walkers) {
            const Vector3 place = each->GetPosition();
            std::cout << StateOf(each) << " " << place.X << " " << place.Y << " " << place.Z << " | ";
        }
        std::cout << Player.Hero().Model().CurrentHealth << "\n";
        if (i == 4 || i == 9) Photograph("a" + std::to_string(i));
        Player.Play(0.5);
    }
}

}  // namespace
}  // namespace game
