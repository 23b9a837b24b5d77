#pragma once

#include "engine/data/OrderedEntries.h"

#include <initializer_list>

namespace engine {

namespace detail {

template <class Key>
const Key& KeyItself(const Key& key) {
    return key;
}

}  // namespace detail

/// A set that is walked in the order of first insertion, also after removals; otherwise as OrderedMap.
template <class Key>
class OrderedSet : public detail::OrderedEntries<Key, Key, &detail::KeyItself<Key>> {
public:
    OrderedSet() = default;
    OrderedSet(std::initializer_list<Key> keys) {
        for (const Key& key : keys) insert(key);
    }

    /// False, and nothing changes, if the key is there.
    bool insert(Key key) {
        if (this->contains(key)) return false;
        this->Append(std::move(key));
        return true;
    }
};

}  // namespace engine
