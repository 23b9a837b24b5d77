/*
 * Reads a table of texts and registers itself as the reader of .tsv files. The first line that
 * isn't empty gives the languages, and each later one becomes a LocalizationObject in the order of
 * the file. When all rows are read, the texts go into the asset store one by one, under the
 * table's key and their own code, and the table is returned.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "game/localization/LocalizationObject.h"

#include <ranges>

// content/Texts.tsv: one text a line, cells divided by tabs. The first line names the columns: code, max_length and the
// languages. Cells at the end may be missing; "\n" within a text breaks the line.

namespace game {

std::vector<GameLanguage> LanguagesOf(const std::vector<std::string>& header) {
    if (header.size() < 3 || header[0] != "code" || header[1] != "max_length") {
        throw DataError("the first line names the columns: code, max_length, en ...");
    }
    std::vector<GameLanguage> languages;
    for (const std::string& code : header | std::views::drop(2)) {
        languages.push_back(LanguageOfCode(code));
        // The code must survive the way to a language and back. This refuses a code that
        // LanguageOfCode turns into some other language.
        if (CodeOf(languages.back()) != code) throw DataError("there is no language \"" + code + "\"");
    }
    return languages;
}

namespace {

std::vector<std::string> Cells(std::string_view line) {
    std::vector<std::string> cells;
    for (const auto part : std::views::split(line, '\t')) {
        std::string cell(part.begin(), part.end());
        // The two characters shrink to one, and ++at steps past it: a mark found at 3 becomes a
        // line break at 3, and the search goes on from 4.
        for (size_t at = 0; (at = cell.find("\\n", at)) != std::string::npos; ++at) cell.replace(at, 2, "\n");
        cells.push_back(std::move(cell));
    }
    return cells;
}

Ptr<Object> ReadTable(const std::string& key, const std::filesystem::path& file) {
    const std::string content = Files::Read(file).value();
    const auto table = New<LocalizationTable>();
    std::vector<GameLanguage> languages;
    std::set<std::string> codes;
    for (const auto part : std::views::split(std::string_view(content), '\n')) {
        const std::string_view line(part.begin(), part.end());
        if (line.empty()) continue;
        const std::vector<std::string> cells = Cells(line);
        // LanguagesOf returns at least one language or throws, so an empty list means that the
        // header is still to come.
        if (languages.empty()) {
            languages = LanguagesOf(cells);
            continue;
        }
        // Two cells precede the languages: with two languages a row may have up to four cells.
        // Fewer are fine, as the loop below stops at the last one.
        if (cells.size() > languages.size() + 2) throw DataError(cells[0] + " has more cells than there are columns");
        if (!codes.insert(cells[0]).second) throw DataError("SameCodes=>" + cells[0]);
        auto text = New<LocalizationObject>(cells[0]);
        for (size_t i = 2; i < cells.size(); ++i) {
            const GameLanguage language = languages[i - 2];
            // English fills the default variant. An empty cell of another language leaves no
            // variant at all, so that TryGetLocalization falls back to the default text instead of
            // finding an empty one.
            if (language == Language::English) {
                text->DefaultVariant.TextVariant = cells[i];
            } else if (!cells[i].empty()) {
                text->Variants.push_back({language, cells[i]});
            }
        }
        table->Texts.push_back(std::move(text));
    }
    // Waits until all rows have passed, so that a table with a bad row leaves none of its texts in
    // the store.
    for (const auto& text : table->Texts) AssetStore::Current().Put(key + "/" + text->Code(), text);
    return table;
}

const engine::detail::AssetReaderRegistration registration({.Extensions = {".tsv"},
                                                            .Read = &ReadTable,
                                                            .HasParts = true});

}  // namespace
}  // namespace game
