/*
 * Checks the numbers behind perks and character levels without touching the screen. The first
 * tests feed percentages or real perks into PerksBonusProvider and compare damage, prices, times
 * and drops. The others earn experience and choose perks through ICharacterLevelSystem, with
 * restarts in between, and walk over the levels up to 100 to see that the offered perks keep
 * within their limits. A level is gained in two steps, enough experience first and then a perk
 * that is offered for it.
 */
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/loot/LootableController.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/progression/CharacterLevelSaveData.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/Perk.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"
#include "game/save/ISaveService.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(Perks, ChangeWhatIsAskedByTheirShare) {
    Visit visit;
    auto& perks = visit.Get<PerksBonusProvider>();
    // Nothing is chosen yet, so the value passes through unchanged.
    EXPECT_EQ(perks.ModifyToolDamageByPerks(7), 7);

    // Whole results stay whole, all others are rounded in the player's favour.
    struct Case {
        float Percentage;
        int Value, Increased, Price;
    };
    // 7 with 10 % gives 7.7, raised to 8, while the price of 6.3 falls to 6. At 100 % a price of 5
    // still costs 1, but what was free stays free. The row with 7 % guards against a product that
    // misses 107 by a hair and would be rounded up to 108.
    for (const Case& each : {Case{15, 100, 115, 85}, Case{20, 50, 60, 40}, Case{20, 200, 240, 160}, Case{10, 7, 8, 6},
                             Case{25, 10, 13, 7}, Case{7, 100, 107, 93}, Case{100, 5, 10, 1}, Case{50, 0, 0, 0}}) {
        SCOPED_TRACE(each.Value);
        // Bonuses of the same kind add up, so those of the row before have to go first.
        perks.ResetDebugBonuses();
        perks.AddDebugPercentageBonus(PerkType::ToolDamage, each.Percentage);
        perks.AddDebugPercentageBonus(PerkType::CheaperToolPrice, each.Percentage);
        EXPECT_EQ(perks.ModifyToolDamageByPerks(each.Value), each.Increased);
        // A perk for tools leaves guns alone.
        EXPECT_EQ(perks.ModifyGunDamageByPerks(each.Value), each.Value);
        // Two equal prices, of which the perk may lower just the one that is marked for it.
        const auto price = perks.ModifyToolPriceByPerks(
            {{.Capacity = each.Value, .IsPerkAffect = true}, {.Capacity = each.Value, .IsPerkAffect = false}});
        EXPECT_EQ(price[0].Capacity, each.Price);
        EXPECT_EQ(price[1].Capacity, each.Value);
    }

    perks.AddDebugPercentageBonus(PerkType::GunShootingSpeed, 99.5f);
    // 0.5 less 99.5 % would be 0.0025 seconds; the interval stops at 0.01.
    EXPECT_FLOAT_EQ(perks.ModifyGunShootingSpeedByPerks(0.5f), 0.01f);
    perks.AddDebugPercentageBonus(PerkType::SavingApesSpeed, 25);
    EXPECT_EQ(perks.ModifySavingApesSpeedByPerks(TimeSpan::FromSeconds(60)), TimeSpan::FromSeconds(45));

    RemoteGameConfig withoutPerks;
    withoutPerks.DefaultConfig.Config->IsPerkSystemAvailable = false;
    // The configuration is static and shared with the other tests, so it is put back below. The
    // bonus of 50 % from the last row still stands: if the switch did nothing, 100 would become
    // 150.
    const RemoteGameConfig before = std::exchange(PublisherTuning::remoteConfig, withoutPerks);
    EXPECT_EQ(perks.ModifyToolDamageByPerks(100), 100);
    PublisherTuning::remoteConfig = before;
}

