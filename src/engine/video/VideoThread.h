#pragma once

#include "engine/video/VideoReader.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

/// Opens and decodes one video on a thread of its own, a few pictures ahead. Its end breaks everything off. Times are
/// those of playing: they go on growing when the video begins anew.
class VideoThread {
public:
    /// A size of 0 leaves the pictures out, a sound rate of 0 the sound.
    VideoThread(std::filesystem::path file, Vector2Int pictureSize, int soundRate);
    ~VideoThread();

    enum class State { Opening, Open, Failed };
    /// With `wait` it answers when the opening is over.
    State Ask(bool wait);
    // Both once it is known how the opening went.
    const VideoFacts& Facts() const { return _facts; }
    const std::string& Error() const { return _error; }

    /// Whether it begins anew after the end.
    void SetLoop(bool on);
    /// The latest picture that is due; older ones are dropped. None if there is no new one. With `wait` it answers when
    /// all that are due were decoded.
    std::optional<VideoPicture> TakePicture(double time, bool wait);
    /// None without sound. For as long as somebody reads it goes on, with silence after the end.
    const std::shared_ptr<AudioStream>& Sound() const { return _sound; }
    /// Answers when there is enough of it for a long frame.
    void AwaitSound();

private:
    void Run();
    // These two say whether there was anything to do.
    bool FillSound(VideoReader& reader, bool loops);
    bool FillPictures(VideoReader& reader);
    void BeginAnew(VideoReader& reader);

    const std::filesystem::path _file;
    const Vector2Int _pictureSize;
    const int _soundRate;
    std::shared_ptr<AudioStream> _sound;

    // The thread's own
    std::vector<AudioStream::Frame> _unplayed;
    double _roundStart = 0;
    int64_t _soundInRound = 0;
    bool _isAllSoundRead = false;

    std::mutex _mutex;  // guards what follows
    std::condition_variable _changed;
    State _state = State::Opening;
    VideoFacts _facts;
    std::string _error;
    std::deque<VideoPicture> _pictures;
    double _playing = 0;
    bool _loops = false;
    bool _areAllPicturesRead = false;
    bool _isEnding = false;

    std::thread _thread;
};

}  // namespace engine
