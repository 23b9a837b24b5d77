#pragma once

namespace game {

struct DateTimeExtension {
    static bool IsAnotherDay(DateTime date, DateTime compareDay) { return date.Date() != compareDay.Date(); }
    /// Midnight at the start of the next day.
    static DateTime Tommorow(DateTime date) { return date.Date() + TimeSpan::FromDays(1); }
};

}  // namespace game
