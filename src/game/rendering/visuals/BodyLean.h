#pragma once

namespace game {

/// On the figure of whoever walks: gives it weight. It leans into each start and turn, and back as it stops, when its
/// knees give way for a moment.
class BodyLean final : public Component {
public:
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;

private:
    void SquashAtStop(float speed);

    float _lean = 2.2f;    // degrees for each m/s of change
    float _maxLean = 13;   // degrees
    float _follow = 7;     // how soon it is used to a new speed, in shares a second
    float _squash = 0.1f;  // share of its height, at the stop

    Vector3 _lastPosition;
    Vector3 _usedTo;  // the velocity that needs no lean any more
    Vector3 _tilt;
    bool _isWalking = false;
    Tween _squashing;

public:
    REFLECT(BodyLean, _lean, _maxLean, _follow, _squash)
};

}  // namespace game
