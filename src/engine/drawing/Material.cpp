/*
 * Keeps a shader's values in a property block and lets the shader decide which of them exist:
 * setters pass through Accepts, and reads fall back to the shader's default or a neutral value.
 * Keywords are held as text and turned into a bit mask by FindVariant, which has to run after each
 * change of shader or keywords. Loading fills the reflected fields first, and OnLoaded then moves
 * the named values into the block through the same setters.
 */
#include "engine/drawing/Material.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/gpu/ShaderPrograms.h"

namespace engine {

DEFINE_REFLECTION(Material, NoBase, _shader, _keywords, _ignoreDepth, _floats, _colors, _vectors, _textures)
REGISTER_TYPE(Material);

Ptr<Material> Material::Make(const Ptr<::engine::Shader>& shader) {
    auto material = New<Material>();
    material->SetShader(shader);
    return material;
}

// One shared material for each shader name, made on first use and kept in the static map until the
// program ends. A failed load isn't stored, so the next call tries again.
const Material* Material::Plain(std::string_view shader) {
    static std::map<std::string, Ptr<Material>, std::less<>> materials;
    const auto found = materials.find(shader);
    if (found != materials.end()) return found->second.Get();
    const auto loaded = Assets::Load<::engine::Shader>("Shaders/" + std::string(shader));
    return loaded ? materials.emplace(shader, Make(loaded)).first->second.Get() : nullptr;
}

void Material::SetShader(Ptr<::engine::Shader> shader) {
    _shader = std::move(shader);
    FindVariant();
}

PropertyKind Material::KindOf(PropertyId id) const {
    const ShaderProperty* property = _shader ? _shader->Find(id) : nullptr;
    return property ? property->Kind : PropertyKind::None;
}

// A value set here goes before the shader's default. Without a shader, or for a property it
// doesn't declare, the result is zero, even if the block still holds a value from an earlier
// shader.
Vector4 Material::Read(PropertyId id) const {
    const ShaderProperty* property = _shader ? _shader->Find(id) : nullptr;
    if (!property) return {};
    const ShaderValue* value = _values.Find(id);
    return value ? value->Numbers : property->Default;
}

// Number kinds stand in for each other, so SetFloat may write a property declared as Color. This
// relies on the order of PropertyKind: everything before Texture, apart from None, counts as a
// number. Textures and matrices need their exact kind.
bool Material::Accepts(PropertyId id, PropertyKind kind) const {
    const PropertyKind own = KindOf(id);
    const auto isNumber = [](PropertyKind each) { return each != PropertyKind::None && each < PropertyKind::Texture; };
    return own == kind || (isNumber(own) && isNumber(kind));
}

void Material::SetFloat(PropertyId id, float value) {
    if (Accepts(id, PropertyKind::Float)) _values.SetFloat(id, value);
}
void Material::SetInt(PropertyId id, int value) {
    if (Accepts(id, PropertyKind::Int)) _values.SetInt(id, value);
}
void Material::SetColor(PropertyId id, Color value) {
    if (Accepts(id, PropertyKind::Color)) _values.SetColor(id, value);
}
void Material::SetVector(PropertyId id, Vector4 value) {
    if (Accepts(id, PropertyKind::Vector)) _values.SetVector(id, value);
}
void Material::SetTexture(PropertyId id, Ptr<::engine::Texture> value) {
    if (Accepts(id, PropertyKind::Texture)) _values.SetTexture(id, std::move(value));
}
void Material::SetMatrices(PropertyId id, std::vector<Matrix4> value) {
    if (Accepts(id, PropertyKind::Matrices)) _values.SetMatrices(id, std::move(value));
}

// White has to be chosen here, because Read would give transparent black for an unknown property.
Color Material::GetColor(PropertyId id) const {
    if (!Has(id)) return Color::White;
    const Vector4 value = Read(id);
    return {value.X, value.Y, value.Z, value.W};
}

Ptr<::engine::Texture> Material::GetTexture(PropertyId id) const {
    const ShaderValue* value = Has(id) ? _values.Find(id) : nullptr;
    return value ? value->Picture : nullptr;
}

std::vector<Matrix4> Material::GetMatrices(PropertyId id) const {
    const ShaderValue* value = Has(id) ? _values.Find(id) : nullptr;
    return value ? value->Matrices : std::vector<Matrix4>{};
}

// Scale and offset share one vector: scale in X and Y, offset in Z and W. An unknown property
// needs One here, since the zero from Read would shrink the picture's coordinates to a point; for
// the offset zero is already neutral.
Vector2 Material::GetTextureScale(PropertyId id) const {
    const Vector4 both = Read(id.ScaleOffset());
    return Has(id.ScaleOffset()) ? Vector2{both.X, both.Y} : Vector2::One;
}
// Reads the whole vector first so that the offset survives: {1, 1, 0.5, 0} with scale (2, 3)
// becomes {2, 3, 0.5, 0}.
void Material::SetTextureScale(PropertyId id, Vector2 scale) {
    const Vector4 both = Read(id.ScaleOffset());
    SetVector(id.ScaleOffset(), {scale.X, scale.Y, both.Z, both.W});
}
Vector2 Material::GetTextureOffset(PropertyId id) const {
    const Vector4 both = Read(id.ScaleOffset());
    return {both.Z, both.W};
}
void Material::SetTextureOffset(PropertyId id, Vector2 offset) {
    const Vector4 both = Read(id.ScaleOffset());
    SetVector(id.ScaleOffset(), {both.X, both.Y, offset.X, offset.Y});
}

// Returning early when nothing changes keeps a keyword from entering the list twice and spares the
// search for the variant.
void Material::SetKeyword(std::string_view keyword, bool on) {
    const bool isOn = HasKeyword(keyword);
    if (on == isOn) return;
    on ? void(_keywords.emplace_back(keyword)) : void(std::erase(_keywords, keyword));
    FindVariant();
}

bool Material::HasKeyword(std::string_view keyword) const {
    return std::ranges::find(_keywords, keyword) != _keywords.end();
}

// Bit i stands for the shader's keyword i: with A, B and C known and A and C switched on, the
// variant is 1 | 4 = 5. Keywords the shader doesn't know add no bit but stay in the list, so they
// can count again after SetShader.
void Material::FindVariant() {
    _variant = 0;
    if (_shader) {
        const std::vector<std::string>& known = _shader->Keywords();
        for (size_t i = 0; i < known.size(); ++i) {
            if (HasKeyword(known[i])) _variant |= 1u << i;
        }
    }
}

void Material::Prepare() {
    if (_shader) _shader->Programs().Prepare(_variant);
}

void Material::SetPicture(PropertyId id, Ptr<Sprite> picture) {
    SetTexture(id, picture ? picture->Texture() : nullptr);
}

// The shader and keywords were filled in without their setters, so the variant has to be found
// here. A name the shader lacks is reported and skipped, and the remaining values are still taken
// over.
void Material::OnLoaded() {
    FindVariant();
    const auto take = [&](const auto& named, auto set) {
        for (const auto& [name, value] : named) {
            if (!Has(name)) {
                AssetStore::Current().TellFault(Key() + ": the shader has no value \"" + name + "\"");
                continue;
            }
            (this->*set)(PropertyId(name), value);
        }
    };
    take(_floats, &Material::SetFloat);
    take(_colors, &Material::SetColor);
    take(_vectors, &Material::SetVector);
    take(_textures, &Material::SetPicture);
}

// Make finds the variant before the keywords are copied, hence the second FindVariant. The named
// maps from the file stay behind, because their accepted values are already in the block.
Ptr<Material> Clone(const Material& material) {
    auto copy = Material::Make(material._shader);
    copy->SetName(std::string(material.Name()));
    copy->_values = material._values;
    copy->_keywords = material._keywords;
    copy->_ignoreDepth = material._ignoreDepth;
    copy->FindVariant();
    return copy;
}

}  // namespace engine
