/*
 * Lays the same two pick-ups before the hero twice and checks that each is paid once, first when
 * she steps off and on again, then after a restart. Their IDs stay the same between the two
 * layouts, and that is what ties the new objects to the old payment.
 */
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

TEST(PickUps, ArePaidOnceInHerLife) {
    constexpr Vector3 place{0, 0, 4};
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    const auto layOut = [] {
        Build(R"({ "prefab": "@Gameplay/ResourcePickUp", "position": [0, 0, 4], "set": {
            "ResourcePickUpController.Model.ID": "test_wood",
            "ResourcePickUpController.Model.Resource": { "Data": "@Resources/Wood", "Capacity": 3 } } })");
        Build(R"({ "prefab": "@Gameplay/DrawTokenPickUp", "position": [0.5, 0, 4],
                   "set": { "PickUpController.Model.ID": "test_token" } })");
    };
    layOut();
    visit.Hero().SetTo(place - Vector3{0, 0, 3});
    // She stands three units short of them here, for the picture.
    visit.Play(0.5);
    if (folder) visit.SavePicture(std::string(folder) + "/pickups.png");
    visit.Hero().SetTo(place);
    visit.Play(0.3);
    visit.Hero().SetTo({0, 0, -8});
    visit.Play(0.3);
    visit.Hero().SetTo(place);  // before it has gone
    visit.Play(6);
    EXPECT_EQ(visit.CountOf("Wood"), 3);
    EXPECT_EQ(visit.Get<IHardCurrencyService>().SilverGachaKeysCount(), 1);

    visit.ComeBack();
    visit.Hero().SetTo(place);
    visit.Play(0.3);
    // This time they appear around her, so no step of hers brings her to them.
    layOut();  // the scene has them again, and she stands there
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Wood"), 3);
    EXPECT_EQ(visit.Get<IHardCurrencyService>().SilverGachaKeysCount(), 1);
}

}  // namespace
}  // namespace game
