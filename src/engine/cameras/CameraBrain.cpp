/*
 * Lets an output camera look through one virtual camera of its channel and blends over when the
 * choice changes. Enabled brains stand in one list, which UpdateAll walks at each place of the
 * frame loop. Placing moves the virtual cameras; showing then chooses the live one, advances the
 * blend and writes node and lens. Where both fall in the same place, placing comes first, so that
 * the picture is built from fresh positions.
 */
#include "engine/cameras/CameraBrain.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(CameraBrain, NoBase, _updateMethod, _blendUpdateMethod, _defaultBlend, AS(_isUnscaled, "Unscaled"),
                  _channel)
REGISTER_TYPE(CameraBrain);

Ref<VirtualCamera> CameraBrain::Solo;

namespace {

std::vector<CameraBrain*> active;

CameraPicture Mix(const CameraPicture& from, const CameraPicture& to, float share) {
    return {.Position = Lerp(from.Position, to.Position, share),
            .Rotation = Slerp(from.Rotation, to.Rotation, share),
            .Lens = {.FieldOfView = Lerp(from.Lens.FieldOfView, to.Lens.FieldOfView, share),
                     .NearClip = Lerp(from.Lens.NearClip, to.Lens.NearClip, share),
                     .FarClip = Lerp(from.Lens.FarClip, to.Lens.FarClip, share)}};
}

// Manual passes through unchanged and so matches neither Step nor Late in UpdateAll.
CameraUpdate PlaceOf(CameraUpdate method) { return method == CameraUpdate::Automatic ? CameraUpdate::Late : method; }

}  // namespace

void CameraBrain::OnEnable() { active.push_back(this); }
void CameraBrain::OnDisable() { std::erase(active, this); }

Ref<Camera> CameraBrain::OutputCamera() const { return Owner().Get<Camera>(); }

CameraBrain* CameraBrain::FirstOf(int channel) {
    // The list is in the order of enabling, so the brain enabled first serves the channel, and the
    // next one takes over when it is doomed.
    const auto found = std::ranges::find_if(
        active, [&](const CameraBrain* brain) { return brain->_channel == channel && !brain->IsDoomed(); });
    return found != active.end() ? *found : nullptr;
}

Ref<CameraBrain> CameraBrain::For(const VirtualCamera& camera) { return Ref<CameraBrain>(FirstOf(camera.Channel())); }

void CameraBrain::UpdateAll(CameraUpdate place) {
    for (CameraBrain* brain : active) {
        if (PlaceOf(brain->_updateMethod) == place) brain->PlaceCameras();
        if (PlaceOf(brain->_blendUpdateMethod) == place) brain->Show();
    }
}

void CameraBrain::ManualUpdate() {
    PlaceCameras();
    Show();
}

float CameraBrain::Delta() const { return _isUnscaled ? Clock::UnscaledDelta() : Clock::Delta(); }

void CameraBrain::PlaceCameras() {
    if (FirstOf(_channel) != this) return;  // two would damp twice
    // This reaches enabled cameras only. The test below leaves out an active Solo, which would
    // otherwise be damped twice in one update.
    VirtualCamera::PlaceAll(_channel, Delta());
    // It is shown also while it is switched off.
    if (Solo && Solo->Channel() == _channel && !Solo->IsActiveAndEnabled()) Solo->Place(Delta());
}

void CameraBrain::Choose() {
    const bool isSolo = Solo && Solo->Channel() == _channel;
    const Ref<VirtualCamera> chosen = isSolo ? Solo : VirtualCamera::HighestOf(_channel);
    if (chosen == _live) return;
    const bool isCut = isSolo || !_shown || _defaultBlend.Style == BlendStyle::Cut;
    // A switch during a blend starts from the mixed picture last shown, which then stands still;
    // otherwise the old camera goes on moving as Outgoing. Elapsed starts again at 0, and Seconds
    // of 0 means that no blend runs at all.
    _transition = {.Outgoing = _transition.IsRunning() ? Ref<VirtualCamera>() : _live,
                   .From = _shown.value_or(CameraPicture{}),
                   .Seconds = isCut ? 0 : _defaultBlend.Seconds};
    _live = chosen;
}

void CameraBrain::Show() {
    Choose();
    if (!_live) return;
    // Must be read before the flags are forgotten on the next line.
    if (_live->IsInvalid()) _transition = {};
    VirtualCamera::ForgetInvalidations(_channel);
    _transition.Elapsed += Delta();
    CameraPicture picture = _live->Picture();
    if (_transition.IsRunning()) {
        // Once the outgoing camera is gone, its last picture stays in From.
        if (_transition.Outgoing) _transition.From = _transition.Outgoing->Picture();
        // Only a running blend gets here, so share stays below 1. The curve starts and ends
        // gently: a share of 0.25 gives 0.0625 * 2.5 = 0.156, and 0.5 stays 0.5.
        const float share = _transition.Elapsed / _transition.Seconds;
        picture = Mix(_transition.From, picture, share * share * (3 - 2 * share));
    }
    _shown = picture;
    Write(picture);
}

void CameraBrain::Write(const CameraPicture& picture) {
    Owner().Transform().SetPosition(picture.Position);
    Owner().Transform().SetRotation(picture.Rotation);
    const Ref<Camera> camera = OutputCamera();
    if (!camera) return;
    // Others may change the camera's lens for a while and put it back themselves.
    const CameraLens& lens = picture.Lens;
    // Compared with what the brain wrote last, not with what the camera has now: if others set 30
    // while the lens here stays 60, nothing is written and 30 stands.
    if (!_written || _written->FieldOfView != lens.FieldOfView) camera->SetFieldOfView(lens.FieldOfView);
    if (!_written || _written->NearClip != lens.NearClip) camera->SetNearClip(lens.NearClip);
    if (!_written || _written->FarClip != lens.FarClip) camera->SetFarClip(lens.FarClip);
    _written = lens;
}

}  // namespace engine
