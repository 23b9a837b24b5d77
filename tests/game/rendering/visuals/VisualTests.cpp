/*
 * Checks small visual components by what they leave on their renderers, transforms and pool after
 * some frames. Running textures and flashes are read from the renderer's property block, not from
 * its shared material. The camera of the fixture decides what is in view and which way a billboard
 * turns.
 */
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/objects/Pool.h"
#include "game/rendering/visuals/BillBoard.h"
#include "game/rendering/visuals/IdleMotion.h"
#include "game/rendering/visuals/MaterialController.h"
#include "game/rendering/visuals/PooledParticles.h"
#include "game/rendering/visuals/TextureScrollers.h"
#include "support/TestWorld.h"

namespace game {
namespace {

class Visuals : public testing::Test {
protected:
    Visuals() {
        Lens = World.Spawn<Camera>("Camera");
        Lens->SetMain(true);
        // Ten units back and looking along +Z, so what is spawned at the origin is in view, and
        // behind the lens after a half turn.
        Lens->Owner().Transform().SetPosition({0, 0, -10});
    }
    /// In view, with a material that takes a running texture and flashes.
    Ref<MeshRenderer> SpawnBox() {
        const auto renderer = World.Spawn<MeshRenderer>("Box");
        renderer->SetMesh(Mesh::Make({.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, .Indices = {0, 1, 2}}));
        const Ptr<Material> material =
            Material::Make(Shader::FromText("Box",
                                            "#pragma value Vector _MainTex_ST = 1 1 0 0\n#pragma value Float _Blend = "
                                            "0\n#pragma value Color _BlendColor"));
        material->SetVector("_MainTex_ST", {2, 3, 0, 0.2f});
        renderer->SetSharedMaterials({material});
        return renderer;
    }
    void LookAway(bool away) { Lens->Owner().Transform().SetEulerAngles({0, away ? 180.f : 0.f, 0}); }

    TestWorld World;
    Ref<Camera> Lens;
};

// Null when the renderer has no block or the block has no such value, which is how the tests see
// that a flash has been cleared away.
const ShaderValue* Value(const Ref<MeshRenderer>& renderer, PropertyId id) {
    const PropertyBlock* block = renderer->FindBlock(-1);
    return block ? block->Find(id) : nullptr;
}

TEST_F(Visuals, TexturesRunOnlyWhileSeen) {
    const auto box = SpawnBox();
    const auto scroller = box->Owner().Add<UVScroller>();
    World.Frame();  // comes into view at its end
    World.Step(1);
    LookAway(true);
    World.Frame();
    World.Step(5);
    EXPECT_FALSE(scroller->Enabled());
    LookAway(false);
    World.Frame();
    // Views are settled at a frame's end, so the frame of looking away still ran the texture; one
    // frame less here makes up for it. The offset goes from 0.2 to 1.2, with nothing added by the
    // 5 seconds away.
    World.Step(1 - 1.f / 60);
    const Vector4 place = Value(box, "_MainTex_ST")->Numbers;
    EXPECT_EQ(place.XYZ(), Vector3(2, 3, 0));
    EXPECT_NEAR(place.W, 1.2f, 1e-3f);
}

TEST_F(Visuals, FlashesOneAtATimeAndLeavesNothingBehind) {
    const auto box = SpawnBox();
    const auto materials = box->Owner().Add<MaterialController>();
    const Color red{1, 0, 0, 1};
    materials->Flick(red);  // before anybody said how
    EXPECT_FALSE(Value(box, "_Blend"));

    materials->SetMaterials();  // finds its renderers
    box->SetSharedMaterials(SpawnBox()->SharedMaterials());
    AnimationSet swell;
    swell.Duration = 0.4f;
    swell.Ease = Ease::Linear;
    materials->Init(swell);
    materials->Flick(red);
    World.Step(0.2f);
    EXPECT_NEAR(Value(box, "_Blend")->Numbers.X, 0.425f, 0.02f);
    // A running flash isn't replaced: the colour stays red. At 0.5 seconds, beyond its duration of
    // 0.4, both values are removed and not just set to zero.
    materials->Flick(Color::White);
    EXPECT_EQ(Value(box, "_BlendColor")->Numbers, Vector4(1, 0, 0, 1));
    World.Step(0.3f);
    EXPECT_FALSE(Value(box, "_Blend"));
    EXPECT_FALSE(Value(box, "_BlendColor"));

    materials->Flick(Color::White);
    World.Frame();
    // Takes over from the flash begun a frame ago, whose end must not wipe the 0.7; that stays
    // until ForceStop.
    materials->DeadFade();
    World.Step(1);
    EXPECT_FLOAT_EQ(Value(box, "_Blend")->Numbers.X, 0.7f);
    materials->ForceStop();
    EXPECT_FALSE(Value(box, "_Blend"));
}

TEST_F(Visuals, EffectsBringThemselvesBackToTheirPool) {
    const auto source = CreateObject("Effect");
    source->SetActive(false);
    const auto particles = source->Add<ParticleSystem>();
    particles->SetPlayOnActivate(false);
    const auto effect = source->Add<ParticleObject>();
    effect->FillUnset();

    const auto take = [&] { return Pool::Take(*effect, {0, 0, 0}); };
    const auto silent = take();  // never plays, so it never stops
    // The wait runs on unscaled time: with the game's time at a standstill, the effect is still
    // there after 4.9 seconds and gone after 5.1.
    Clock::SetTimeScale(0);
    World.Step(4.9f);
    EXPECT_TRUE(silent->Owner().IsActive());
    World.Step(0.2f);
    EXPECT_FALSE(silent->Owner().IsActive());
    Clock::SetTimeScale(1);

    const auto again = take();
    EXPECT_EQ(again, silent);
    again->ParticleSystem()->SetSettings({.Duration = 0.1f, .Loop = false, .Lifetime = 0.2f});
    again->ParticleSystem()->Play();
    World.Step(1);
    EXPECT_FALSE(again->Owner().IsActive());
    // The waits of earlier uses are called off.
    World.Step(3);
    // Taken 4 seconds after the second use began. A wait of 5 left over from that use would end
    // one second into this one and switch the effect off early, while this use's own wait isn't
    // over after 3.
    const auto third = take();
    World.Step(3);
    EXPECT_TRUE(third->Owner().IsActive());
}

TEST_F(Visuals, BillboardsFaceTheCameraAndSpritesKeepTheirSize) {
    const auto board = World.Spawn<BillBoard>("Board");
    Lens->Owner().Transform().SetEulerAngles({30, 40, 0});
    World.Frame();
    EXPECT_NEAR(Angle(board->Owner().Transform().Rotation(), Lens->Owner().Transform().Rotation()), 0, 0.01f);

    const auto sprite = New<Sprite>();
    sprite->SetSize({200, 100});
    const auto picture = World.Spawn<SpriteRenderer>("Picture");
    picture->SetSprite(sprite);
    picture->Owner().Add<SpriteRendererSizeNormalizer>();
    World.Frame();
    // Both axes get the same 50 though the sprite is 200 by 100, so the picture keeps its shape.
    EXPECT_EQ(picture->Owner().Transform().LocalScale(), Vector3(50, 50, 1));
}

}  // namespace
}  // namespace game
