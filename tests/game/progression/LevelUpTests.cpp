#include "engine/interface/text/Label.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/PerksBonusProvider.h"
#include "support/Visit.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(LevelUp, LeadsFromOrbsToAPerkThatIsFelt) {
    Visit visit;
    const int health = visit.Hero().GetMaxHealth();
    visit.Get<ICharacterLevelSystem>().SpawnExperience(17, {3, 0, -5});
    visit.Play(1);
    EXPECT_EQ(visit.Get<ICharacterLevelSystem>().CurrentExperience(), 0);
    for (const Vector3 place : {Vector3{3, 0, -5}, Vector3{1, 0, -5}, Vector3{3, 0, -7}, Vector3{5, 0, -5}}) {
        if (!visit.IsShown("PerkPanel")) visit.WalkTo(place, 0.3f, [&] { return visit.IsShown("PerkPanel"); });
    }
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("PerkCard"); }));

    // She isn't let go without a choice, and a video that nobody shows costs nothing.
    visit.Play(0.5);
    visit.Press("PremiumPerkCard");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("PerkPanel/Watch"));
    EXPECT_FALSE(visit.IsShown("PerkPanel/Choose"));
    visit.Press("PerkCard");
    visit.Play(0.5);
    visit.Press("PerkPanel/Choose");
    visit.Play(3);
    auto& levels = visit.Get<ICharacterLevelSystem>();
    EXPECT_EQ(levels.CurrentLevel(), 2);
    EXPECT_EQ(levels.CurrentExperience(), 3);
    EXPECT_GT(visit.Hero().GetMaxHealth(), health);
    EXPECT_TRUE(visit.IsShown("Counters"));

    visit.ComeBack();
    EXPECT_EQ(visit.Get<ICharacterLevelSystem>().CurrentLevel(), 2);
    EXPECT_GT(visit.Hero().GetMaxHealth(), health);
}

TEST(LevelUp, ComesBackWhenTheGameIsClosedOverItsCards) {
    Visit visit;
    visit.Get<ICharacterLevelSystem>().AddExperience(60);  // enough for two levels
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("PerkCard"); }));
    visit.ComeBack();
    EXPECT_EQ(visit.Get<ICharacterLevelSystem>().CurrentLevel(), 1);
    visit.Get<ICharacterLevelSystem>().AddExperience(1);
    for (int level = 2; level <= 3; ++level) {
        ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("PerkCard"); }));
        visit.Play(0.5);
        visit.Press("PerkCard");
        visit.Play(0.5);
        visit.Press("PerkPanel/Choose");
        visit.Play(1);
        EXPECT_EQ(visit.Get<ICharacterLevelSystem>().CurrentLevel(), level);
    }
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Counters"); }));
}

}  // namespace
}  // namespace game
