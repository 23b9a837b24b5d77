#pragma once

#include "engine/objects/Object.h"

// What constructors of services and Construct methods of components may ask for:
//
//   T&                the service; an error if it isn't bound
//   Ref<T>            the same, for scene components that may die before the receiver
//   Optional<T>       like Ref<T>, empty if it isn't bound
//   All<T>            all bindings of T, in binding order
//   Named<T, "id">    the binding with that id
//   a value type      a copy
//   Container&        the container that injects
//   a struct derived from Dependencies    each member by its own type; for long parameter lists
//
// The types need no definition here, so installers include only what they bind.

namespace engine {

class Container;

namespace detail {
template <class T>
inline char contractMark = 0;
}

/// Stands for a type that need not be complete.
using ContractKey = const void*;
template <class T>
constexpr ContractKey KeyOfContract() {
    return &detail::contractMark<std::remove_cv_t<T>>;
}

namespace detail {

/// The type's name for messages, out of the compiler's own text: "... [T = game::ITimerService]".
template <class T>
constexpr std::string_view NameOfContract() {
    constexpr std::string_view text = __PRETTY_FUNCTION__;
    constexpr size_t begin = text.rfind("T = ") + 4;
    return text.substr(begin, text.size() - begin - 1);
}

struct ContractRequest {
    ContractKey Key;
    std::string_view Name;
    std::string_view Id = {};
};
template <class T>
constexpr ContractRequest RequestFor(std::string_view id = {}) {
    return {KeyOfContract<T>(), NameOfContract<T>(), id};
}

/// A bound object as the type that was asked for, and its life for those who refer to it.
struct Resolved {
    void* Target = nullptr;
    LifeRecord* Life = nullptr;
};
Resolved ResolveOrThrow(Container& container, const ContractRequest& request);
Resolved TryResolve(Container& container, const ContractRequest& request);
std::vector<Resolved> ResolveAll(Container& container, const ContractRequest& request);

template <size_t Size>
struct FixedText {
    constexpr FixedText(const char (&text)[Size]) { std::copy_n(text, Size, Characters); }
    char Characters[Size];
};

}  // namespace detail

template <class T>
class All {
public:
    explicit All(std::vector<T*> services) : _services(std::move(services)) {}

    class Iterator {
    public:
        explicit Iterator(T* const* place) : _place(place) {}
        T& operator*() const { return **_place; }
        Iterator& operator++() {
            ++_place;
            return *this;
        }
        friend bool operator==(Iterator, Iterator) = default;

    private:
        T* const* _place;
    };
    Iterator begin() const { return Iterator(_services.data()); }
    Iterator end() const { return Iterator(_services.data() + _services.size()); }
    size_t size() const { return _services.size(); }
    T& operator[](size_t index) const { return *_services[index]; }

private:
    std::vector<T*> _services;
};

template <class T, detail::FixedText Id>
class Named {
public:
    explicit Named(T& service) : _service(&service) {}
    T* operator->() const { return _service; }
    T& operator*() const { return *_service; }
    operator T&() const { return *_service; }

private:
    T* _service;
};

/// `struct HeroDependencies : Dependencies { ITimerService& Timers; Optional<IHaptics> Haptics; };`
struct Dependencies {};

namespace detail {

/// Fetches one parameter by its exact type.
template <class P>
struct Argument;

template <class T>
struct Argument<T&> {
    static T& Get(Container& container) { return *static_cast<T*>(ResolveOrThrow(container, RequestFor<T>()).Target); }
};
template <>
struct Argument<Container&> {
    static Container& Get(Container& container) { return container; }
};
template <class T>
struct Argument<Ref<T>> {
    static Ref<T> Get(Container& container) {
        const Resolved found = ResolveOrThrow(container, RequestFor<T>());
        return Ref<T>::FromParts(static_cast<T*>(found.Target), found.Life);
    }
};
template <class T>
struct Argument<Optional<T>> {
    static Optional<T> Get(Container& container) {
        const Resolved found = TryResolve(container, RequestFor<T>());
        return Optional<T>(Ref<T>::FromParts(static_cast<T*>(found.Target), found.Life));
    }
};
template <class T>
struct Argument<All<T>> {
    static All<T> Get(Container& container) {
        std::vector<T*> services;
        for (const Resolved& found : ResolveAll(container, RequestFor<T>()))
            services.push_back(static_cast<T*>(found.Target));
        return All<T>(std::move(services));
    }
};
template <class T, FixedText Id>
struct Argument<Named<T, Id>> {
    static Named<T, Id> Get(Container& container) {
        return Named<T, Id>(*static_cast<T*>(ResolveOrThrow(container, RequestFor<T>(Id.Characters)).Target));
    }
};

/// Converts to whatever a constructor's parameter asks for. Self keeps the copy constructor out of the game.
template <class Self>
class AnyArgument {
public:
    explicit AnyArgument(Container& container) : _container(&container) {}

