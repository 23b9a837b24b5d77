#pragma once

#include "engine/data/Reflect.h"
#include "engine/time/DateTime.h"

namespace engine {

struct NotificationChannel {
    std::string Id;
    std::string Name;
    std::string Description;
    bool IsImportant = false;  // it may make a sound
};

/// What the system shows when its time has come, whether the game runs or not.
struct Notification {
    int Id = 0;
    std::string Channel;
    std::string Title;
    std::string Text;
    std::string SmallIcon;
    std::string LargeIcon;
    std::string Group;
    std::string Data;  // comes back when the game is opened through it
    DateTime FireTime;
    std::optional<TimeSpan> Repeat;
    bool ShowInForeground = false;
    REFLECT(Notification, Id, Channel, Title, Text, SmallIcon, LargeIcon, Group, Data, FireTime, Repeat,
            ShowInForeground)
};

/// Planned notifications outlive the process. A failure of the system is logged and never reaches the caller.
class INotifications {
public:
    virtual ~INotifications() = default;
    virtual bool IsPermitted() const = 0;
    virtual void AskPermission() = 0;
    virtual void AddChannel(const NotificationChannel& channel) = 0;
    /// Takes the place of one with the same id.
    virtual void Schedule(const Notification& notification) = 0;
    /// Harmless for an unknown id.
    virtual void Cancel(int id) = 0;
    virtual void RemoveShown() = 0;
    /// The data of the notification through which the game was opened: "" when it has none, nothing without one.
    virtual std::optional<std::string> OpenedBy() const = 0;
};

}  // namespace engine
