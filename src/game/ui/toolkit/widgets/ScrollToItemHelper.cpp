/*
 * Scrolls a list to an item in two steps. PlaceOf turns the item's bounds into a scroll position
 * from 0 to 1, and a tween then carries the view there. Both directions stop the earlier tween and
 * the list's own glide first. Height takes longer for a longer way and holds back input meanwhile,
 * while width has a fixed duration.
 */
#include "game/ui/toolkit/widgets/ScrollToItemHelper.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

std::optional<float> ScrollToItemHelper::PlaceOf(const RectTransform& target, float Vector2::* axis,
                                                 float share) const {
    // Items that were just added or resized have their final bounds only after this.
    Canvas::ForceUpdateAll();
    const RectTransform& content = *_scrollRect->Content();
    const float window = _scrollRect->Viewport()->Size().*axis;
    const float range = content.Size().*axis - window;
    // Content that fits has no way to scroll, and the division below needs a range above zero.
    if (range <= 0) return std::nullopt;
    const Rect bounds = target.BoundsIn(content);
    // Bounds count from the content's own origin, so its lower edge is taken off to measure from
    // there.
    const float line = Lerp(bounds.Min.*axis, bounds.Max().*axis, share) - content.LocalRect().Min.*axis;
    // With content of 2000, a window of 500 and an item from 1000 to 1200, the middle gives (1100
    // - 250) / 1500 = 0.57 and the top, at share 1, (1200 - 500) / 1500 = 0.47. The clamp keeps
    // items near an end from pulling the content past it.
    return Clamp01((line - window * share) / range);
}

void ScrollToItemHelper::MoveThroughHeight(const Ref<RectTransform>& target, Callback onComplete, bool isDelay) {
    const float delay = isDelay ? GameConfig::Instance->UITweens->ScrollAnimationBlock.ScrollShopDelayDuration : 0;
    MoveUpTo(PlaceOf(*target, &Vector2::Y), delay, std::move(onComplete));
}
void ScrollToItemHelper::MoveToTop(const Ref<RectTransform>& target, Callback onComplete) {
    MoveUpTo(PlaceOf(*target, &Vector2::Y, 1), 0, std::move(onComplete));
}

void ScrollToItemHelper::MoveUpTo(std::optional<float> place, float delay, Callback onComplete) {
    ResetScroll();
    _scrollRect->SetVelocity({});  // a list that still glides would carry the item past its place
    if (!place) return onComplete();
    const ScrollHelperAnimationBlock& block = GameConfig::Instance->UITweens->ScrollAnimationBlock;
    // A list pulled past its end can be more than 1 away, and the cap keeps the duration within
    // the configured pair. Half the way gives the value midway between the two.
    const float way = std::min(std::abs(_scrollRect->VerticalPosition() - *place), 1.f);
    const float duration = LerpUnclamped(block.ScrollDuration.X, block.ScrollDuration.Y, way);
    // What passes below her meanwhile, or has just come there, she can't mean.
    constexpr float SecondsToSeeIt = 0.3f, NoWay = 0.001f;
    const Ref<EventSystem> events = EventSystem::Current();
    // The delay counts too, as the list moves only after it: 0.5 + 0.4 + 0.3 makes 1.2 seconds of
    // rest.
    if (events && way > NoWay) events->Rest(delay + duration + SecondsToSeeIt);
    _scrollAnimation =
        Tween::Animate(_scrollRect, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, *place, duration)
            .SetEase(block.ScrollEaseType)
            .SetDelay(delay)
            .SetUnscaled()
            .OnComplete(std::move(onComplete));
}

void ScrollToItemHelper::MoveThroughWidth(const Ref<RectTransform>& target, Callback onComplete) {
    ResetScroll();
    _scrollRect->SetVelocity({});  // a list that still glides would carry the item past its place
    const std::optional<float> place = PlaceOf(*target, &Vector2::X);
    // Nothing to scroll, so the callback comes at once and callers needn't tell the cases apart.
    if (!place) return onComplete();
    const ScrollHelperAnimationBlock& block = GameConfig::Instance->UITweens->ScrollAnimationBlock;
    _scrollAnimation = Tween::Animate(_scrollRect, &ScrollView::HorizontalPosition, &ScrollView::SetHorizontalPosition,
                                      *place, block.ScrollWidthDuration)
                           .SetEase(block.ScrollWidthEaseType)
                           .SetUnscaled()
                           .OnComplete(std::move(onComplete));
}

}  // namespace game
