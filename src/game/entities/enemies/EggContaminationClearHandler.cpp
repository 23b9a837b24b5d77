/*
 * Fades a group of renderers and then deactivates the object that owns this component.
 * ClearAreaAsync orders them by distance from that object and gives each its own DissolveAsync
 * with a growing delay, so the fades overlap, and it goes on only when all have finished.
 */
#include "game/entities/enemies/EggContaminationClearHandler.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(EggContaminationClearHandler, NoBase, _tentacleMeshRenderers, _clearParticlePrefab, _dissolveDuration,
                  _particleSpawnDelay, _rootDisableDelayBeforeDissolve, _rootDisableDelayAfterDissolve)
REGISTER_TYPE(EggContaminationClearHandler);

void EggContaminationClearHandler::FillUnset() {
    // A list that is already filled is kept.
    if (_tentacleMeshRenderers.empty()) {
        _tentacleMeshRenderers = Owner().GetAllBelow<MeshRenderer>(Inactive::Include);
    }
}

Task<> EggContaminationClearHandler::ClearAreaAsync() {
    if (_rootDisableDelayBeforeDissolve > 0) co_await Seconds(_rootDisableDelayBeforeDissolve);
    const Vector3 middle = Owner().Transform().Position();
    // Sorting and erasing work on a copy, so the field keeps its order.
    std::vector<Ref<MeshRenderer>> tentacles = _tentacleMeshRenderers;
    std::erase_if(tentacles, [](const auto& tentacle) { return !tentacle; });
    std::ranges::stable_sort(tentacles, {}, [middle](const Ref<MeshRenderer>& tentacle) {
        // Squared lengths sort the same as lengths and need no root.
        return (tentacle->Owner().Transform().Position() - middle).SqrLength();
    });
    std::vector<Task<>> dissolving;
    for (size_t i = 0; i < tentacles.size(); ++i) {
        // With the default 0.05 the third one, i = 2, waits 0.1 seconds.
        dissolving.push_back(DissolveAsync(tentacles[i], _particleSpawnDelay * static_cast<float>(i)));
    }
    co_await WhenAll(std::move(dissolving));
    if (_rootDisableDelayAfterDissolve > 0) co_await Seconds(_rootDisableDelayAfterDissolve);
    Owner().SetActive(false);
}

Task<> EggContaminationClearHandler::DissolveAsync(Ref<MeshRenderer> tentacle, float delay) {
    static const PropertyId ColorID("_Color");
    if (delay > 0) co_await Seconds(delay);
    // Checked again, as the renderer may have gone during the wait.
    if (!tentacle) co_return;
    PooledVfxSpawner::Play(_clearParticlePrefab, tentacle->Owner().Transform().Position(), {});
    struct MaterialState {
        Ptr<Material> Faded;
        Color Initial;
    };
    std::vector<MaterialState> states;
    for (const Ptr<Material>& material : tentacle->OwnMaterials()) {
        if (material && material->Has(ColorID)) states.push_back({material, material->GetColor(ColorID)});
    }
    // With no material that has the colour property there is nothing to fade; only the particles
    // have played.
    if (states.empty()) co_return;
    tentacle->SetCastShadows(false);  // it would stay until all have gone
    const auto fade = [&states](float part) {
        for (const MaterialState& state : states) {
            Color color = state.Initial;
            // Taken from the initial alpha, so the steps don't multiply up: 0.8 at half time gives
            // 0.4.
            color.A *= 1 - part;
            state.Faded->SetColor(ColorID, color);
        }
    };
    for (float elapsed = Clock::Delta(); elapsed < _dissolveDuration; elapsed += Clock::Delta()) {
        fade(elapsed / _dissolveDuration);
        co_await NextFrame();
    }
    // The loop stops short of the full duration, so this sets alpha to 0. With a duration of 0 the
    // loop, and its division, are skipped.
    fade(1);
}

}  // namespace game
