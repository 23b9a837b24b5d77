#pragma once

namespace engine {
class DesktopNotifications;
}

namespace game {

class CrossPromoEndgameManager;
class CrossPromoManager;
class NotificationLaunchTracker;

/// A page of the debug panel: what the publisher's layer does unseen.
class PublisherDebugOptions final : public Object, public IDisposable {
public:
    struct Services : Dependencies {
        ICheatService& Cheats;
        NotificationLaunchTracker& Launches;
        CrossPromoManager& OtherGames;
        CrossPromoEndgameManager& LateGame;
        Optional<DesktopNotifications> Phone;
    };
    explicit PublisherDebugOptions(Services services);
    void Dispose() override;

    /// Each in a line, the next one first.
    std::string Reminders() const;
    /// As if the player had pressed the next one on her phone.
    void OpenThroughReminder();
    void AskConsent();
    void AskForStars();
    void ShowOtherGame();
    /// As if she had come back with it from the store.
    void InstallOtherGame();
    void ShowLateGame();

private:
    Services _services;
};

}  // namespace game
