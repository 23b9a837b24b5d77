#pragma once

namespace engine {
class Shader;
}  // namespace engine

namespace game {

class AdaptivePerformanceController;

/// Cuts holes into a planet: the active children of its masks' root are cubes, and what lies in one of them isn't drawn
/// by materials with the shader Planet. They are baked into a map of the globe once, when it is switched on; after that
/// the planet may turn as it likes.
class PlanetCutCoverageRenderer final : public Component {
public:
    void Construct(Optional<AdaptivePerformanceController> quality) { _quality = quality; }

    /// After the masks were changed.
    void Refresh();

    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(PlanetCutCoverageRenderer)

private:
    int EffectiveResolution() const;
    void PrepareTexture();

    Ref<MeshRenderer> _planet;
    Ptr<Shader> _bakeShader;
    Ref<SceneObject> _masksRoot;
    int _resolution = 1024;  // of the map's width, which is twice its height
    float _edgeSoftness = 0.05f;

    Ref<AdaptivePerformanceController> _quality;
    Ptr<Material> _bakeMaterial;
    Ptr<RenderTexture> _coverage;
};

/// Tells the shaders where the planet that it lies on is, and how large.
class PlanetCutMaskBinder final : public Component {
public:
    void OnEnable() override { Bind(); }
    void OnLateUpdate() override { Bind(); }
    void FillUnset() override;
    DECLARE_REFLECTION(PlanetCutMaskBinder)

private:
    void Bind() const;

    Ref<Renderer> _planetRenderer;
    float _radiusOverride = 0;  // instead of what the renderer's bounds say
    float _radiusScale = 1;
};

}  // namespace game
