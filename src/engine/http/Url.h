#pragma once

namespace engine {

/// Texts inside addresses.
struct Url {
    /// Letters, digits and "-._~" stay, and so do the characters of `kept`.
    static std::string Encode(std::string_view text, std::string_view kept = {});
    /// The value of a name behind the "?", decoded. None when it isn't there.
    static std::optional<std::string> ValueOf(std::string_view address, std::string_view name);
};

}  // namespace engine
