#pragma once

#include "game/localization/LocalizationObject.h"

namespace game {

/// The texts on their way to the translators and back: a table that any spreadsheet opens, with a row for each text and
/// a column for each language. `make texts-out` and `make texts-in` bring them there.
struct LocalizationCsv {
    static std::string Export(const std::vector<Ptr<LocalizationObject>>& texts);
    /// Cells may be parted by commas, semicolons or tabs, whatever the spreadsheet likes. Throws DataError, with the
    /// row, on a table that isn't one of texts.
    static std::vector<Ptr<LocalizationObject>> Import(std::string_view csv);
    /// Lays them over content/Texts.tsv: rows that didn't change stay as they are, new ones come last.
    static std::string IntoTable(std::string_view table, const std::vector<Ptr<LocalizationObject>>& texts);
};

}  // namespace game
