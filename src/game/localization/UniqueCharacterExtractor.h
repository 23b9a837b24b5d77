#pragma once

#include "game/localization/LocalizationObject.h"

namespace game {

/// Which characters the fonts of each script must have, small and capital, for the texts of the game. Every font has
/// the digits and marks of ASCII anyway.
struct UniqueCharacterExtractor {
    /// A line with the characters of each script, then each once more with its code.
    static std::string Report(const std::vector<Ptr<LocalizationObject>>& texts);
};

}  // namespace game
