#pragma once

namespace game {

/// Makes one mesh out of all enabled ones on its object and below, with a part for each material, so that they are
/// drawn in as many calls as they have materials. The renderers that it took them from are off until they are released.
/// What changes its shape stays by itself.
class SimpleMeshCombine final : public Component {
public:
    void CombineMeshes() { Combine(false); }
    /// What the first renderer with a material has set for itself holds for all.
    void CombineMeshesWithPropertyBlock() { Combine(true); }
    void Release();
    bool IsCombined() const { return static_cast<bool>(_combined); }
    /// Between the one mesh and the many, without building anything.
    void SetShowingCombined(bool isShowing);
    /// Corners of the combined mesh.
    int VertexCount() const { return _vertexCount; }

    void OnDestroy() override { Release(); }
    REFLECT(SimpleMeshCombine)

private:
    void Combine(bool takesBlocks);
    void EnableRenderers(bool areEnabled);

    std::vector<Ref<MeshRenderer>> _sources;
    Ref<SceneObject> _combined;
    int _vertexCount = 0;
};

/// Drives several at once. Those that are gone are passed over.
class SimpleMeshCombineMaster final : public Component {
public:
    using Combiners = std::vector<Ref<SimpleMeshCombine>>;
    /// Or releases them. Who is combined already stays as it is.
    void CombineAll(bool combine, const Combiners& combiners);
    /// Or releases them. Who is combined already is built anew.
    void CombineWithPropertyBlockAll(bool combine, const Combiners& combiners);
    REFLECT(SimpleMeshCombineMaster)
};

/// Beside it: combines as the scene begins.
class MeshCombineOnStart final : public Component {
public:
    void OnStart() override;
    REFLECT(MeshCombineOnStart)
};

}  // namespace game
