#pragma once

#include "engine/data/Reflect.h"
#include "engine/objects/Object.h"

#include <typeindex>

// Makes classes known to data by name. All of these stand in .cpp files, in the class's namespace:
//
//   REGISTER_TYPE(GemPay);                             can stand in "type"; a name registered twice ends the start
//   CALLABLE(InventoryActivator, Activate, GiveItem);  operations for event lists, clips, markers, debug buttons
//   PROPERTY(PauseOptions, TimeScale, SetTimeScale);   a getter with its setter, or a getter alone
//
// Operations take no argument or one constant. Operations and properties hold for derived classes too, registered or
// not; classes and interfaces that aren't Objects may have them.

namespace engine {

struct ComponentType;

using TypeKey = std::type_index;

struct RegisteredType {
    std::string_view Name;
    const std::type_info* Type;
    /// Null for abstract classes and those without a default constructor.
    Ptr<Object> (*Make)();
    /// Null when nothing of the class is described.
    const TypeDescription* (*Fields)();
    /// What the offsets of its fields count from.
    void* (*Record)(Object& object);
    /// What the family of a type adds about each member: whatever `T::FactsFor<T>()` answers; null without it.
    const ComponentType* (*Facts)();
};

struct Operation {
    std::string_view Name;
    const ValueType* Argument;  // null for none
    void (*Call)(Object& target, const void* argument);
};

struct Property {
    std::string_view Name;
    const ValueType* Type;
    void (*Get)(Object& target, void* value);
    void (*Set)(Object& target, const void* value);  // null when read-only
};

class TypeRegistry {
public:
    /// Null when there is none.
    static const RegisteredType* Find(std::string_view name);
    static const RegisteredType* Find(const std::type_info& type);
    /// Both are the same class, or `type` has `base` among its bases.
    static bool IsDerived(const std::type_info& type, const std::type_info& base);

