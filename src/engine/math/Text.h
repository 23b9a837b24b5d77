#pragma once

namespace engine {

struct TextCharacter {
    char32_t Code;
    std::string_view Bytes;
};

/// Walks over the characters of a text, which must outlive it: `for (const auto& [code, bytes] : Characters(text))`.
/// A byte that belongs to no character counts as U+FFFD.
class Characters {
public:
    class Iterator {
    public:
        using value_type = TextCharacter;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        explicit Iterator(std::string_view rest) : _rest(rest) { Read(); }
        const TextCharacter& operator*() const { return _character; }
        const TextCharacter* operator->() const { return &_character; }
        Iterator& operator++() {
            _rest.remove_prefix(_character.Bytes.size());
            Read();
            return *this;
        }
        Iterator operator++(int) {
            Iterator before = *this;
            ++*this;
            return before;
        }
        friend bool operator==(const Iterator& a, const Iterator& b) { return a._rest.size() == b._rest.size(); }

    private:
        void Read();
        std::string_view _rest;
        TextCharacter _character{};
    };

    explicit Characters(std::string_view text) : _text(text) {}
    Iterator begin() const { return Iterator(_text); }
    Iterator end() const { return Iterator(); }

private:
    std::string_view _text;
};

/// Texts are UTF-8, and no function cuts inside a character. Blanks are all white space of Unicode. Letters change
/// their case in the same way in every language.
struct Text {
    static std::string Trim(std::string_view text);
    /// Each run of blanks becomes one space.
    static std::string CollapseBlanks(std::string_view text);
    /// Keeps empty parts.
    static std::vector<std::string> Split(std::string_view text, std::string_view separator);
    static std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement);
    static bool ContainsIgnoreCase(std::string_view text, std::string_view part);
    static std::string Upper(std::string_view text);
    static std::string Lower(std::string_view text);
    /// A letter and its marks become one character where there is one.
    static std::string Compose(std::string_view text);

    /// In 16-bit units, which is how some outside services count.
    static size_t Utf16Length(std::string_view text);
    /// The beginning, at most so many 16-bit units long.
    static std::string CutUtf16(std::string_view text, size_t length);
};

}  // namespace engine
