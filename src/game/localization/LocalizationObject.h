#pragma once

#include "game/localization/Languages.h"

namespace game {

struct LocalizationVariation {
    GameLanguage Language = GameLanguage::English;
    std::string TextVariant;
};

struct LocalizationTextData {
    std::string Text;
    /// It is the text that serves when the wanted language has none.
    bool IsDefault = false;
};

/// One text of the game in all its languages: a row of content/Texts.tsv, referred to as "@Texts/" and its code.
class LocalizationObject final : public Asset {
public:
    explicit LocalizationObject(std::string code) : _code(std::move(code)) {}

    /// What remote texts name it by.
    const std::string& Code() const { return _code; }
    LocalizationVariation DefaultVariant;
    std::vector<LocalizationVariation> Variants;

    /// The text in the language; without one the default text, or nothing. Unknown is the player's language.
    LocalizationTextData TryGetLocalization(GameLanguage language, bool getDefault = true) const;
    LocalizationTextData TryGetLocalization(bool getDefault = true) const {
        return TryGetLocalization(GameLanguage::Unknown, getDefault);
    }
    /// Replaces the text of a language that it has already; others are ignored.
    void Replace(GameLanguage language, const std::string& text);

private:
    std::string _code;
};

/// All texts, in the order of the file.
class LocalizationTable final : public Asset {
public:
    std::vector<Ptr<LocalizationObject>> Texts;
};

/// Of a table's columns, from the third on. Throws DataError for any other table.
std::vector<GameLanguage> LanguagesOf(const std::vector<std::string>& header);

}  // namespace game
