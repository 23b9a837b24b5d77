#pragma once

namespace game {

/// The notifications that the game comes with. Columns are parted by ";"; a field that holds one stands in quotes.
struct NotificationTables {
    /// One text for each repair, craft or upgrade that ends while the game is closed.
    static const std::string_view Interactive;
    /// One for each day of the week, in all languages.
    static const std::string_view Weekly;
};

}  // namespace game
