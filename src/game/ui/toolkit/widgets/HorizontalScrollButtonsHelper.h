#pragma once

namespace game {

/// Beside a horizontal list: two buttons move it by one of its items, each grey at its own end.
class HorizontalScrollButtonsHelper final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(HorizontalScrollButtonsHelper)

private:
    void ScrollBy(float items);
    void Refresh();
    /// How much wider the list is than its window.
    float HiddenWidth() const;
    float WidthOfOneItem() const;

    Ref<ScrollView> _scrollRect;
    Ref<BaseButton> _leftButton;
    Ref<BaseButton> _rightButton;
    float _scrollDuration = 0.2f;

    Tween _scrollTween;
    Subscriptions _subscriptions;
    Callback _left;
    Callback _right;
};

}  // namespace game
