#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"

namespace engine {

class Shader;

/// A shader with the keywords that are switched on together.
struct ShaderVariant {
    Ptr<::engine::Shader> Shader;
    std::vector<std::string> Keywords;
    DECLARE_REFLECTION(ShaderVariant)
};

/// Shaders that are to be compiled before they are needed.
class ShaderVariants final : public Asset {
public:
    int ShaderCount() const { return static_cast<int>(_variants.size()); }
    /// False without a window: there's nobody to compile them.
    static bool CanWarmUp();
    /// True while some remain.
    bool WarmUpNext(int count);
    void Add(ShaderVariant variant) { _variants.push_back(std::move(variant)); }

    DECLARE_REFLECTION(ShaderVariants)

private:
    std::vector<ShaderVariant> _variants;
    size_t _next = 0;
};

}  // namespace engine
