#pragma once

#include "game/localization/Languages.h"

namespace game {

/// The publisher layer's own few texts, out of the configuration in force. They are there before the game knows which
/// language the player chose, and speak that of the device.
struct PublisherLocalization {
    /// English in place of a language that configurations don't have.
    static void Setup(GameLanguage language);
    static GameLanguage CurrentLanguage();

    static bool NoLocalizationKey(std::string_view key);
    /// The values take the places of {1} to {5}. In English where the language lacks the text, and "NOT FOUND[key]"
    /// where there is none at all.
    static std::string GetLocalizedText(std::string_view key, std::span<const std::string> values = {});
};

}  // namespace game
