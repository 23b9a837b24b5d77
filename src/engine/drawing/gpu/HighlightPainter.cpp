/*
 * Draws overlays, inner glows and outer glows of highlighted objects over a finished scene.
 * Collect must run before Draw for each picture: it stores the camera that Fill needs and sorts
 * the effects into those to draw and those that cover others. Draw first paints the surfaces one
 * by one, then handles glows in groups of equal look, each going through a mask, two blurs and a
 * last pass onto the scene. `_shown` is refilled for every effect, so its content only lasts until
 * the next Fill.
 */
#include "engine/drawing/gpu/HighlightPainter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/HighlightEffect.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/gpu/CoverMeter.h"
#include "engine/drawing/gpu/FullPass.h"
#include "engine/drawing/gpu/GpuState.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

// Strength scales the opacity alone, which stops at 1: 0.5 with a strength of 3 gives 1.
Vector4 ToVector(Color color, float strength) { return {color.R, color.G, color.B, Clamp01(color.A * strength)}; }

Vector4 TexelOf(const GpuTarget& target) {
    return {1 / static_cast<float>(target.Settings().Width), 1 / static_cast<float>(target.Settings().Height), 0, 0};
}

/// Effects that are equal in this share a mask and its blur.
auto LookOf(const HighlightEffect* effect) {
    // DrawGlows takes these values from the first effect of a group for all of them. Any further
    // setting it reads from there must be added here too.
    return std::tuple(effect->GlowWidth(), effect->GlowDownsampling(), effect->Quality(), effect->Blur(),
                      effect->OutlineOn());
}

}  // namespace

bool HighlightPainter::Collect(const Camera& camera) {
    _camera = &camera;
    _effects.clear();
    _covers.clear();
    for (HighlightEffect* effect : HighlightEffect::Active()) {
        // An effect may land in both lists, or only among the covers; covers alone don't make the
        // result true.
        if (!effect->IsDrawn() && !effect->HidesOthers()) continue;
        const auto isSeen = [&](const Ref<Renderer>& renderer) {
            return renderer && renderer->IsActiveAndEnabled() && camera.Layers().Has(renderer->Owner().Layer()) &&
                   (renderer->IsVisible() || effect->IgnoreVisibility());
        };
        // One renderer in sight is enough for the whole effect, and this also guarantees that its
        // list of renderers isn't empty.
        if (!std::ranges::any_of(effect->Renderers(), isSeen)) continue;
        if (effect->IsDrawn()) _effects.push_back(effect);
        if (effect->HidesOthers()) _covers.push_back(effect);
    }
    return !_effects.empty();
}

// Replaces what the load held. Visibility isn't asked again, so parts out of sight are drawn along
// once Collect has accepted the effect. The three stages build on each other: items, then batches,
// then the upload.
void HighlightPainter::Fill(Load& load, std::span<HighlightEffect* const> effects) {
    const Transform& place = _camera->Owner().Transform();
    load.Items.Begin(Matrix4::From(place.Position(), place.Rotation()));
    for (HighlightEffect* effect : effects) {
        for (const Ref<Renderer>& renderer : effect->Renderers()) {
            if (!renderer || renderer->ForcedOff() || renderer->IsDoomed() || !renderer->IsActiveAndEnabled()) continue;
            if (_camera->Layers().Has(renderer->Owner().Layer())) renderer->Draw(load.Items);
        }
    }
    load.Batches.Build(load.Items);
    load.Painter.Load(load.Batches);
}

void HighlightPainter::Draw(const GpuTarget& scene, const GpuTarget& depth, TargetPool& targets) {
    scene.Use();
    for (HighlightEffect* effect : _effects) {
        if (effect->Overlay() > 0 || effect->InnerGlow() > 0) DrawSurface(*effect);
    }
    // Shortens the list that Collect made, so a second Draw without a new Collect would lack these
    // effects. Their surfaces are done by now.
    std::erase_if(_effects, [](const HighlightEffect* effect) {
        return effect->Glow() <= 0 || effect->Visibility() == GlowVisibility::Hidden;
    });
    // Puts equal looks next to each other, which the grouping below relies on; looks A, B, A
    // become the groups A, A and B. Being stable, it keeps the order within a group.
    std::ranges::stable_sort(_effects, {}, LookOf);
    for (size_t first = 0; first < _effects.size();) {
        size_t end = first + 1;
        while (end < _effects.size() && LookOf(_effects[end]) == LookOf(_effects[first])) ++end;
        DrawGlows(std::span(_effects).subspan(first, end - first), scene, depth, targets);
        first = end;
    }
}

