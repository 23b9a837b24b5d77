/*
 * Wraps the player service in all that the game needs around a film: music and screen fade out
 * before it and come back after it. Each call takes a new number from `_lastFilm`, and after each
 * wait it compares the two; if they differ, it has been replaced and leaves without giving the
 * game back. A film under the curtain also holds the loading gate until its clip is ready. A scene
 * that unloads breaks everything off.
 */
#include "game/story/video/VideoPlayerProjectProxy.h"

#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/core/BootProfiler.h"
#include "game/core/SceneMessages.h"
#include "game/scenes/SceneLoadingGates.h"
#include "game/story/VideoPlayerEvents.h"
#include "game/story/cutscenes/CutsceneControl.h"
#include "game/story/video/VideoPlayerService.h"
#include "game/ui/UIEvents.h"

namespace game {

VideoPlayerProjectProxy::VideoPlayerProjectProxy(VideoPlayerService& player, SoundHandler& sounds,
                                                 SceneCurtainHoldGate& curtain, IMessagingService& messages)
    : _player(player), _sounds(sounds), _curtain(curtain) {
    messages.Subscribe<SceneUnloadingMessage>(Bind<&VideoPlayerProjectProxy::BreakOff>(this),
                                              SubscriptionType::Permanent);
}

void VideoPlayerProjectProxy::BreakOff() {
    _player.Cancel();
    if (!_isPlaying) return;
    // Makes the number of the waiting PlayAsync out of date, so that it returns false and doesn't
    // give the game back a second time.
    ++_lastFilm;  // it was still getting dark
    GiveBack();
}

void VideoPlayerProjectProxy::Prewarm(const std::string& id) { _player.Prewarm(id); }

Task<bool> VideoPlayerProjectProxy::PlayAsync(std::string id, Delegate<void()> onClipReady) {
    const int film = ++_lastFilm;
    // Only the first of several films in a row darkens the game. If film 2 begins during film 1,
    // it skips this part; film 1 then finds 1 != 2 and returns false, and film 2 gives the game
    // back.
    if (!std::exchange(_isPlaying, true)) {
        _sounds.MusicController().FadeMusicOut(-1);
        EventHolder<VideoPlayerEvents::OnVideoStarted>::CallEvent({});
        // Under the curtain nobody sees the fade, so it is done at once instead of being waited
        // for.
        if (_holdsCurtain) {
            EventHolder<UIEvents::OnImmediatelyFadeIn>::CallEvent({});
        } else {
            co_await CutsceneControl::DarkenAsync();
        }
        if (film != _lastFilm) co_return false;
    }
    // The player also returns normally for a film it can't find, which therefore counts as over.
    // False means that it was cancelled.
    const bool isOver = co_await _player.PlayAsync(std::move(id), std::move(onClipReady)).Quiet();
    if (film != _lastFilm) co_return false;  // the next one gives the game back
    GiveBack();
    co_return isOver;
}

Task<bool> VideoPlayerProjectProxy::PlayUnderCurtainAsync(std::string id) {
    _curtain.Hold();
    _holdsCurtain = true;
    _sinceHold.Restart();
    const Finally end([this] { ReleaseCurtain(); });  // it may never begin
    co_await At(FramePoint::End);
    co_return co_await PlayAsync(std::move(id), Bind<&VideoPlayerProjectProxy::ReleaseCurtain>(this));
}

void VideoPlayerProjectProxy::ReleaseCurtain() {
    // Comes twice for a film that begins, once from the ready clip and once from `end`; only the
    // first call may release the gate.
    if (!std::exchange(_holdsCurtain, false)) return;
    _curtain.Release();
    BootProfilerLog::Info([this] {
        return Format("[LevelStartCutscene] curtain held for {0} ms (fade-in + clip prepare; t={1:F2} s)",
                      _sinceHold.Elapsed().TotalMilliseconds(), BootTimelineMarkers::SecondsSinceStartup());
    });
}

void VideoPlayerProjectProxy::GiveBack() {
    _isPlaying = false;
    _sounds.MusicController().FadeMusicIn(-1);
    EventHolder<UIEvents::OnFadeOut>::CallEvent({});
    EventHolder<VideoPlayerEvents::OnVideoEnded>::CallEvent({});
}

}  // namespace game
