/*
 * Reads a film's asset, plays it in the view and releases it again. One film can be read ahead;
 * PlayAsync takes over that load if the id fits and drops it otherwise. A new film cancels the one
 * before by renewing `_playing`.
 */
#include "game/story/video/VideoPlayerService.h"

#include "engine/screen/Screen.h"
#include "game/story/video/VideoPlayerView.h"

namespace game {

void VideoPlayerService::Prewarm(const std::string& id) {
    // The id alone isn't enough: it stays after PlayAsync has taken the load, and the film must
    // then be read again.
    if (_prewarmed && _prewarmedId == id) return;
    ReleasePrewarmed();
    _prewarmed = Read(id);
    _prewarmedId = id;
}

VideoPlayerService::Load VideoPlayerService::Read(const std::string& id) {
    const std::string_view key = _films.KeyOf(id);
    return key.empty() ? nullptr : _assets.LoadAsync<VideoClipEntry>(key);
}

Task<> VideoPlayerService::PlayAsync(std::string id, Delegate<void()> onClipReady) {
    const CancelToken token = _playing.Renew();
    if (_prewarmedId != id) ReleasePrewarmed();
    const Load load = _prewarmed ? std::exchange(_prewarmed, nullptr) : Read(id);
    if (!load) {
        Log::Error("[VideoPlayerService] No video registered for id='" + id + "' — check VideoPlayerConfig SO.");
        co_return;
    }
    // Holds its own copy of the load and runs however the film ends, but only after the view is
    // done with the clip.
    const Finally release([this, load] { ReleaseAsync(load).Forget(); });
    const Ptr<VideoClipEntry> film = co_await load->Task().With(token);
    if (!film || !film->Clip) {
        Log::Error("[VideoPlayerService] VideoClipEntry or its Clip is null for id='" + id +
                   "' — check the asset catalogue.");
        co_return;
    }
    _screen.KeepAwake(true);
    const Finally sleep([this] { _screen.KeepAwake(false); });
    co_await _view->PlayAsync(film, token, std::move(onClipReady));
}

void VideoPlayerService::ReleasePrewarmed() {
    if (const Load load = std::exchange(_prewarmed, nullptr)) ReleaseAsync(load).Forget();
}

Task<> VideoPlayerService::ReleaseAsync(Load load) {
    // Waits for the load first, so that a film cancelled while it was still being read is released
    // too.
    if (co_await load->Task()) _assets.Release(*load);
}

}  // namespace game