TEST(Perks, AddUpSmallDropsAndKnowTheirRecipe) {
    Visit visit({.HasTestScenes = true});
    auto& perks = visit.Get<PerksBonusProvider>();
    const auto perkOf = [&](int level) { return visit.Get<ICharacterLevelSystem>().GetVirtualLevel(level)->Perks[0]; };
    const auto quickerMetal = Assets::Load<Perk>("Test/QuickerMetal");
    perks.InitializePerkBonuses({perkOf(17), quickerMetal});  // that level: more of one resource
    // 20 % of 4 is 0.8, too little for a whole piece, so the rest is carried over from drop to
    // drop.
    const ResourceCapacity drop{.Data = visit.Get<IResourceDataRepository>().GetResource(4), .Capacity = 4};
    const auto text = perkOf(17)->GetTextSetter();
    ASSERT_TRUE(text);
    EXPECT_EQ(text->AdditionalFormatObjectsToText[0]->TextToField, drop.Data->Name);
    EXPECT_EQ(text->AdditionalFormatObjectsToText[1]->TextToField, "+20%");
    std::vector<int> extra;
    for (int i = 0; i < 6; ++i) extra.push_back(perks.ModifyResourceExtraDropByPerks(drop).ExtraCapacity);
    // The sums are 0.8, 1.6, 2.4, 3.2, 4.0 and 4.8. Their whole parts 0, 1, 2, 3, 4, 4 grow by 0,
    // 1, 1, 1, 1, 0.
    EXPECT_EQ(extra, (std::vector{0, 1, 1, 1, 1, 0}));
    const ResourceCapacity other{.Data = visit.Get<IResourceDataRepository>().GetResource(1), .Capacity = 400};
    // Even 400 of another resource bring nothing extra, as the perk names a single one.
    EXPECT_EQ(perks.ModifyResourceExtraDropByPerks(other).ExtraCapacity, 0);

    const TimeSpan minute = TimeSpan::FromSeconds(60);
    // 60 seconds less 24 % are 45.6. The perk goes by the id of the recipe, so glass takes its
    // full minute.
    EXPECT_EQ(perks.ModifyCraftingSpeedByPerksWithId(minute, "CraftMetal"), TimeSpan::FromSeconds(45.6));
    EXPECT_EQ(perks.ModifyCraftingSpeedByPerksWithId(minute, "CraftGlass"), minute);
    EXPECT_EQ(quickerMetal->GetTextSetter()->AdditionalFormatObjectsToText[0]->TextToField, "Metal");
}

TEST(Perks, BringAsMuchExtraWoodAsTheirCardSays) {
    Visit visit;
    visit.Get<PerksBonusProvider>().InitializePerkBonuses(
        {visit.Get<ICharacterLevelSystem>().GetVirtualLevel(7)->Perks[0]});  // +20 % wood
    std::vector<Ref<LootableController>> trees = visit.Standing("TallPine");
    // There must be ten of them, or the list would be filled up with empty references.
    trees.resize(10);  // of 10 wood each
    for (const auto& tree : trees) {
        while (!tree->IsDestroyed()) tree->DamageReceive(1000);
    }
    // Wood is counted when it has reached her, which takes a while. 10 trees of 10 make 100, and
    // 20 % more make 120.
    visit.Play(10);
    EXPECT_EQ(visit.CountOf("Wood"), 120);
}

TEST(Levels, AreReachedByChoosingAPerkThatStays) {
    Visit visit;
    // Looked up at each use, because ComeBack starts the game anew and a kept reference would
    // belong to the old one.
    const auto levels = [&]() -> ICharacterLevelSystem& { return visit.Get<ICharacterLevelSystem>(); };
    const int health = visit.Hero().GetMaxHealth();
    EXPECT_EQ(health, 100);
    EXPECT_EQ(levels().TargetExperience(), 14);
    const Ptr<Perk> perk = levels().GetVirtualLevel(2)->Perks[0];

    // 12 of 14 points: the perk is refused, and the points stay.
    levels().AddExperience(12);
    levels().ChoosePerk(perk);
    EXPECT_EQ(levels().CurrentLevel(), 1) << "two more are needed";
    // 12 + 7 = 19. The perk of level 3 is refused first; the right one then takes 14 and leaves 5.
    levels().AddExperience(7);
    levels().ChoosePerk(levels().GetVirtualLevel(3)->Perks[0]);
    EXPECT_EQ(levels().CurrentLevel(), 1) << "that one isn't offered yet";
    levels().ChoosePerk(perk);
    EXPECT_EQ(levels().CurrentLevel(), 2);
    EXPECT_EQ(levels().CurrentExperience(), 5);
    EXPECT_EQ(visit.Hero().GetMaxHealth(), 116);

    visit.ComeBack();
    EXPECT_EQ(levels().CurrentLevel(), 2);
    EXPECT_EQ(visit.Hero().GetMaxHealth(), 116);
    // Marks the perks as open for a new choice but keeps their effect.
    levels().ResetSkills();
    EXPECT_EQ(levels().FirstResetedLevel(), 2);
    EXPECT_EQ(visit.Hero().GetMaxHealth(), 116) << "the old one works until another one is chosen";
    const VirtualCharacterLevel second = *levels().GetVirtualLevel(2);
    // The second perk of this level gives no health, so the 16 points of the first one are gone.
    levels().SwitchSkills(second, second.Perks[1]);
    EXPECT_EQ(visit.Hero().GetMaxHealth(), 100);
    EXPECT_FALSE(levels().IsAnyPerkReseted());
}

