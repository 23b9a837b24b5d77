#pragma once

namespace game {

/// Who may stop the game.
enum class PauseID { Fullscreen, Crosspromo, Offers, CharacterLevelSystem, Advert, OtherWindow };
REFLECT_ENUM(PauseID, Fullscreen, Crosspromo, Offers, CharacterLevelSystem, Advert, OtherWindow)

/// Game time stands still while anybody holds a pause: steps, physics, scaled ticks and waits. On the project object,
/// where it binds itself.
class PauseService final : public InstallerComponent {
public:
    PauseService();
    ~PauseService() override;
    void Install(Container& container) override;
    void Construct(ICheatService& cheatService) { _cheatService = &cheatService; }

    bool IsPaused() const { return !_active.empty(); }
    /// Held once, however often it was asked for.
    void Pause(PauseID id);
    void Unpause(PauseID id);
    /// Of the running game. In a pause it takes effect with the end of the pause.
    void SetDefaultTimescale(float timeScale);

    void OnStart() override;
    /// She can't defend herself while the player is in another window.
    void OnFocus(bool hasFocus) override { hasFocus ? Unpause(PauseID::OtherWindow) : Pause(PauseID::OtherWindow); }
    void OnDestroy() override;

private:
    std::set<PauseID> _active;
    float _defaultTimeScale = 1;
    ICheatService* _cheatService = nullptr;
    Ptr<Object> _cheats;

public:
    REFLECT(PauseService)
};

}  // namespace game
