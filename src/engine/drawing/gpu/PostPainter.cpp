/*
 * Applies ambient occlusion, bloom and vignette to one camera's picture. The constructor decides
 * which effects take part and leaves the others null, and the drawing methods go by those
 * pointers. Occlusion goes into the scene while it is still being drawn; Finish comes last, makes
 * the bloom and joins everything in a single pass. Pictures in between are borrowed from the
 * target pool, mostly at half size or less.
 */
#include "engine/drawing/gpu/PostPainter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/PostVolume.h"
#include "engine/drawing/gpu/FullPass.h"
#include "engine/objects/SceneObject.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

// Null both when the volume lacks the effect and when it is switched off, so one null check covers
// both.
template <class Effect>
const Effect* ActiveOne(const PostVolume& volume) {
    const Ref<Effect> effect = volume.Get<Effect>();
    return effect && effect->Active() ? effect.Get() : nullptr;
}

Vector4 TexelOf(const GpuTarget& target) {
    return {1 / static_cast<float>(target.Settings().Width), 1 / static_cast<float>(target.Settings().Height), 0, 0};
}

TargetSettings Smaller(const GpuTarget& target, TargetColor color) {
    return {.Width = std::max(target.Settings().Width / 2, 1),
            .Height = std::max(target.Settings().Height / 2, 1),
            .Color = color};
}

}  // namespace

// An early return leaves all effects null; Finish then still brings the picture to its goal. The
// painter keeps plain pointers and a reference, so the effects and the pool must outlive it.
PostPainter::PostPainter(const Camera& camera, TargetPool& targets) : _targets(targets) {
    const Ref<PostLayer> layer = camera.Owner().Get<PostLayer>();
    const Ref<PostVolume> volume = PostVolume::InUse();
    if (!layer || !layer->Enabled() || !volume) return;
    if (camera.DepthTexture()) _occlusion = ActiveOne<AmbientOcclusion>(*volume);
    if (camera.AllowHdr()) _bloom = ActiveOne<Bloom>(*volume);
    _vignette = ActiveOne<Vignette>(*volume);
}

// Needs an occlusion effect, so call it only if NeedsDepth is true. It leaves the scene in use.
void PostPainter::DrawOcclusion(const GpuTarget& depth, const GpuTarget& scene) const {
    const TargetPool::Loan hidden = _targets.Take(Smaller(depth, TargetColor::R8));
    hidden->Use();
    FullPass("Occlusion").SetTexture("_DepthTex", depth.DepthTexture()).Set("_Radius", {_occlusion->Radius}).Draw();
    scene.Use();
    FullPass("OcclusionApply")
        .SetTexture("_MainTex", hidden->ColorTexture())
        .Set("_TexelSize", TexelOf(*hidden))
        .Set("_Intensity", {_occlusion->Intensity})
        .Draw();
}

TargetPool::Loan PostPainter::DrawBloom(const GpuTarget& picture) const {
    constexpr size_t Levels = 6;
    std::vector<TargetPool::Loan> levels;
    levels.push_back(_targets.Take(Smaller(picture, TargetColor::Hdr)));
    levels[0]->Use();
    FullPass("BloomStart")
        .SetTexture("_MainTex", picture.ColorTexture())
        .Set("_TexelSize", TexelOf(picture))
        .Set("_Threshold", {_bloom->Threshold})
        .Draw();
    // Stops at six levels or once a level is at most 8 high. A picture 1080 high gives 540, 270,
    // 135, 67, 33 and 16; one of 100 gives 50, 25, 12 and 6.
    while (levels.size() < Levels && levels.back()->Settings().Height > 8) {
        const GpuTarget& larger = *levels.back();
        levels.push_back(_targets.Take(Smaller(larger, TargetColor::Hdr)));
        levels.back()->Use();
        FullPass("Shrink").SetTexture("_MainTex", larger.ColorTexture()).Set("_TexelSize", TexelOf(larger)).Draw();
    }
    // Runs from the smallest level back up, each drawn into the next larger one, so the wide glow
    // ends up in level 0. A single level skips this.
    for (size_t i = levels.size() - 1; i > 0; --i) {
        levels[i - 1]->Use();
        FullPass("Grow")
            .SetTexture("_MainTex", levels[i]->ColorTexture())
            .Set("_TexelSize", TexelOf(*levels[i]))
            .Draw();
    }
    return std::move(levels[0]);
}

void PostPainter::Finish(const GpuTarget& picture, const GpuTarget* goal, Vector2Int goalSize,
                         bool keepsOpacity) const {
    // Declared out here because the last pass reads its texture; the loan has to last until then.
    TargetPool::Loan bloom;
    // Must come before the goal is bound, since the bloom passes switch targets and viewport.
    if (_bloom) bloom = DrawBloom(picture);
    goal ? goal->Use() : GpuTarget::UseWindow(goalSize);
    FullPass last("Final");
    last.SetTexture("_MainTex", picture.ColorTexture()).Set("_KeepsOpacity", {keepsOpacity ? 1.0f : 0.0f});
    // Without bloom the picture itself stands in, so that the sampler has a texture.
    last.SetTexture("_BloomTex", bloom ? bloom->ColorTexture() : picture.ColorTexture());
    if (_bloom) last.Set("_Bloom", {_bloom->Intensity});
    if (_vignette) {
        const Color color = _vignette->Color;
        last.Set("_Vignette", {color.R, color.G, color.B, _vignette->Intensity});
    }
    last.Draw();
}

}  // namespace engine
