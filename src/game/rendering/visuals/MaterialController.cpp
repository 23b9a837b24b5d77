/*
 * Tints a set of renderers through their property blocks, leaving the materials untouched. A flash
 * sets the colour once and lets a tween raise the blend share; going back to plain removes both
 * values, so the material's own apply again. The dead look uses the same two values without a
 * tween.
 */
#include "game/rendering/visuals/MaterialController.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace game {

DEFINE_REFLECTION(MaterialController, NoBase, _flickRenderers, _mainMaterial)
REGISTER_TYPE(MaterialController);

namespace {
const PropertyId Blend("_Blend");
const PropertyId FlickColor("_BlendColor");  // beside the material's own colour, which the share covers
}  // namespace

template <class Change>
void MaterialController::ChangeBlocks(const Change& change) {
    for (const Ref<Renderer>& renderer : _flickRenderers) {
        if (!renderer) continue;
        // Changing a copy of the whole block and setting it back keeps the values of others.
        PropertyBlock block = renderer->Block();  // others keep values in it too
        change(block);
        renderer->SetBlock(block);
    }
}

void MaterialController::SetBlend(float blend) {
    ChangeBlocks([&](PropertyBlock& block) { block.SetFloat(Blend, blend); });
}

void MaterialController::Flick(Color flickColor) {
    // A running flash isn't restarted, so quick blows in a row show as one.
    if (_flick.IsAlive() || _flickAnim.Duration <= 0) return;
    constexpr float MaxBlend = 0.85f;
    ChangeBlocks([&](PropertyBlock& block) { block.SetColor(FlickColor, flickColor); });
    _flick = Tween::Value(0.f, MaxBlend, _flickAnim.Duration, Bind<&MaterialController::SetBlend>(this))
                 .SetEase(_flickAnim)
                 .OnKill(Bind<&MaterialController::ShowPlain>(this));
}

void MaterialController::ForceStop() {
    _flick.Kill();
    // Needed besides the kill, as the dead look has no tween whose end would remove it.
    ShowPlain();
}

void MaterialController::ShowPlain() {
    ChangeBlocks([](PropertyBlock& block) {
        block.Remove(Blend);
        block.Remove(FlickColor);
    });
}

void MaterialController::DeadFade() {
    // Comes first because the flash's kill callback removes both values and would wipe out the
    // black.
    _flick.Kill();
    ChangeBlocks([](PropertyBlock& block) {
        block.SetColor(FlickColor, Color::Black);
        block.SetFloat(Blend, 0.7f);
    });
}

void MaterialController::SetMaterials() {
    _flickRenderers = Owner().GetAllBelow<Renderer>();
    // Without a main material the renderers are still collected, and keep the materials they have.
    if (!_mainMaterial) return;
    for (const Ref<Renderer>& renderer : _flickRenderers) renderer->SetSharedMaterials({_mainMaterial});
}

}  // namespace game
