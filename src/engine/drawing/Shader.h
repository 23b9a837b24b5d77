#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Enum.h"
#include "engine/drawing/PropertyBlock.h"

namespace engine {

class ShaderPrograms;

enum class Blending : uint8_t { Opaque, Transparent, Additive, Multiply };
REFLECT_ENUM(Blending, Opaque, Transparent, Additive, Multiply)

/// A value that materials and renderers give by name.
struct ShaderProperty {
    PropertyId Id;
    PropertyKind Kind = PropertyKind::Float;
    Vector4 Default;
    int Count = 1;         // of matrices
    int ObjectPlace = -1;  // of its first number among the object's own values

    bool IsPerObject() const { return ObjectPlace >= 0; }
};

/// How surfaces are drawn: a text for the graphics card that begins with what the engine must know of it.
///
///     #pragma blending Transparent          Opaque when not said
///     #pragma depth off                     doesn't hide what is drawn later; blended shaders never do
///     #pragma sides both
///     #pragma shadows off                   casts none
///     #pragma keyword _EMISSION             defined for materials that switch it on
///     #pragma value Color _Color = 1 1 1 1
///     #pragma value Float _Blend = 0 each   renderers that differ in it only are still drawn together; numbers only
///     #pragma value Matrices _Places 128
///
/// The text uses the values by their names without declaring them. content/Shaders/Engine/Prelude.glsl holds what else
/// it can rely on.
class Shader final : public Asset {
public:
    Shader();
    ~Shader() override;
    /// Throws DataError for a faulty first part. The rest is compiled when it is first drawn with.
    static Ptr<Shader> FromText(std::string name, std::string text);

    /// One of Shaders/Engine. None, with one line in the log, if it is missing.
    static Ptr<Shader> OfEngine(std::string_view name);

    /// Null when the shader doesn't take it.
    const ShaderProperty* Find(PropertyId id) const;
    const std::vector<ShaderProperty>& Properties() const { return _properties; }
    const std::vector<std::string>& Keywords() const { return _keywords; }
    const std::string& Text() const { return _text; }
    /// How many vectors of values each object has of its own.
    int ObjectVectors() const { return _objectVectors; }

    engine::Blending Blending() const { return _blending; }
    bool WritesDepth() const { return _writesDepth && _blending == engine::Blending::Opaque; }
    bool IsTwoSided() const { return _isTwoSided; }
    bool CastsShadows() const { return _castsShadows && _blending == engine::Blending::Opaque; }

    /// Compiled forms of it, one for each choice of keywords.
    ShaderPrograms& Programs() const { return *_programs; }

private:
    void ReadPragma(std::string_view line);
    void PlaceObjectValues();

    std::string _text;
    std::vector<ShaderProperty> _properties;
    std::vector<std::string> _keywords;
    int _objectVectors = 0;
    engine::Blending _blending = engine::Blending::Opaque;
    bool _writesDepth = true;
    bool _isTwoSided = false;
    bool _castsShadows = true;
    std::unique_ptr<ShaderPrograms> _programs;
};

}  // namespace engine
