#pragma once

namespace game {

/// A small plate that follows something. Each kind has the parts that it needs.
class InteractionPlateView final : public Component {
public:
    void SetIcon(const Ptr<Sprite>& icon);
    void SetPrice(int amount, const Ptr<Sprite>& icon, bool isAffordable);
    void SetAttackState(bool isAttacking);
    /// Where the arrow points to. It turns there.
    void SetDirection(Vector2 direction);
    void SetAnchoredPosition(Vector2 position);
    /// With the animations of the plate; asking again for the same changes nothing.
    void SetVisible(bool isVisible);
    bool IsVisible() const { return _isVisible; }

private:
    Ref<Image> _icon;
    Optional<Label> _price;
    Color _affordableColor = Color::White;
    Color _unaffordableColor{1, 0, 0, 1};
    Optional<Image> _state;
    Ptr<Sprite> _defaultState;
    Ptr<Sprite> _attackState;
    Optional<RectTransform> _arrow;
    float _arrowOffset = -90;  // of the drawing: degrees from pointing right
    float _arrowSpeed = 540;   // degrees/s
    bool _isVisible = false;

public:
    DECLARE_REFLECTION(InteractionPlateView)
};

}  // namespace game
