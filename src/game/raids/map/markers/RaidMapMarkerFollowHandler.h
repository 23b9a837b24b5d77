#pragma once

namespace game {

class RaidMapPointMarkerView;

/// Keeps markers over their places while planet and camera move, and hides them with those behind the horizon.
class RaidMapMarkerFollowHandler {
public:
    struct Settings {
        Ref<Camera> MapCamera;
        Ref<Transform> PlanetCenter;
        Ref<RectTransform> MarkerRoot;  // fills the screen
        /// A place is in front as long as it isn't farther away than the planet's centre, by this share more.
        float OcclusionThreshold = 0.05f;
        // Of the picture, from its lower edge.
        float ViewportMinY = 0;
        float ViewportMaxY = 1;
    };
    explicit RaidMapMarkerFollowHandler(Settings settings) : _settings(std::move(settings)) {}

    /// Before all markers of a frame.
    void LookAtPlanet();
    /// `hiddenSince` belongs to the marker.
    void Place(RaidMapPointMarkerView& marker, Vector3 anchor, std::optional<float>& hiddenSince) const;

private:
    Settings _settings;
    Vector3 _eye;
    float _farthest = 0;
    Matrix4 _toPicture;
    Vector2 _size;
};

}  // namespace game
