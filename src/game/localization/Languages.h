#pragma once

#include "engine/device/Language.h"

namespace game {

using PellmarkLanguages = Language;

/// Those that players can choose, in the order of lists.
std::span<const PellmarkLanguages> OfferedLanguages();

/// As tables and remote texts name a language: "jp" is Japanese, "sp" Spanish. What isn't offered is "en".
std::string_view CodeOf(PellmarkLanguages language);
/// English for an unknown code.
PellmarkLanguages LanguageOfCode(std::string_view code);

}  // namespace game
