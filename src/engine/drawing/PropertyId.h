#pragma once

namespace engine {

/// The name of a shader value, looked up once and compared as a number from then on: keep the ones used every frame.
class PropertyId {
public:
    PropertyId() = default;
    PropertyId(std::string_view name);
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
    PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}

    const std::string& Name() const;
    uint32_t Number() const { return _number; }
    /// Of a texture: the vector with its scale and offset, "_MainTex_ST" for "_MainTex".
    PropertyId ScaleOffset() const;

    friend constexpr bool operator==(PropertyId a, PropertyId b) = default;

private:
    uint32_t _number = 0;
};

}  // namespace engine
