/*
 * Bakes the cubes that cut holes into the planet into one texture, and publishes it together with
 * the planet's place and size as global shader values. The renderer makes its material when
 * enabled and bakes once; Refresh has to be called again after the masks change. The binder works
 * apart from it and sends centre and radius on enabling and in every late update, so they follow a
 * planet that moves. The two share no state but meet in the shaders that read these globals.
 */
#include "game/raids/map/planet/PlanetCutCoverageRenderer.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/ShaderGlobals.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/raids/map/RaidMapSystemLogger.h"

namespace game {

DEFINE_REFLECTION(PlanetCutCoverageRenderer, NoBase, _planet, _bakeShader, _masksRoot, _resolution, _edgeSoftness)
REGISTER_TYPE(PlanetCutCoverageRenderer);
DEFINE_REFLECTION(PlanetCutMaskBinder, NoBase, _planetRenderer, _radiusOverride, _radiusScale)
REGISTER_TYPE(PlanetCutMaskBinder);

namespace {

float LargestOf(Vector3 extents) { return std::max({extents.X, extents.Y, extents.Z}); }

}  // namespace

void PlanetCutCoverageRenderer::OnEnable() {
    // Without a shader no material is made, and a missing material is what makes later calls to
    // Refresh return early.
    if (!_bakeShader) {
        return RaidMapSystemLogger::Error(Ref<Object>(this),
                                          "Bake shader reference is missing — coverage bake disabled.");
    }
    _bakeMaterial = Material::Make(_bakeShader);
    Refresh();
}

void PlanetCutCoverageRenderer::OnDisable() {
    if (_coverage) _coverage->Release();
    _coverage = nullptr;
    _bakeMaterial = nullptr;
}

int PlanetCutCoverageRenderer::EffectiveResolution() const {
    constexpr int LowEndResolution = 128;
    // A quality level below 1 takes the small size whatever is configured. Otherwise the width is
    // at least 2, so that the height, half of it, never falls to 0.
    return _quality && _quality->CurrentQualityLevel() < 1 ? LowEndResolution : std::max(_resolution, 2);
}

void PlanetCutCoverageRenderer::PrepareTexture() {
    const int width = EffectiveResolution();
    // The width alone decides, because the height follows from it: 1024 gives 1024 by 512. The old
    // texture is given back before a new one replaces it.
    if (_coverage && _coverage->Width() == width) return;
    if (_coverage) _coverage->Release();
    _coverage = RenderTexture::Make({.Width = width,
                                     .Height = width / 2,
                                     .Format = TextureFormat::R8,
                                     .DepthBits = 0,
                                     .Wrap = TextureWrap::Repeat,
                                     .Name = "PlanetCutCoverage"});
}

void PlanetCutCoverageRenderer::Refresh() {
    constexpr size_t MostCubes = 128;  // in the shader
    if (!_bakeMaterial || !_planet || !_planet->Mesh() || !_masksRoot) return;
    PrepareTexture();
    const Matrix4 planet = _planet->Owner().Transform().LocalToWorld();
    std::vector<Matrix4> cubes;
    _masksRoot->ForEachChild([&](const SceneObject& mask) {
        // Read from right to left, the product takes a point from the planet's own space into the
        // world and on into the cube's space. The baked result thus belongs to the planet's
        // surface and holds however the planet turns later. Inactive masks are skipped, and so are
        // those past the shader's limit.
        if (mask.IsActive() && cubes.size() < MostCubes) cubes.push_back(mask.Transform().WorldToLocal() * planet);
    });
    // The count must be read before the next line moves the list away.
    _bakeMaterial->SetInt("_CubeCount", static_cast<int>(cubes.size()));
    _bakeMaterial->SetMatrices("_CubeMatrices", std::move(cubes));
    // Measured in the mesh's own space, like the points that the matrices expect, so the planet's
    // scale isn't in it.
    _bakeMaterial->SetFloat("_MeshRadius", LargestOf(_planet->Mesh()->LocalBounds().Extents));
    _bakeMaterial->SetFloat("_EdgeSoftness", _edgeSoftness);
    DrawThrough(*Texture::White(), *_coverage, *_bakeMaterial);
    // Set after each bake, since PrepareTexture may have put a new texture in place of the old.
    ShaderGlobals::SetTexture("_CutCoverage", _coverage);
}

void PlanetCutMaskBinder::FillUnset() {
    if (!_planetRenderer) _planetRenderer = Owner().Get<Renderer>();
}

void PlanetCutMaskBinder::Bind() const {
    if (!_planetRenderer) return;
    const Bounds bounds = _planetRenderer->WorldBounds();
    // An override of 0 or less means that the bounds decide. The scale applies to either: an
    // override of 5 with a scale of 1.5 gives 7.5.
    const float radius = _radiusOverride > 0 ? _radiusOverride : LargestOf(bounds.Extents);
    ShaderGlobals::SetVector("_PlanetCenterWS", {bounds.Center.X, bounds.Center.Y, bounds.Center.Z, 0});
    ShaderGlobals::SetFloat("_PlanetRadiusWS", _radiusScale * radius);
}

}  // namespace game
