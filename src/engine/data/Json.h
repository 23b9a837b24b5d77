#pragma once

#include "engine/data/JsonWriter.h"
#include "engine/data/ValueType.h"

namespace engine {

/// Described records as JSON texts and back. Members that a text doesn't have keep what the record holds, nested
/// records are filled in place, and a list in the text replaces the whole list. An empty text changes nothing.
class Json {
public:
    enum class Mode {
        Save,    // player data: what doesn't fit keeps its default, with one warning; unknown members are ignored
        Remote,  // the same, and names are also found in another letter case; null empties optional values
        Content  // designer files: whatever doesn't fit is an error
    };
    using Layout = JsonWriter::Layout;

    /// Every described field, also at its default; enumerations as numbers.
    template <class T>
    static std::string Write(const T& value, Layout layout = Layout::Compact) {
        JsonWriter writer(layout);
        Write(ValueTypeOf<T>(), &value, writer);
        return writer.Take();
    }
    /// For code that doesn't know the type, and for parts of a text.
    static void Write(const ValueType& type, const void* value, JsonWriter& writer);

    /// Throws DataError on a malformed text, in Mode::Content also on one that doesn't fit the type.
    template <class T>
    static T Read(std::string_view text, Mode mode) {
        T value{};
        ReadInto(text, ValueTypeOf<T>(), &value, mode);
        return value;
    }
    /// Lays the text over what the record holds; leaves it as it is when it throws.
    template <class T>
    static void ReadInto(std::string_view text, T& value, Mode mode) {
        ReadInto(text, ValueTypeOf<T>(), &value, mode);
    }
    static void ReadInto(std::string_view text, const ValueType& type, void* value, Mode mode);
};

/// A small text without a record behind it: JsonObject{}.Add("id", 5).Add("name", "x").Text(). Members stand in the
/// order added; a JsonObject may be the value of another one's member.
class JsonObject {
public:
    JsonObject() { _writer.BeginObject(); }

    template <class T>
    JsonObject& Add(std::string_view name, const T& value) {
        _writer.Name(name);
        if constexpr (std::is_convertible_v<const T&, std::string_view>) {
            _writer.Text(value);
        } else if constexpr (std::is_same_v<T, JsonObject>) {
            _writer.Raw(value.Text());
        } else {
            Json::Write(ValueTypeOf<T>(), &value, _writer);
        }
        return *this;
    }

    std::string Text() const {
        JsonWriter finished = _writer;
        finished.EndObject();
        return finished.Take();
    }

private:
    JsonWriter _writer;
};

}  // namespace engine
