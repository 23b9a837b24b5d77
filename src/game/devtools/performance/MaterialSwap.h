#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/Shader.h"

namespace game {

/// The materials of all scenes that are drawn with one shader, to be drawn with others for a while.
class MaterialSwap {
public:
    explicit MaterialSwap(Ptr<Shader> shader) : _shader(std::move(shader)) {}
    ~MaterialSwap() { GiveBack(); }
    MaterialSwap(const MaterialSwap&) = delete;
    MaterialSwap& operator=(const MaterialSwap&) = delete;

    /// Once: later calls find nothing new.
    void Collect();
    int Count() const { return static_cast<int>(_materials.size()); }
    void DrawWith(const Ptr<Shader>& shader);
    void GiveBack() { DrawWith(_shader); }

private:
    Ptr<Shader> _shader;
    std::vector<Ref<Material>> _materials;  // some go with their scene
};

}  // namespace game
