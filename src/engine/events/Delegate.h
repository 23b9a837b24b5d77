#pragma once

#include "engine/objects/Object.h"

namespace engine {

namespace detail {

/// What a bound lambda captured. Shared by the copies of its delegate, which are equal because of that.
struct Closure {
    virtual ~Closure() = default;
    uint32_t References = 0;
};

template <class Function>
struct ClosureOf final : Closure {
    explicit ClosureOf(Function function) : Call(std::move(function)) {}
    Function Call;
};

/// The part of a delegate that doesn't depend on its signature, so that lists of handlers are ordinary code.
class AnyDelegate {
public:
    AnyDelegate() = default;
    AnyDelegate(LifeRecord* life, void* target, void (*thunk)(), Closure* closure)
        : _life(life), _target(target), _thunk(thunk), _closure(closure) {
        AddReferences();
    }
    AnyDelegate(const AnyDelegate& other)
        : _life(other._life), _target(other._target), _thunk(other._thunk), _closure(other._closure) {
        AddReferences();
    }
    AnyDelegate(AnyDelegate&& other) noexcept
        : _life(std::exchange(other._life, nullptr)),
          _target(std::exchange(other._target, nullptr)),
          _thunk(std::exchange(other._thunk, nullptr)),
          _closure(std::exchange(other._closure, nullptr)) {}
    ~AnyDelegate() {
        DropReference(_life);
        if (_closure && --_closure->References == 0) delete _closure;
    }
    AnyDelegate& operator=(AnyDelegate other) noexcept {
        std::swap(_life, other._life);
        std::swap(_target, other._target);
        std::swap(_thunk, other._thunk);
        std::swap(_closure, other._closure);
        return *this;
    }

    /// Bound to something, alive or not.
    explicit operator bool() const { return _thunk != nullptr; }
    /// A call would reach somebody.
    bool IsAlive() const { return _thunk && (!_life || _life->IsAlive); }
    /// None for static functions and dead owners.
    Ref<Object> Owner() const { return _life && _life->IsAlive ? Ref<Object>(_life->Target) : Ref<Object>(); }

    friend bool operator==(const AnyDelegate& a, const AnyDelegate& b) {
        return a._target == b._target && a._thunk == b._thunk && a._life == b._life;
    }

protected:
    void AddReferences() {
        AddReference(_life);
        if (_closure) ++_closure->References;
    }

    LifeRecord* _life = nullptr;
    void* _target = nullptr;
    void (*_thunk)() = nullptr;
    Closure* _closure = nullptr;
};

/// Calls with the arguments, or without any when the function takes none.
template <class R, class Function, class... Args>
R CallWithAllOrNone(Function&& function, Args&&... args) {
    if constexpr (std::is_invocable_v<Function, Args...>) {
        if constexpr (std::is_void_v<R>) {
            std::forward<Function>(function)(std::forward<Args>(args)...);
        } else {
            return std::forward<Function>(function)(std::forward<Args>(args)...);
        }
    } else {
        static_assert(std::is_invocable_v<Function>, "The handler must take the event's arguments, or none");
        if constexpr (std::is_void_v<R>) {
            std::forward<Function>(function)();
        } else {
            return std::forward<Function>(function)();
        }
    }
}

}  // namespace detail

/// A call to somebody who may be gone by then: it does nothing when empty or when its owner is dead, and keeps the
/// owner's memory while it runs. Made by Bind. Two are equal when object and function are equal, so that a handler is
/// removed with a fresh Bind of the same two.
template <class Signature>
class Delegate;

template <class R, class... Args>
class Delegate<R(Args...)> : public detail::AnyDelegate {
public:
    using Thunk = R (*)(void* target, Args... args);

    Delegate() = default;
    Delegate(std::nullptr_t) {}
    Delegate(detail::LifeRecord* life, void* target, Thunk thunk, detail::Closure* closure = nullptr)
        : AnyDelegate(life, target, reinterpret_cast<void (*)()>(thunk), closure) {}

    R operator()(Args... args) const {
        if (!IsAlive()) return R();
        if (_closure) {
            // The call may replace this very delegate, and what it captured must outlast it.
            const Delegate self(*this);
            return self.CallListed(std::forward<Args>(args)...);
        }
        return CallListed(std::forward<Args>(args)...);
    }

    /// For lists, which test for life themselves and keep their entries during the call.
    R CallListed(Args... args) const {
        const detail::Hold hold(_life);
        return reinterpret_cast<Thunk>(_thunk)(_target, std::forward<Args>(args)...);
    }
};

namespace detail {

template <class Member>
struct ClassOfMember;
template <class T, class C>
struct ClassOfMember<T C::*> {
    using Type = C;
};

/// What Bind returns: becomes a delegate of whatever signature is asked for.
template <auto Member>
class MemberBinding {
    using Class = typename ClassOfMember<decltype(Member)>::Type;

public:
    MemberBinding(LifeRecord* life, Class* target) : _life(life), _target(target) {}

    template <class R, class... Args>
    operator Delegate<R(Args...)>() const {
        return {_life, const_cast<std::remove_const_t<Class>*>(_target), &Call<R, Args...>};
    }

private:
    template <class R, class... Args>
    static R Call(void* target, Args... args) {
        Class* self = static_cast<Class*>(target);
        return CallWithAllOrNone<R>(
            [self]<class... A>(A&&... a) -> decltype((self->*Member)(std::forward<A>(a)...)) {
                return (self->*Member)(std::forward<A>(a)...);
            },
            std::forward<Args>(args)...);
    }

    LifeRecord* _life;
    Class* _target;
};

template <auto Function>
struct FunctionBinding {
    template <class R, class... Args>
    operator Delegate<R(Args...)>() const {
        return {nullptr, nullptr,
                [](void*, Args... args) -> R { return CallWithAllOrNone<R>(Function, std::forward<Args>(args)...); }};
    }
};

template <class Function>
class LambdaBinding {
public:
    LambdaBinding(LifeRecord* life, Function function) : _life(life), _function(std::move(function)) {}

    template <class R, class... Args>
    operator Delegate<R(Args...)>() const {
        auto* closure = new ClosureOf<Function>(_function);
        return {_life, closure, &Call<R, Args...>, closure};
    }

private:
    template <class R, class... Args>
    static R Call(void* target, Args... args) {
        return CallWithAllOrNone<R>(static_cast<ClosureOf<Function>*>(target)->Call, std::forward<Args>(args)...);
    }

    LifeRecord* _life;
    Function _function;
};

}  // namespace detail

/// A member function of an object: Bind<&HeroView::OnHit>(this). It may leave out the arguments altogether.
template <auto Member, class T>
detail::MemberBinding<Member> Bind(T* target) {
    return {detail::LifeOfTarget(target), target};
}

/// A static function.
template <auto Function>
detail::FunctionBinding<Function> Bind() {
    return {};
}

/// A lambda that is called only while its owner lives. Equal only to its copies: keep the delegate to remove it.
template <class T, class Function>
detail::LambdaBinding<Function> Bind(T* owner, Function function) {
    return {detail::LifeOfTarget(owner), std::move(function)};
}

/// A lambda without an owner: nobody watches over what it captured, so it suits tests and static code.
template <class Function>
detail::LambdaBinding<Function> Bind(Function function) {
    return {nullptr, std::move(function)};
}

}  // namespace engine
