/*
 * Sends the hero from sapling to sapling in the real scene and checks that breaking them pays the
 * exact amount of wood. Standing lists what is left, Break walks up to one and waits until it has
 * fallen.
 */
#include "engine/objects/Transform.h"
#include "game/base/loot/LootableController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "support/Visit.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace game {

namespace {

/// The nearest first, so that she needn't run to and fro.
std::vector<Ref<LootableController>> Standing(Visit& visit, std::string_view name) {
    std::vector<Ref<LootableController>> found = FindAll<LootableController>();
    std::erase_if(found, [name](const Ref<LootableController>& thing) {
        return thing->Owner().Name() != name || thing->IsDestroyed();
    });
    const Vector3 hero = visit.Hero().GetPosition();
    std::ranges::sort(found, {}, [hero](const Ref<LootableController>& thing) {
        return Distance(thing->Owner().Transform().Position(), hero);
    });
    return found;
}

/// She goes there and stops; the rest comes by itself.
void Break(Visit& visit, const Ref<LootableController>& thing) {
    visit.WalkTo(thing->GetClosestPoint(visit.Hero().GetPosition()), 1);
    // A thing may be marked as destroyed or be gone altogether by the time it is looked at; both
    // count as broken.
    EXPECT_TRUE(visit.PlayUntil([&thing] { return !thing || thing->IsDestroyed(); })) << "It still stands";
}

}  // namespace

TEST(LootPlay, FiveSaplingsPayFifteenWood) {
    Visit visit;
    EXPECT_EQ(Standing(visit, "Sapling").size(), 5);
    // The list is made again for each one, since the last has fallen and she stands elsewhere now.
    for (int i = 0; i < 5; ++i) Break(visit, Standing(visit, "Sapling").front());
    EXPECT_TRUE(visit.PlayUntil([&visit] { return visit.CountOf("Wood") >= 15; })) << visit.CountOf("Wood");
    // Plays on after the fifteenth, so that wood paid beyond 5 times 3 would show.
    visit.Play(2);
    EXPECT_EQ(visit.CountOf("Wood"), 15);
}

}  // namespace game
