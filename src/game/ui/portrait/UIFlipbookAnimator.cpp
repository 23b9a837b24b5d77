/*
 * Plays sprite sheets on a RawImage by moving its UV rectangle. OnWake builds the lookup that
 * PlayClip needs, PlayClip shows the first frame, and Tick advances from there until a clip
 * without Loop ends and raises ClipCompleted.
 */
#include "game/ui/portrait/UIFlipbookAnimator.h"

#include "game/messaging/IMessagingService.h"

namespace game {

DEFINE_REFLECTION(FlipbookClip, NoBase, ClipId, Texture, Columns, Rows, Fps, Loop, IgnoreSelfTransitionWhilePlaying)
REGISTER_TYPE(FlipbookClip);
DEFINE_REFLECTION(UIFlipbookAnimator, NoBase, _rawImage, _clips, _defaultClipId, _useUnscaledTime, _playOnStart)
REGISTER_TYPE(UIFlipbookAnimator);

void UIFlipbookAnimator::OnWake() {
    for (const Ptr<FlipbookClip>& clip : _clips) {
        // ShowFrame divides by both counts, so they must be above 0. Of two clips with the same id
        // the first one stays.
        if (clip && clip->Columns > 0 && clip->Rows > 0 && clip->Texture) _clipById.try_emplace(clip->ClipId, clip);
    }
}

void UIFlipbookAnimator::OnStart() {
    _subscriptions.Hear<TickData>(*_messagingService, Bind<&UIFlipbookAnimator::Tick>(this));
    if (_playOnStart && !_activeClip) ReturnToDefault();
}

void UIFlipbookAnimator::PlayClip(PlayerEmotionClipId clipId) {
    const auto found = _clipById.find(clipId);
    if (found == _clipById.end()) return;
    if (IsPlaying(clipId) && _activeClip->IgnoreSelfTransitionWhilePlaying) return;
    _activeClip = found->second;
    _rawImage->SetTexture(_activeClip->Texture->Texture());
    _elapsed = 0;
    _isPlaying = true;
    ShowFrame(0);
}

void UIFlipbookAnimator::ShowFrame(int frame) {
    _currentFrame = frame;
    const Vector2 tile{1 / static_cast<float>(_activeClip->Columns), 1 / static_cast<float>(_activeClip->Rows)};
    const int column = frame % _activeClip->Columns;
    const int row = frame / _activeClip->Columns;
    // V grows upwards while rows count down from the top. Frame 4 of a 3 by 3 sheet is column 1,
    // row 1, and its corner lies at (1/3, 1/3).
    _rawImage->SetUvRect({{tile.X * static_cast<float>(column), 1 - tile.Y * static_cast<float>(row + 1)}, tile});
}

void UIFlipbookAnimator::Tick(const TickData& tick) {
    if (!_isPlaying || _activeClip->Fps <= 0) return;
    _elapsed += _useUnscaledTime ? tick.UnscaledDelta : tick.Delta;
    const int steps = FloorToInt(_elapsed * _activeClip->Fps);
    if (steps < 1) return;
    // Keeps the remainder: at 12 fps 0.2 seconds make 2.4 frames, so 2 are stepped and 0.4 of one
    // is carried over.
    _elapsed -= static_cast<float>(steps) / _activeClip->Fps;
    const int total = _activeClip->Columns * _activeClip->Rows;
    const int frame = AddSaturated(_currentFrame, steps);
    if (frame < total || _activeClip->Loop) return ShowFrame(frame % total);
    _isPlaying = false;
    ShowFrame(total - 1);
    // Raised last, so a handler may call PlayClip without its new clip being stopped or overdrawn
    // here.
    ClipCompleted(_activeClip->ClipId);
}

}  // namespace game
