/*
 * Reads numbers with std::from_chars, which ignores the locale. ParseInt and ParseFloat first trim
 * the text and drop a plus; ParseDigits goes straight to the strict step.
 */
#include "engine/math/Parse.h"

#include "engine/math/Text.h"

#include <charconv>

namespace engine {

namespace {

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    Number number{};
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    // The number must reach the end of the text: "12px" stops at the p and gives none.
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}

template <class Number>
std::optional<Number> ParseLoosely(std::string_view text) {
    const std::string trimmed = Text::Trim(text);
    // from_chars takes no plus, so it is cut off, but not from "+-5", which would then pass as -5.
    const bool hasPlus = trimmed.starts_with('+') && !trimmed.starts_with("+-");
    return ParseWhole<Number>(std::string_view(trimmed).substr(hasPlus ? 1 : 0));
}

}  // namespace

std::optional<int> ParseInt(std::string_view text) { return ParseLoosely<int>(text); }
std::optional<uint32_t> ParseDigits(std::string_view text) { return ParseWhole<uint32_t>(text); }
std::optional<float> ParseFloat(std::string_view text) {
    // The standard function also knows "inf" and "nan".
    return ParseLoosely<float>(text).and_then(
        [](float number) { return std::isfinite(number) ? std::optional(number) : std::nullopt; });
}

}  // namespace engine