void HighlightPainter::DrawSurface(HighlightEffect& effect) {
    Fill(_shown, std::array{&effect});
    // Collect has made sure that there is a first entry, but it may be null; the middle then comes
    // from empty bounds.
    const Bounds bounds = effect.Renderers().front() ? effect.Renderers().front()->WorldBounds() : Bounds{};
    const Vector3 middle = bounds.Center;
    // Takes the strength as a parameter because DrawHidden may draw the same thing twice, the
    // first time with 0.
    const auto draw = [&](float strength) {
        _shown.Painter.Draw(_shown.Batches.Solid(), DrawPass::Glow, nullptr, [&](const GpuProgram& program) {
            program.Set("_OverlayColor", ToVector(effect.OverlayColor(), effect.Overlay() * strength));
            program.Set("_InnerGlowColor", ToVector(effect.InnerGlowColor(), effect.InnerGlow() * strength));
            program.Set("_Round", {middle.X, middle.Y, middle.Z, effect.KeepNormals() ? 0.0f : 1.0f});
        });
    };
    GpuState::SetBlending(Blending::Transparent);
    if (effect.Visibility() == GlowVisibility::Hidden) {
        DrawHidden(effect.Cover(), effect.CoveredShare(), draw);
    } else {
        // Only Normal respects what stands in front; the other modes reaching this line draw over
        // it.
        GpuState::SetDepth(effect.Visibility() == GlowVisibility::Normal, false);
        draw(1);
    }
}

// Draws only where something solid is in front. Without a meter that happens once at full
// strength. With an outdated one, a first round at strength 0 gives both colours no opacity and
// serves just the measuring; then the result is read and the real round follows.
void HighlightPainter::DrawHidden(CoverMeter* cover, float enough, const std::function<void(float strength)>& draw) {
    if (!_covers.empty()) Fill(_covering, _covers);
    const auto drawParts = [&](float strength) {
        // Marking has to come first, as the second step reads the stencil left by it.
        for (const bool isHidden : {false, true}) {
            GpuState::SetHidden(isHidden ? GpuState::Hidden::Draw : GpuState::Hidden::Mark);
            // Covers mark their visible pixels as well, so nothing shows through them. They are
            // drawn before BeginPart to keep them out of the measurement.
            if (!isHidden && !_covers.empty())
                _covering.Painter.Draw(_covering.Batches.Solid(), DrawPass::Glow, nullptr);
            if (cover) cover->BeginPart(isHidden);
            draw(strength);
            if (cover) cover->EndPart(isHidden);
        }
        GpuState::SetHidden(GpuState::Hidden::Off);
    };
    if (!cover) return drawParts(1);
    if (cover->IsOutdated()) drawParts(0);
    cover->Read(enough);
    drawParts(cover->Strength());
}

void HighlightPainter::DrawGlows(std::span<HighlightEffect*> alike, const GpuTarget& scene, const GpuTarget& depth,
                                 TargetPool& targets) {
    const HighlightEffect& look = *alike.front();
    const int height = scene.Settings().Height;
    // Low quality halves the size once more: a downsampling of 2 gives 4, so 1920 x 1080 becomes
    // 480 x 270.
    const int shrink = std::max(look.GlowDownsampling(), 1) * (look.Quality() == GlowQuality::Low ? 2 : 1);
    const TargetSettings settings{.Width = std::max(scene.Settings().Width / shrink, 1),
                                  .Height = std::max(height / shrink, 1)};
    const TargetPool::Loan mask = targets.Take(settings);
    // The blur needs a picture in between, since a target can't be read while it is drawn into,
    // and the mask must survive for the last pass.
    const TargetPool::Loan half = targets.Take(settings);
    const TargetPool::Loan glow = targets.Take(settings);

    mask->Use();
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    for (HighlightEffect* effect : alike) {
        // One effect at a time, because the mask colour and the visibility are set for a whole
        // draw.
        Fill(_shown, std::array{effect});
        GpuState::SetBlending(Blending::Opaque);
        // The mask has no depth of its own; the shader gets the scene's depth as a texture
        // instead.
        GpuState::SetDepth(false, false);
        _shown.Painter.Draw(_shown.Batches.Solid(), DrawPass::Mask, nullptr, [&](const GpuProgram& program) {
            program.Set("_MaskColor", ToVector(effect->GlowColor(), effect->PresentGlow()));
            program.Set("_MaskTexel", TexelOf(*mask));
            program.SetTexture("_DepthTex", depth.DepthTexture());
            program.Set("_ThroughObjects", {effect->Visibility() == GlowVisibility::ThroughObjects ? 1.0f : 0.0f});
        });
    }

    // The width counts in hundredths of the picture's height: 5 gives 0.05, or 54 pixels of 1080.
    // `narrow` converts that for the horizontal step, 0.05 * 1080 / 1920 = 0.028, which is again
    // 54 pixels of 1920.
    const float reach = look.GlowWidth() / 100;
    const float narrow = static_cast<float>(height) / static_cast<float>(scene.Settings().Width);
    const float taps = look.Quality() == GlowQuality::High ? 12 : 6;
    const auto blur = [&](const GpuTarget& from, const GpuTarget& to, Vector4 step) {
        to.Use();
        FullPass("GlowBlur")
            .SetTexture("_MainTex", from.ColorTexture())
            .Set("_Step", step)
            .Set("_Taps", {taps})
            .Set("_IsEven", {look.Blur() == GlowBlur::Box ? 1.0f : 0.0f})
            .Draw();
    };
    blur(*mask, *half, {reach * narrow, 0, 0, 0});
    blur(*half, *glow, {0, reach, 0, 0});

    // The blurs have left another target and its smaller viewport in use.
    scene.Use();
    FullPass("GlowApply")
        .SetTexture("_MainTex", glow->ColorTexture())
        .SetTexture("_MaskTex", mask->ColorTexture())
        .Set("_HasOutline", {look.OutlineOn() ? 1.0f : 0.0f})
        .Draw();
}

}  // namespace engine
