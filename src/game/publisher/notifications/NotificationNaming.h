#pragma once

#include "engine/device/Language.h"
#include "engine/phone/INotifications.h"

namespace game {

/// What the phone knows our reminders by. They stand in its settings, and come back to later versions.
struct NotificationNaming {
    struct Schedule {
        static constexpr std::string_view CHANNEL_ID = "schedule_channel_id";
        static constexpr std::string_view GROUP_NAME = "schedule";
    };
    struct Interactive {
        static constexpr std::string_view CHANNEL_ID = "interactive_channel_id";
        static constexpr std::string_view GROUP_NAME = "interactive";
    };
    static constexpr std::string_view SMALL_IMAGE_PATH = "image_small";
    static constexpr std::string_view LARGE_IMAGE_PATH = "image_large";

    /// The code of the device's language in the tables of reminders, or "en".
    static std::string_view LanguageCode(Language language);
};

/// What is told when the game is opened through one.
struct NotificationLaunchSourceFormat {
    static constexpr std::string_view UNKNOWN = "unknown_notification";
    static std::string ForDaily(int id) { return "daily_notification " + std::to_string(id); }
    static std::string ForInteractive(std::string_view type) { return "interactive_notification " + std::string(type); }
};

}  // namespace game
