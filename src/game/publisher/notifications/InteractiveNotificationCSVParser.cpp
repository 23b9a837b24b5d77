/*
 * Turns the table into a map from type to language to texts once, in the constructor, and answers
 * from it afterwards. Find() falls back to English and takes the id from the type alone, so a
 * reminder can be cancelled without its texts.
 */
#include "game/publisher/notifications/InteractiveNotificationCSVParser.h"

#include "engine/data/Ids.h"
#include "engine/math/Text.h"

namespace game {

namespace {

constexpr size_t CellCount = 4;

std::vector<std::string> SplitCells(std::string_view line) {
    std::vector<std::string> cells;
    while (true) {
        const bool isQuoted = line.starts_with('"');
        const size_t end = line.find(isQuoted ? '"' : ';', isQuoted ? 1 : 0);
        // In "a;b";c the closing quote is at 4, so the cell is the 3 characters from 1, and the
        // search for the next ";" starts at that quote. A quote that isn't closed takes the rest
        // of the line.
        cells.emplace_back(line.substr(isQuoted, end == std::string_view::npos ? end : end - isQuoted));
        const size_t next = isQuoted && end != std::string_view::npos ? line.find(';', end) : end;
        if (next == std::string_view::npos) return cells;
        line.remove_prefix(next + 1);
    }
}

}  // namespace

InteractiveNotificationCSVParser::InteractiveNotificationCSVParser(std::string_view table) {
    for (const std::string& line : Text::Split(table, "\n")) {
        std::vector<std::string> cells = SplitCells(line);
        // Drops blank lines too: they split into one empty cell.
        if (cells.size() < CellCount) continue;
        // The first line for a type and language wins; try_emplace leaves it alone when another
        // follows.
        _textsByType[cells[0]].try_emplace(cells[1], Texts{std::move(cells[2]), std::move(cells[3])});
    }
}

std::optional<Notification> InteractiveNotificationCSVParser::Find(std::string_view type,
                                                                   std::string_view language) const {
    const auto texts = _textsByType.find(type);
    if (texts == _textsByType.end()) return std::nullopt;
    auto text = texts->second.find(std::string(language));
    if (text == texts->second.end()) text = texts->second.find("en");
    if (text == texts->second.end()) return std::nullopt;
    return Notification{.Id = GenerateUniqueId(type), .Title = text->second.Title, .Text = text->second.Body};
}

std::vector<std::string> InteractiveNotificationCSVParser::Types() const {
    std::vector<std::string> types;
    for (const auto& [type, texts] : _textsByType) types.push_back(type);
    return types;
}

int InteractiveNotificationCSVParser::GenerateUniqueId(std::string_view type) { return TextId(type); }

}  // namespace game