    /// The most derived class that has it decides. Null when none has.
    static const Operation* FindOperation(const Object& target, std::string_view name);
    static const Property* FindProperty(const Object& target, std::string_view name);
    static const Property* FindProperty(const RegisteredType& type, std::string_view name);
    /// Those of the bases first, then in the order written.
    static const std::vector<const Operation*>& OperationsOf(const Object& target);
    static const std::vector<const Property*>& PropertiesOf(const Object& target);
};

/// The run-time type as text: the registered name, else that of the class.
std::string_view TypeName(const Object& object);
/// The run-time type as a key of maps.
inline TypeKey KeyOf(const Object& object) { return typeid(object); }

namespace detail {

struct TypeRegistration {
    explicit TypeRegistration(RegisteredType type);
};
struct MemberRegistration {
    MemberRegistration(const std::type_info& type, std::vector<Operation> operations);
    MemberRegistration(const std::type_info& type, Property property);
};

template <class T>
RegisteredType MakeRegisteredType(std::string_view name) {
    static_assert(std::is_base_of_v<Object, T>, "Only Objects are made by name");
    RegisteredType type{
        .Name = name, .Type = &typeid(T), .Make = nullptr, .Fields = nullptr, .Record = nullptr, .Facts = nullptr};
    if constexpr (std::is_default_constructible_v<T>) {
        type.Make = []() -> Ptr<Object> { return New<T>(); };
    }
    if constexpr (requires { typename T::DescribedType; }) {
        type.Fields = [] { return &T::Describe(); };
        type.Record = [](Object& object) -> void* { return static_cast<T::DescribedType*>(static_cast<T*>(&object)); };
    }
    if constexpr (requires { T::template FactsFor<T>(); }) {
        type.Facts = []() -> const ComponentType* { return &T::template FactsFor<T>(); };
    }
    return type;
}

template <class T>
T& TargetAs(Object& target) {
    if constexpr (std::is_base_of_v<Object, T>) {
        return static_cast<T&>(target);
    } else {
        return dynamic_cast<T&>(target);
    }
}

/// How an argument or result is kept: texts always as std::string.
template <class T>
struct KeptAs {
    using Type = std::remove_cvref_t<T>;
};
template <class T>
    requires std::is_same_v<std::remove_cvref_t<T>, std::string_view>
struct KeptAs<T> {
    using Type = std::string;
};

template <class Result>
void DropResult(Result&& result) {
    if constexpr (requires { result.Forget(); }) result.Forget();  // a task: what escapes from it is logged
}

template <class Self, auto Member, class R, class... Args>
Operation MakeOperation(std::string_view name) {
    static_assert(sizeof...(Args) <= 1, "Data can give an operation one constant at most");
    Operation operation{.Name = name, .Argument = nullptr, .Call = nullptr};
    if constexpr (sizeof...(Args) == 1) {
        using Argument = KeptAs<std::tuple_element_t<0, std::tuple<Args...>>>::Type;
        operation.Argument = &ValueTypeOf<Argument>();
        operation.Call = [](Object& target, const void* argument) {
            const Argument& value = *static_cast<const Argument*>(argument);
            if constexpr (std::is_void_v<R>) {
                (TargetAs<Self>(target).*Member)(value);
            } else {
                DropResult((TargetAs<Self>(target).*Member)(value));
            }
        };
    } else {
        operation.Call = [](Object& target, const void*) {
            if constexpr (std::is_void_v<R>) {
                (TargetAs<Self>(target).*Member)();
            } else {
                DropResult((TargetAs<Self>(target).*Member)());
            }
        };
    }
    return operation;
}

template <class Self, auto Member, class Class, class R, class... Args>
Operation OperationOf(std::string_view name, R (Class::*)(Args...)) {
    return MakeOperation<Self, Member, R, Args...>(name);
}
template <class Self, auto Member, class Class, class R, class... Args>
Operation OperationOf(std::string_view name, R (Class::*)(Args...) const) {
    return MakeOperation<Self, Member, R, Args...>(name);
}

/// Get and Set are lambdas without captures.
template <class Self, class Get, class Set = std::nullptr_t>
Property MakeProperty(std::string_view name, Get, Set = nullptr) {
    using Value = KeptAs<std::invoke_result_t<Get, Self&>>::Type;
    Property property{.Name = name, .Type = &ValueTypeOf<Value>(), .Get = nullptr, .Set = nullptr};
    property.Get = [](Object& target, void* value) { *static_cast<Value*>(value) = Get()(TargetAs<Self>(target)); };
    if constexpr (!std::is_null_pointer_v<Set>) {
        property.Set = [](Object& target, const void* value) {
            Set()(TargetAs<Self>(target), *static_cast<const Value*>(value));
        };
    }
    return property;
}

}  // namespace detail
}  // namespace engine

#define REGISTER_TYPE(Class)                                                             \
    [[maybe_unused]] static const ::engine::detail::TypeRegistration ENGINE_UNIQUE_NAME( \
        ::engine::detail::MakeRegisteredType<Class>(#Class))

#define CALLABLE(Class, ...)                                                                                  \
    [[maybe_unused]] static const ::engine::detail::MemberRegistration ENGINE_UNIQUE_NAME(typeid(Class), [] { \
        using Self = Class;                                                                                   \
        return std::vector<::engine::Operation>{ENGINE_FOR_EACH(ENGINE_OPERATION_ENTRY, __VA_ARGS__)};        \
    }())
#define ENGINE_OPERATION_ENTRY(member) ::engine::detail::OperationOf<Self, &Self::member>(#member, &Self::member),

#define PROPERTY(Class, Getter, ...)                                                       \
    [[maybe_unused]] static const ::engine::detail::MemberRegistration ENGINE_UNIQUE_NAME( \
        typeid(Class), ::engine::detail::MakeProperty<Class>(#Getter, [](Class& target) {  \
            return target.Getter();                                                        \
        } __VA_OPT__(, ENGINE_SETTER(Class, __VA_ARGS__))))
#define ENGINE_SETTER(Class, Setter) [](Class& target, const auto& value) { target.Setter(value); }

#define ENGINE_UNIQUE_NAME ENGINE_JOIN(registration, __COUNTER__)
#define ENGINE_JOIN(a, b) ENGINE_JOIN_EXPANDED(a, b)
#define ENGINE_JOIN_EXPANDED(a, b) a##b
