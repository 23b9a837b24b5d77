#pragma once

#include "game/localization/LocalizationObject.h"

namespace game {

/// The texts on their way to the translators and back: a table that any spreadsheet opens, with a row for each text and
/// a column for each language. `make texts-out` and `make texts-in` bring them there.
struct LocalizationCsv {
    /// What came home. A translator may have sent only the columns of his language.
    struct Sheet {
        std::vector<GameLanguage> Languages;
        std::vector<Ptr<LocalizationObject>> Texts;
    };
    static std::string Export(const std::vector<Ptr<LocalizationObject>>& texts);
    /// Cells may be parted by commas, semicolons or tabs, whatever the spreadsheet likes. Throws DataError, with the
    /// row, on a table that isn't one of texts.
    static Sheet Import(std::string_view csv);
    /// Lays it over content/Texts.tsv: rows that didn't change, and languages without a column, stay as they are. New
    /// rows come last.
    static std::string IntoTable(std::string_view table, const Sheet& sheet);
    /// What became of content/Texts.tsv: a line for each language of which texts came, changed or went.
    static std::string Compare(std::string_view before, std::string_view after);
};

}  // namespace game
