#pragma once

#include "engine/events/Event.h"

namespace engine {

namespace detail {
void RegisterHub(void (*reset)());
}

/// Forgets the listeners and the last payloads of all hubs: each test starts with silent ones.
void ResetEventHolders();

/// Static hub for one type of payload, for the whole run. Keeps the last payload for ever, scene changes included, so
/// payloads refer to scene objects by Ref.
template <class T>
class EventHolder {
public:
    /// With instantNotify the new listener alone gets the last payload at once, or nothing if there was none yet.
    static void AddListener(Delegate<void(const T&)> listener, bool instantNotify = false) {
        Hub& hub = Instance();
        hub.Listeners.Add(listener);
        if (instantNotify && hub.Last) {
            const T last = *hub.Last;
            listener(last);
        }
    }

    static void RemoveListener(const Delegate<void(const T&)>& listener) { Instance().Listeners.RemoveFirst(listener); }

    static void CallEvent(const T& payload) {
        Hub& hub = Instance();
        const T own = payload;  // a listener may raise the hub again, or destroy where the payload came from
        hub.Last.emplace(own);
        hub.Listeners(own);
    }

private:
    struct Hub {
        Event<const T&> Listeners;
        std::optional<T> Last;
    };

    static Hub& Instance() {
        static Hub& hub = []() -> Hub& {
            static Hub made;
            detail::RegisterHub([] {
                made.Listeners.Clear();
                made.Last.reset();
            });
            return made;
        }();
        return hub;
    }
};

}  // namespace engine
