/*
 * Projects places of the planet onto the screen and decides which can be seen. LookAtPlanet stores
 * eye, horizon distance, matrix and screen size; Place reads them for each marker, so it must come
 * later in the frame.
 */
#include "game/raids/map/markers/RaidMapMarkerFollowHandler.h"

#include "game/raids/map/markers/RaidMapPointMarkerView.h"

namespace game {

void RaidMapMarkerFollowHandler::LookAtPlanet() {
    const Camera& camera = *_settings.MapCamera;
    _eye = camera.Owner().Transform().Position();
    _farthest = Distance(_eye, _settings.PlanetCenter->Position()) * (1 + _settings.OcclusionThreshold);
    _toPicture = camera.Projection() * camera.View();
    _size = _settings.MarkerRoot->Size();
}

void RaidMapMarkerFollowHandler::Place(RaidMapPointMarkerView& marker, Vector3 anchor,
                                       std::optional<float>& hiddenSince) const {
    constexpr float HidePositionGrace = 0.3f;  // as long as it takes to vanish
    const Vector4 picture = _toPicture * Vector4{anchor.X, anchor.Y, anchor.Z, 1};
    const bool isBeforeCamera = picture.W > 0;
    // Dividing by W gives -1 to 1, and the half is a share from the middle: X 2 and W 4 give 0.25.
    const Vector2 place = isBeforeCamera ? Vector2{picture.X, picture.Y} / (picture.W * 2) : Vector2::Zero;
    const bool isVisible = isBeforeCamera && Distance(_eye, anchor) <= _farthest &&
                           place.Y + 0.5f >= _settings.ViewportMinY && place.Y + 0.5f <= _settings.ViewportMaxY;
    const float now = Clock::UnscaledTime();
    if (isVisible) {
        hiddenSince.reset();
    } else if (!hiddenSince) {
        hiddenSince = now;
    }
    // A marker hidden at 10.0 still follows at 10.2, while it vanishes, and rests at 10.4. Behind
    // the camera there is no place to give it.
    if (isBeforeCamera && (isVisible || now - *hiddenSince < HidePositionGrace)) marker.SetPlace(place * _size);
    marker.SetVisible(isVisible);
}

}  // namespace game
