#pragma once

#include "engine/data/CustomValue.h"
#include "engine/data/Enum.h"
#include "engine/objects/Object.h"

#include <new>

namespace engine {

class AnyValue;
class TypeDescription;

enum class ValueKind : uint8_t {
    Bool,
    Integer,    // Size and IsSigned tell which
    Float,      // Size tells which
    Text,       // std::string
    Enum,       // Size, Enumeration
    Record,     // Fields
    List,       // std::vector: Element, List
    Optional,   // std::optional: Element, Optional
    Map,        // OrderedMap<std::string, T>: Element, Map
    Reference,  // Ref<T>: Reference; Optional<T>, which has MayBeUnset
    Owned,      // Ptr<T>, an asset or a record of several kinds: Reference
    Custom,     // a small value type that reads and writes itself: Custom
    Any         // AnyValue: a value with a type of its own
};

struct ListOperations {
    size_t (*Size)(const void* list);
    void* (*At)(void* list, size_t index);
    void (*Resize)(void* list, size_t size);
};

struct OptionalOperations {
    /// Null when empty.
    void* (*Get)(void* optional);
    void* (*Emplace)(void* optional);
    void (*Reset)(void* optional);
};

struct MapOperations {
    size_t (*Size)(const void* map);
    std::string_view (*KeyAt)(const void* map, size_t index);
    void* (*ValueAt)(void* map, size_t index);
    /// Makes the entry when it is new.
    void* (*Entry)(void* map, std::string_view key);
    void (*Clear)(void* map);
};

struct ReferenceOperations {
    /// None when unset or dead.
    Object* (*Get)(const void* reference);
    /// False, and nothing changes, if the object isn't of the reference's type. Null empties it.
    bool (*Set)(void* reference, Object* target);
    /// What is referred to; NameOfType gives it as text.
    const std::type_info& (*TargetType)();
};

class JsonReader;
class JsonValue;
class JsonWriter;

/// For value types that stand in files in a form of their own, such as vectors, colours and curves. The type
/// specialises CustomValue in its own header. Described records may do so too.
struct CustomOperations {
    std::string_view Name;
    /// Empty when read, else what is wrong with the value, which then keeps what it was. The reader is for values that
    /// hold others.
    std::string (*Read)(void* value, const JsonValue& json, JsonReader& reader);
    void (*Write)(const void* value, JsonWriter& json);
};

/// How a value of some C++ type is handled by code that doesn't know the type.
struct ValueType {
    ValueKind Kind;
    uint32_t Size;
    bool IsSigned = false;
    bool MayBeUnset = false;
    const EnumDescription* (*Enumeration)() = nullptr;
    const TypeDescription& (*Fields)() = nullptr;
    const ValueType* (*Element)() = nullptr;
    const ListOperations* List = nullptr;
    const OptionalOperations* Optional = nullptr;
    const MapOperations* Map = nullptr;
    const ReferenceOperations* Reference = nullptr;
    const CustomOperations* Custom = nullptr;
    /// In raw memory of Size bytes, aligned as operator new does it.
    void (*Construct)(void* place) = nullptr;
    void (*Destroy)(void* value) = nullptr;
    /// By value; records of several kinds are shared by it, copies of templates make their own.
    void (*Copy)(void* to, const void* from) = nullptr;
};

template <>
struct CustomValue<std::vector<bool>> {
    static const CustomOperations Operations;
};

template <class T>
const ValueType& ValueTypeOf();

/// The C++ name without its namespaces.
std::string NameOfType(const std::type_info& type);

namespace detail {

template <class T>
struct ElementOf {
    static constexpr bool IsList = false, IsOptional = false, IsMap = false, IsRef = false, IsPtr = false;
};
template <class T>
struct ElementOf<std::vector<T>> : ElementOf<void> {
    static constexpr bool IsList = true;
    using Type = T;
};
/// Packs its elements into bits, which have no address of their own, so it reads and writes itself.
template <>
struct ElementOf<std::vector<bool>> : ElementOf<void> {};
template <class T>
struct ElementOf<std::optional<T>> : ElementOf<void> {
    static constexpr bool IsOptional = true;
    using Type = T;
};
template <class T>
struct ElementOf<Ref<T>> : ElementOf<void> {
    static constexpr bool IsRef = true;
    using Type = T;
};
template <class T>
struct ElementOf<Optional<T>> : ElementOf<Ref<T>> {
    static constexpr bool MayBeUnset = true;
};
template <class T>
struct ElementOf<Ptr<T>> : ElementOf<void> {
    static constexpr bool IsPtr = true;
    using Type = T;
};

template <class Vector>
inline constexpr ListOperations listOperations{
    [](const void* list) { return static_cast<const Vector*>(list)->size(); },
    [](void* list, size_t index) -> void* { return &(*static_cast<Vector*>(list))[index]; },
    [](void* list, size_t size) { static_cast<Vector*>(list)->resize(size); }};

template <class Optional>
inline constexpr OptionalOperations optionalOperations{
    [](void* optional) -> void* {
        auto& value = *static_cast<Optional*>(optional);
        return value ? &*value : nullptr;
    },
    [](void* optional) -> void* { return &static_cast<Optional*>(optional)->emplace(); },
    [](void* optional) { static_cast<Optional*>(optional)->reset(); }};

template <class Map>
inline constexpr MapOperations mapOperations{
    [](const void* map) { return static_cast<const Map*>(map)->size(); },
    [](const void* map, size_t index) -> std::string_view {
        return (static_cast<const Map*>(map)->begin() + index)->first;
    },
    [](void* map, size_t index) -> void* { return &(static_cast<Map*>(map)->begin() + index)->second; },
    [](void* map, std::string_view key) -> void* { return &(*static_cast<Map*>(map))[std::string(key)]; },
    [](void* map) { static_cast<Map*>(map)->clear(); }};

/// Reference is a Ref or a Ptr.
template <class Reference>
inline constexpr ReferenceOperations referenceOperations{
    [](const void* reference) -> Object* {
        const auto* target = static_cast<const Reference*>(reference)->Get();
        return target ? LifeOfTarget(target)->Target : nullptr;
    },
    [](void* reference, Object* target) {
        if (!target) {
            *static_cast<Reference*>(reference) = nullptr;
            return true;
        }
        auto* typed = dynamic_cast<typename Reference::Target*>(target);
        if (typed) *static_cast<Reference*>(reference) = Reference(*typed);
        return typed != nullptr;
    },
    []() -> const std::type_info& { return typeid(typename Reference::Target); }};

template <class T>
constexpr ValueType MakeValueType() {
    using Parts = ElementOf<T>;
    ValueType type{.Kind = ValueKind::Custom, .Size = sizeof(T)};
    if constexpr (std::is_default_constructible_v<T>) {
        type.Construct = [](void* place) { new (place) T(); };
        type.Destroy = [](void* value) { static_cast<T*>(value)->~T(); };
    }
    if constexpr (std::is_copy_assignable_v<T>) {
        type.Copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }
    if constexpr (std::is_same_v<T, bool>) {
        type.Kind = ValueKind::Bool;
    } else if constexpr (std::is_integral_v<T>) {
        type.Kind = ValueKind::Integer;
        type.IsSigned = std::is_signed_v<T>;
    } else if constexpr (std::is_floating_point_v<T>) {
        type.Kind = ValueKind::Float;
    } else if constexpr (std::is_same_v<T, std::string>) {
        type.Kind = ValueKind::Text;
    } else if constexpr (std::is_enum_v<T>) {
        static_assert(DescribedEnum<T>, "An enumeration in a described field needs REFLECT_ENUM");
        type.Kind = ValueKind::Enum;
        type.IsSigned = std::is_signed_v<std::underlying_type_t<T>>;
        type.Enumeration = [] { return &DescribeEnum(T{}); };
    } else if constexpr (Parts::IsList) {
        type.Kind = ValueKind::List;
        type.Element = [] { return &ValueTypeOf<typename Parts::Type>(); };
        type.List = &listOperations<T>;
    } else if constexpr (Parts::IsOptional) {
        type.Kind = ValueKind::Optional;
        type.Element = [] { return &ValueTypeOf<typename Parts::Type>(); };
        type.Optional = &optionalOperations<T>;
    } else if constexpr (Parts::IsRef || Parts::IsPtr) {
        static_assert(requires { sizeof(typename T::Target); }, "What a described field refers to needs its header");
        type.Kind = Parts::IsRef ? ValueKind::Reference : ValueKind::Owned;
        type.Reference = &referenceOperations<T>;
        type.MayBeUnset = requires { Parts::MayBeUnset; };
    } else if constexpr (requires { typename T::KeptInOrderByText; }) {
        type.Kind = ValueKind::Map;
        type.Element = [] { return &ValueTypeOf<typename T::mapped_type>(); };
        type.Map = &mapOperations<T>;
    } else if constexpr (std::is_same_v<T, AnyValue>) {
        type.Kind = ValueKind::Any;
    } else if constexpr (requires { T::Describe(); }) {
        type.Kind = ValueKind::Record;
        type.Fields = &T::Describe;
        if constexpr (requires { CustomValue<T>::Operations; }) type.Custom = &CustomValue<T>::Operations;
    } else {
        type.Custom = &CustomValue<T>::Operations;
    }
    return type;
}

}  // namespace detail

template <class T>
const ValueType& ValueTypeOf() {
    static constexpr ValueType type = detail::MakeValueType<T>();
    return type;
}

}  // namespace engine
