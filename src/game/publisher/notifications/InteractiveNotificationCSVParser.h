#pragma once

#include "engine/phone/INotifications.h"

namespace game {

/// The texts of reminders that end with something at home: type;language;title;text. A field that holds a ";" stands in
/// quotes.
class InteractiveNotificationCSVParser {
public:
    explicit InteractiveNotificationCSVParser(std::string_view table);

    /// Id, title and text; in English where the language has none.
    std::optional<Notification> Find(std::string_view type, std::string_view language) const;
    std::vector<std::string> Types() const;

    /// The same in every run and every language.
    static int GenerateUniqueId(std::string_view type);

private:
    struct Texts {
        std::string Title;
        std::string Body;
    };
    std::map<std::string, std::map<std::string, Texts>, std::less<>> _textsByType;  // by language
};

}  // namespace game
