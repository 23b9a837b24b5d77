#include "engine/drawing/gpu/ShaderPrograms.h"

#include "engine/drawing/Shader.h"
#include "engine/drawing/gpu/VertexLayout.h"
#include "engine/log/Log.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

std::string Common(std::string_view part) {
    const Ptr<Shader> shader = Shader::OfEngine(part);
    return shader ? shader->Text() : std::string();
}

std::string_view TypeOf(PropertyKind kind) {
    switch (kind) {
        case PropertyKind::Float:
            return "float";
        case PropertyKind::Int:
            return "int";
        case PropertyKind::Texture:
            return "sampler2D";
        case PropertyKind::Matrices:
            return "mat4";
        default:
            return "vec4";
    }
}

constexpr std::string_view FaultyFragment = "void main() { o_Color = vec4(1.0, 0.0, 1.0, 1.0); }\n";

}  // namespace

const GpuProgram* ShaderPrograms::Get(DrawPass pass, uint32_t variant) {
    std::unique_ptr<GpuProgram>& program = _programs[{pass, variant}];
    if (program && program->IsValid()) return program.get();
    if (!GpuResource::CanExist()) return nullptr;
    program = Make(pass, variant);
    return program.get();
}

std::unique_ptr<GpuProgram> ShaderPrograms::Make(DrawPass pass, uint32_t variant) const {
    const std::string vertex = TextOf(true, pass, variant);
    try {
        return std::make_unique<GpuProgram>(vertex, TextOf(false, pass, variant), _shader.Properties());
    } catch (const std::exception& exception) {
        Log::Error("Shader " + std::string(_shader.Name()) + ": " + exception.what());
    }
    try {
        const std::string start = "#define FRAGMENT\n" + Common("Prelude");
        return std::make_unique<GpuProgram>(vertex, start + std::string(FaultyFragment), _shader.Properties());
    } catch (const std::exception&) {
        return nullptr;  // told above
    }
}

std::string ShaderPrograms::TextOf(bool isVertex, DrawPass pass, uint32_t variant) const {
    std::string text = epoxy_is_desktop_gl() ? "#version 330 core\n"
                                             : "#version 300 es\nprecision highp float;\nprecision highp int;\n";
    text += isVertex ? "#define VERTEX\n" : "#define FRAGMENT\n";
    for (size_t i = 0; i < _shader.Keywords().size(); ++i) {
        if (variant >> i & 1) text += "#define " + _shader.Keywords()[i] + "\n";
    }
    text += Common("Prelude") + Declarations(isVertex) + "#line 1\n";
    if (isVertex || pass == DrawPass::Picture) return text + _shader.Text();
    return text + Common(pass == DrawPass::Shadow ? "Shadow" : pass == DrawPass::Glow ? "SurfaceGlow" : "Mask");
}

std::string ShaderPrograms::Declarations(bool isVertex) const {
    std::string text;
    std::string pass;
    for (int i = 0; i < _shader.ObjectVectors(); ++i) {
        const std::string number = std::to_string(i);
        if (isVertex) {
            text += "layout(location = " + std::to_string(ObjectPlace + MatrixRows + i) + ") in vec4 a_Object" +
                    number + ";\n";
            pass += " v_Object" + number + " = a_Object" + number + ";";
        }
        text += std::string("flat ") + (isVertex ? "out" : "in") + " vec4 v_Object" + number + ";\n";
    }
    for (const ShaderProperty& property : _shader.Properties()) {
        const std::string& name = property.Id.Name();
        if (property.IsPerObject()) {
            const int vector = property.ObjectPlace / 4;
            text += "#define " + name + (isVertex ? " a_Object" : " v_Object") + std::to_string(vector);
            if (property.Kind == PropertyKind::Float) text += std::string(".") + "xyzw"[property.ObjectPlace % 4];
            text += "\n";
        } else {
            text += "uniform " + std::string(TypeOf(property.Kind)) + " " + name;
            if (property.Kind == PropertyKind::Matrices) text += "[" + std::to_string(property.Count) + "]";
            text += ";\n";
        }
    }
    if (isVertex) text += "void PassObjectValues() {" + pass + " }\n";
    return text;
}

}  // namespace engine