TEST(Levels, RemindOfAChosenPerkThatIsNoMore) {
    Visit visit;
    const auto levels = [&]() -> ICharacterLevelSystem& { return visit.Get<ICharacterLevelSystem>(); };
    // Written by hand: level 2 has a perk that exists, level 3 has an id that belongs to none.
    CharacterLevelSaveData earlier;
    earlier.CurrentLevel = 3;
    earlier.LevelPerkSaveBundles = {{.Level = 2, .PerkID = levels().GetVirtualLevel(2)->Perks[0]->ID()},
                                    {.Level = 3, .PerkID = 12345}};
    visit.Get<ISaveService>().Save(CharacterLevelSaveData::SaveKey, earlier);
    visit.ComeBack();
    // The unknown perk is treated like one that was reset, and level 2 isn't touched.
    EXPECT_EQ(levels().FirstResetedLevel(), 3);
    const VirtualCharacterLevel third = *levels().GetVirtualLevel(3);
    levels().SwitchSkills(third, third.Perks[0]);
    // The new choice has to be stored as well, or the reminder would return with the next start.
    visit.ComeBack();
    EXPECT_FALSE(levels().IsAnyPerkReseted());
}

TEST(Levels, NeverEnd) {
    Visit visit;
    auto& levels = visit.Get<ICharacterLevelSystem>();
    for (int level = 2; level <= 100; ++level) {
        const auto each = levels.GetVirtualLevel(level);
        ASSERT_TRUE(each) << level;
        EXPECT_GT(each->LevelExperienceTarget, 0);
        ASSERT_EQ(each->Perks.size(), 2u);
        EXPECT_NE(each->Perks[0]->ID(), each->Perks[1]->ID());
        // Gives exactly the target that the level itself names, so one point too few would stop
        // the loop at once.
        levels.AddExperience(each->LevelExperienceTarget);
        // Takes the second perk at odd levels and the first at even ones.
        levels.ChoosePerk(each->Perks[level % 2]);
        ASSERT_EQ(levels.CurrentLevel(), level);
    }
    // Level 1 comes without a perk, hence 99 and not 100.
    EXPECT_EQ(levels.AllSelectedPerks().size(), 99u);
}

// Looks at both perks of the levels 2 to 100, since either may be chosen.
TEST(Levels, ShortenNoWaitThatIsSkippedForNothing) {
    Visit visit;
    for (int level = 2; level <= 100; ++level) {
        for (const Ptr<Perk>& perk : visit.Get<ICharacterLevelSystem>().GetVirtualLevel(level)->Perks) {
            EXPECT_THAT(perk->PerkType(),
                        testing::Not(testing::AnyOf(PerkType::ToolCraftingSpeed, PerkType::SavingApesSpeed,
                                                    PerkType::ResourcesCraftSpeed)))
                << level;
        }
    }
}

TEST(Levels, NeverMakeHerGunShootTwiceAsFast) {
    Visit visit;
    auto& levels = visit.Get<ICharacterLevelSystem>();
    for (int level = 2; level <= 100; ++level) {
        const std::vector<Ptr<Perk>> perks = levels.GetVirtualLevel(level)->Perks;
        // Picks shooting speed whenever one of the two offers it, which is the fastest gun that
        // these levels can give.
        const bool isSecond = perks[1]->PerkType() == PerkType::GunShootingSpeed;
        levels.AddExperience(levels.TargetExperience());
        levels.ChoosePerk(perks[isSecond ? 1 : 0]);
    }
    EXPECT_GT(visit.Get<PerksBonusProvider>().ModifyGunShootingSpeedByPerks(1), 0.5f) << "seconds between two shots";
}

}  // namespace
}  // namespace game
