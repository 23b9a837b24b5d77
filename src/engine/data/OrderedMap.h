#pragma once

#include "engine/data/OrderedEntries.h"

namespace engine {

namespace detail {

template <class Key, class Value>
const Key& KeyOfPair(const std::pair<Key, Value>& entry) {
    return entry.first;
}

template <class Key>
struct TextKeyed {};
/// Such a map can stand in files as an object with free member names.
template <>
struct TextKeyed<std::string> {
    using KeptInOrderByText = void;
};

}  // namespace detail

/// A map that is walked in the order of first insertion, also after removals: for everything whose order players see or
/// files hold. Finding is quick, removing moves the later entries. Spelled like the standard maps, but an insertion or
/// removal invalidates all iterators and references, and keys must not be changed through an iterator.
template <class Key, class Value>
class OrderedMap : public detail::OrderedEntries<std::pair<Key, Value>, Key, &detail::KeyOfPair<Key, Value>>,
                   public detail::TextKeyed<Key> {
    using Base = detail::OrderedEntries<std::pair<Key, Value>, Key, &detail::KeyOfPair<Key, Value>>;

public:
    using mapped_type = Value;
    using iterator = typename std::vector<std::pair<Key, Value>>::iterator;
    using typename Base::Lookup;

    OrderedMap() = default;
    /// Of equal keys the first counts.
    OrderedMap(std::initializer_list<std::pair<Key, Value>> entries) {
        for (const auto& [key, value] : entries) try_emplace(key, value);
    }

    using Base::begin, Base::end, Base::find;
    iterator begin() { return this->_entries.begin(); }
    iterator end() { return this->_entries.end(); }
    iterator find(Lookup key) { return begin() + this->PlaceOf(key); }

    /// Makes the entry when it is new.
    Value& operator[](Lookup key) { return try_emplace(key).first->second; }
    Value& at(Lookup key) { return const_cast<Value&>(std::as_const(*this).at(key)); }
    const Value& at(Lookup key) const {
        const auto entry = find(key);
        if (entry == end()) throw std::out_of_range("No entry with this key in the map");
        return entry->second;
    }

    /// Changes nothing, and says false, if the key is there.
    template <class... Args>
    std::pair<iterator, bool> try_emplace(Lookup key, Args&&... args) {
        const size_t place = this->PlaceOf(key);
        const bool isNew = place == this->size();
        if (isNew) this->Append({Key(key), Value(std::forward<Args>(args)...)});
        return {begin() + place, isNew};
    }
};

}  // namespace engine
