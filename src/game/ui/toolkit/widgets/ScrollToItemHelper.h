#pragma once

namespace game {

/// Moves the content of a scroll view until an item is in the middle of the window, or as near to it as the content's
/// ends allow. In real time: the windows that scroll stop the game. The callback comes also if there was nothing to
/// scroll.
class ScrollToItemHelper {
public:
    explicit ScrollToItemHelper(Ref<ScrollView> scrollRect) : _scrollRect(std::move(scrollRect)) {}

    void MoveThroughHeight(const Ref<RectTransform>& target, Callback onComplete = {}, bool isDelay = false);
    /// The item's top to that of the window: for what is higher than it.
    void MoveToTop(const Ref<RectTransform>& target, Callback onComplete = {});
    void MoveThroughWidth(const Ref<RectTransform>& target, Callback onComplete = {});
    /// Stops where it is; the callback never comes.
    void ResetScroll() { _scrollAnimation.Kill(); }

private:
    void MoveUpTo(std::optional<float> place, float delay, Callback onComplete);
    /// Where the item would be in the middle, or at another share of the window: 0 at the content's lower or left end,
    /// 1 at the other. None if the window shows all of it.
    std::optional<float> PlaceOf(const RectTransform& target, float Vector2::* axis, float share = 0.5f) const;

    Ref<ScrollView> _scrollRect;
    Tween _scrollAnimation;
};

}  // namespace game
