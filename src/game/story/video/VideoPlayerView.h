#pragma once

#include "game/rendering/PulseAnimator.h"
#include "game/story/video/VideoClipEntry.h"

namespace engine {
class AspectFitter;
class VideoPlayer;
}  // namespace engine

namespace game {

class HoldToSkipHandler;

/// Shows a film over everything but the loading curtain, with what is said in it. It clears up out of black and ends in
/// it. Everything runs in real time, because the game is paused. While she looks elsewhere it waits: nobody shows it to
/// her again.
class VideoPlayerView final : public Component {
public:
    /// Until it is over, was skipped, or turns out to be broken. `onClipReady` comes when there is something to see.
    Task<> PlayAsync(Ptr<VideoClipEntry> film, CancelToken token, Delegate<void()> onClipReady);

    void OnWake() override;
    void OnFocus(bool hasFocus) override { _isAway = !hasFocus; }
    DECLARE_REFLECTION(VideoPlayerView)

private:
    Task<bool> PrepareAsync(CancelToken token);
    /// Until that moment of the film, or its end.
    Task<> ShowUntilAsync(double time, Ptr<VideoClipEntry> film, CancelToken token);
    void Say(const std::string& text);
    void CleanUp();
    bool IsOver() const;

    Ref<VideoPlayer> _videoPlayer;
    Ref<AudioSource> _audioSource;
    Ref<RawImage> _screen;
    Ref<AspectFitter> _aspectFitter;
    Ref<Image> _fadeOverlay;
    float _fadeOutOverlayDuration = 0.3f;  // at the beginning
    float _fadeInOverlayDuration = 0.15f;  // at the end
    Ref<SceneObject> _content;
    Ref<HoldToSkipHandler> _holdToSkip;
    Ref<Label> _subtitle;
    PulseAnimPreset _subtitlePulsePreset;

    PulseAnimator _pulse;
    Tween _fade;
    Tween _soundFade;
    bool _isSkipped = false;
    bool _hasFailed = false;
    bool _isAway = false;
    std::string _said;  // as it stands in the film
};

}  // namespace game
