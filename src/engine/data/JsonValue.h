#pragma once

#include <iterator>

namespace engine {

enum class JsonKind : uint8_t { Null, Bool, Number, Text, List, Object };

/// A value of a parsed text, valid as long as its JsonDocument. Lists and objects are walked with a range-based for;
/// their order is that of the text.
class JsonValue {
public:
    class Iterator;

    JsonKind Kind() const { return static_cast<JsonKind>(_kind); }
    bool IsNull() const { return Kind() == JsonKind::Null; }
    bool IsText() const { return Kind() == JsonKind::Text; }
    bool IsList() const { return Kind() == JsonKind::List; }
    bool IsObject() const { return Kind() == JsonKind::Object; }

    // None if the value is of another kind, or a number that the type can't hold exactly (a float: nearly).
    std::optional<bool> ToBool() const;
    std::optional<int64_t> ToInteger() const;
    std::optional<uint64_t> ToUnsigned() const;
    std::optional<float> ToFloat() const;
    std::optional<double> ToDouble() const;
    /// Empty if it isn't a text.
    std::string_view ToText() const { return IsText() ? std::string_view(_text, _size) : std::string_view(); }

    /// Number of elements or members; 0 for other kinds.
    size_t Size() const { return IsList() || IsObject() ? _size : 0; }
    Iterator begin() const;
    Iterator end() const;
    /// The member of that name, the last one if there are several; null without one.
    const JsonValue* Find(std::string_view name) const;

    /// What a member of an object is called there.
    std::string_view Name() const { return {_name, _nameSize}; }
    /// In the text, from 1.
    int Line() const { return static_cast<int>(_line); }
    /// For messages: the value as in the text, but short.
    std::string Excerpt() const;

private:
    friend class JsonParser;
    friend class JsonDocument;

    JsonValue() = default;  // sets nothing: the parser does

    union {
        const char* _text;  // of a text: decoded; of a number that isn't _isShort: as written
        int64_t _number;
    };
    const char* _name;
    uint32_t _nameSize;
    uint32_t _size;  // of the text; number of elements or members; 1 for true
    uint32_t _span;  // values from this one to the next one beside it: its content stands between them
    uint32_t _line : 28;
    uint32_t _kind : 3;
    uint32_t _isShort : 1;  // a whole number of few digits
};

class JsonValue::Iterator {
public:
    using value_type = JsonValue;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const JsonValue* value) : _value(value) {}
    const JsonValue& operator*() const { return *_value; }
    const JsonValue* operator->() const { return _value; }
    Iterator& operator++() {
        _value += _value->_span;
        return *this;
    }
    Iterator operator++(int) {
        const Iterator old = *this;
        ++*this;
        return old;
    }
    bool operator==(const Iterator& other) const = default;

private:
    const JsonValue* _value = nullptr;
};

inline JsonValue::Iterator JsonValue::begin() const { return Iterator(this + 1); }
inline JsonValue::Iterator JsonValue::end() const { return Iterator(this + _span); }

/// A parsed text. Touches no engine state, so that a worker may parse.
class JsonDocument {
public:
    /// Throws DataError, with line and column, on anything that isn't JSON in valid UTF-8.
    explicit JsonDocument(std::string_view text);

    const JsonValue& Root() const { return _values[0]; }
    /// Where a value of this document stands, for messages: "children[forge].components[CraftController].Price". List
    /// entries are called by their "id" or "type" if they have one, else by their index.
    std::string PathOf(const JsonValue& value) const;

private:
    std::unique_ptr<char[]> _text;
    std::unique_ptr<JsonValue[]> _values;
};

}  // namespace engine
