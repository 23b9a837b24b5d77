#pragma once

namespace game {

/// Where a station's panels are. While she stands there they lie beside the station, so that neither it nor she is
/// hidden, and within what the display and the thumb that steers her leave free; otherwise over it. While she
/// is shown something else they are out of the way.
class StationPlace final : public Component {
public:
    void Follow(Vector3 worldPoint);
    void MoveBeside(bool isBeside);
    void JumpBeside();
    /// She stands at something that has a panel open for her.
    static bool IsAnyBesideHer();

    void OnDestroy() override { _move.Kill(); }
    DECLARE_REFLECTION(StationPlace)

private:
    Ref<RectTransform> _canvas;
    Vector2 _beside;  // from the point
    Vector2 _free;    // from the canvas's top left corner: as near to it as the place may come
    float _share = 0;
    Tween _move;
};

}  // namespace game
