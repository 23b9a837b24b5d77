#pragma once

#include "engine/math/Text.h"
#include "game/Engine.h"

#include <string_view>

namespace game {

/// Texts as the publisher's servers count them: a character beyond U+FFFF is two.
struct Utf16 {
    static int Length(std::string_view text) {
        int length = 0;
        for (const auto& [code, bytes] : Characters(text)) length += code > 0xFFFF ? 2 : 1;
        return length;
    }
    /// As much as fits, without half a character.
    static std::string_view Start(std::string_view text, int length) {
        if (text.size() <= static_cast<size_t>(length)) return text;
        size_t size = 0;
        for (const auto& [code, bytes] : Characters(text)) {
            length -= code > 0xFFFF ? 2 : 1;
            if (length < 0) break;
            size += bytes.size();
        }
        return text.substr(0, size);
    }
};

}  // namespace game
