#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Reflect.h"
#include "engine/drawing/PropertyBlock.h"

namespace engine {

class Shader;
class Sprite;
class Texture;

/// A shader with values. Writing changes everybody who uses the material; for one object alone there are its renderer's
/// block and its own materials. Reading a value that the shader doesn't take gives 0, white or none, and writing it is
/// ignored.
class Material : public Asset {
public:
    static Ptr<Material> Make(const Ptr<::engine::Shader>& shader);
    /// With the values of the shader in content/Shaders, for what brings no material of its own. Null when that is
    /// missing.
    static const Material* Plain(std::string_view shader);

    const Ptr<::engine::Shader>& Shader() const { return _shader; }
    /// The values stay.
    void SetShader(Ptr<::engine::Shader> shader);
    /// Drawn over the scene, whatever stands in front.
    bool IgnoreDepth() const { return _ignoreDepth; }
    void SetIgnoreDepth(bool ignore) { _ignoreDepth = ignore; }

    bool Has(PropertyId id) const { return KindOf(id) != PropertyKind::None; }
    PropertyKind KindOf(PropertyId id) const;

    float GetFloat(PropertyId id) const { return Read(id).X; }
    void SetFloat(PropertyId id, float value);
    int GetInt(PropertyId id) const { return static_cast<int>(Read(id).X); }
    void SetInt(PropertyId id, int value);
    Color GetColor(PropertyId id) const;
    void SetColor(PropertyId id, Color value);
    Vector4 GetVector(PropertyId id) const { return Read(id); }
    void SetVector(PropertyId id, Vector4 value);
    Ptr<::engine::Texture> GetTexture(PropertyId id) const;
    void SetTexture(PropertyId id, Ptr<::engine::Texture> value);
    Vector2 GetTextureScale(PropertyId id) const;
    void SetTextureScale(PropertyId id, Vector2 scale);
    Vector2 GetTextureOffset(PropertyId id) const;
    void SetTextureOffset(PropertyId id, Vector2 offset);
    std::vector<Matrix4> GetMatrices(PropertyId id) const;
    void SetMatrices(PropertyId id, std::vector<Matrix4> value);

    void SetKeyword(std::string_view keyword, bool on);
    bool HasKeyword(std::string_view keyword) const;

    /// Makes its program ready, so that its first picture doesn't wait for the compiler.
    void Prepare();

    const PropertyBlock& Values() const { return _values; }
    /// The keywords as bits, in the order of the shader's list.
    uint32_t Variant() const { return _variant; }

    void OnLoaded() override;

    DECLARE_REFLECTION(Material)

private:
    friend Ptr<Material> Clone(const Material& material);
    Vector4 Read(PropertyId id) const;
    bool Accepts(PropertyId id, PropertyKind kind) const;
    void FindVariant();
    void SetPicture(PropertyId id, Ptr<Sprite> picture);

    Ptr<::engine::Shader> _shader;
    std::vector<std::string> _keywords;
    bool _ignoreDepth = false;
    // What the file gives by name, taken over into the values once it is loaded.
    OrderedMap<std::string, float> _floats;
    OrderedMap<std::string, Color> _colors;
    OrderedMap<std::string, Vector4> _vectors;
    OrderedMap<std::string, Ptr<Sprite>> _textures;

    PropertyBlock _values;
    uint32_t _variant = 0;
};

/// With its present values.
Ptr<Material> Clone(const Material& material);

}  // namespace engine
