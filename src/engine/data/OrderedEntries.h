#pragma once

namespace engine::detail {

/// Finds entries of a list by the hashes of their keys. It knows only their places.
class PlaceTable {
public:
    static constexpr uint32_t None = UINT32_MAX;

    bool IsEmpty() const { return _slots.empty(); }
    void Clear() { _slots.clear(); }

    template <class IsThere>
    uint32_t Find(size_t hash, IsThere&& isThere) const {
        const uint32_t mixed = Mixed(hash);
        for (size_t i = mixed & Mask(); _slots[i].Place != None; i = (i + 1) & Mask()) {
            if (_slots[i].Hash == mixed && isThere(_slots[i].Place)) return _slots[i].Place;
        }
        return None;
    }
    /// The place is the end of the list.
    void Append(size_t hash, uint32_t place);
    /// All later places move down by one.
    void Remove(size_t hash, uint32_t place);

private:
    struct Slot {
        uint32_t Hash = 0;
        uint32_t Place = None;
    };

    /// Hashes of numbers are the numbers themselves: spread them.
    static uint32_t Mixed(size_t hash) { return static_cast<uint32_t>((hash * 0x9E3779B97F4A7C15u) >> 32); }
    size_t Mask() const { return _slots.size() - 1; }
    void Place(Slot slot);

    std::vector<Slot> _slots;  // a power of two, at most half full
};

/// What OrderedMap and OrderedSet have in common: entries in the order of their insertion, found by key.
template <class Entry, class Key, const Key& (*KeyOf)(const Entry&)>
class OrderedEntries {
public:
    using key_type = Key;
    using value_type = Entry;
    using const_iterator = typename std::vector<Entry>::const_iterator;
    /// Texts are looked up without making a string.
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, const Key&>;

    bool empty() const { return _entries.empty(); }
    size_t size() const { return _entries.size(); }
    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }

    bool contains(Lookup key) const { return PlaceOf(key) != size(); }
    const_iterator find(Lookup key) const { return begin() + PlaceOf(key); }

    void reserve(size_t size) { _entries.reserve(size); }
    void clear() {
        _entries.clear();
        _places.Clear();
    }
    /// How many were removed: 1 or 0.
    size_t erase(Lookup key) {
        const size_t place = PlaceOf(key);
        if (place == size()) return 0;
        RemoveAt(place);
        return 1;
    }
    /// Gives the entry behind the removed one.
    const_iterator erase(const_iterator entry) {
        const size_t place = entry - begin();
        RemoveAt(place);
        return begin() + place;
    }

protected:
    /// The size when there is none.
    size_t PlaceOf(Lookup key) const {
        if (_places.IsEmpty()) {
            size_t place = 0;
            while (place < size() && !(KeyOf(_entries[place]) == key)) ++place;
            return place;
        }
        const uint32_t place = _places.Find(Hash(key), [&](uint32_t at) { return KeyOf(_entries[at]) == key; });
        return place == PlaceTable::None ? size() : place;
    }

    void Append(Entry entry) {
        _entries.push_back(std::move(entry));
        if (_places.IsEmpty() && size() <= FewEntries) return;
        const size_t first = _places.IsEmpty() ? 0 : size() - 1;
        for (size_t i = first; i < size(); ++i) _places.Append(Hash(KeyOf(_entries[i])), static_cast<uint32_t>(i));
    }

    std::vector<Entry> _entries;

private:
    static constexpr size_t FewEntries = 8;  // these are compared one by one, which is quicker than hashing

    static size_t Hash(Lookup key) { return std::hash<std::remove_cvref_t<Lookup>>()(key); }

    void RemoveAt(size_t place) {
        if (!_places.IsEmpty()) _places.Remove(Hash(KeyOf(_entries[place])), static_cast<uint32_t>(place));
        _entries.erase(_entries.begin() + place);
    }

    PlaceTable _places;  // empty for few entries
};

}  // namespace engine::detail
