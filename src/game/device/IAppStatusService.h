#pragma once

namespace game {

/// Whether the player is looking at the game.
class IAppStatusService {
public:
    virtual ~IAppStatusService() = default;
    virtual bool IsFocus() const = 0;

    /// Only when it changed; once at the start, with the first notice of the system.
    Event<> OnFocus;
    Event<> OnUnfocus;
};

}  // namespace game
