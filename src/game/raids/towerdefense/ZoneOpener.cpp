#include "game/raids/towerdefense/ZoneOpener.h"

#include "engine/drawing/Renderer.h"

namespace game {

DEFINE_REFLECTION(ZoneOpener, NoBase, _root, _objectsToDeactivate, _particlesToStop, _renderersToFade,
                  _objectsToMoveDown, _effectDuration)

namespace {
void SetOpacity(const Ref<Renderer>& renderer, float opacity) {
    PropertyBlock block = renderer->Block();
    block.SetColor("_Color", Color{1, 1, 1, opacity});
    renderer->SetBlock(std::move(block));
}
}  // namespace

void ZoneOpener::OpenZone() {
    Release();
    for (const Ref<SceneObject>& object : _objectsToDeactivate) object->SetActive(false);
    for (const Ref<ParticleSystem>& particles : _particlesToStop) particles->Stop();
    for (const Ref<Renderer>& renderer : _renderersToFade) {
        const auto fade = [renderer](float opacity) {
            if (renderer) SetOpacity(renderer, opacity);
        };
        _tweens.push_back(Tween::Value(1.f, 0.f, _effectDuration, Bind(this, fade)));
    }
    for (const Ref<Transform>& object : _objectsToMoveDown) {
        _tweens.push_back(Tween::MoveY(object, object->Position().Y - 1, _effectDuration));
        _tweens.push_back(Tween::Scale(object, 0.1f, _effectDuration));
    }
    if (_root) _tweens.push_back(DelayedCall(_effectDuration, Bind(this, [this] { _root->SetActive(false); })));
}

void ZoneOpener::Release() {
    for (Tween& tween : _tweens) tween.Kill();
    _tweens.clear();
}

}  // namespace game
