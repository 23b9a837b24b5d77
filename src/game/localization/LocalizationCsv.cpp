/*
 * Carries texts between the game's objects, a sheet for translators and the tab-separated table.
 * Export writes the sheet, and Import reads one back through ReadRows. IntoTable then merges the
 * imported texts into the table, and Compare counts for each language what differs between two
 * tables. Columns are matched to languages by the header row, so a sheet and the table may order
 * them differently; the first two are the code and the maximum length.
 */
#include "game/localization/LocalizationCsv.h"

#include "engine/data/DataError.h"
#include "engine/math/Text.h"

namespace game {

namespace {

// Also sets the order of the columns that Export writes.
constexpr std::string_view Header = "code,max_length,en,ar,de,fr,hi,it,jp,ko,pt,ru,sp,tr,zh";
constexpr size_t FirstLanguage = 2;  // column
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

using Cells = std::vector<std::string>;

// A quote inside is doubled, as ReadRows expects: a"b becomes "a""b".
std::string Quoted(std::string_view text) { return "\"" + Text::ReplaceAll(text, "\"", "\"\"") + "\""; }

// A language without a variant gives an empty text, not the default one, so gaps stay visible in
// the sheet.
std::string TextIn(const LocalizationObject& text, GameLanguage language) {
    if (language == text.DefaultVariant.Language) return text.DefaultVariant.TextVariant;
    const auto found = std::ranges::find(text.Variants, language, &LocalizationVariation::Language);
    return found == text.Variants.end() ? std::string() : found->TextVariant;
}

// The longest text of all languages in UTF-16 units, where a character such as an emoji can count
// as two or more.
size_t GetMaxLength(const LocalizationObject& text) {
    size_t length = Text::Utf16Length(text.DefaultVariant.TextVariant);
    for (const LocalizationVariation& variant : text.Variants) {
        length = std::max(length, Text::Utf16Length(variant.TextVariant));
    }
    return length;
}

/// Quotes may hold anything, also line breaks, and themselves as two.
std::vector<Cells> ReadRows(std::string_view csv) {
    // Otherwise the mark would become part of the first header cell.
    if (csv.starts_with(ByteOrderMark)) csv.remove_prefix(ByteOrderMark.size());
    // The first of the three characters found decides for the whole sheet: "code;max_length;en"
    // means semicolons, and commas are then plain text.
    const size_t separatorPlace = csv.find_first_of(",;\t");
    const char separator = separatorPlace == std::string_view::npos ? ',' : csv[separatorPlace];
    // Starts with one row of one empty cell, so there is always a last cell to write to.
    std::vector<Cells> rows(1, Cells(1));
    bool isQuoted = false;
    for (size_t i = 0; i < csv.size(); ++i) {
        const char c = csv[i];
        if (isQuoted) {
            // In "a""b" the second quote is followed by another: one is kept and the other
            // skipped. The last quote has none behind it and closes the cell, which leaves a"b.
            const bool isDoubled = c == '"' && csv.substr(i + 1).starts_with('"');
            if (c != '"' || isDoubled) rows.back().back() += c;
            if (isDoubled) ++i;
            isQuoted = c != '"' || isDoubled;
        } else if (c == '"') {
            isQuoted = true;
        } else if (c == separator) {
            rows.back().emplace_back();
        } else if (c == '\n') {
            rows.emplace_back(1);
        } else if (c != '\r') {
            rows.back().back() += c;
        }
    }
    // An open quote would have swallowed all rows after it. Line breaks in quotes start no row, so
    // the number is that of the row where it opened.
    if (isQuoted) throw DataError("row " + std::to_string(rows.size()) + ": a quote isn't closed");
    std::erase(rows, Cells(1));  // empty lines
    return rows;
}

/// As content/Texts.tsv has it: without tabs, each line break as "\n". What the sheet doesn't tell stays.
std::string RowOf(const LocalizationObject& text, Cells cells, const std::vector<GameLanguage>& languages,
                  const std::vector<GameLanguage>& told) {
    // Fills up a short row so that every column below exists, and cuts what lies beyond the
    // languages.
    cells.resize(FirstLanguage + languages.size());
    std::string row = cells[0] + "\t" + cells[1];
    for (size_t i = 0; i < languages.size(); ++i) {
        std::string& cell = cells[FirstLanguage + i];
        // A language that the sheet has overwrites the cell, even with an empty text. The others
        // keep what the table says.
        if (std::ranges::count(told, languages[i]) > 0) {
            cell = Text::ReplaceAll(Text::ReplaceAll(TextIn(text, languages[i]), "\t", " "), "\n", "\\n");
        }
        row += "\t" + cell;
    }
    return row;
}

}  // namespace

std::string LocalizationCsv::Export(const std::vector<Ptr<LocalizationObject>>& texts) {
    const std::vector<GameLanguage> languages = LanguagesOf(Text::Split(Header, ","));
    std::string csv = std::string(Header) + "\n";
    for (const Ptr<LocalizationObject>& text : texts) {
        csv += Quoted(text->Code()) + "," + Quoted(std::to_string(GetMaxLength(*text)));
        for (const GameLanguage language : languages) csv += "," + Quoted(TextIn(*text, language));
        csv += "\n";
    }
    return csv;
}

LocalizationCsv::Sheet LocalizationCsv::Import(std::string_view csv) {
    const std::vector<Cells> rows = ReadRows(csv);
    const std::vector<GameLanguage> languages = LanguagesOf(rows.empty() ? Cells() : rows[0]);
    std::vector<Ptr<LocalizationObject>> texts;
    for (size_t row = 1; row < rows.size(); ++row) {
        const Cells& cells = rows[row];
        // Each row has at least one cell, so the first can be read without a check.
        if (cells[0].empty()) throw DataError("row " + std::to_string(row + 1) + " has no code");
        auto text = New<LocalizationObject>(cells[0]);
        // Begins behind the maximum length, which isn't taken over. Short rows are accepted, and
        // cells beyond the header are ignored.
        for (size_t i = FirstLanguage; i < std::min(cells.size(), FirstLanguage + languages.size()); ++i) {
            const GameLanguage language = languages[i - FirstLanguage];
            if (language == text->DefaultVariant.Language) {
                text->DefaultVariant.TextVariant = cells[i];
            } else if (!cells[i].empty()) {
                // Empty cells make no variant.
                text->Variants.push_back({language, cells[i]});
            }
        }
        texts.push_back(std::move(text));
    }
    return {languages, std::move(texts)};
}

std::string LocalizationCsv::IntoTable(std::string_view table, const Sheet& sheet) {
    std::map<std::string, const LocalizationObject*> waiting;
    for (const Ptr<LocalizationObject>& text : sheet.Texts) waiting[text->Code()] = text.Get();
    std::vector<std::string> lines = Text::Split(table, "\n");
    const std::vector<GameLanguage> languages = LanguagesOf(Text::Split(lines[0], "\t"));
    for (std::string& line : lines) {
        const Cells cells = Text::Split(line, "\t");
        // Takes the text out of the map, so what remains after the loop is new to the table.
        const auto text = waiting.extract(cells[0]);
        if (text.empty()) continue;
        // The comparison below ignores tabs at the end, so a row that differs only in missing
        // empty cells keeps its old form and the table changes only where texts do.
        const std::string row = RowOf(*text.mapped(), cells, languages, sheet.Languages);
        // Cells at the end may be missing.
        if (row.substr(0, row.find_last_not_of('\t') + 1) != line.substr(0, line.find_last_not_of('\t') + 1))
            line = row;
    }
    std::string result;
    for (const std::string& line : lines) result += (&line == lines.data() ? "" : "\n") + line;
    // Goes through the sheet and not the map, which is sorted by code, so new rows keep the
    // sheet's order.
    for (const Ptr<LocalizationObject>& text : sheet.Texts) {
        if (!waiting.contains(text->Code())) continue;
        if (!result.ends_with('\n')) result += '\n';
        // Only new rows get a measured maximum length; rows already in the table keep theirs.
        result += RowOf(*text, {text->Code(), std::to_string(GetMaxLength(*text))}, languages, sheet.Languages) + "\n";
    }
    return result;
}

std::string LocalizationCsv::Compare(std::string_view before, std::string_view after) {
    std::map<std::string, Cells> former;
    for (const std::string& line : Text::Split(before, "\n")) {
        Cells cells = Text::Split(line, "\t");
        former.emplace(cells[0], std::move(cells));
    }
    const std::vector<std::string> lines = Text::Split(after, "\n");
    const Cells languages = Text::Split(lines[0], "\t");
    std::string report;
    for (size_t column = FirstLanguage; column < languages.size(); ++column) {
        const auto textIn = [column](const Cells& cells) { return column < cells.size() ? cells[column] : ""; };
        int came = 0, changed = 0, went = 0;
        for (const std::string& line : lines) {
            const Cells cells = Text::Split(line, "\t");
            // A code that is new in after gets an empty row here, so its texts count as having
            // come.
            const std::string old = textIn(former[cells[0]]), now = textIn(cells);
            // From nothing to "Hi" came, from "Hi" to "Hey" changed, from "Hi" to nothing went.
            if (old != now) ++(old.empty() ? came : now.empty() ? went : changed);
        }
        // Languages without differences get no line, so equal tables give an empty report.
        if (came + changed + went == 0) continue;
        report += Format("{0}: {1} came, {2} changed, {3} went\n", languages[column], came, changed, went);
    }
    return report;
}

}  // namespace game
