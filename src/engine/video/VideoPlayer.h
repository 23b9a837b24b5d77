#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/events/Event.h"
#include "engine/video/VideoClip.h"

namespace engine {

class VideoThread;

/// Shows a video in a texture. All times are real ones: a video holds the game's pause. The sound leads and late
/// pictures are skipped; without a window or loudspeakers the loop's clock drives it, and everything else is the same.
///
/// The last picture stays in the target until somebody clears it.
class VideoPlayer final : public Component, private detail::Link {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    const Ptr<VideoClip>& Clip() const { return _clip; }
    /// Another one forgets the preparation.
    void SetClip(Ptr<VideoClip> clip);
    /// "file://" and a path, for when there is no clip.
    const std::string& Url() const { return _url; }
    void SetUrl(std::string url);
    bool PlayOnActivate() const { return _playOnActivate; }
    void SetPlayOnActivate(bool on) { _playOnActivate = on; }
    bool Loop() const { return _loop; }
    void SetLoop(bool on) { _loop = on; }
    /// The time stands still until there is something to see.
    bool WaitForFirstFrame() const { return _waitForFirstFrame; }
    void SetWaitForFirstFrame(bool on) { _waitForFirstFrame = on; }
    const Ptr<RenderTexture>& Target() const { return _target; }
    /// For the next preparation.
    void SetTarget(Ptr<RenderTexture> target) { _target = std::move(target); }
    const Optional<AudioSource>& AudioTarget() const { return _audioTarget; }
    void SetAudioTarget(Ref<AudioSource> source) { _audioTarget = std::move(source); }

    /// Returns at once. OnPrepared or OnError follows in a later frame.
    void Prepare();
    /// From the beginning, or on if it plays already. Prepares when needed.
    void Play();
    /// Back to the beginning; forgets the preparation.
    void Stop();
    /// Picture and sound stand still meanwhile.
    void SetPaused(bool isPaused);
    bool IsPrepared() const { return _isPrepared; }
    /// From the call of Play to the end.
    bool IsPlaying() const { return _isPlaying; }

    /// Seconds; stays at the end.
    double Time() const;
    // 0: unknown. Of a clip they are known at any time, else once it is prepared.
    double Length() const { return Facts().Length; }
    int64_t FrameCount() const { return Facts().FrameCount; }
    float FrameRate() const { return Facts().FrameRate; }
    int Width() const { return Facts().Width; }
    int Height() const { return Facts().Height; }

    Event<> OnPrepared;
    Event<const std::string&> OnError;

    void OnEnable() override;
    void OnDisable() override;

    /// Moves all players on. Once a frame, before the sources tell what they play.
    static void Advance();

private:
    const VideoFacts& Facts() const;
    void Fail(const std::string& error);
    void AdvanceOne();
    void MoveOn();
    /// False while there is nothing to see yet.
    bool ShowPicture();
    void EndSound();

    Ptr<VideoClip> _clip;
    std::string _url;
    bool _playOnActivate = false;
    bool _loop = false;
    bool _waitForFirstFrame = false;
    Ptr<RenderTexture> _target;
    Optional<AudioSource> _audioTarget;

    std::unique_ptr<VideoThread> _thread;
    VideoFacts _facts;
    std::string _pendingError;
    bool _isPrepared = false;
    bool _isPlaying = false;
    bool _isPaused = false;
    bool _hasBegun = false;
    double _played = 0;  // goes on growing when it begins anew
    DECLARE_REFLECTION(VideoPlayer)
};

}  // namespace engine
