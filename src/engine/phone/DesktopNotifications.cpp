#include "engine/phone/DesktopNotifications.h"

namespace engine {

const std::vector<Notification>& DesktopNotifications::Planned() {
    const DateTime now = DateTime::UtcNow();
    std::erase_if(_plan->Planned,
                  [now](const Notification& planned) { return !planned.Repeat && planned.FireTime <= now; });
    return _plan->Planned;
}

void DesktopNotifications::Schedule(const Notification& notification) {
    Planned();
    std::erase_if(_plan->Planned, [&](const Notification& planned) { return planned.Id == notification.Id; });
    _plan->Planned.push_back(notification);
    _plan.SaveBeside();
}

void DesktopNotifications::Cancel(int id) {
    if (std::erase_if(_plan->Planned, [id](const Notification& planned) { return planned.Id == id; }) > 0)
        _plan.SaveBeside();
}

void DesktopNotifications::OpenThrough(int id) {
    const auto pressed = std::ranges::find(Planned(), id, &Notification::Id);
    if (pressed == Planned().end()) return;
    _openedBy = pressed->Data;
    if (!pressed->Repeat) Cancel(id);
}

}  // namespace engine
