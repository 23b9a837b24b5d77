#pragma once

namespace engine {

/// Puts a JSON text together, value by value. The caller closes what it opens, and names each member of an object.
class JsonWriter {
public:
    enum class Layout { Compact, Indented };

    /// Else they are written as numbers, and whoever sorts one changes what they mean.
    bool NamesEnumerations = false;

    explicit JsonWriter(Layout layout = Layout::Compact) : _isIndented(layout == Layout::Indented) {}

    void BeginObject() { Begin('{'); }
    void EndObject() { End('}'); }
    void BeginList() { Begin('['); }
    void EndList() { End(']'); }
    void Name(std::string_view name);

    void Null();
    void Bool(bool value);
    void Integer(int64_t value);
    void Unsigned(uint64_t value);
    /// The shortest text that reads back to the same value. JSON has no infinity and no not-a-number: they become null,
    /// with one warning for the text.
    void Float(float value);
    void Double(double value);
    /// Bytes that aren't valid UTF-8 become replacement characters, so that the text can be read again.
    void Text(std::string_view text);
    /// A value that is JSON already.
    void Raw(std::string_view json);

    /// The finished text; the writer is empty afterwards.
    std::string Take();

private:
    void Begin(char bracket);
    void End(char bracket);
    void Separate();
    void BreakLine();
    static char* Quote(std::string_view text, char* to);
    template <class T>
    void Number(T value);
    /// Room for so many more bytes.
    char* Reserve(size_t size) {
        if (_text.size() - _size < size) Grow(size);
        return _text.data() + _size;
    }
    void Grow(size_t size);
    void Put(char c) { *Reserve(1) = c, ++_size; }
    void Put(std::string_view text);

    std::string _text;  // longer than what is written: the rest is room
    size_t _size = 0;
    int _depth = 0;
    int _lostNumbers = 0;
    bool _isIndented;
    bool _needsComma = false;
    bool _followsName = false;
};

}  // namespace engine
