/*
 * Gets shader variants ready in portions: WarmUpNext builds a short-lived material for each,
 * switches its keywords on and prepares it, and _next remembers between calls where to go on.
 */
#include "engine/drawing/ShaderVariants.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

DEFINE_REFLECTION(ShaderVariant, NoBase, Shader, Keywords)
DEFINE_REFLECTION(ShaderVariants, NoBase, _variants)
REGISTER_TYPE(ShaderVariants);

bool ShaderVariants::CanWarmUp() { return GpuResource::CanExist(); }

bool ShaderVariants::WarmUpNext(int count) {
    // A count of 0 merely asks whether some remain.
    for (; count > 0 && _next < _variants.size(); --count, ++_next) {
        const auto material = Material::Make(_variants[_next].Shader);
        for (const std::string& keyword : _variants[_next].Keywords) material->SetKeyword(keyword, true);
        material->Prepare();
    }
    return _next < _variants.size();
}

}  // namespace engine
