/*
 * Plays videos by giving each one to a VideoThread and asking that for results in Advance. Prepare
 * starts the thread and links the player into the busy list; the walk over that list tells
 * listeners that the file is open or has failed, and MoveOn then sets the time and fills the
 * target. Stop and the end of a video drop the thread but leave the link, which the next walk
 * removes. Errors found in Prepare wait in _pendingError for the same walk.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/assets/AssetStore.h"
#include "engine/audio/AudioOutput.h"
#include "engine/data/TypeRegistry.h"
#include "engine/screen/Window.h"
#include "engine/time/ClockControl.h"
#include "engine/video/VideoThread.h"

namespace engine {

DEFINE_REFLECTION(VideoPlayer, NoBase, _clip, _url, _playOnActivate, _loop, _waitForFirstFrame, _audioTarget)
REGISTER_TYPE(VideoPlayer);
CALLABLE(VideoPlayer, Prepare, Play, Stop);

namespace {

const detail::AssetReaderRegistration registration(
    {{".webm", ".mp4", ".mkv", ".ogv"},
     [](const std::string&, const std::filesystem::path& file) -> Ptr<Object> { return New<VideoClip>(file); }});

/// Players that are preparing, playing or have something to tell.
detail::LinkList& Busy() {
    // Not freed at exit, so the list outlasts players that are still linked then.
    static detail::LinkList& busy = *new detail::LinkList;
    return busy;
}

}  // namespace

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::SetClip(Ptr<VideoClip> clip) {
    if (_clip == clip) return;
    Stop();
    _clip = std::move(clip);
}

void VideoPlayer::SetUrl(std::string url) {
    if (_url == url) return;
    Stop();
    _url = std::move(url);
}

void VideoPlayer::Prepare() {
    constexpr std::string_view FileUrl = "file://";
    // A running thread or an error that is still to be told means that this preparation is already
    // under way.
    if (_thread || !_pendingError.empty()) return;
    if (!IsLinked()) Busy().Append(*this);
    _isPrepared = false;
    _hasBegun = false;
    if (!_clip && !_url.starts_with(FileUrl)) {
        _pendingError = _url.empty() ? "There is no video to play" : _url + ": only files can be played";
        return;
    }
    const bool isShown = _target && !_target->IsReleased() && Window::Current();
    const AudioOutput* output = _audioTarget ? AudioOutput::Current() : nullptr;
    // An empty size or a rate of 0 tells the thread to leave out pictures or sound. Both are fixed
    // here, so a later change of target has no effect on this thread.
    _thread = std::make_unique<VideoThread>(_clip ? _clip->File() : std::filesystem::path(_url.substr(FileUrl.size())),
                                            isShown ? Vector2Int{_target->Width(), _target->Height()} : Vector2Int{},
                                            output ? output->Rate() : 0);
    _thread->SetLoop(_loop);
}

void VideoPlayer::Play() {
    if (_isPlaying || !IsActiveAndEnabled()) return;
    Prepare();
    _isPlaying = true;
    _played = 0;
}

void VideoPlayer::Stop() {
    // Before the thread goes, because EndSound looks at its sound. Dropping the thread waits until
    // it has finished its current piece of work.
    EndSound();
    _thread = nullptr;
    _pendingError.clear();
    _isPrepared = false;
    _isPlaying = false;
    _played = 0;
}

void VideoPlayer::SetPaused(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) == isPaused || !_audioTarget) return;
    isPaused ? _audioTarget->Pause() : _audioTarget->Unpause();
}

void VideoPlayer::EndSound() {
    // Without _hasBegun the source was not started from here, and what it plays is left alone.
    if (_hasBegun && _thread && _thread->Sound() && _audioTarget) _audioTarget->Stop();
}

const VideoFacts& VideoPlayer::Facts() const {
    static const VideoFacts unknown;
    if (_clip) return _clip->Facts();
    return _isPrepared ? _facts : unknown;
}

double VideoPlayer::Time() const {
    const double length = Length();
    // In a loop _played runs on over the rounds: 23 s of a 10 s video give 3 s.
    return _loop && length > 0 ? std::fmod(_played, length) : _played;
}

void VideoPlayer::OnEnable() {
    if (_playOnActivate) Play();
}

void VideoPlayer::OnDisable() { Stop(); }

void VideoPlayer::Advance() {
    Busy().ForEach([](detail::Link& player) { static_cast<VideoPlayer&>(player).AdvanceOne(); });
}

void VideoPlayer::AdvanceOne() {
    if (IsDoomed()) return;
    const detail::Hold hold(LifeOf(*this));  // the listeners may do as they like
    if (!_thread) {
        // Before the error is told, so that a listener that calls Prepare can link the player
        // again.
        Unlink();
        if (!_pendingError.empty()) Fail(std::exchange(_pendingError, {}));
        return;
    }
    // Where the clock follows the frames, what comes when must not hang on the speed of a thread.
    const VideoThread::State state = _thread->Ask(detail::ClockControl::IsVirtualTime());
    if (state == VideoThread::State::Opening) return;
    // Copied, because Stop destroys the thread that holds the text.
    if (state == VideoThread::State::Failed) return Fail(std::string(_thread->Error()));
    if (!_isPrepared) {
        _isPrepared = true;
        _facts = _thread->Facts();
        OnPrepared.RaiseGuarded();
    }
    // A listener to OnPrepared may have called Stop, so the thread is checked again.
    if (_isPlaying && _thread && !_isPaused) MoveOn();
}

void VideoPlayer::Fail(const std::string& error) {
    Stop();
    OnError.RaiseGuarded(error);
}

void VideoPlayer::MoveOn() {
    const std::shared_ptr<AudioStream>& sound = _thread->Sound();
    if (sound && detail::ClockControl::IsVirtualTime()) _thread->AwaitSound();
    if (!_hasBegun) {
        // Until a picture comes neither the sound starts nor the time moves.
        if (_waitForFirstFrame && !ShowPicture()) return;
        if (sound && _audioTarget) _audioTarget->PlayStream(sound);
        _hasBegun = true;
    } else if (sound && _audioTarget && _audioTarget->IsPlaying()) {
        // The sound sets the time: 96000 played frames at a rate of 48000 are 2 s.
        _played = static_cast<double>(sound->PlayedFrames()) / AudioOutput::Current()->Rate();
    } else {
        _played += Clock::UnscaledDelta();
    }
    _thread->SetLoop(_loop);
    ShowPicture();

    constexpr double Rounding = 1e-4;  // of adding up frames
    // Adding up 600 steps of 1/60 s can end just below 10 s, which must still count as the end.
    if (_loop || _played < Length() - Rounding) return;
    _isPlaying = false;
    _played = Length();
    EndSound();
    // _isPrepared stays set, so the length of a video from a URL is still known after its end. The
    // next Play starts a new thread and reports the preparation again.
    _thread = nullptr;
}

bool VideoPlayer::ShowPicture() {
    // True, or a player that waits for its first picture would wait forever.
    if (!_target || _target->IsReleased() || !Window::Current()) return true;  // nobody would see it
    const std::optional<VideoPicture> picture = _thread->TakePicture(_played, detail::ClockControl::IsVirtualTime());
    if (picture) _target->Fill(picture->Pixels);
    return picture.has_value();
}

}  // namespace engine
