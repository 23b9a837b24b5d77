#pragma once

#include "game/ui/toolkit/flights/FlightPoint.h"
#include "game/ui/toolkit/flights/MotionParams.h"

namespace game {

class IIconMotion;

/// An icon that flies. The pool keeps it for the next flight.
class IconMotionController final : public Component {
public:
    /// Shows it in its default look and sends it on its way; calls back when it has landed.
    void Fly(const Ptr<Sprite>& icon, const IIconMotion& motion, Callback onLanded);
    /// Lands at once, wherever it is.
    void ForceComplete();

    // For motions.

    void ToDefault() { SetLook(_defaultSize, false); }
    void ToCard() { SetLook(_cardSize, true); }
    /// In game time, unlike most flights.
    void Flick(const FlickParams& params);
    void Place(const FlightPoint& point) { Rect().SetAnchoredPosition(point.On(CanvasRect())); }
    /// Takes the place of what it was doing. The icon has landed when it ends, unless a callback for the end is given.
    void Run(Sequence way, ClockKind clock = ClockKind::Unscaled, Callback onEnd = {});
    void NotifyComplete();

    Tween Move(const FlightPoint& from, const FlightPoint& to, float seconds, Ease ease);
    /// Through a point between the two, given for the places that they have now.
    Tween Move(const FlightPoint& from, Vector2 middle, const FlightPoint& to, float seconds, Ease ease);
    RectTransform& Rect() const { return *RectOf(*this); }
    const RectTransform& CanvasRect() const { return *Rect().ParentRect(); }

private:
    void SetLook(float size, bool isCard);

    Ref<Image> _icon;
    Ref<Image> _flickable;       // flashes over the icon
    Ref<Component> _cardEffect;  // shown in the look of a card
    float _defaultSize = 60;
    float _cardSize = 100;
    Callback _onLanded;
    Tween _way;
    Tween _flick;

public:
    DECLARE_REFLECTION(IconMotionController)
};

}  // namespace game
