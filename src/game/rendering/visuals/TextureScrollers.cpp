/*
 * Adds a growing offset to a texture's scale and offset, written each update to the renderer's
 * property block.
 */
#include "game/rendering/visuals/TextureScrollers.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace game {

REGISTER_TYPE(AnimatedUVs);
REGISTER_TYPE(UVScroller);
REGISTER_TYPE(DistortionUVScroller);

void TextureScroller::OnWake() {
    RunsWhileVisible::OnWake();
    if (!Renderer || Renderer->SharedMaterials().empty()) return;
    const Ptr<Material> material = Renderer->SharedMaterials().front();
    // Without this value in the material the base stays at scale 1 and offset 0.
    if (material && material->Has(_scaleOffset)) _base = material->GetVector(_scaleOffset);
}

void TextureScroller::OnUpdate() {
    if (!Renderer) return;
    _run += Vector2{_speedX, _speedY} * Clock::Delta();
    PropertyBlock block = Renderer->Block();
    // X and Y are scale, Z and W offset: 0.5 a second adds 1.5 after three.
    block.SetVector(_scaleOffset, {_base.X, _base.Y, _base.Z + _run.X, _base.W + _run.Y});
    Renderer->SetBlock(block);
}

}  // namespace game
