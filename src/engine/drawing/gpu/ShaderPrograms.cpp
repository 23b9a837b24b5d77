/*
 * Assembles GLSL from a shader's text and keeps the resulting programs by pass and keyword bits.
 * Get calls Make for a missing program, and Make joins three parts for each stage: the head from
 * Start, the inputs and uniforms from Declarations, and the text itself. The vertex stage comes
 * from the shader in every pass, while passes other than Picture borrow their fragment stage from
 * an engine shader. If that pair fails, a one-coloured fragment stage takes its place.
 */
#include "engine/drawing/gpu/ShaderPrograms.h"

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/gpu/VertexLayout.h"
#include "engine/log/Log.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

// The default is meant for Mask. Make doesn't ask for Picture, which would get the same name.
std::string_view NameOf(DrawPass pass) {
    switch (pass) {
        case DrawPass::Shadow:
            return "Shadow";
        case DrawPass::Glow:
            return "SurfaceGlow";
        default:
            return "GlowMask";
    }
}

// Kinds without a case are declared as vec4, so a new kind of another shape needs one here.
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

// Magenta. It doesn't declare o_Color and so depends on the head that Start puts before it.
constexpr std::string_view FaultyFragment = "void main() { o_Color = vec4(1.0, 0.0, 1.0, 1.0); }\n";

}  // namespace

const GpuProgram* ShaderPrograms::Get(DrawPass pass, uint32_t variant) {
    // A miss leaves an empty entry here, which the reference fills below.
    std::unique_ptr<GpuProgram>& program = _programs[{pass, variant}];
    // A program that is no longer valid is replaced, which destroys the old object, so callers
    // shouldn't keep the pointer.
    if (program && program->IsValid()) return program.get();
    if (!GpuResource::CanExist()) return nullptr;
    program = Make(pass, variant);
    return program.get();
}

// Compiles ahead of the first draw. Glow and Mask wait until somebody asks for them.
void ShaderPrograms::Prepare(uint32_t variant) {
    Get(DrawPass::Picture, variant);
    if (_shader.CastsShadows()) Get(DrawPass::Shadow, variant);
}

std::unique_ptr<GpuProgram> ShaderPrograms::Make(DrawPass pass, uint32_t variant) const {
    // The other passes colour everything in their own way, but place it as the shader does.
    const Ptr<Shader> passShader = pass == DrawPass::Picture ? nullptr : Shader::OfEngine(NameOf(pass));
    // The two stages may come from different shaders, so the program is given the properties of
    // both.
    std::vector<ShaderProperty> properties = _shader.Properties();
    if (passShader)
        properties.insert(properties.end(), passShader->Properties().begin(), passShader->Properties().end());

    // The line directive restarts the count, so that compiler messages point into the shader's own
    // text.
    const std::string vertex = Start(true, variant) + Declarations(_shader, true) + "#line 1\n" + _shader.Text();
    const Shader& coloring = passShader ? *passShader : _shader;
    const std::string fragment = Start(false, variant) + Declarations(coloring, false) + "#line 1\n" + coloring.Text();
    std::string fault;
    try {
        return std::make_unique<GpuProgram>(vertex, fragment, properties);
    } catch (const std::exception& exception) {
        fault = "Shader " + std::string(_shader.Name()) + ": " + exception.what();
        Log::Error(fault);
    }
    try {
        // Helps only when the fragment stage was at fault: the vertex stage is the same and would
        // fail again. Variant 0 will do, as this fragment uses no keywords.
        return std::make_unique<GpuProgram>(vertex, Start(false, 0) + std::string(FaultyFragment), properties);
    } catch (const std::exception&) {
        AssetStore::Current().NoteFault(fault);  // not just in a wrong colour: nothing of it is seen
        return nullptr;
    }
}

std::string ShaderPrograms::Start(bool isVertex, uint32_t variant) const {
    // The version has to come first in GLSL, and ES fragment shaders have no default precision for
    // floats.
    std::string text = epoxy_is_desktop_gl() ? "#version 330 core\n"
                                             : "#version 300 es\nprecision highp float;\nprecision highp int;\n";
    text += isVertex ? "#define VERTEX\n" : "#define FRAGMENT\n";
    for (size_t i = 0; i < _shader.Keywords().size(); ++i) {
        // Bit i stands for keyword i: variant 5, binary 101, defines keywords 0 and 2. The 32 bits
        // limit how many a shader can have.
        if (variant >> i & 1) text += "#define " + _shader.Keywords()[i] + "\n";
    }
    const Ptr<Shader> prelude = Shader::OfEngine("Prelude");
    return prelude ? text + prelude->Text() : text;
}

// Lets shader text use a property by name, wherever its value comes from. Uniforms are declared as
// such, and values of an object become macros for parts of vertex inputs. The fragment stage sees
// those only after the vertex stage has run PassObjectValues.
std::string ShaderPrograms::Declarations(const Shader& shader, bool isVertex) {
    std::string text;
    std::string pass;
    for (int i = 0; i < shader.ObjectVectors(); ++i) {
        const std::string number = std::to_string(i);
        if (isVertex) {
            // The matrix rows come first: 4 + 3 puts a_Object0 at location 7.
            text += "layout(location = " + std::to_string(ObjectPlace + MatrixRows + i) + ") in vec4 a_Object" +
                    number + ";\n";
            pass += " v_Object" + number + " = a_Object" + number + ";";
        }
        // Flat, because the value is the same all over an object and must arrive unblended.
        text += std::string("flat ") + (isVertex ? "out" : "in") + " vec4 v_Object" + number + ";\n";
    }
    for (const ShaderProperty& property : shader.Properties()) {
        const std::string& name = property.Id.Name();
        if (property.IsPerObject()) {
            // ObjectPlace counts floats: a float at 6 lies in vector 1 as its z, while other kinds
            // take the whole vector.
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
