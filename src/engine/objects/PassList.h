#pragma once

#include "engine/events/Event.h"
#include "engine/objects/Component.h"

namespace engine {

/// The components that take part in one pass of the frame, in the order in which they joined. Each knows its place, so
/// that it leaves at once; the gaps are closed before the next pass.
class PassList {
public:
    void Add(Component& component, int& place) {
        if (place >= 0) return;
        place = static_cast<int>(_entries.size());
        _entries.push_back({&component, &place});
    }

    void Remove(int& place) {
        if (place < 0) return;
        _entries[place].Member = nullptr;
        place = -1;
        _hasGaps = true;
    }

    template <void (Component::*Callback)()>
    void Run() {
        ForEach([](Component& component) { (component.*Callback)(); });
    }

    /// Those who join meanwhile wait for the next pass. An exception costs its component this one call.
    template <class Call>
    void ForEach(const Call& call) {
        CloseGaps();
        const size_t count = _entries.size();
        size_t i = 0;
        while (i < count) {
            Component* current = nullptr;
            try {
                for (; i < count; ++i) {
                    current = _entries[i].Member;
                    if (current) call(*current);
                }
            } catch (...) {
                detail::LogCurrentException(Ref<Object>(current));
                ++i;
            }
        }
    }

private:
    struct Entry {
        Component* Member;
        int* Place;
    };

    void CloseGaps() {
        if (!_hasGaps) return;
        size_t kept = 0;
        for (const Entry& entry : _entries) {
            if (!entry.Member) continue;
            *entry.Place = static_cast<int>(kept);
            _entries[kept++] = entry;
        }
        _entries.resize(kept);
        _hasGaps = false;
    }

    std::vector<Entry> _entries;
    bool _hasGaps = false;
};

}  // namespace engine
