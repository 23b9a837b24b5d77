#pragma once

#include <cstdint>

namespace engine {

class Shader;

/// The compiled forms of a shader: one for each set of keywords, made when first needed.
class ShaderPrograms {
public:
    explicit ShaderPrograms(const Shader& shader) : _shader(shader) {}
    void Prepare(uint32_t variant) {}

private:
    [[maybe_unused]] const Shader& _shader;
};

}  // namespace engine