    template <class T>
    // Asked by pointer, since a service may be known by its name only.
        requires(!std::is_same_v<std::remove_cv_t<T>, Self> && !std::is_convertible_v<T*, const Dependencies*>)
    operator T&() const {
        return Argument<T&>::Get(*_container);
    }
    template <class T>
    operator Ref<T>() const {
        return Argument<Ref<T>>::Get(*_container);
    }
    template <class T>
    operator Optional<T>() const {
        return Argument<Optional<T>>::Get(*_container);
    }
    template <class T>
    operator All<T>() const {
        return Argument<All<T>>::Get(*_container);
    }
    template <class T, FixedText Id>
    operator Named<T, Id>() const {
        return Argument<Named<T, Id>>::Get(*_container);
    }
    template <class T>
        requires std::is_convertible_v<T*, const Dependencies*>
    operator T() const {
        return Argument<T>::Get(*_container);
    }

private:
    Container* _container;
};

template <class T, size_t>
using AnyArgumentAt = AnyArgument<T>;

constexpr size_t MostParameters = 20;

template <class T, size_t... I>
constexpr bool TakesArguments(std::index_sequence<I...>) {
    if constexpr (std::is_base_of_v<Dependencies, T>) {
        // Fewer than T has members may do as well, so one more must be too many.
        return requires { T{Dependencies{}, std::declval<AnyArgumentAt<T, I>>()...}; } &&
               !requires { T{Dependencies{}, std::declval<AnyArgumentAt<T, I>>()..., std::declval<AnyArgument<T>>()}; };
    } else {
        return std::is_constructible_v<T, AnyArgumentAt<T, I>...>;
    }
}

/// How many parameters T's constructor has, or how many members a struct of dependencies.
template <class T, size_t Count = 0>
constexpr size_t CountParameters() {
    static_assert(Count <= MostParameters,
                  "No constructor of up to 20 injectable parameters: use a struct derived from Dependencies");
    if constexpr (Count > MostParameters || TakesArguments<T>(std::make_index_sequence<Count>())) {
        return Count;
    } else {
        return CountParameters<T, Count + 1>();
    }
}

template <class T, size_t... I>
decltype(auto) WithArguments(Container& container, auto&& use, std::index_sequence<I...>) {
    return use(AnyArgumentAt<T, I>(container)...);
}
template <class T>
decltype(auto) WithArguments(Container& container, auto&& use) {
    return WithArguments<T>(container, use, std::make_index_sequence<CountParameters<T>()>());
}

/// Everything that has no form of its own: a struct of dependencies, or a value that is copied.
template <class T>
struct Argument {
    static T Get(Container& container) {
        if constexpr (std::is_base_of_v<Dependencies, T>) {
            return WithArguments<T>(container, [](auto... arguments) { return T{Dependencies{}, arguments...}; });
        } else {
            return *static_cast<const T*>(ResolveOrThrow(container, RequestFor<T>()).Target);
        }
    }
};
template <class T>
struct Argument<const T&> : Argument<T&> {};

template <class T>
Ptr<T> CreateInjected(Container& container) {
    return WithArguments<T>(container, [](auto... arguments) { return New<T>(arguments...); });
}

template <class C, class R, class... Parameters>
void CallInjected(Container& container, C& target, R (C::*method)(Parameters...)) {
    // Braces fetch the parameters in the order written.
    std::tuple<Parameters...> arguments{Argument<Parameters>::Get(container)...};
    std::apply([&](auto&&... argument) { (target.*method)(static_cast<Parameters>(argument)...); }, arguments);
}

template <class Member>
struct OwnerOfMethod;
template <class R, class C, class... P>
struct OwnerOfMethod<R (C::*)(P...)> {
    using Type = C;
};

/// Every class of the hierarchy may have a Construct of its own; the base's runs first.
template <class T>
void InjectInto(Container& container, T& target) {
    if constexpr (requires { typename T::DescribedType; }) {
        if constexpr (!std::is_same_v<typename T::DescribedType, T>) {
            InjectInto<typename T::DescribedType>(container, target);
        } else if constexpr (std::is_base_of_v<typename T::DescribedBase, T>) {
            InjectInto<typename T::DescribedBase>(container, target);
        }
    }
    if constexpr (requires { &T::Construct; }) {
        using Owner = typename OwnerOfMethod<decltype(&T::Construct)>::Type;
        if constexpr (std::is_same_v<Owner, T>) CallInjected(container, target, &T::Construct);
    }
}

}  // namespace detail
}  // namespace engine
