#pragma once

#include "engine/events/Event.h"
#include "engine/math/Vector2.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

class Screen;

struct WindowError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct WindowSettings {
    std::string Title;
    Vector2Int Size{1920, 1080};
    bool IsFullscreen = false;
    bool IsFitted = false;  // no larger than the display
};

/// The window of the system with the graphics context in it. Where there is no display it is made all the same, unseen,
/// so that pictures can be taken. At most one at a time; headless runs have none.
class Window final : public Object {
public:
    /// Keeps the screen's values up to date from now on. Throws WindowError when there is neither display nor graphics.
    Window(Screen& screen, const WindowSettings& settings);
    ~Window() override;
    static Window* Current();

    /// Takes in what the system reports, and tells components and the application of it. Once a frame, before input is
    /// read.
    void ReadEvents();
    /// No frames run while nobody can see them: returns once the window is back, or closed. True if there was a wait.
    bool SleepWhileHidden();
    void SetSize(Vector2Int size);
    /// Shows what was drawn since the last call.
    void Present();

    /// There is a display that shows it.
    static bool CanBeSeen();
    /// A message of the desktop, for when the game can show nothing itself. Returns when the player has read it.
    static void ShowFailure(const std::string& reason);
    bool HasFocus() const { return _hasFocus; }
    /// Minimised or hidden.
    bool IsHidden() const { return _isHidden; }

    /// Each report of the system as it came, for input.
    Event<const SDL_Event&> OnSystemEvent;

private:
    void Take(const SDL_Event& event);
    void SetFocus(bool hasFocus);
    void SetHidden(bool isHidden);
    void FollowSize();
    void FollowDisplay();

    Screen& _screen;
    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    bool _hasFocus = false;  // the system tells soon after the start
    bool _isHidden = false;
};

}  // namespace engine
