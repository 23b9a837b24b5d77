#pragma once

#include "game/localization/FontSettings.h"
#include "game/localization/ILocalizationRemoteProvider.h"
#include "game/localization/LocalizationObject.h"

namespace game {

/// A text ready to be shown, with its letters; without them a label keeps its own.
struct LocalizationSetData {
    std::string Text;
    const FontPreset* FontData = nullptr;

    /// The text takes the place of {0} in the format.
    void Setup(Label& label, std::string_view format = "{0}") const;
};

/// How lists of languages show one.
struct LocalizationLanguageSettings {
    GameLanguage Language = GameLanguage::English;
    std::string LanguageName;  // in that language
    Ptr<Sprite> LanguageFlagSprite;
    DECLARE_REFLECTION(LocalizationLanguageSettings)
};

/// What designers give for all languages.
class LocalizationSettings final : public Asset {
public:
    std::vector<LocalizationLanguageSettings> LanguageSettings;
    Ptr<LocalizationTable> Table;
    Ptr<::game::FontSettings> FontSettings;
    /// A text that is missing in the player's language is shown in English letters.
    bool IsNeedUseDefaultFont = true;

    /// Remote texts replace those of the table, and bring new ones in English.
    void Setup(const std::vector<LocalizationRemoteEntry>& entries);
    /// None when there is no such text.
    Ptr<LocalizationObject> Find(std::string_view code) const;
    void OnLoaded() override;
    DECLARE_REFLECTION(LocalizationSettings)
};

}  // namespace game
