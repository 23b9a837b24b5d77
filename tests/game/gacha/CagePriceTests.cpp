/*
 * Asks for the price of a rare cage a hundred times, since one draw could miss a forbidden part by
 * luck, and fails if Power Cell is in it even once.
 */
#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/gacha/cages/ApeResourceGenerator.h"
#include "support/Visit.h"

namespace game {
namespace {

// Few are found before its second level, which costs three.
TEST(CagePrices, LeaveTheMagpieItsPowerCells) {
    Visit player;
    const GeneralSquadInfo& config = GameConfig::Instance->SquadsConfig->General;
    for (int i = 0; i < 100; ++i) {
        const auto price = player.Get<ApeResourceGenerator>().GenerateResources(
            SquadUnitRarity::Rare, config.DefaultResources, config.HighLevelResources);
        EXPECT_FALSE(std::ranges::count(price, player.Resource("Power Cell")->ID, &ResourceLeftEntry::Id));
    }
}

}  // namespace
}  // namespace game
