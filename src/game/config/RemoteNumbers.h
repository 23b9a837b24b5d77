#pragma once

// Numbers by rarity, slot or kind. A remote document may give fewer of them than there are rarities, so these answer
// for every index. A list that is empty, or holds anything but numbers, leaves the built-in one in place.

namespace game {

template <class T>
class RemoteNumbers {
public:
    RemoteNumbers(std::initializer_list<T> builtIn) : _values(builtIn) {}
    bool Has(int index) const { return index >= 0 && static_cast<size_t>(index) < _values.size(); }
    const std::vector<T>& Values() const { return _values; }
    void Set(std::vector<T> values) {
        if (!values.empty()) _values = std::move(values);
    }

protected:
    std::vector<T> _values;  // never empty
};

/// Multipliers: 1 for whatever has none.
class RemoteFactors : public RemoteNumbers<float> {
public:
    using RemoteNumbers::RemoteNumbers;
    float operator[](int index) const { return Has(index) ? _values[static_cast<size_t>(index)] : 1; }
};

/// Times, prices and ranges, which grow with the index: the last one counts for all that come after it.
class RemoteSteps : public RemoteNumbers<int> {
public:
    using RemoteNumbers::RemoteNumbers;
    int operator[](int index) const {
        return _values[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(_values.size()) - 1))];
    }
};

}  // namespace game

template <>
struct engine::CustomValue<game::RemoteFactors> {
    static const CustomOperations Operations;
};
template <>
struct engine::CustomValue<game::RemoteSteps> {
    static const CustomOperations Operations;
};
