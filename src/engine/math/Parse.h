#pragma once

// Numbers out of texts. Anything else in the text, or a number that doesn't fit, gives none.

namespace engine {

/// A sign, and blanks around the number, are allowed.
std::optional<int> ParseInt(std::string_view text);
/// Digits only.
std::optional<uint32_t> ParseDigits(std::string_view text);
/// As ParseInt, always with a decimal point.
std::optional<float> ParseFloat(std::string_view text);

}  // namespace engine
