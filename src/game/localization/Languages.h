#pragma once

#include "engine/device/Language.h"

namespace game {

using GameLanguage = Language;

/// Those that players can choose, in the order of lists.
std::span<const GameLanguage> OfferedLanguages();

/// As tables and remote texts name a language: "jp" is Japanese, "sp" Spanish. What isn't offered is "en".
std::string_view CodeOf(GameLanguage language);
/// English for an unknown code.
GameLanguage LanguageOfCode(std::string_view code);

}  // namespace game
