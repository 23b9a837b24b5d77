#pragma once

namespace game {

/// The read side of a value that others follow: they may listen, but not set.
template <class T>
class IReactiveField {
public:
    using Callback = Delegate<void(const T&)>;
    virtual ~IReactiveField() = default;

    /// An equal callback that is there already is neither added again nor called.
    virtual void SubscribeAndNotify(Callback callback) = 0;
    virtual void Unsubscribe(const Callback& callback) = 0;
    virtual void Subscribe(Callback callback) = 0;
    virtual const T& CurrentValue() const = 0;
};

/// A value that tells its listeners whenever it is set, also to what it was already. One failing listener never keeps
/// the others from being told.
template <class T>
class ReactiveField final : public IReactiveField<T> {
public:
    using typename IReactiveField<T>::Callback;

    explicit ReactiveField(T defaultValue = {}) : _value(std::move(defaultValue)) {}

    void SubscribeAndNotify(Callback callback) override {
        if (callback && _listeners.AddUnique(callback)) CallGuarded(callback, T(_value));
    }
    void Unsubscribe(const Callback& callback) override { _listeners.Remove(callback); }
    void Subscribe(Callback callback) override { _listeners.AddUnique(std::move(callback)); }
    const T& CurrentValue() const override { return _value; }

    void Notify(T newValue) {
        _value = std::move(newValue);
        Notify();
    }
    void Notify() {
        const T value = _value;  // a listener may set the next one
        _listeners.RaiseGuarded(value);
    }
    /// Drops every listener; the value stays readable.
    void Dispose() { _listeners.Clear(); }

    friend ReactiveField& operator+(ReactiveField& field, Callback callback) {
        field.SubscribeAndNotify(std::move(callback));
        return field;
    }

private:
    Event<const T&> _listeners;
    T _value;
};

}  // namespace game
