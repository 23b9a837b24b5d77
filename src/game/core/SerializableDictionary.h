#pragma once

namespace game {

/// A map that designers write as a list of keys and values, in whose order it is walked.
template <class TKey, class TValue>
class SerializableDictionary {
public:
    struct KeyValueData {
        TKey Key{};
        TValue Value{};
        REFLECT(KeyValueData, Key, Value)
    };

    /// Null when there is none.
    const TValue* Find(const TKey& key) const {
        const auto found = std::ranges::find(_keyValues, key, &KeyValueData::Key);
        return found == _keyValues.end() ? nullptr : &found->Value;
    }
    const TValue& At(const TKey& key) const {
        if (const TValue* value = Find(key)) return *value;
        throw std::out_of_range("The dictionary has no such key");
    }
    bool Contains(const TKey& key) const { return Find(key) != nullptr; }
    int Count() const { return static_cast<int>(_keyValues.size()); }
    void Set(const TKey& key, TValue value) {
        const auto found = std::ranges::find(_keyValues, key, &KeyValueData::Key);
        found == _keyValues.end() ? _keyValues.push_back({key, std::move(value)})
                                  : void(found->Value = std::move(value));
    }
    bool Remove(const TKey& key) {
        return std::erase_if(_keyValues, [&](const KeyValueData& entry) { return entry.Key == key; }) > 0;
    }
    void Clear() { _keyValues.clear(); }

    auto begin() const { return _keyValues.begin(); }
    auto end() const { return _keyValues.end(); }

    /// The first entry of a key counts; the others would never be found.
    void OnLoaded() {
        std::vector<KeyValueData> kept;
        for (KeyValueData& entry : _keyValues) {
            if (std::ranges::find(kept, entry.Key, &KeyValueData::Key) != kept.end()) {
                Log::Error("A key stands twice in a dictionary; the first entry counts");
            } else {
                kept.push_back(std::move(entry));
            }
        }
        _keyValues = std::move(kept);
    }

private:
    std::vector<KeyValueData> _keyValues;

public:
    REFLECT(SerializableDictionary, AS(_keyValues, "keyValues"))
};

}  // namespace game
