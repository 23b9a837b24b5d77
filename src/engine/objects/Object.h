#pragma once

#include <source_location>

namespace engine {

class CancelToken;
class Object;

namespace detail {

class DestroyWatch;

/// Somebody who must know at once when an object dies: its tasks, its destroy token. Lives inside its user.
struct DeathWatch {
    DeathWatch() = default;
    DeathWatch(const DeathWatch&) = delete;
    DeathWatch& operator=(const DeathWatch&) = delete;
    virtual ~DeathWatch() { Detach(); }
    virtual void OnDeath() = 0;
    void Attach(Object& object);
    void Detach();

    DeathWatch* Previous = nullptr;
    DeathWatch* Next = nullptr;
    struct LifeRecord* Life = nullptr;
};

/// What is known of an object for as long as anybody refers to it, also after its memory is gone.
struct LifeRecord {
    Object* Target;
    int32_t Id;
    uint32_t References;  // the object itself, its references and its delegates
    uint32_t Owners;      // Ptrs
    uint32_t Holds;       // running calls and tasks: they keep the memory, not the life
    bool IsAlive;
    bool IsOwned;  // ever had a Ptr: its memory is ours to free
    DeathWatch* FirstWatch;
    DeathWatch* LastWatch;
    DestroyWatch* Token;  // null until somebody asks for the destroy token
};

void FreeRecord(LifeRecord* life);
void EndOwnership(LifeRecord* life);
void FreeAfterLastHold(LifeRecord* life);
/// Tells which type was missing, also one that is only declared there: the function's own name holds it.
[[noreturn]] void ThrowMissing(std::string_view function);
template <class T>
[[noreturn, gnu::cold, gnu::noinline]] void ThrowMissing() {
    ThrowMissing(std::source_location::current().function_name());
}

inline void AddReference(LifeRecord* life) {
    if (life) ++life->References;
}
inline void DropReference(LifeRecord* life) {
    if (life && --life->References == 0) FreeRecord(life);
}
inline void AddOwner(LifeRecord* life) {
    if (!life) return;
    ++life->Owners;
    life->IsOwned = true;
}
inline void DropOwner(LifeRecord* life) {
    if (life && --life->Owners == 0) EndOwnership(life);
}

/// Keeps an object's memory for the length of a call, whatever that call destroys.
class Hold {
public:
    explicit Hold(LifeRecord* life) : _life(life) {
        if (_life) ++_life->Holds;
    }
    ~Hold() {
        if (_life && --_life->Holds == 0) FreeAfterLastHold(_life);
    }
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

private:
    LifeRecord* _life;
};

}  // namespace detail

/// Base of everything that is referred to, subscribes to events or runs tasks: scene objects, components, assets,
/// services, states. Made with New<T>() and owned by Ptr; main thread only.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    /// Never 0 and never used twice in a run.
    int32_t InstanceId() const { return _life->Id; }
    /// Fires when the object dies, also if it is a component that never woke.
    CancelToken DestroyToken();

private:
    friend detail::LifeRecord* LifeOf(const Object& object);
    detail::LifeRecord* _life;
};

inline detail::LifeRecord* LifeOf(const Object& object) { return object._life; }

/// Ends the life of an object that something else still owns: references to it read as null from now on, its tasks
/// and tokens end inside the call. The memory goes with the last owner and the last running call.
void EndLife(Object& object);
/// The two halves of EndLife, for a group that must die together: first all are marked, then all are told.
void MarkDead(Object& object);
void TellDeath(Object& object);

namespace detail {

/// The object behind a pointer of any polymorphic type; throws for a target that isn't an Object.
[[noreturn]] void ThrowNoObject();

template <class T>
LifeRecord* LifeOfTarget(T* target) {
    if (!target) return nullptr;
    if constexpr (std::is_base_of_v<Object, std::remove_cv_t<T>>) {
        return LifeOf(static_cast<const Object&>(*target));
    } else {
        const Object* object = dynamic_cast<const Object*>(target);
        if (!object) ThrowNoObject();
        return LifeOf(*object);
    }
}

}  // namespace detail

/// Owns an object: it dies with its last Ptr. Cycles of Ptr leak, so own downwards and refer upwards with Ref.
template <class T>
class Ptr {
public:
    using Target = T;

