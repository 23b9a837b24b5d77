#pragma once

#include "engine/events/Event.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector2.h"

namespace engine {

enum class ScreenOrientation { Landscape, Portrait };

struct Fraction {
    int Numerator = 0;
    int Denominator = 1;
    friend constexpr bool operator==(const Fraction& a, const Fraction& b) = default;
};

/// The drawable area of the window, and the size at which the scene is drawn into it. Screen points are pixels of
/// Size() with the origin at the bottom left, whatever the size of the scene's picture. A window keeps the values up to
/// date; without one, and in tests, they are set by hand.
class Screen final : public Object {
public:
    Screen();
    ~Screen() override;
    /// The latest one made; null when there is none.
    static Screen* Current();

    Vector2Int Size() const { return _size; }
    /// Of the three-dimensional picture alone.
    Vector2Int RenderSize() const;
    /// When the window changes, the ratio to it is kept on each axis.
    void SetRenderSize(int width, int height);
    Rect SafeArea() const { return _safeArea; }
    ScreenOrientation Orientation() const {
        return _size.X > _size.Y ? ScreenOrientation::Landscape : ScreenOrientation::Portrait;
    }
    /// 0: unknown.
    float Dpi() const { return _dpi; }
    /// Of the display that the window is on. 0: unknown, readers then take 60.
    Fraction RefreshRate() const { return _refreshRate; }
    /// Of the main display.
    int DisplayHeight() const { return _displayHeight; }
    /// Keeps the display from being switched off, for videos. Off gives the system's own setting back.
    void KeepAwake(bool on);
    bool IsKeptAwake() const { return _isKeptAwake; }

    /// Size, safe area or orientation changed. Raised before the frame's pointer events.
    Event<> OnChanged;
    /// Before OnChanged, for the engine itself: whoever hears that one finds the interface in its new size.
    static Event<> OnResized;

    /// The whole area becomes the safe one.
    void SetSize(Vector2Int size);
    void SetSafeArea(const Rect& area);
    void SetDpi(float dpi) { _dpi = dpi; }
    void SetDisplay(int height, Fraction refreshRate);

private:
    Vector2Int _size{1920, 1080};
    Vector2 _renderShare = Vector2::One;
    Rect _safeArea{{0, 0}, {1920, 1080}};
    float _dpi = 0;
    Fraction _refreshRate;
    int _displayHeight = 1080;
    bool _isKeptAwake = false;
};

}  // namespace engine
