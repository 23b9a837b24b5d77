#pragma once

namespace engine {

/// A name in animations: of a parameter, a state, a node, a clip. Hashed once, for literals by the compiler, so that it
/// costs nothing to pass one in every frame.
///
///     constexpr AnimatorId Velocity("Velocity");
class AnimatorId {
public:
    constexpr AnimatorId() = default;
    template <size_t Size>
    consteval AnimatorId(const char (&name)[Size]) : _hash(Hash({name, Size - 1})), _name(name, Size - 1) {}
    AnimatorId(const std::string& name) : AnimatorId(std::string_view(name)) {}
    AnimatorId(std::string_view name);

    /// Stays readable for the whole run.
    constexpr std::string_view Name() const { return _name; }
    constexpr bool IsEmpty() const { return _name.empty(); }

    friend constexpr bool operator==(const AnimatorId& a, const AnimatorId& b) { return a._hash == b._hash; }

private:
    static constexpr uint64_t Hash(std::string_view name) {
        uint64_t hash = 14695981039346656037u;
        for (const char c : name) hash = (hash ^ static_cast<uint8_t>(c)) * 1099511628211u;
        return hash;
    }

    uint64_t _hash = Hash({});
    std::string_view _name;
};

}  // namespace engine
