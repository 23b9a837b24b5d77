#pragma once

namespace game {

/// Callbacks under keys: all of one key are fired together, each guarded. Without Args they take no argument.
template <class Key, class... Args>
class BehaviourMap {
public:
    using Callback = Delegate<void(Args...)>;

    void Add(const Key& key, Callback callback) {
        if (callback) _callbacks[key].Add(std::move(callback));
    }
    /// The last equal one.
    void Remove(const Key& key, const Callback& callback) {
        const auto found = _callbacks.find(key);
        if (found == _callbacks.end()) return;
        found->second.Remove(callback);
        if (found->second.IsEmpty()) _callbacks.erase(found);
    }
    void SafeInvoke(const Key& key, Args... args) const {
        const auto found = _callbacks.find(key);
        if (found != _callbacks.end()) found->second.RaiseGuarded(args...);
    }
    void Dispose() { _callbacks.clear(); }

private:
    std::map<Key, Event<Args...>> _callbacks;
};

}  // namespace game
