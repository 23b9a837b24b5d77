/*
 * Reveals hidden pictures by dealing huge damage to their loot objects and checks that the popup
 * opens late, counts up and closes again, and that the count outlives ComeBack().
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableGraffitiUnlocker.h"
#include "support/Visit.h"

#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

TEST(Graffiti, HideAtHomeAndCountForGood) {
    Visit visit{{.HasPictures = Pictures != nullptr}};
    const auto hidden = FindAll<LootableGraffitiUnlocker>();
    ASSERT_GT(hidden.size(), 3);
    const auto reveal = [&](const Ref<LootableGraffitiUnlocker>& picture) {
        picture->Owner().Get<LootableController>()->DamageReceive(100000);
    };
    const auto count = [&] { return visit.TextOf("GraffitiPopup/Count"); };

    reveal(hidden[0]);
    visit.Play(0.8);
    EXPECT_FALSE(visit.IsShown("GraffitiPopup/Picture")) << "first the tree falls";
    visit.Play(0.8);
    EXPECT_TRUE(count().ends_with("1/11")) << count();
    visit.Play(3);
    EXPECT_FALSE(visit.IsShown("GraffitiPopup/Picture"));

    visit.ComeBack();
    const auto left = FindAll<LootableGraffitiUnlocker>();
    ASSERT_EQ(left.size(), hidden.size() - 1);
    // One was found before ComeBack(), so these two make 1 + 2 = 3. A count that began anew would
    // end with 2.
    reveal(left[0]);
    reveal(left[1]);
    visit.Play(1.6);
    EXPECT_TRUE(count().ends_with("3/11")) << count();
    if (!Pictures) return;
    for (size_t i = 0; i < left.size(); ++i) {
        // The first two were revealed above, so for them the loop only lets time pass before the
        // picture.
        if (i > 1) reveal(left[i]);
        visit.Play(1.6);
        visit.SavePicture(std::string(Pictures) + "/graffiti" + std::to_string(i) + ".png");
    }
}

}  // namespace
}  // namespace game
