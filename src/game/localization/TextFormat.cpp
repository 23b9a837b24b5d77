/*
 * Puts arguments into the numbered placeholders of a pattern, reading it once from left to right.
 * Each turn of the loop takes a doubled brace, a run of plain text or a placeholder off the front.
 * A lone closing brace or an unreadable placeholder gives up the whole text.
 */
#include "game/localization/TextFormat.h"

#include <charconv>

namespace game {

namespace {

/// The argument that the placeholder at the front of the pattern means, and takes it off. None for a broken one.
std::optional<std::string_view> TakePlaceholder(std::string_view& pattern, std::span<const std::string> arguments) {
    const size_t end = pattern.find('}');
    if (end == std::string_view::npos) return {};
    const std::string_view digits = pattern.substr(1, end - 1);
    size_t index = 0;
    const auto [rest, error] = std::from_chars(digits.data(), digits.data() + digits.size(), index);
    // Both checks are needed: in "{1x}" the reading stops before the x, while in "{}" it stops at
    // the end without a number. A number too large for size_t passes and counts as an argument
    // that isn't given.
    if (rest != digits.data() + digits.size() || error == std::errc::invalid_argument) return {};
    pattern.remove_prefix(end + 1);
    const bool isGiven = error == std::errc() && index < arguments.size();
    return isGiven ? std::string_view(arguments[index]) : std::string_view();
}

}  // namespace

std::optional<std::string> FillPlaceholders(std::string_view pattern, std::span<const std::string> arguments) {
    if (pattern.empty()) pattern = "{0}";
    std::string text;
    for (std::string_view rest = pattern; !rest.empty();) {
        // Doubled braces come first, so "{{0}}" becomes the text "{0}" and isn't taken for a
        // placeholder.
        if (rest.starts_with("{{") || rest.starts_with("}}")) {
            text += rest.front();
            rest.remove_prefix(2);
        } else if (rest.front() != '{' && rest.front() != '}') {
            const size_t length = std::min(rest.find_first_of("{}"), rest.size());
            text += rest.substr(0, length);
            rest.remove_prefix(length);
        } else if (const auto argument = rest.front() == '{' ? TakePlaceholder(rest, arguments) : std::nullopt) {
            text += *argument;
        } else {
            engine::Log::Warning("Invalid format string '" + std::string(pattern) + "' used with text '" +
                                 (arguments.empty() ? "" : arguments.front()) +
                                 "'. Falling back to direct text assignment.");
            return {};
        }
    }
    return text;
}

}  // namespace game
