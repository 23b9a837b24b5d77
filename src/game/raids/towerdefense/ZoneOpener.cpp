/*
 * Clears a barred way: the obstacles are switched off at once, while the rest fades, sinks and
 * shrinks in tweens of one shared length. OpenZone gathers these in _tweens, and Release kills
 * those still running.
 */
#include "game/raids/towerdefense/ZoneOpener.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace game {

DEFINE_REFLECTION(ZoneOpener, NoBase, _root, _objectsToDeactivate, _particlesToStop, _renderersToFade,
                  _objectsToMoveDown, _effectDuration)

void ZoneOpener::OpenZone() {
    Release();
    for (const Ref<SceneObject>& object : _objectsToDeactivate) object->SetActive(false);
    for (const Ref<ParticleSystem>& particles : _particlesToStop) particles->Stop();
    for (const Ref<Renderer>& renderer : _renderersToFade) {
        for (const Ptr<Material>& material : renderer->OwnMaterials()) {
            // The colour is kept as it was at the start, so each step of the fade changes nothing
            // but its alpha.
            const Color color = material->GetColor("_Color");
            const auto fade = [material, color](float opacity) {
                material->SetColor("_Color", color.WithAlpha(opacity));
            };
            _tweens.push_back(Tween::Value(color.A, 0.f, _effectDuration, Bind(this, fade)));
        }
    }
    for (const Ref<Transform>& object : _objectsToMoveDown) {
        // Counted from the present height: an object at 3 sinks to 2.
        _tweens.push_back(Tween::MoveY(object, object->Position().Y - 1, _effectDuration));
        _tweens.push_back(Tween::Scale(object, 0.1f, _effectDuration));
    }
    // Waits as long as the tweens last, so the root doesn't vanish before they have played. It is
    // in _tweens, too, so Release also calls this off.
    if (_root) _tweens.push_back(DelayedCall(_effectDuration, Bind(this, [this] { _root->SetActive(false); })));
}

void ZoneOpener::Release() {
    for (Tween& tween : _tweens) tween.Kill();
    _tweens.clear();
}

}  // namespace game
