/*
 * Makes the tweens that move and size interface rectangles and layout elements. The timed ones
 * pair a getter with a setter of the target and leave the blending to the shared motions. The move
 * at a given speed has a motion of its own, which finds its seconds from the distance between
 * start and end.
 */
#include "engine/animation/TweenMotion.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/layout/LayoutElement.h"

namespace engine {

using detail::AnimateMember;
using detail::AnimatePart;

namespace {

/// As long as the way takes; a new end is approached from where the target is.
class SpeedMotion final : public detail::PropertyMotion<Vector2> {
public:
    // A speed below zero counts as zero, which makes any real distance take endlessly long.
    SpeedMotion(RectTransform& target, Vector2 end, float speed)
        : PropertyMotion(Bind<&RectTransform::AnchoredPosition>(&target),
                         Bind<&RectTransform::SetAnchoredPosition>(&target), end),
          _speed(std::max(speed, 0.f)) {}

    void ChangeEnd(const Vector2& end) override {
        // Length measures from Start once something has been shown, so without this a new end
        // would be timed and blended from the old start.
        if (HasShown()) Start = Read();
        PropertyMotion::ChangeEnd(end);
    }
    // From (0, 0) to (30, 40) at 25 units a second the way is 50 and the length 2 seconds. Before
    // the first showing the present position stands in for the start. No distance gives 0
    // outright, which also avoids 0 / 0 at speed zero.
    std::optional<double> Length() override {
        const float way = Distance(HasShown() ? Start : Read(), End);
        return way > 0 ? way / _speed : 0;
    }

private:
    float _speed;
};

}  // namespace

TweenOf<Vector2> Tween::AnchoredMove(const Ref<RectTransform>& target, Vector2 end, float seconds) {
    return AnimateMember<&RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(target, end, seconds);
}
TweenOf<float> Tween::AnchoredMoveX(const Ref<RectTransform>& target, float end, float seconds) {
    return AnimatePart<&Vector2::X, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(target, end,
                                                                                                           seconds);
}
TweenOf<float> Tween::AnchoredMoveY(const Ref<RectTransform>& target, float end, float seconds) {
    return AnimatePart<&Vector2::Y, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(target, end,
                                                                                                           seconds);
}
TweenOf<Vector2> Tween::AnchoredMoveAtSpeed(const Ref<RectTransform>& target, Vector2 end, float unitsPerSecond) {
    // The seconds are 0 because the motion tells its own length.
    TweenOf<Vector2> tween(detail::NewTweenOf<SpeedMotion>(&*target, 0, *target, end, unitsPerSecond));
    // Any other ease would vary the speed along the way.
    tween.SetEase(Ease::Linear);
    return tween;
}

TweenOf<Vector2> Tween::SizeDelta(const Ref<RectTransform>& target, Vector2 end, float seconds) {
    return AnimateMember<&RectTransform::SizeDelta, &RectTransform::SetSizeDelta>(target, end, seconds);
}
TweenOf<Vector2> Tween::OffsetMax(const Ref<RectTransform>& target, Vector2 end, float seconds) {
    return AnimateMember<&RectTransform::OffsetMax, &RectTransform::SetOffsetMax>(target, end, seconds);
}

TweenOf<Vector2> Tween::PreferredSize(const Ref<LayoutElement>& target, Vector2 end, float seconds) {
    // Two separate properties are read and written as one vector, so a single tween drives both.
    return Animate(
        target, [](LayoutElement& element) { return Vector2{element.PreferredWidth(), element.PreferredHeight()}; },
        [](LayoutElement& element, Vector2 size) {
            element.SetPreferredWidth(size.X);
            element.SetPreferredHeight(size.Y);
        },
        end, seconds);
}

}  // namespace engine
