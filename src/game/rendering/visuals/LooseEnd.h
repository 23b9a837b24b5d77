#pragma once

namespace game {

/// The end of a scarf or a rope: it hangs down, trails behind whoever wears it, and flutters the more the faster she
/// is.
class LooseEnd final : public Component {
public:
    void OnEnable() override;
    void OnLateUpdate() override;

private:
    float _lift = 11;     // degrees for each m/s
    float _maxLift = 75;  // degrees
    float _follow = 7;    // how quickly it follows, in shares a second
    float _flutter = 9;   // degrees at full lift
    float _phase = 0;     // so that two ends don't move in step

    Vector3 _rest;
    Vector3 _lastPosition;
    Vector3 _velocity;
    float _time = 0;

public:
    REFLECT(LooseEnd, _lift, _maxLift, _follow, _flutter, _phase, _rest)
};

}  // namespace game
