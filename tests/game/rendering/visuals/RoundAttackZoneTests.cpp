/*
 * Checks the ring that shows how far an attack reaches: its width, its segments, its turning and
 * how it goes away, as read from its renderer and its owner's state.
 */
#include "engine/drawing/Material.h"
#include "engine/drawing/SkinnedRenderer.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/rendering/visuals/RoundAttackZone.h"
#include "support/TestGame.h"

namespace game {
namespace {

class AttackRing : public testing::Test {
protected:
    AttackRing() {
        World.UseContent();
        Ring = Instantiate(*Assets::Load<RoundAttackZone>("Effects/AttackRing"));
        Renderer = Ring->Owner().Get<SkinnedRenderer>();
    }
    float Segments() const { return Renderer->OwnMaterials().front()->GetTextureScale("_MainTex").X; }
    float Scroll() const { return Renderer->OwnMaterials().front()->GetVector("_MainTex_SC").X; }

    TestGame World;
    Ref<RoundAttackZone> Ring;
    Ref<SkinnedRenderer> Renderer;
};

TEST_F(AttackRing, IsAsWideAsTheAttackWithSegmentsOfOneLength) {
    for (const float radius : {1.f, 1.8f, 5.4f, 8.f}) {
        Ring->SetRadius(radius, true);
        World.Step(1);
        EXPECT_NEAR(Renderer->WorldBounds().Extents.X, radius, 0.01f);
        // Ten segments to a unit of radius keep each one as long at any size: 1.8 gives 18, with a
        // scroll of 0.05 * 18 = 0.9.
        EXPECT_NEAR(Segments(), 10 * radius, 0.01f);
        EXPECT_NEAR(Scroll() / Segments(), 0.05f, 1e-4f);  // turns at the same pace
    }
    // False leaves the segments alone: 80 are those of radius 8, not the 7 that 0.7 would give.
    Ring->SetRadiusInstant(0.7f, false);
    EXPECT_EQ(Renderer->BlendShape(0), 0);
    EXPECT_NEAR(Segments(), 80, 0.01f);
    Ring->SetRadius(5, false);
    Ring->SetRadiusInstant(1, true);  // the growth is over
    // 0.5 halves the ten segments of radius 1, while the scroll stays at 0.05 * 10.
    Ring->SetSegmentCount(0.5f, true);
    World.Step(1);
    EXPECT_NEAR(Renderer->BlendShape(0), 5.7f, 1e-4f);
    EXPECT_NEAR(Segments(), 5, 1e-4f);
    EXPECT_NEAR(Scroll(), 0.5f, 1e-4f);  // that of one segment count
}

TEST_F(AttackRing, StaysWhenTheNextFightBeginsBeforeItHasGone) {
    const float seconds = GameConfig::Instance->Character->Tile.DisappearDuration;
    int gone = 0;
    // The ring has to fade even while game time stands still.
    Clock::SetTimeScale(0);
    Ring->Disappear(Bind([&] { ++gone; }));
    World.Step(seconds / 2);
    // Called halfway, this must call off the first fade with its callback; were that still run,
    // gone would be 2 at the end.
    Ring->Activate();
    World.Step(seconds * 2);
    EXPECT_TRUE(Ring->Owner().IsActive());
    Ring->Disappear(Bind([&] { ++gone; }));
    World.Step(seconds * 2);
    EXPECT_FALSE(Ring->Owner().IsActive());
    EXPECT_EQ(gone, 1);
}

}  // namespace
}  // namespace game
