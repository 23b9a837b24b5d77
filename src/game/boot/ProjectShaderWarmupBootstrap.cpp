/*
 * Compiles shader variants in small portions during the start, and prepares the materials of
 * objects that appear later. Initialize sets a flag and lets Warmup run on its own; WarmupEnd,
 * awaited by ProjectInitializer, watches that flag. A milestone named after the game's version
 * makes later starts skip the work.
 */
#include "game/boot/ProjectShaderWarmupBootstrap.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/ShaderVariants.h"
#include "engine/drawing/SkinnedRenderer.h"
#include "game/core/BootProfiler.h"
#include "game/economy/IMilestonesService.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

DEFINE_REFLECTION(ProjectShaderWarmupBootstrap, NoBase, _shaderVariants)
REGISTER_TYPE(ProjectShaderWarmupBootstrap);
DEFINE_REFLECTION(RendererShaderWarmup, NoBase)
REGISTER_TYPE(RendererShaderWarmup);

void ProjectShaderWarmupBootstrap::Install(Container& container) {
    container.Bind<ProjectShaderWarmupBootstrap>().Instance(*this);
}

void ProjectShaderWarmupBootstrap::Construct(IMilestonesService& milestonesService,
                                             const ApplicationInfo& application) {
    _milestonesService = &milestonesService;
    // Version 1.4 gives project.shader_warmup_completed_1.4, so an update has a milestone of its
    // own and warms up anew.
    _milestone = "project.shader_warmup_completed_" + application.Version;
}

void ProjectShaderWarmupBootstrap::Initialize() {
    if (!ShaderVariants::CanWarmUp() || !_shaderVariants || _shaderVariants->ShaderCount() == 0) return;
    if (_milestonesService->IsReached(_milestone)) return;
    // Set before the call: were Warmup to finish at once, setting it afterwards would leave it
    // true and WarmupEnd waiting for ever.
    _isWarmingUp = true;
    Warmup().Forget();
}

Task<> ProjectShaderWarmupBootstrap::WarmupEnd() {
    if (_isWarmingUp) co_await Until([this] { return !_isWarmingUp; });
}

Task<> ProjectShaderWarmupBootstrap::Warmup() {
    const Finally over([this] { _isWarmingUp = false; });  // also when it fails: the start waits for it
    while (_shaderVariants->WarmUpNext(VariantsPerFrame)) co_await NextFrame();
    // Reached after the last variant, so a start broken off halfway warms up again next time.
    _milestonesService->Reach(_milestone);
    BootTimelineMarkers::Record("Shader warmup complete");
}

Task<> RendererShaderWarmup::Warmup() {
    co_await Frames(2);
    int count = 0;
    int shapes = 0;
    for (const Ref<Renderer>& renderer : Owner().GetAllBelow<Renderer>(Inactive::Include)) {
        for (const Ptr<Material>& material : renderer->SharedMaterials()) {
            if (!material || !material->Shader()) continue;
            material->Prepare();
            // Counts uses, not distinct materials: one material on three renderers adds 3.
            ++count;
        }
        if (const auto skinned = Cast<SkinnedRenderer>(renderer)) {
            // The baked mesh is thrown away at once; the baking itself is what counts.
            skinned->Bake(*New<Mesh>());
            ++shapes;
        }
    }
    if (PublisherSdk::debug) {
        Log::Info("[RendererShaderWarmup] Warmed up " + std::to_string(count) + " materials, " +
                  std::to_string(shapes) + " skinned meshes on '" + Owner().Name() + "'");
    }
}

}  // namespace game
