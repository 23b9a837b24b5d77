/*
 * Checks the game's configuration from two sides. One test loads the real content and asserts the
 * values without which play would break, such as speeds above zero and a sprite or icon for each
 * enum value. The others fill small config objects by hand and pin down how their look-ups and
 * formulas treat duplicates, gaps and limits. The fixture gathers log lines in Lines, so tests can
 * compare exactly what was reported.
 */
#include "engine/assets/AssetStore.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/LayerTable.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CameraConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/WeaponConfig.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/guidance/WayPointerConfig.h"
#include "game/loot/LootableObjectConfig.h"
#include "game/ui/toolkit/UIConfig.h"
#include "support/TestWorld.h"

namespace game {
namespace {

// Members are ready before the constructor's body runs, so the listener is already bound when it
// is added. The destructor takes it off again before Lines goes away, since the delegate writes
// into this object.
class Config : public testing::Test {
protected:
    Config() { Log::OnLine.Add(_listener); }
    ~Config() override { Log::OnLine.Remove(_listener); }

    TestWorld World;
    std::string Lines;

private:
    Delegate<void(const LogLine&)> _listener = Bind([this](const LogLine& line) { Lines += line.Text + "\n"; });
};

TEST_F(Config, HasWhatPlayCanNotDoWithout) {
    AssetStore::Current().AddRoot("content");
    AssetStore::Current().AddRoot("build/content");
    // The layer table is in force while the config loads and is reset right after, so the masks
    // checked below must have got their bits during the load.
    LayerTable::Apply();
    GameConfig::Init();
    Layers::Reset();
    // Stops the test here, because everything below goes through Instance. The exact comparison
    // after it also fails on any extra line logged during the load.
    ASSERT_TRUE(GameConfig::Instance) << Lines;
    EXPECT_EQ(Lines, "[GameConfig] Loaded successfully\n");

    const CharacterConfig& hero = *GameConfig::Instance->Character;
    EXPECT_GT(hero.Motion.MotionCurve.Evaluate(1) * hero.Motion.MotionSpeed, 1);
    EXPECT_GT(hero.Motion.MotionLerp, 0);
    EXPECT_GT(hero.Motion.MinMotionForce, 0);
    EXPECT_GT(hero.Motion.SprintBlendCurve.Evaluate(1), 0);
    EXPECT_GT(hero.Overlap.LootRadius, 0);
    EXPECT_NE(hero.Overlap.Layer, LayerMask::None);
    EXPECT_NE(hero.Overlap.LootLayer, LayerMask::None);
    EXPECT_GT(GameConfig::Instance->Enemy->DamageVisualizing.QueueCapacity, 0);
    EXPECT_GT(GameConfig::Instance->WayPointer->PointsDistanceOffset, 0);
    for (const ShakeType shake : ValuesOf<ShakeType>()) {
        EXPECT_TRUE(GameConfig::Instance->Camera->ShakeInfo.GetShakeByType(shake)) << NameOf(shake);
    }
    const SquadUIConfig& cards = GameConfig::Instance->UI->SquadUI;
    for (const SquadUnitRarity rarity : ValuesOf<SquadUnitRarity>()) {
        // A rarity without an entry would throw here, as the look-up test below shows. An alpha of
        // 1 means that the card is opaque.
        EXPECT_EQ(cards.GetColorByRarity(rarity).A, 1);
        EXPECT_TRUE(cards.GetCardSpriteByRarity(rarity)) << NameOf(rarity);
    }
    for (const SquadUnitRace race : ValuesOf<SquadUnitRace>()) {
        EXPECT_TRUE(GameConfig::Instance->SquadsConfig->Gacha.ResolveRaceIcon(race)) << NameOf(race);
    }

    // The tool grows level by level, and each one is better.
    const ToolLevelContainer& tools = GameConfig::Instance->Tool->ToolLevelContainer;
    // Levels must run from 1 to the last without a gap, with strictly rising damage. With a last
    // level of 3, levels 1 to 3 must exist, 2 is compared with 1 and 3 with 2, and level 4 must
    // give nothing.
    const int last = tools.GetLastLevelData()->Level;
    for (int level = 1; level <= last; ++level) {
        const Ptr<ToolData> tool = tools.TryGetToolBy(level);
        ASSERT_TRUE(tool) << level;
        if (level > 1) EXPECT_GT(tool->Damage, tools.TryGetToolBy(level - 1)->Damage) << level;
    }
    EXPECT_FALSE(tools.TryGetToolBy(last + 1));
    EXPECT_TRUE(GameConfig::Instance->Weapon->EnemyRangeWeapon.GetRandomRangeWeapon());
}

// No content root is added here, so the load finds nothing, Instance is empty and a single line
// says so.
TEST_F(Config, IsToldWhenItIsMissing) {
    GameConfig::Init();
    EXPECT_FALSE(GameConfig::Instance);
    EXPECT_EQ(Lines, "[GameConfig] Failed to load GameConfig at Resources/ScriptableObjects/GameConfig.asset\n");
}

TEST_F(Config, LookUpsTakeTheFirstEntryAndKnowWhatToDoWithoutOne) {
    ShakeConfig shakes;
    // Two presets for the same type: the first one wins, so the intensity is 1 and not 3.
    shakes.ShakePresets = {{ShakeType::Hit, 1, 2}, {ShakeType::Hit, 3, 4}};
    EXPECT_EQ(shakes.GetShakeByType(ShakeType::Hit)->Intensity, 1);
    EXPECT_EQ(shakes.GetShakeByType(ShakeType::SquadCall), nullptr);
    // The second miss is asked for on purpose: it returns null again but adds no second line to
    // the log.
    EXPECT_EQ(shakes.GetShakeByType(ShakeType::SquadCall), nullptr);
    EXPECT_EQ(Lines, "There is no camera shake for SquadCall\n");

    SquadUIConfig cards;
    cards.CardColorByRare = {{Color::Black, SquadUnitRarity::Epic}, {Color::White, SquadUnitRarity::Epic}};
    EXPECT_EQ(cards.GetColorByRarity(SquadUnitRarity::Epic), Color::Black);
    // A missing colour throws, while the missing icon and weapon below come back empty. Callers
    // have to be ready for one or the other.
    EXPECT_THROW(cards.GetColorByRarity(SquadUnitRarity::Rare), std::out_of_range);

    EXPECT_FALSE(GachaSquadInfo().ResolveWeaponTypeIcon(WeaponVisualType::Sniper));
    EXPECT_FALSE(EnemyRangeWeapon().GetRandomRangeWeapon());
    EXPECT_THROW(ToolLevelContainer().GetLastLevelData(), std::out_of_range);
}

TEST_F(Config, WayPointsAreSpreadEvenlyAsFarAsTheTrailReaches) {
    // Each stretch between two corners is cut into equal steps, so corners stay marked and the
    // spacing gives way. A length of 4 at 1.5 is 2.67 steps and becomes three of 4/3. With a reach
    // of 3.5 the path ends inside its second stretch: 1.5 is left after the corner at 2, which
    // gives two steps of 0.75, at 2.75 and 3.5. A reach of 0 leaves the start alone, and a single
    // corner is no path and gives no points.
    const struct {
        float Spacing, Reach;
        std::vector<float> Corners;  // along x
        std::vector<float> Points;
    } cases[] = {
        {1, 100, {0, 4}, {0, 1, 2, 3, 4}},
        {1.5f, 100, {0, 4}, {0, 4 / 3.f, 8 / 3.f, 4}},
        {5, 100, {0, 4}, {0, 4}},
        {1, 3.5f, {0, 2, 6}, {0, 1, 2, 2.75f, 3.5f}},
        {1, 3, {0, 20}, {0, 1, 2, 3}},  // a long straight way is marked too
        {1, 0, {0, 4}, {0}},
        {0, 100, {0, 2, 6}, {0, 2, 6}},  // a new asset's spacing cuts nothing
        {-1, 100, {0, 4}, {0, 4}},
        {1, 100, {0}, {}},
    };
    const auto config = New<WayPointerConfig>();
    for (const auto& [spacing, reach, corners, expected] : cases) {
        config->PointsDistanceOffset = spacing;
        config->MaxVisiblePathLength = reach;
        std::vector<Vector3> path;
        for (const float x : corners) path.push_back({x, 1, 0});
        std::vector<float> places;
        for (const Vector3 point : config->SpreadPoints(path)) {
            places.push_back(point.X);
            EXPECT_EQ(point.Y, 1);
        }
        // Pointwise also fails when the number of points differs, so a point too many can't slip
        // through.
        EXPECT_THAT(places, testing::Pointwise(testing::FloatEq(), expected)) << spacing << " " << reach;
    }
    config->PerPointDelay = 0.5f;
    EXPECT_EQ(config->RevealDelay(10), 0.5f);
    config->MaxPathRevealDuration = 2;
    // Ten points at 0.5 would take 5 seconds. The limit of 2 shortens the delay to 2 / 10 = 0.2.
    EXPECT_EQ(config->RevealDelay(10), 0.2f);
    // No points means nothing to divide by, and the plain delay comes back.
    EXPECT_EQ(config->RevealDelay(0), 0.5f);
}

TEST_F(Config, SmallThingsPunchMoreThanLargeOnes) {
    LootableTweenBlock block;
    // Size runs against strength: at 1 and below the multiplier is 1.5, at 3 and above it is 0.5.
    // The block {1, 2, 3} counts as size 2, halfway, and gets 1.
    block.MinMaxSizeAffected = {1, 3};
    block.MinMaxPunchMultiplier = {0.5f, 1.5f};
    EXPECT_EQ(block.PunchMultiplier({0.5f, 0.5f, 0.5f}), 1.5f);
    EXPECT_EQ(block.PunchMultiplier({1, 2, 3}), 1);
    EXPECT_EQ(block.PunchMultiplier({6, 6, 6}), 0.5f);
    // A range without width must not divide by zero. Even a large thing then gets the upper
    // multiplier.
    block.MinMaxSizeAffected = {2, 2};
    EXPECT_EQ(block.PunchMultiplier({6, 6, 6}), 1.5f);
}

TEST_F(Config, SoundsTakeTurnsAndStepsFallBackToTheDefaultGround) {
    AudioDataBundle bundle;
    EXPECT_FALSE(bundle.GetNext());
    EXPECT_FALSE(bundle.GetRandom());
    for (int i = 0; i < 3; ++i) bundle.AudioClips.push_back(New<AudioData>());
    // The fourth call wraps round to the first clip.
    for (const int i : {0, 1, 2, 0}) EXPECT_EQ(bundle.GetNext(), bundle.AudioClips[i]);

    AssetStore::Current().AddRoot("content");
    AssetStore::Current().AddRoot("build/content");
    const Ptr<SoundsConfig> sounds = Assets::Load<SoundsConfig>("SoundsConfig");
    ASSERT_TRUE(sounds) << Lines;
    const auto step = [&](std::string_view ground) { return sounds->StepsSounds.GetStepByGroundType(ground)->Key(); };
    EXPECT_EQ(step("Grass"), "Sounds/Steps/Grass2");
    // There are no steps for this ground, so those of Dirt are used.
    EXPECT_EQ(step("Lava"), "Sounds/Steps/Dirt3");
}

}  // namespace
}  // namespace game
