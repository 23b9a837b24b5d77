/*
 * Keeps the state of highlights and answers what drawing code asks of them: which are enabled,
 * whether one is to be drawn, on which renderers and how strongly at this moment. Enabled effects
 * stand in one shared list. Renderers are gathered at first need, and shader programs can be
 * requested ahead of the first highlight.
 */
#include "engine/drawing/HighlightEffect.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/gpu/CoverMeter.h"
#include "engine/drawing/gpu/ShaderPrograms.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

#include <epoxy/gl.h>

namespace engine {

DEFINE_REFLECTION(HighlightEffect, NoBase, _highlighted, _ignoreVisibility, _outlineOn, _keepNormals, _overlay, _glow,
                  _innerGlow, _overlayColor, _glowColor, _innerGlowColor, _glowWidth, _glowAnimationSpeed,
                  _glowDownsampling, _quality, _blur, _visibility, _coveredShare, _hidesOthers)
REGISTER_TYPE(HighlightEffect);
PROPERTY(HighlightEffect, Overlay, SetOverlay);
PROPERTY(HighlightEffect, Glow, SetGlow);
PROPERTY(HighlightEffect, InnerGlow, SetInnerGlow);

namespace {
// Plain pointers that own nothing: each is valid only because OnDisable takes out what OnEnable
// put in.
std::vector<HighlightEffect*> active;
}

// Defined here, where CoverMeter is a complete type; the header only announces it, which isn't
// enough to destroy the _cover it owns.
HighlightEffect::HighlightEffect() = default;
HighlightEffect::~HighlightEffect() = default;
void HighlightEffect::OnEnable() { active.push_back(this); }
void HighlightEffect::OnDisable() { std::erase(active, this); }
const std::vector<HighlightEffect*>& HighlightEffect::Active() { return active; }

void HighlightEffect::SetHighlighted(bool on) {
    // Only on the change from off to on. Setting it again while it is on doesn't disturb the beat.
    if (on && !_highlighted) _since = Clock::UnscaledTime();
    _highlighted = on;
}

void HighlightEffect::Refresh() {
    // Inactive ones are included, so switching them on later needs no new search.
    _renderers = Owner().GetAllBelow<Renderer>(Inactive::Include);
    _isBuilt = false;
}

const std::vector<Ref<Renderer>>& HighlightEffect::Renderers() {
    // Also true for an empty list, which is how the first search comes about. As long as one
    // renderer lives, the others may be null, so callers check each.
    if (std::ranges::all_of(_renderers, [](const Ref<Renderer>& each) { return !each; })) Refresh();
    return _renderers;
}

void HighlightEffect::BuildMaterials() {
    const float begin = Clock::RealTime();
    for (const Ref<Renderer>& renderer : Renderers()) {
        if (!renderer) continue;
        for (int i = 0; const Material* material = renderer->MaterialInUse(i); ++i) {
            const Ptr<Shader>& shader = material->Shader();
            if (!shader) continue;
            // The results are dropped: asking for the programs is the purpose.
            shader->Programs().Get(DrawPass::Glow, material->Variant());
            shader->Programs().Get(DrawPass::Mask, material->Variant());
        }
    }
    _isBuilt = true;
    if (!LogTimes) return;
    Log::Info("Highlight of " + Owner().Name() + " built in " + std::to_string((Clock::RealTime() - begin) * 1000) +
              " ms");
}

bool HighlightEffect::IsDrawn() const {
    return _highlighted && !AllOff && !IsDoomed() && (_overlay > 0 || _glow > 0 || _innerGlow > 0);
}

float HighlightEffect::PresentGlow() const {
    if (_glowAnimationSpeed <= 0) return _glow;
    // Starts at the full strength and swings down to half of it. At a speed of 1, a glow of 1 is
    // at 0.5 after half a second.
    const float beat = std::cos((Clock::UnscaledTime() - _since) * _glowAnimationSpeed * 6.2831853f);
    return _glow * (0.75f + 0.25f * beat);
}

CoverMeter* HighlightEffect::Cover() {
    if (_coveredShare <= 0 || _visibility != GlowVisibility::Hidden || !epoxy_is_desktop_gl()) return nullptr;
    return MakeOnce(_cover, [] { return std::make_unique<CoverMeter>(); });
}

}  // namespace engine
