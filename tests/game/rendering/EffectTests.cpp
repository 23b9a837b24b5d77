/*
 * Checks that pooled effects start, play and switch their objects off again without help. One test
 * takes every FXType from the provider's pools, the other plays a particle system through the
 * common spawner.
 */
#include "engine/assets/AssetStore.h"
#include "engine/scene/LayerTable.h"
#include "game/rendering/FXPoolProvider.h"
#include "support/TestWorld.h"

namespace game {
namespace {

class Effects : public testing::Test {
protected:
    // The root has to be known before an asset is loaded; the destructor resets the layers for
    // other tests.
    Effects() {
        AssetStore::Current().AddRoot("content");
        LayerTable::Apply();
    }
    ~Effects() override { Layers::Reset(); }

    TestWorld World;
};

TEST_F(Effects, PlayOnceAndComeBackByThemselves) {
    World.Enter("Effects", [](Scene& scene) {
        const auto pools = Assets::Load<SceneObject>("Effects/FXPools");
        scene.Add(::engine::detail::CopyAsleep(*pools));
    });
    const Ref<FXPoolProvider> pools = Find<FXPoolProvider>();
    World.Step(1);
    for (const FXType type : ValuesOf<FXType>()) {
        const Ref<FXSystem> fx = pools->TryGetFXSystem(type);
        ASSERT_TRUE(fx) << NameOf(type);
        EXPECT_FALSE(fx->Owner().IsActive());
        fx->Owner().SetActive(true);
        fx->Play();
        World.Step(0.1f);
        EXPECT_TRUE(fx->GetFX()->IsAlive()) << NameOf(type);
        EXPECT_TRUE(World.StepUntil([&] { return !fx->Owner().IsActive(); }, 2)) << NameOf(type);
    }
    // A value outside the enum gives an empty reference.
    EXPECT_FALSE(pools->TryGetFXSystem(static_cast<FXType>(99)));
}

TEST_F(Effects, PlayFromTheCommonPoolAndGoAfterTheirLongestParticle) {
    // Without a source nothing may appear, so Find below meets the real effect.
    PooledVfxSpawner::Play({}, {}, {});
    const Ptr<ParticleSystem> source = Assets::Load<ParticleSystem>("Effects/EnemyDeath");
    PooledVfxSpawner::Play(source, {1, 2, 3}, Quaternion::Identity);
    const Ref<ParticleSystem> fx = Find<ParticleSystem>();
    EXPECT_EQ(fx->Owner().Transform().Position(), (Vector3{1, 2, 3}));
    // Stops 0.05 s before duration and longest lifetime are over; the next step goes 0.05 s
    // beyond.
    World.Step(source->Duration() + source->MaxLifetime() - 0.05f);
    EXPECT_TRUE(fx->Owner().IsActive());
    World.Step(0.1f);
    EXPECT_FALSE(fx->Owner().IsActive());
}

}  // namespace
}  // namespace game