    Ptr() = default;
    Ptr(std::nullptr_t) {}
    explicit Ptr(T& target) : _target(&target), _life(detail::LifeOfTarget(&target)) { detail::AddOwner(_life); }
    Ptr(const Ptr& other) : _target(other._target), _life(other._life) { detail::AddOwner(_life); }
    Ptr(Ptr&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ptr(const Ptr<U>& other) : _target(other._target), _life(other._life) {
        detail::AddOwner(_life);
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ptr(Ptr<U>&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    ~Ptr() { detail::DropOwner(_life); }

    Ptr& operator=(Ptr other) noexcept {
        std::swap(_target, other._target);
        std::swap(_life, other._life);
        return *this;
    }

    explicit operator bool() const { return _target != nullptr; }
    T* Get() const { return _target; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_target) detail::ThrowMissing<T>();
        return *_target;
    }

    friend bool operator==(const Ptr& a, const Ptr& b) { return a._life == b._life; }
    friend bool operator==(const Ptr& a, std::nullptr_t) { return a._target == nullptr; }

private:
    template <class>
    friend class Ptr;
    template <class>
    friend class Ref;

    T* _target = nullptr;
    detail::LifeRecord* _life = nullptr;
};

template <class T, class... Args>
Ptr<T> New(Args&&... args) {
    return Ptr<T>(*new T(std::forward<Args>(args)...));
}

/// The same object seen as another type, empty if it isn't one.
template <class T, class U>
Ptr<T> Cast(const Ptr<U>& object) {
    T* target = dynamic_cast<T*>(object.Get());
    return target ? Ptr<T>(*target) : Ptr<T>();
}

/// Refers to an object that can vanish at any time: reads as null once the target is dead, and still compares and
/// hashes by identity then. T may be an interface, as long as an Object stands behind it.
template <class T>
class Ref {
public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& target) : Ref(&target) {}
    Ref(T* target) : _target(target), _life(detail::LifeOfTarget(target)) { detail::AddReference(_life); }
    Ref(const Ref& other) : _target(other._target), _life(other._life) { detail::AddReference(_life); }
    Ref(Ref&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : _target(other.Get()), _life(other._life) {
        detail::AddReference(_life);
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ptr<U>& other) : _target(other._target), _life(other._life) {
        detail::AddReference(_life);
    }
    ~Ref() { detail::DropReference(_life); }

    Ref& operator=(Ref other) noexcept {
        std::swap(_target, other._target);
        std::swap(_life, other._life);
        return *this;
    }

    explicit operator bool() const { return _life && _life->IsAlive; }
    T* Get() const { return _life && _life->IsAlive ? _target : nullptr; }
    /// Throws when the target is missing: a forgotten test costs a log line, not the game.
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) detail::ThrowMissing<T>();
        return *_target;
    }

    /// Ever given a target, alive or not.
    bool IsSet() const { return _life != nullptr; }
    /// 0 when never set.
    int32_t TargetId() const { return _life ? _life->Id : 0; }

    /// For code that found both at once and knows T by its name only.
    static Ref FromParts(T* target, detail::LifeRecord* life) {
        Ref ref;
        ref._target = target;
        ref._life = life;
        detail::AddReference(life);
        return ref;
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a._life == b._life; }
    /// Like `!a`: also true once the target is dead.
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    template <class>
    friend class Ref;

    T* _target = nullptr;
    detail::LifeRecord* _life = nullptr;
};

/// What somebody can do without: the container leaves it empty when nobody is bound, and prefabs may leave it unset.
template <class T>
class Optional : public Ref<T> {
public:
    using Ref<T>::Ref;
    explicit Optional(Ref<T> ref) : Ref<T>(std::move(ref)) {}
    Ref<T> Or(Ref<T> other) const { return *this ? Ref<T>(*this) : other; }
    template <class U>
    Optional& operator=(const Ref<U>& ref) {
        Ref<T>::operator=(ref);
        return *this;
    }
};

template <class T>
Ref(T&) -> Ref<T>;
template <class T>
Ref(T*) -> Ref<T>;
template <class T>
Ref(const Ptr<T>&) -> Ref<T>;

/// The target seen as another type: none if it is missing or isn't one.
template <class T, class U>
Ref<T> Cast(const Ref<U>& object) {
    return Ref<T>(dynamic_cast<T*>(object.Get()));
}

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const noexcept { return std::hash<int32_t>()(ref.TargetId()); }
};
template <class T>
struct std::hash<engine::Ptr<T>> {
    size_t operator()(const engine::Ptr<T>& ptr) const noexcept { return std::hash<const void*>()(ptr.Get()); }
};
