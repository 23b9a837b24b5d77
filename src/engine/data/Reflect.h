#pragma once

#include "engine/data/ForEach.h"
#include "engine/data/ValueType.h"

// One table of a type's fields, walked by ordinary code for all purposes: saves, content files, copies of templates,
// remote data, the debug panel.
//
//   struct ToolRecord : RootRecord {
//       int Level = 0;
//       std::string Type;
//       REFLECT_DERIVED(ToolRecord, RootRecord, AS(Level, "_level"), Type)
//   };
//
// Fields that aren't named are run-time state: not stored, not copied, not shown. _order is stored as "Order", AS gives
// any other name that differs from the C++ one. A described type has a default constructor, which holds the defaults.
//
// Classes whose fields refer to types that the header only declares say DECLARE_REFLECTION(Type, Base) in the class and
// DEFINE_REFLECTION(Type, Base, fields...) in their .cpp file. Without a described base: DECLARE_REFLECTION(Type) and
// DEFINE_REFLECTION(Type, NoBase, fields...).

namespace engine {

struct Field {
    std::string_view Name;
    uint32_t Offset;
    const ValueType* Type;
};

class TypeDescription {
public:
    /// Base is null for none. Loaded calls the type's OnLoaded, if it has one.
    TypeDescription(std::string_view name, const TypeDescription* base, size_t baseOffset,
                    std::span<const Field> ownFields, size_t ownMembers, void (*loaded)(void* record));

    std::string_view Name;
    const TypeDescription* Base;  // null for none
    /// The base's first: the order in files.
    std::vector<Field> Fields;
    /// Members that it doesn't name, the base's aside. Known only of plain structs, else 0.
    size_t Unnamed;
    /// To be called after the fields of a record were read from a content file.
    void (*Loaded)(void* record);

    const Field* Find(std::string_view name) const;

    /// Calls with each field and the address of its value.
    template <class Record, class Visitor>
    void ForEachField(Record* record, Visitor&& visit) const {
        using Bytes = std::conditional_t<std::is_const_v<Record>, const std::byte, std::byte>;
        for (const Field& field : Fields) visit(field, reinterpret_cast<Bytes*>(record) + field.Offset);
    }
};

struct NoBase {};

namespace detail {

template <class Default, class Given = Default>
using GivenOr = Given;

/// What a member is called in files, unless AS tells: "Order" for _order.
template <size_t Size>
struct MemberName {
    consteval MemberName(const char (&member)[Size]) {
        const bool isPrivate = member[0] == '_';
        std::copy(member + isPrivate, member + Size, Text);
        if (isPrivate && Text[0] >= 'a' && Text[0] <= 'z') Text[0] += 'A' - 'a';
    }
    char Text[Size] = {};
};
template <MemberName Member>
inline constexpr std::string_view StoredName = Member.Text;

/// The description of a base class; a base that isn't described has no fields to tell.
template <class Base>
const TypeDescription* DescriptionOfBase() {
    if constexpr (requires { Base::Describe(); }) {
        return &Base::Describe();
    } else {
        return nullptr;
    }
}

/// Where the described part of the base begins, which may be a base of its own.
template <class Type, class Base>
size_t OffsetOfBase() {
    if constexpr (requires { typename Base::DescribedType; }) {
        alignas(Type) static std::byte place[sizeof(Type)];
        Type* type = reinterpret_cast<Type*>(place);
        return static_cast<size_t>(reinterpret_cast<std::byte*>(static_cast<Base::DescribedType*>(type)) - place);
    } else {
        return 0;
    }
}

struct AnyMember {
    template <class T>
    operator T() const {
        std::unreachable();  // only ever asked whether it would fit
    }
};
/// Members of its own, without the base's. 0 for all that isn't a plain struct.
template <class Record, class... Found>
consteval size_t CountMembers() {
    if constexpr (!std::is_aggregate_v<Record>) {
        return 0;
    } else if constexpr (std::is_same_v<typename Record::DescribedBase, NoBase>) {
        if constexpr (requires { Record{Found{}..., AnyMember{}}; }) return CountMembers<Record, Found..., AnyMember>();
        return sizeof...(Found);
    } else {
        if constexpr (requires { Record{typename Record::DescribedBase{}, Found{}..., AnyMember{}}; }) {
            return CountMembers<Record, Found..., AnyMember>();
        }
        return sizeof...(Found);
    }
}

}  // namespace detail
}  // namespace engine

