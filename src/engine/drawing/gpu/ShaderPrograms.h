#pragma once

#include "engine/drawing/gpu/GpuProgram.h"

namespace engine {

class Shader;

/// What a surface is drawn for. All passes place it in the same way; only the first colours it as its shader says.
enum class DrawPass : uint8_t { Picture, Shadow, Glow, Mask };

/// The compiled forms of a shader: one for each pass and set of keywords, made when first needed.
class ShaderPrograms {
public:
    explicit ShaderPrograms(const Shader& shader) : _shader(shader) {}

    /// Null without a window, and for a shader that can't be compiled at all. One whose colouring is faulty draws a
    /// colour that nobody overlooks.
    const GpuProgram* Get(DrawPass pass, uint32_t variant);
    /// What the next frames will want of it.
    void Prepare(uint32_t variant);

private:
    std::unique_ptr<GpuProgram> Make(DrawPass pass, uint32_t variant) const;
    std::string Start(bool isVertex, uint32_t variant) const;
    static std::string Declarations(const Shader& shader, bool isVertex);

    const Shader& _shader;
    std::map<std::pair<DrawPass, uint32_t>, std::unique_ptr<GpuProgram>> _programs;
};

}  // namespace engine
