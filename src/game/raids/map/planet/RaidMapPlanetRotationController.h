#pragma once

#include "game/raids/map/planet/RaidMapAnchorViewportAngleResolver.h"

namespace game {

/// Turns the planet of the raid map: under the thumb, coasting after it, back to the raid that is next, or until a raid
/// lies in the middle. Works only while the map is shown, and in real time, since the game waits meanwhile.
class RaidMapPlanetRotationController final : public Component {
public:
    /// What the player looks through.
    const Ref<Camera>& InputCamera() const { return _inputCamera; }
    /// Off: the thumb turns nothing; what turns by itself goes on.
    void SetInputEnabled(bool isEnabled);

    // The thumb (RaidMapPointerInput).
    /// Whatever moves the planet ends where she sees it.
    void Touch();
    void BeginDrag();
    void Drag(Vector2 pixels);
    /// Let go, the planet coasts; when the thumb was taken away from her, it stays.
    void EndDrag(bool isLetGo);
    bool IsDragging() const { return _isDragging; }

    /// Where the planet returns to: this place in the middle.
    void SetRestAnglesFromAnchor(const Ref<Transform>& anchor);
    /// At once, without any motion left.
    void SnapToRest();
    void SnapTo(const Ref<Transform>& anchor);
    void ReturnToRest();
    /// Softly: slowly enough to be watched.
    void CenterOnPoint(const Ref<Transform>& anchor, bool useSoftDamping);

    /// It was turned away from its rest, or is back there.
    Event<bool> OnScrolledUpChanged;
    bool IsScrolledUp() const { return _isScrolledUp; }

    void OnUpdate() override;
    void OnDisable() override { StopMotion(); }
    DECLARE_REFLECTION(RaidMapPlanetRotationController)

private:
    enum class Motion { Following, Returning, Centering };

    void InitializeIfNeeded();
    void StopMotion();
    RaidMapPlanetAxes Axes() const;
    float RestVertical();
    RaidMapPlanetAngles RestAngles();
    void TurnTargetBy(Vector2 degrees);
    float DegreesPerPixel() const;

    void FollowThumb(float seconds);
    void Coast(float seconds);
    void Ease(float seconds);
    void Show() const;
    void TellWhetherScrolled();

    Ref<Transform> _planet;
    Ref<Camera> _inputCamera;
    Ref<Transform> _overview;    // from where the middle of the picture counts, wherever the camera is at the moment
    float _sensitivity = 0.25f;  // degrees for a drag as long as the screen is high
    bool _useCameraRelativeAxes = false;
    // How fast the planet closes up, in shares a second.
    float _rotationDamping = 10;
    float _returnToRestDamping = 6;
    float _centerOnPointDamping = 4;
    RaidMapCorridorConfig _corridor;
    Optional<Transform> _clampReferenceAnchor;  // the climb begins where this place is in the middle
    float _inertiaDecay = 0.88f;                // what is left of it after a sixtieth of a second
    float _inertiaMagnitudeScale = 0.1f;        // of the thumb's speed
    float _parallaxStrength = 0.15f;            // metres by which the planet gives way to the thumb at most
    float _parallaxReturnSpeed = 8;
    float _scrolledUpThreshold = 15;

    std::optional<RaidMapAnchorViewportAngleResolver> _resolver;
    std::optional<float> _restVertical;
    Quaternion _baseRotation;
    Vector3 _basePosition;
    Ref<Transform> _restAnchor;
    RaidMapPlanetAngles _restAngles;

    RaidMapPlanetAngles _target;
    RaidMapPlanetAngles _shown;
    Motion _motion = Motion::Following;
    bool _isInputEnabled = false;
    bool _isDragging = false;
    bool _isLetGo = false;
    bool _isScrolledUp = false;
    Vector2 _dragged;  // pixels since the last frame
    Vector2 _speed;    // of the thumb, in pixels a second
    Vector2 _inertia;  // degrees in a sixtieth of a second
    float _parallax = 0;
};

}  // namespace game
