/*
 * Plays one film inside the scene: prepares the player, shows the picture, and keeps subtitles and
 * pausing up to date frame by frame. PlayAsync runs the phases in order, and both of its waits go
 * through ShowUntilAsync. A skip, an error and the player's own stop meet in IsOver, which ends
 * those waits; CleanUp undoes the setup for the next film.
 */
#include "game/story/video/VideoPlayerView.h"

#include "engine/audio/AudioSource.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/interface/layout/Fitters.h"
#include "engine/interface/text/Label.h"
#include "engine/video/VideoPlayer.h"
#include "game/localization/LocalizationService.h"
#include "game/story/video/HoldToSkipHandler.h"

namespace game {

DEFINE_REFLECTION(VideoPlayerView, NoBase, _videoPlayer, _audioSource, _screen, _aspectFitter, _fadeOverlay,
                  _fadeOutOverlayDuration, _fadeInOverlayDuration, _content, _holdToSkip, _subtitle,
                  _subtitlePulsePreset)
REGISTER_TYPE(VideoPlayerView);

namespace {
constexpr double LongestWait = 10;  // for a film that neither begins nor fails, or never ends
}

void VideoPlayerView::OnWake() {
    _videoPlayer->OnError.Add(Bind(this, [this](const std::string& error) {
        _hasFailed = true;
        Log::Error("[VideoPlayer] errorReceived: " + error);
    }));
}

Task<> VideoPlayerView::PlayAsync(Ptr<VideoClipEntry> film, CancelToken token, Delegate<void()> onClipReady) {
    // A failed preparation, a skip or a cancel during a wait passes through here as well.
    const Finally end([this] {
        if (!IsDoomed()) CleanUp();  // else the parts of the screen may have gone before
    });
    const VideoFacts& facts = film->Clip->Facts();
    // Flags left by the film before would make IsOver true and end this one at once.
    _isSkipped = _hasFailed = false;
    _videoPlayer->Stop();
    _videoPlayer->SetClip(film->Clip);
    _videoPlayer->SetTarget(RenderTexture::Make({.Width = facts.Width, .Height = facts.Height}));
    _screen->SetTexture(_videoPlayer->Target());
    _aspectFitter->SetRatio(static_cast<float>(facts.Width) / static_cast<float>(facts.Height));
    if (!co_await PrepareAsync(token)) co_return;

    _content->SetActive(true);
    _holdToSkip->Begin(facts.Length, Bind(this, [this] { _isSkipped = true; }));
    _audioSource->Settings().Volume = 1;
    _videoPlayer->Play();
    _fadeOverlay->SetAlpha(1);
    _fade = Tween::Fade(_fadeOverlay, 0, _fadeOutOverlayDuration).SetUnscaled();
    onClipReady();

    co_await ShowUntilAsync(facts.Length - _fadeInOverlayDuration, film, token);
    if (IsOver()) co_return;
    // In a very short film the opening fade may still run, and two tweens would pull at one alpha:
    // with fades of 0.3 s and 0.15 s, a film of 0.4 s gets here at 0.25 s.
    _fade.Kill();
    _fade = Tween::Fade(_fadeOverlay, 1, _fadeInOverlayDuration).SetUnscaled();
    _soundFade = Tween::Value(1.f, 0.f, _fadeInOverlayDuration,
                              Bind(this, [this](float volume) { _audioSource->Settings().Volume = volume; }))
                     .SetUnscaled();
    // A moment past the end, so that the wait lasts until the player itself stops and the closing
    // fade isn't cut off.
    co_await ShowUntilAsync(facts.Length + 1, film, token);
}

Task<bool> VideoPlayerView::PrepareAsync(CancelToken token) {
    const double latest = Clock::Now(ClockKind::Unscaled) + LongestWait;
    _videoPlayer->Prepare();
    co_await Until([this, latest] {
        return _videoPlayer->IsPrepared() || _hasFailed || Clock::Now(ClockKind::Unscaled) >= latest;
    }).With(token);
    if (!_videoPlayer->IsPrepared() && !_hasFailed) {
        Log::Error(
            Format("[VideoPlayer] Prepare timed out after {0}s — codec unsupported or clip corrupted.", LongestWait));
    }
    co_return _videoPlayer->IsPrepared();
}

Task<> VideoPlayerView::ShowUntilAsync(double time, Ptr<VideoClipEntry> film, CancelToken token) {
    // In real time, a film of 20 s gets 30 s. Frames spent away are added below, so that a long
    // pause doesn't use this up.
    double latest = Clock::Now(ClockKind::Unscaled) + film->Clip->Facts().Length + LongestWait;
    while (!IsOver() && _videoPlayer->Time() < time && Clock::Now(ClockKind::Unscaled) < latest) {
        _videoPlayer->SetPaused(_isAway);
        if (_isAway) latest += Clock::UnscaledDelta();
        const double now = _videoPlayer->Time();
        // The end is exclusive: of lines at 1 to 3 s and 3 to 5 s, the second shows at 3 s. Where
        // lines overlap, the first in the list wins.
        const auto entry = std::ranges::find_if(
            film->Subtitles, [now](const SubtitleEntry& each) { return each.StartTime <= now && now < each.EndTime; });
        Say(entry == film->Subtitles.end() ? std::string() : entry->Text);
        co_await NextFrame().With(token);
    }
}

void VideoPlayerView::Say(const std::string& text) {
    // This is called each frame, and the pulse must begin only when the line changes.
    if (_said == text) return;
    _said = text;
    _pulse.Kill();
    _subtitle->Owner().SetActive(!text.empty());
    if (text.empty()) return;
    _subtitle->SetText(Localization::Text(text));
    _pulse.Pulse(Ref<Transform>(_subtitle->Owner().Transform()), _subtitlePulsePreset);
}

bool VideoPlayerView::IsOver() const { return _isSkipped || _hasFailed || !_videoPlayer->IsPlaying(); }

void VideoPlayerView::CleanUp() {
    _holdToSkip->End();
    _fade.Kill();
    _soundFade.Kill();
    _videoPlayer->SetPaused(false);
    _videoPlayer->Stop();
    _videoPlayer->SetTarget(nullptr);
    _screen->SetTexture(nullptr);
    _content->SetActive(false);
    // Forgets the last line too, so that the same one can appear again in the next film.
    Say({});
}

}  // namespace game
