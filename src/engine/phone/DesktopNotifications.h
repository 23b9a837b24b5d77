#pragma once

#include "engine/objects/Object.h"
#include "engine/phone/DesktopFile.h"
#include "engine/phone/INotifications.h"

namespace engine {

/// Keeps the plan and shows nothing.
class DesktopNotifications final : public Object, public INotifications {
public:
    ~DesktopNotifications() override;
    bool IsPermitted() const override { return true; }
    void AskPermission() override {}
    void AddChannel(const NotificationChannel&) override {}
    void Schedule(const Notification& notification) override;
    void Cancel(int id) override;
    void RemoveShown() override {}
    std::optional<std::string> OpenedBy() const override { return _openedBy; }

    /// Those whose time is still to come.
    const std::vector<Notification>& Planned();
    /// As if the player had pressed it.
    void OpenThrough(int id);

private:
    struct Plan {
        std::vector<Notification> Planned;
        REFLECT(Plan, Planned)
    };
    /// Once for all changes of a frame, beside the game.
    void Save();

    detail::DesktopFile<Plan> _plan{"notifications.json"};
    bool _isSaving = false;
    std::optional<std::string> _openedBy;
};

}  // namespace engine
