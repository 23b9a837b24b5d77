#pragma once

namespace game {

/// Puts {0}, {1} ... in their places; those without an argument show nothing, "{{" and "}}" are braces. An empty
/// pattern is only the first argument. None for a broken pattern, with a warning: translators and remote texts make
/// mistakes.
std::optional<std::string> FillPlaceholders(std::string_view pattern, std::span<const std::string> arguments);

}  // namespace game
