/*
 * Moves a horizontal list by one item per tap and keeps the two buttons in step with its position.
 * ScrollBy turns an item's width into a share of the hidden width, since the scroll position runs
 * from 0 to 1 over that width. The tween moves the list, whose position event calls Refresh.
 * Enabling makes the subscriptions and disabling undoes them, so they don't pile up.
 */
#include "game/ui/toolkit/widgets/HorizontalScrollButtonsHelper.h"

#include "engine/interface/layout/LinearLayout.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(HorizontalScrollButtonsHelper, NoBase, _scrollRect, _leftButton, _rightButton, _scrollDuration)
REGISTER_TYPE(HorizontalScrollButtonsHelper);

void HorizontalScrollButtonsHelper::FillUnset() {
    if (!_scrollRect) _scrollRect = Owner().Get<ScrollView>();
}

void HorizontalScrollButtonsHelper::OnEnable() {
    // Kept in fields because OnDisable has to unsubscribe the very same callbacks.
    _left = Bind(this, [this] { ScrollBy(-1); });
    _right = Bind(this, [this] { ScrollBy(1); });
    _leftButton->Subscribe(_left);
    _rightButton->Subscribe(_right);
    _subscriptions.Add(_scrollRect->OnPositionChanged, Bind<&HorizontalScrollButtonsHelper::Refresh>(this));
    // No position event has come yet, so the buttons get their first state here.
    Refresh();
}

void HorizontalScrollButtonsHelper::OnDisable() {
    _scrollTween.Kill();
    _subscriptions.Clear();
    if (_leftButton) _leftButton->Unsubscribe(_left);
    if (_rightButton) _rightButton->Unsubscribe(_right);
}

float HorizontalScrollButtonsHelper::HiddenWidth() const {
    const Ref<RectTransform> content = _scrollRect->Content();
    return content ? std::max(content->Size().X - _scrollRect->Viewport()->Size().X, 0.f) : 0;
}

float HorizontalScrollButtonsHelper::WidthOfOneItem() const {
    const SceneObject& content = _scrollRect->Content()->Owner();
    const std::vector<Ref<SceneObject>> items = content.Children();
    const Ref<LinearLayout> layout = content.Get<LinearLayout>();
    // The first item stands for all of them, so the step fits lists with items of equal width. The
    // spacing is added so that the next item lands where this one was.
    return items.empty() ? 0 : RectOf(*items.front())->Size().X + (layout ? layout->Spacing() : 0);
}

void HorizontalScrollButtonsHelper::ScrollBy(float items) {
    // Also guards what follows: a hidden width above 0 means that there is content to measure and
    // no division by zero.
    if (HiddenWidth() <= 0) return;
    // With 400 hidden and items of 90 plus 10 spacing, one tap moves the position by 0.25. It
    // counts from where the list is now, even in the middle of a scroll.
    const float end = Clamp01(_scrollRect->HorizontalPosition() + items * WidthOfOneItem() / HiddenWidth());
    _scrollTween.Kill();
    _scrollTween = Tween::Animate(_scrollRect, &ScrollView::HorizontalPosition, &ScrollView::SetHorizontalPosition, end,
                                  _scrollDuration)
                       .SetEase(Ease::OutCubic)
                       .SetUnscaled();
}

void HorizontalScrollButtonsHelper::Refresh() {
    const float place = _scrollRect->HorizontalPosition();
    // The small margin lets a position that is only nearly at the end count as the end.
    _leftButton->SetInteractable(HiddenWidth() > 0 && place > 0.001f);
    _rightButton->SetInteractable(HiddenWidth() > 0 && place < 0.999f);
}

}  // namespace game
