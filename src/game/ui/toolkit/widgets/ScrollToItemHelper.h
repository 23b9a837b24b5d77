#pragma once

namespace game {

/// Moves the content of a scroll view until an item is in the middle of the window, or as near to it as the content's
/// ends allow. In game time; the callback comes also if there was nothing to scroll.
class ScrollToItemHelper {
public:
    explicit ScrollToItemHelper(Ref<ScrollView> scrollRect) : _scrollRect(std::move(scrollRect)) {}

    void MoveThroughHeight(const Ref<RectTransform>& target, Callback onComplete = {}, bool isDelay = false);
    void MoveThroughWidth(const Ref<RectTransform>& target, Callback onComplete = {});
    /// Stops where it is; the callback never comes.
    void ResetScroll() { _scrollAnimation.Kill(); }

private:
    /// Where the item would be in the middle: 0 at the content's lower or left end, 1 at the other. None if the window
    /// shows all of it.
    std::optional<float> PlaceOf(const RectTransform& target, float Vector2::* axis) const;

    Ref<ScrollView> _scrollRect;
    Tween _scrollAnimation;
};

}  // namespace game
