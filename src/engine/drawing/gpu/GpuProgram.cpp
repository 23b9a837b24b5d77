/*
 * Makes a program from two shader texts, or takes it from ProgramCache, and notes the location,
 * kind and texture unit of its properties. Set and SetTexture look a property up there and pass
 * over one that the program doesn't have. Numbers and matrices go to whichever program is in use,
 * so Use has to come before them.
 */
#include "engine/drawing/gpu/GpuProgram.h"

#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/gpu/ProgramCache.h"
#include "engine/drawing/gpu/TextureUnits.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

// Gives a shader that the caller must delete, or throws with the compiler's words, cut to fit the
// buffer.
uint32_t Compile(uint32_t kind, const std::string& text) {
    const uint32_t shader = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    int isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (isFine) return shader;
    char words[2000] = "";
    glGetShaderInfoLog(shader, sizeof(words), nullptr, words);
    glDeleteShader(shader);
    throw std::runtime_error(words);
}

void Link(uint32_t program, const std::string& vertexText, const std::string& fragmentText) {
    const uint32_t vertex = Compile(GL_VERTEX_SHADER, vertexText);
    uint32_t fragment = 0;
    try {
        fragment = Compile(GL_FRAGMENT_SHADER, fragmentText);
    } catch (...) {
        // The vertex shader is already compiled and would be left behind.
        glDeleteShader(vertex);
        throw;
    }
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    // Attached shaders are only marked here; OpenGL frees them together with the program.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    int isFine = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isFine);
    if (isFine) return;
    char words[2000] = "";
    glGetProgramInfoLog(program, sizeof(words), nullptr, words);
    throw std::runtime_error(words);
}

}  // namespace

GpuProgram::GpuProgram(const std::string& vertexText, const std::string& fragmentText,
                       std::span<const ShaderProperty> properties)
    : _handle(glCreateProgram()) {
    const std::string key = ProgramCache::KeyOf(vertexText + fragmentText);
    // A hit skips compiling and linking. The key covers both texts, so a change in either leads to
    // another entry.
    if (!ProgramCache::Read(key, _handle)) {
        ProgramCache::Prepare(_handle);
        try {
            Link(_handle, vertexText, fragmentText);
        } catch (...) {
            // The destructor doesn't run when a constructor throws, so the handle must go here.
            glDeleteProgram(_handle);
            throw;
        }
        ProgramCache::Write(key, _handle);
    }

    // glUniform1i below writes to the program in use. It stays in use afterwards.
    glUseProgram(_handle);
    const uint32_t picture = glGetUniformBlockIndex(_handle, "Picture");
    if (picture != GL_INVALID_INDEX) glUniformBlockBinding(_handle, picture, 0);
    const int shadows = glGetUniformLocation(_handle, "u_ShadowMap");
    if (shadows >= 0) glUniform1i(shadows, ShadowUnit);
    int unit = 0;
    for (const ShaderProperty& property : properties) {
        if (property.IsPerObject()) continue;
        const int location = glGetUniformLocation(_handle, property.Id.Name().c_str());
        // The linker drops uniforms that the shader doesn't use. They get no place and take up no
        // unit.
        if (location < 0) continue;
        const bool isTexture = property.Kind == PropertyKind::Texture;
        // The sampler is tied to its unit once; later only the texture in that unit changes. A
        // texture, a number and another texture get units 0, 0 and 1, where the number's 0 means
        // nothing.
        if (isTexture) glUniform1i(location, unit);
        _places.push_back({property.Id, property.Kind, location, isTexture ? unit++ : 0, property.Count});
    }
}

GpuProgram::~GpuProgram() {
    if (IsValid()) glDeleteProgram(_handle);
}

void GpuProgram::Use() const { glUseProgram(_handle); }

const GpuProgram::Place* GpuProgram::Find(PropertyId id) const {
    const auto found = std::ranges::find(_places, id, &Place::Id);
    return found != _places.end() ? &*found : nullptr;
}

void GpuProgram::Set(PropertyId id, const ShaderValue& value) const {
    const Place* place = Find(id);
    if (!place) return;
    if (place->Kind == PropertyKind::Texture) {
        static const Ptr<Texture> nothing = Texture::Make({});
        const uint32_t texture = (value.Picture ? value.Picture : Texture::White())->OnGpu();
        SetTexture(id, texture ? texture : nothing->OnGpu());  // a released one is clear, not black
    } else if (place->Kind == PropertyKind::Matrices) {
        // Matrices beyond the shader's array are dropped. If fewer are given, the rest of the
        // array keeps its old ones.
        const int count = std::min(place->Count, static_cast<int>(value.Matrices.size()));
        if (count > 0) glUniformMatrix4fv(place->Location, count, false, value.Matrices.front().Values.data());
    } else {
        Set(id, value.Numbers);
    }
}

void GpuProgram::Set(PropertyId id, Vector4 value) const {
    const Place* place = Find(id);
    // Relies on the order in PropertyKind: the kinds for numbers come before Texture.
    if (!place || place->Kind >= PropertyKind::Texture) return;
    if (place->Kind == PropertyKind::Float) {
        glUniform1f(place->Location, value.X);
    } else if (place->Kind == PropertyKind::Int) {
        // Cuts off the fraction: 2.9 becomes 2.
        glUniform1i(place->Location, static_cast<int>(value.X));
    } else {
        glUniform4f(place->Location, value.X, value.Y, value.Z, value.W);
    }
}

void GpuProgram::SetTexture(PropertyId id, uint32_t texture) const {
    const Place* place = Find(id);
    if (!place) return;
    // Binds to the unit that the constructor gave the sampler, and leaves that unit active.
    glActiveTexture(GL_TEXTURE0 + static_cast<uint32_t>(place->Unit));
    glBindTexture(GL_TEXTURE_2D, texture);
}

}  // namespace engine