#define AS(member, name) (member, name)

#define REFLECT(Type, ...) REFLECT_DERIVED(Type, ::engine::NoBase __VA_OPT__(, ) __VA_ARGS__)
#define REFLECT_DERIVED(Type, BaseType, ...)                               \
public:                                                                    \
    using DescribedType = Type;                                            \
    using DescribedBase = BaseType;                                        \
    static const ::engine::TypeDescription& Describe() {                   \
        ENGINE_DESCRIPTION_BODY(Type, BaseType __VA_OPT__(, ) __VA_ARGS__) \
    }

#define DECLARE_REFLECTION(Type, ...)                                                             \
public:                                                                                           \
    using DescribedType = Type;                                                                   \
    using DescribedBase = ::engine::detail::GivenOr<::engine::NoBase __VA_OPT__(, ) __VA_ARGS__>; \
    static const ::engine::TypeDescription& Describe();
#define DEFINE_REFLECTION(Type, BaseType, ...)                                                           \
    const ::engine::TypeDescription& Type::Describe() {                                                  \
        static_assert(std::is_same_v<DescribedBase, BaseType>, "DECLARE_REFLECTION names the base too"); \
        ENGINE_DESCRIPTION_BODY(Type, BaseType __VA_OPT__(, ) __VA_ARGS__)                               \
    }

// The description is never destroyed: whoever runs last at the end of the program may still ask for it.
#define ENGINE_DESCRIPTION_BODY(Type, BaseType, ...)                                                                  \
    using Self = Type;                                                                                                \
    static const ::engine::TypeDescription& description = *[] {                                                       \
        _Pragma("clang diagnostic push") _Pragma("clang diagnostic ignored \"-Winvalid-offsetof\"")                   \
            const std::array<::engine::Field, 0 __VA_OPT__(+ENGINE_FOR_EACH(ENGINE_COUNT_ONE, __VA_ARGS__))>          \
                fields{__VA_OPT__({ENGINE_FOR_EACH(ENGINE_FIELD, __VA_ARGS__)})};                                     \
        _Pragma("clang diagnostic pop") return new ::engine::TypeDescription(                                         \
            #Type, ::engine::detail::DescriptionOfBase<BaseType>(), ::engine::detail::OffsetOfBase<Self, BaseType>(), \
            fields, ::engine::detail::CountMembers<Self>(), [](void* record) {                                        \
                [](auto& self) {                                                                                      \
                    if constexpr (requires { self.OnLoaded(); }) self.OnLoaded();                                     \
                }(*static_cast<Self*>(record));                                                                       \
            });                                                                                                       \
    }();                                                                                                              \
    return description;

#define ENGINE_COUNT_ONE(item) +1
#define ENGINE_FIELD(item) ENGINE_PICK(ENGINE_IS_PAIR(item), ENGINE_NAMED_FIELD, ENGINE_PLAIN_FIELD)(item)
#define ENGINE_PLAIN_FIELD(member) ENGINE_FIELD_ENTRY(member, ::engine::detail::StoredName<#member>)
#define ENGINE_NAMED_FIELD(pair) ENGINE_FIELD_ENTRY pair
#define ENGINE_FIELD_ENTRY(member, name) \
    ::engine::Field{name, offsetof(Self, member), &::engine::ValueTypeOf<decltype(Self::member)>()},

// ENGINE_PICK(1, a, b) is a, ENGINE_PICK(0, a, b) is b; ENGINE_IS_PAIR tells "(x, y)" from "x".
#define ENGINE_PICK(flag, a, b) ENGINE_PICK_EXPANDED(flag, a, b)
#define ENGINE_PICK_EXPANDED(flag, a, b) ENGINE_PICK_##flag(a, b)
#define ENGINE_PICK_1(a, b) a
#define ENGINE_PICK_0(a, b) b
#define ENGINE_IS_PAIR(item) ENGINE_SECOND(ENGINE_PAIR_PROBE item, 0, 0)
#define ENGINE_PAIR_PROBE(...) 0, 1
#define ENGINE_SECOND(...) ENGINE_SECOND_EXPANDED(__VA_ARGS__)
#define ENGINE_SECOND_EXPANDED(a, b, ...) b
