/*
 * Keeps planned notifications in a record backed by a file. Changes apply to the record at once,
 * and the first of them in a frame arranges one write for the next.
 */
#include "engine/phone/DesktopNotifications.h"

#include "engine/tasks/Worker.h"
#include "engine/time/Timers.h"

namespace engine {

const std::vector<Notification>& DesktopNotifications::Planned() {
    const DateTime now = DateTime::UtcNow();
    // Repeating ones stay whatever their time. Dropping the others doesn't save by itself; the
    // file catches up with the next write.
    std::erase_if(_plan->Planned,
                  [now](const Notification& planned) { return !planned.Repeat && planned.FireTime <= now; });
    return _plan->Planned;
}

void DesktopNotifications::Save() {
    if (std::exchange(_isSaving, true)) return;
    AfterFrames(1, Bind(this, [this] {
                    _isSaving = false;
                    _plan.SaveBeside();
                }));
}
DesktopNotifications::~DesktopNotifications() {
    // The frame that would have written the last changes won't come for this object, so they are
    // written here directly.
    if (!_isSaving) return;
    Worker::Drain();  // an older plan may be on its way
    _plan.Save();
}

void DesktopNotifications::Schedule(const Notification& notification) {
    Planned();
    // A notification with an Id already planned replaces the earlier one.
    std::erase_if(_plan->Planned, [&](const Notification& planned) { return planned.Id == notification.Id; });
    _plan->Planned.push_back(notification);
    Save();
}

void DesktopNotifications::Cancel(int id) {
    if (std::erase_if(_plan->Planned, [id](const Notification& planned) { return planned.Id == id; }) > 0) Save();
}

void DesktopNotifications::OpenThrough(int id) {
    const auto pressed = std::ranges::find(Planned(), id, &Notification::Id);
    if (pressed == Planned().end()) return;
    // Data is copied before Cancel, which erases the entry that pressed points to.
    _openedBy = pressed->Data;
    if (!pressed->Repeat) Cancel(id);
}

}  // namespace engine
