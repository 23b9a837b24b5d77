#include "engine/screen/Window.h"

#include "engine/objects/Lifecycle.h"
#include "engine/scene/Application.h"
#include "engine/screen/Screen.h"

#include <SDL.h>
#include <cstdlib>

namespace engine {

namespace {

Window* current = nullptr;

struct OpenedWindow {
    SDL_Window* Window = nullptr;
    void* Context = nullptr;
};

/// Nothing of it lies outside the display.
Vector2Int Fitting(Vector2Int size) {
    SDL_Rect room;
    if (!Window::CanBeSeen() || SDL_GetDisplayUsableBounds(0, &room) != 0) return size;
    return {std::min(size.X, room.w), std::min(size.Y, room.h)};
}

/// With OpenGL, or with its form for embedded systems where there is nothing else.
OpenedWindow Open(const WindowSettings& settings, Vector2Int size) {
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE;
    if (settings.IsFullscreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // the scene is drawn into targets of our own
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    for (const auto& [profile, minor] : {std::pair(SDL_GL_CONTEXT_PROFILE_CORE, 3), {SDL_GL_CONTEXT_PROFILE_ES, 0}}) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, profile);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, minor);
        SDL_Window* window = SDL_CreateWindow(settings.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                              size.X, size.Y, flags);
        if (!window) continue;
        if (void* context = SDL_GL_CreateContext(window)) return {window, context};
        SDL_DestroyWindow(window);
    }
    return {};
}

}  // namespace

void Window::ShowFailure(const std::string& reason) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "The game can't go on", reason.c_str(), nullptr);
}

bool Window::CanBeSeen() { return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"); }

Window::Window(Screen& screen, const WindowSettings& settings) : _screen(screen) {
    // Our own call says when the display stays on; the library would keep it on for the whole run.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (!CanBeSeen()) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_DEFAULT);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        throw WindowError(std::string("No display can be opened: ") + SDL_GetError());
    }

    // Held once more than the window does, and never let go: graphics drivers keep memory that is lost with them.
    SDL_GL_LoadLibrary(nullptr);
    const Vector2Int size = settings.IsFitted ? Fitting(settings.Size) : settings.Size;
    const OpenedWindow opened = Open(settings, size);
    if (!opened.Context) throw WindowError(std::string("No window with OpenGL 3.3 can be opened: ") + SDL_GetError());
    _window = opened.Window;
    _context = opened.Context;
    // Texts of the interface stay readable: two thirds of their size on a screen 1080 high.
    SDL_SetWindowMinimumSize(_window, std::min(size.X, 960), std::min(size.Y, 720));
    SDL_GL_SetSwapInterval(1);
    _hasFocus = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";  // no system will ever tell
    current = this;
    FollowDisplay();
    FollowSize();
}

Window::~Window() {
    current = nullptr;
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
}

Window* Window::Current() { return current; }

void Window::ReadEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
    FollowSize();  // once, however many steps the player's hand took
}

bool Window::SleepWhileHidden() {
    if (!_isHidden) return false;
    SDL_Event event;
    while (_isHidden && !Application::IsQuitting() && SDL_WaitEvent(&event)) Take(event);
    return true;
}

void Window::Take(const SDL_Event& event) {
    if (event.type == SDL_QUIT) Application::Quit();
    // Whoever presses is here, also where the system tells nothing of the focus.
    if (event.type == SDL_KEYDOWN || event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN) SetFocus(true);
    if (event.type == SDL_WINDOWEVENT) {
        switch (event.window.event) {
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                SetHidden(false);  // where that isn't told, the game would sleep for good
                SetFocus(true);
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                SetFocus(false);
                break;
            case SDL_WINDOWEVENT_MINIMIZED:
            case SDL_WINDOWEVENT_HIDDEN:
                SetHidden(true);
                break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_SHOWN:
            case SDL_WINDOWEVENT_MAXIMIZED:
                SetHidden(false);
                break;
            case SDL_WINDOWEVENT_DISPLAY_CHANGED:
                FollowDisplay();
                break;
            default:
                break;
        }
    }
    OnSystemEvent(event);
}

void Window::SetFocus(bool hasFocus) {
    if (std::exchange(_hasFocus, hasFocus) != hasFocus) Lifecycle::TellFocus(hasFocus);
}

void Window::SetHidden(bool isHidden) {
    if (std::exchange(_isHidden, isHidden) != isHidden) Lifecycle::TellPause(isHidden);
}

void Window::SetSize(Vector2Int size) {
    SDL_SetWindowSize(_window, size.X, size.Y);
    FollowSize();
}

void Window::Present() { SDL_GL_SwapWindow(_window); }

void Window::FollowSize() {
    int width = 0;
    int height = 0;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    if (width > 0 && height > 0) _screen.SetSize({width, height});  // a minimised window has none
}

void Window::FollowDisplay() {
    SDL_DisplayMode main;
    if (SDL_GetDesktopDisplayMode(0, &main) != 0) return;
    SDL_DisplayMode own = main;  // it sets the pace
    SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(_window), &own);
    _screen.SetDisplay(main.h, {own.refresh_rate, 1});
}

}  // namespace engine
