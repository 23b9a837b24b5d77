#pragma once

#include "engine/container/Injection.h"
#include "engine/objects/Component.h"

namespace engine {

class TypeDescription;

/// What the engine knows of a component class: one constant per class, made by whoever creates the first component of
/// it.
struct ComponentType {
    Hook Hooks;
    Ptr<Component> (*Create)();
    void (*Inject)(Container& container, Component& component);  // null when there is no Construct
    const TypeDescription* (*Fields)();                          // null when nothing is described
    void* (*Record)(Component& component);                       // what the offsets of the fields count from
};

namespace detail {

/// A hook that nobody overrides has the type of the base class's member.
template <class T>
constexpr Hook HooksOf() {
    Hook hooks = Hook::None;
    const auto add = [&]<class Member>(Member, Hook hook) {
        if constexpr (!std::is_same_v<Member, void (Component::*)()> &&
                      !std::is_same_v<Member, void (Component::*)(bool)> &&
                      !std::is_same_v<Member, void (Component::*)(Collider&)>) {
            hooks = hooks | hook;
        }
    };
    add(&T::OnStart, Hook::Start);
    add(&T::OnFixedStep, Hook::FixedStep);
    add(&T::OnUpdate, Hook::Update);
    add(&T::OnLateUpdate, Hook::LateUpdate);
    add(&T::OnTriggerEnter, Hook::Trigger);
    add(&T::OnTriggerExit, Hook::Trigger);
    add(&T::OnBecameVisible, Hook::Visibility);
    add(&T::OnBecameInvisible, Hook::Visibility);
    add(&T::OnFocus, Hook::Focus);
    add(&T::OnPause, Hook::Focus);
    add(&T::OnRectChanged, Hook::RectChanged);
    return hooks;
}

template <class T>
constexpr bool NeedsInjection = requires { &T::Construct; };

template <class T>
constexpr ComponentType MakeComponentType() {
    ComponentType type{
        .Hooks = HooksOf<T>(), .Create = nullptr, .Inject = nullptr, .Fields = nullptr, .Record = nullptr};
    if constexpr (std::is_default_constructible_v<T>) {
        type.Create = []() -> Ptr<Component> { return New<T>(); };
    }
    if constexpr (NeedsInjection<T>) {
        type.Inject = [](Container& container, Component& component) {
            InjectInto(container, static_cast<T&>(component));
        };
    }
    if constexpr (requires { T::Describe(); }) {
        type.Fields = [] { return &T::Describe(); };
        type.Record = [](Component& component) -> void* {
            return static_cast<typename T::DescribedType*>(static_cast<T*>(&component));
        };
    }
    return type;
}

}  // namespace detail

template <class T>
inline constexpr ComponentType componentTypeOf = detail::MakeComponentType<T>();

template <class T>
const ComponentType& Component::FactsFor() {
    return componentTypeOf<T>;
}

}  // namespace engine
