/*
 * Draws one shader over the whole target. The constructor puts the program in use with its default
 * values, the setters change them, and Draw sets the state and covers the picture. None of the
 * later steps selects the program again, so finish one pass before another program is used.
 * Without a program they do nothing.
 */
#include "engine/drawing/gpu/FullPass.h"

#include "engine/drawing/Shader.h"
#include "engine/drawing/gpu/GpuState.h"
#include "engine/drawing/gpu/ShaderPrograms.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

/// Nothing is read through it, but the graphics card insists on one.
struct EmptyLayout : GpuResource {
    EmptyLayout() { glGenVertexArrays(1, &Handle); }
    ~EmptyLayout() {
        if (IsValid()) glDeleteVertexArrays(1, &Handle);
    }
    uint32_t Handle = 0;
};

}  // namespace

FullPass::FullPass(std::string_view shader) : _shader(Shader::OfEngine(shader)) {
    _program = _shader ? _shader->Programs().Get(DrawPass::Picture, 0) : nullptr;
    if (!_program) return;
    _program->Use();
    // A program is shared, so values from an earlier pass would otherwise remain.
    for (const ShaderProperty& property : _shader->Properties()) _program->Set(property.Id, property.Default);
}

FullPass& FullPass::Set(PropertyId id, Vector4 value) {
    if (_program) _program->Set(id, value);
    return *this;
}

FullPass& FullPass::SetTexture(PropertyId id, uint32_t texture) {
    if (_program) _program->SetTexture(id, texture);
    return *this;
}

void FullPass::Draw() {
    if (!_program) return;
    GpuState::SetDepth(false, false);
    GpuState::SetSides(true, false);
    GpuState::SetBlending(_shader->Blending());
    Cover();
}

void FullPass::Cover() {
    static std::unique_ptr<EmptyLayout> layout;
    glBindVertexArray(MakeOnce(layout, [] { return std::make_unique<EmptyLayout>(); })->Handle);
    // One triangle without any vertex data: the vertex shader has to place its three corners by
    // their number.
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glBindVertexArray(0);
}

}  // namespace engine
