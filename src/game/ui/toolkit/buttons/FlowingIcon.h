#pragma once

namespace game {

/// Lets an element float gently to and fro, in real time, to draw the eye. Its rest is where it was when this was made.
class FlowingIcon {
public:
    explicit FlowingIcon(const Ref<RectTransform>& rect) : _rect(rect), _rest(rect->AnchoredPosition()) {}

    /// Upwards, as the whole game's icons do.
    void Flow(float delay);
    /// Between its rest and so far beside it.
    void Flow(Vector2 offset, float duration, Ease curve, float delay);
    /// Back to its rest.
    void Stop();
    /// Leaves it where it is.
    void Kill() { _flowing.Kill(); }

private:
    Ref<RectTransform> _rect;
    Vector2 _rest;
    Tween _flowing;
};

/// Floats its own element while it can be seen.
class FlowingParent final : public Component {
public:
    void OnWake() override { _flowing.emplace(Ref<RectTransform>(RectOf(*this))); }
    void OnEnable() override { _flowing->Flow(_range, _duration, _curve, _startDelay); }
    void OnDisable() override { _flowing->Stop(); }

private:
    float _startDelay = 0;
    Vector2 _range{0, 12};
    float _duration = 0.9f;
    Ease _curve = Ease::InOutSine;
    std::optional<FlowingIcon> _flowing;

public:
    REFLECT(FlowingParent, _startDelay, _range, _duration, _curve)
};

}  // namespace game
