#pragma once

#include "engine/animation/Sequence.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "game/ui/toolkit/flights/FlightPoint.h"
#include "game/ui/toolkit/flights/MotionParams.h"

namespace game {

class IIconMotion;

/// An icon that flies. The pool keeps it for the next flight.
class IconMotionController final : public Component {
public:
    /// Shows it in its default look and sends it on its way; calls back when it has landed.
    void Fly(const Ptr<Sprite>& icon, const IIconMotion& motion, Callback onComplete);
    /// Lands at once. Its tweens are dropped without their callbacks.
    void ForceComplete();

    // For motions.

    void ToDefault();
    void ToCard();
    void Flick(const FlickParams& params);
    void Place(const FlightPoint& point);
    /// The tween of the whole way; at its end the icon has landed.
    void Run(Sequence way, bool isGameTime = false);
    void NotifyComplete();
    /// Straight on, or through a point that is given for the ends as they are now.
    Tween Move(const FlightPoint& from, const FlightPoint& to, float seconds, Ease ease);
    Tween Move(const FlightPoint& from, Vector2 middle, const FlightPoint& to, float seconds, Ease ease);
    RectTransform& Rect() const;
    const RectTransform& CanvasRect() const;

private:
    void SetLook(float size, bool isCard);

    Ref<Image> _icon;
    Ref<Image> _flickable;  // flashes over the icon
    Ref<Component> _cardEffect;
    float _defaultSize = 60;
    float _cardSize = 100;
    Callback _onComplete;
    Sequence _flick;

public:
    DECLARE_REFLECTION(IconMotionController)
};

}  // namespace game
