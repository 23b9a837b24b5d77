/*
 * Holds the sizes of the drawable area and tells listeners when they change. The picture's size is
 * kept as a share of the area, so it follows each resize by itself.
 */
#include "engine/screen/Screen.h"

#include "engine/math/Numbers.h"

#include <SDL.h>

namespace engine {

namespace {
std::vector<Screen*> screens;
}

Event<> Screen::OnResized;

Screen::Screen() { screens.push_back(this); }
Screen::~Screen() { std::erase(screens, this); }
// When the latest screen is destroyed, the one made before it takes over again.
Screen* Screen::Current() { return screens.empty() ? nullptr : screens.back(); }

Vector2Int Screen::RenderSize() const {
    // Shares of 0.5 turn 1920x1080 into 960x540.
    return {std::max(RoundToInt(_size.X * _renderShare.X), 1), std::max(RoundToInt(_size.Y * _renderShare.Y), 1)};
}

void Screen::SetRenderSize(int width, int height) {
    // The size is at least 1 on each axis, by its default and by SetSize, so nothing is divided by
    // zero.
    _renderShare = {static_cast<float>(std::max(width, 1)) / _size.X,
                    static_cast<float>(std::max(height, 1)) / _size.Y};
}

void Screen::SetSize(Vector2Int size) {
    size = {std::max(size.X, 1), std::max(size.Y, 1)};
    if (size == _size) return;
    _size = size;
    // Overwrites an area set earlier, so SetSafeArea has to follow SetSize.
    _safeArea = {Vector2::Zero, static_cast<Vector2>(size)};
    OnResized();
    OnChanged();
}

void Screen::SetSafeArea(const Rect& area) {
    if (area.Min == _safeArea.Min && area.Size == _safeArea.Size) return;
    _safeArea = area;
    OnChanged();
}

void Screen::SetDisplay(int height, Fraction refreshRate) {
    _displayHeight = height;
    _refreshRate = refreshRate;
}

void Screen::KeepAwake(bool on) {
    _isKeptAwake = on;
    // Without SDL's video part only the flag changes.
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace engine
