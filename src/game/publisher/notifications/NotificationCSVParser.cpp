/*
 * Reads the languages from the header, then makes a reminder of each further line that can be
 * read. Parse() chooses the column of the title, ParseRow() takes the texts from there, and
 * ParseFireTime() works out the moment from the first three cells. The helpers throw
 * std::runtime_error for a bad cell, and Parse() catches it line by line, so one bad line doesn't
 * cost the others.
 */
#include "game/publisher/notifications/NotificationCSVParser.h"

#include "engine/math/Parse.h"
#include "engine/math/Text.h"
#include "game/device/PlayerSessionPredictorService.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

// The index serves as the day's number and is compared with DayOfWeek(), so the order must stay,
// with Sunday as 0.
constexpr std::string_view Days[] = {"sunday", "monday", "tuesday", "wednesday", "thursday", "friday", "saturday"};
constexpr int DayCount = 7;
constexpr size_t FirstText = 3;  // cell

/// Throws on anything but a whole number up to the limit.
int Number(std::string_view text, uint32_t limit) {
    const std::optional<uint32_t> number = ParseDigits(text);
    if (!number || *number > limit) throw std::runtime_error("\"" + std::string(text) + "\" isn't a time");
    return static_cast<int>(*number);
}

// "1:12:30" gives 36 hours and 30 minutes; an empty cell means one day.
TimeSpan ParseInterval(const std::string& text) {
    if (text.empty()) return TimeSpan::FromDays(1);
    const std::vector<std::string> parts = Text::Split(text, ":");
    if (parts.size() != 3) throw std::runtime_error("\"" + text + "\" isn't days:hours:minutes");
    return TimeSpan::FromDays(Number(parts[0], 9999)) + TimeSpan::FromHours(Number(parts[1], 23)) +
           TimeSpan::FromMinutes(Number(parts[2], 59));
}

/// In the order of the table's columns.
std::vector<std::string> LanguagesOf(const std::string& header) {
    std::vector<std::string> languages;
    const std::vector<std::string> cells = Text::Split(header, ";");
    for (size_t i = FirstText; i < cells.size(); ++i) {
        const std::string code = cells[i].substr(0, cells[i].find('_'));
        // A language has two columns but is listed once: en_title;en_text;de_title;de_text gives
        // en, de.
        if (std::ranges::find(languages, code) == languages.end()) languages.push_back(code);
    }
    return languages;
}

}  // namespace

std::optional<std::vector<Notification>> NotificationCSVParser::Parse(std::string_view table,
                                                                      std::string_view language) const {
    const std::vector<std::string> lines = Text::Split(table, "\n");
    const std::vector<std::string> languages = LanguagesOf(lines.empty() ? std::string() : lines[0]);
    const auto english = std::ranges::find(languages, "en");
    // English is what a line falls back to, so a table without it is refused as a whole. A table
    // that has it but no readable line gives an empty list instead, not nullopt.
    if (english == languages.end()) return std::nullopt;
    const auto wanted = std::ranges::find(languages, language);
    // Counts on a title and a text side by side for each language: the second language, at index
    // 1, has its title in cell 3 + 2 * 1 = 5.
    const auto cellOf = [&](auto place) { return FirstText + 2 * static_cast<size_t>(place - languages.begin()); };

    std::vector<Notification> notifications;
    for (size_t line = 1; line < lines.size(); ++line) {
        const std::vector<std::string> cells = Text::Split(lines[line], ";");
        if (cells.size() < FirstText) continue;
        const size_t own = cellOf(wanted == languages.end() ? english : wanted);
        // Decided for each line, so a single missing translation turns only that reminder into
        // English.
        const bool isTranslated = own < cells.size() && !cells[own].empty();
        try {
            notifications.push_back(ParseRow(cells, isTranslated ? own : cellOf(english)));
            // Lines are counted from 1 here, the header being 0, so no reminder gets the 0 that
            // NotificationsController keeps for its default one.
            notifications.back().Id = static_cast<int>(line);
        } catch (const std::runtime_error& error) {
            Log::Error(Format("[NotificationCSVParser] Line {0}: {1}", line, error.what()));
        }
    }
    Log::Info(Format("[NotificationCSVParser] Parsed {0} notifications (language: {1}).", notifications.size(),
                     wanted == languages.end() ? "en" : language));
    return notifications;
}

Notification NotificationCSVParser::ParseRow(const std::vector<std::string>& cells, size_t title) const {
    if (title + 1 >= cells.size()) throw std::runtime_error("there is no text");
    return {.Title = cells[title], .Text = cells[title + 1], .FireTime = ParseFireTime(cells)};
}

// By the clock on the wall: ten in the morning stays that when summer time begins.
DateTime NotificationCSVParser::ParseFireTime(const std::vector<std::string>& cells) const {
    const DateTime now = DateTime::LocalNow();
    const auto named = std::ranges::find(Days, cells[0]);
    // Names are matched as written, in lower case; anything else, an empty cell too, means today.
    const int day = named == std::end(Days) ? now.DayOfWeek() : static_cast<int>(named - std::begin(Days));
    // Adding 7 keeps the remainder from going negative: from Friday (5) to monday (1) it is (1 - 5
    // + 7) % 7 = 3 days.
    const int daysLeft = (day - now.DayOfWeek() + DayCount) % DayCount;
    // Read before the cases below, so a bad interval costs the line even where the interval isn't
    // used.
    const TimeSpan interval = ParseInterval(cells[2]);

    // The table's time is ignored in this mode. Without a predictor the reminder comes at the
    // present hour on the named day, and a full week ahead if that is today.
    if (PublisherTuning::remoteConfig.NotificationsFromUserEnter) {
        if (_predictor) return _predictor->GetPredictedFireTime(day).ToUtc();
        return (now + TimeSpan::FromDays(daysLeft == 0 ? DayCount : daysLeft)).ToUtc();
    }
    // Without a time the interval counts from now, and the day has no say.
    if (cells[1].empty()) return DateTime::UtcNow() + interval;
    const std::string& time = cells[1];
    if (!time.contains(':')) throw std::runtime_error("\"" + time + "\" isn't a time");
    const DateTime fireTime = now.Date() + TimeSpan::FromDays(daysLeft) +
                              TimeSpan::FromHours(Number(time.substr(0, time.find(':')), 23)) +
                              TimeSpan::FromMinutes(Number(time.substr(time.rfind(':') + 1), 59));
    // At 11:00 on the named day, a time of 10:00 has passed and moves to the next week.
    return (fireTime <= now ? fireTime + TimeSpan::FromDays(DayCount) : fireTime).ToUtc();
}

}  // namespace game
