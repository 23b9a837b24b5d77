#pragma once

namespace game {

/// A one-to-one map that answers in both directions. Pairs keep the order in which they were added.
template <class Key, class Value>
class TwoSidedDictionary {
public:
    TwoSidedDictionary() = default;
    TwoSidedDictionary(std::initializer_list<std::pair<Key, Value>> pairs) {
        for (const auto& [key, value] : pairs) Add(key, value);
    }
    /// Any range of pairs.
    template <class Map>
        requires requires(const Map& map) { map.begin()->second; }
    explicit TwoSidedDictionary(const Map& map) {
        for (const auto& [key, value] : map) Add(key, value);
    }

    const Value& Get(const Key& key) const { return _pairs.at(PlaceOf(key)).second; }
    const Key& Get(const Value& value) const { return _pairs.at(PlaceOf(value)).first; }
    const Value& operator[](const Key& key) const { return Get(key); }
    const Key& operator[](const Value& value) const { return Get(value); }

    int Count() const { return static_cast<int>(_pairs.size()); }
    bool Contains(const Key& key) const { return Find(key) != _pairs.size(); }
    bool Contains(const Value& value) const { return Find(value) != _pairs.size(); }

    /// Fails, and changes nothing, when either side is there already.
    void Add(const Key& key, const Value& value) {
        if (Contains(key) || Contains(value)) throw std::invalid_argument("The key or the value is there already");
        _pairs.emplace_back(key, value);
    }
    bool Remove(const Key& key) { return RemoveAt(PlaceOf(key)); }
    bool Remove(const Value& value) { return RemoveAt(PlaceOf(value)); }
    void Clear() { _pairs.clear(); }

    auto begin() const { return _pairs.begin(); }
    auto end() const { return _pairs.end(); }

private:
    // The maps in use have a handful of pairs, so walking them beats hashing.
    size_t Find(const Key& key) const {
        size_t place = 0;
        while (place < _pairs.size() && !(_pairs[place].first == key)) ++place;
        return place;
    }
    size_t Find(const Value& value) const {
        size_t place = 0;
        while (place < _pairs.size() && !(_pairs[place].second == value)) ++place;
        return place;
    }
    template <class Side>
    size_t PlaceOf(const Side& side) const {
        const size_t place = Find(side);
        if (place == _pairs.size()) throw std::out_of_range("The two-sided dictionary has no such entry");
        return place;
    }
    bool RemoveAt(size_t place) {
        _pairs.erase(_pairs.begin() + static_cast<std::ptrdiff_t>(place));
        return true;
    }

    std::vector<std::pair<Key, Value>> _pairs;
};

}  // namespace game
