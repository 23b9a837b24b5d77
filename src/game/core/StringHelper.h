#pragma once

namespace game {

/// Texts with markup tags: what stands in angle brackets isn't seen.
struct StringHelper {
    static int GetVisibleCount(std::string_view text);
    /// The head ends right behind its last visible character, at least one and at most `max`.
    static void SplitVisible(std::string_view text, int max, std::string& head, std::string& tail);
};

}  // namespace game
