#pragma once

#include "engine/data/Enum.h"
#include "engine/drawing/PropertyId.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Object.h"

namespace engine {

class Texture;

enum class PropertyKind : uint8_t { None, Float, Int, Color, Vector, Texture, Matrices };
REFLECT_ENUM(PropertyKind, None, Float, Int, Color, Vector, Texture, Matrices)

struct ShaderValue {
    PropertyKind Kind = PropertyKind::None;
    Vector4 Numbers;  // colours as red, green, blue, opacity
    Ptr<::engine::Texture> Picture;
    std::vector<Matrix4> Matrices;
};

/// Shader values by name. On a renderer they outweigh those of its material, so that one object can flash or fade
/// without a material of its own.
class PropertyBlock {
public:
    void SetFloat(PropertyId id, float value) { Number(id, PropertyKind::Float) = {value, 0, 0, 0}; }
    void SetInt(PropertyId id, int value) { Number(id, PropertyKind::Int) = {static_cast<float>(value), 0, 0, 0}; }
    void SetColor(PropertyId id, Color value) {
        Number(id, PropertyKind::Color) = {value.R, value.G, value.B, value.A};
    }
    void SetVector(PropertyId id, Vector4 value) { Number(id, PropertyKind::Vector) = value; }
    void SetTexture(PropertyId id, Ptr<Texture> value) { Entry(id, PropertyKind::Texture).Picture = std::move(value); }
    void SetMatrices(PropertyId id, std::vector<Matrix4> value) {
        Entry(id, PropertyKind::Matrices).Matrices = std::move(value);
    }
    void Remove(PropertyId id);
    void Clear() { _entries.clear(); }

    bool IsEmpty() const { return _entries.empty(); }
    /// Null when absent.
    const ShaderValue* Find(PropertyId id) const;

    template <class Visitor>
    void ForEach(Visitor&& visit) const {
        for (const Item& item : _entries) visit(item.Id, item.Value);
    }

private:
    struct Item {
        PropertyId Id;
        ShaderValue Value;
    };
    ShaderValue& Entry(PropertyId id, PropertyKind kind);
    Vector4& Number(PropertyId id, PropertyKind kind) { return Entry(id, kind).Numbers; }

    std::vector<Item> _entries;  // few: looked through from the start
};

}  // namespace engine
