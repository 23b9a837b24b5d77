/*
 * Reads a video ahead on a thread of its own, so that the game's loop needn't wait for decoding.
 * Run fills a short queue of pictures and an AudioStream, and TakePicture empties the queue by the
 * player's time. State, queue, loop flag and playing time are shared under _mutex, while _changed
 * wakes both sides: the worker when there is room, the caller when there is something new. In a
 * loop the times keep growing from round to round.
 */
#include "engine/video/VideoThread.h"

#include <chrono>

namespace engine {

VideoThread::VideoThread(std::filesystem::path file, Vector2Int pictureSize, int soundRate)
    : _file(std::move(file)),
      _pictureSize(pictureSize),
      _soundRate(soundRate),
      _sound(soundRate > 0 ? std::make_shared<AudioStream>() : nullptr),
      _isAllSoundRead(soundRate <= 0),
      _areAllPicturesRead(pictureSize.X <= 0) {
    // Started in the body, when all members are ready for Run to use.
    _thread = std::thread(&VideoThread::Run, this);
}

VideoThread::~VideoThread() {
    {
        const std::scoped_lock lock(_mutex);
        // Set under the lock, so that the worker can't miss it between its test and its wait.
        _isEnding = true;
    }
    _changed.notify_all();
    _thread.join();
}

VideoThread::State VideoThread::Ask(bool wait) {
    std::unique_lock lock(_mutex);
    if (wait) _changed.wait(lock, [this] { return _state != State::Opening; });
    return _state;
}

void VideoThread::SetLoop(bool on) {
    const std::scoped_lock lock(_mutex);
    _loops = on;
}

std::optional<VideoPicture> VideoThread::TakePicture(double time, bool wait) {
    constexpr double Rounding = 1e-4;  // of adding up frames
    std::unique_lock lock(_mutex);
    // Tells the worker which pictures are already too late to be worth scaling.
    _playing = time;
    std::optional<VideoPicture> latest;
    while (true) {
        // Of several due pictures the last one wins: at 1.0 s, from 0.96, 1.0 and 1.04, the second
        // is returned and the third stays.
        while (!_pictures.empty() && _pictures.front().Time <= time + Rounding) {
            latest = std::move(_pictures.front());
            _pictures.pop_front();
        }
        _changed.notify_all();
        const bool isOver = (_areAllPicturesRead && !_loops) || _state == State::Failed;
        // When waiting, a later picture must be in the queue first, as it proves that no other due
        // one is still to come.
        if (!wait || !_pictures.empty() || isOver) return latest;
        _changed.wait(lock);
    }
}

void VideoThread::AwaitSound() {
    constexpr size_t Enough = 1 << 13;
    std::unique_lock lock(_mutex);
    while (_state == State::Open && _sound->Space() > Enough) {
        _changed.notify_all();
        _changed.wait(lock);
    }
}

void VideoThread::Run() {
    try {
        // Opened without the lock, so that Ask can answer Opening meanwhile.
        VideoReader reader(_file);
        std::unique_lock lock(_mutex);
        _facts = reader.Facts();
        _state = State::Open;
        _changed.notify_all();
        const bool hasWork = _sound || _pictureSize.X > 0;
        while (hasWork && !_isEnding) {
            const bool loops = _loops;
            // Decoding is slow, so callers must be able to take the lock during it.
            lock.unlock();
            const bool hadSound = FillSound(reader, loops);
            const bool hadPictures = FillPictures(reader);
            lock.lock();
            if (hadSound) _changed.notify_all();
            if (hadSound || hadPictures || _isEnding) continue;
            if (_areAllPicturesRead && _isAllSoundRead && _loops) {
                BeginAnew(reader);
            } else {
                // The sound thread wakes nobody, so it is looked after now and then.
                _changed.wait_for(lock, std::chrono::milliseconds(10));
            }
        }
    } catch (const std::exception& exception) {
        // Leaving the try block has released the lock there, so it can be taken again.
        const std::scoped_lock lock(_mutex);
        _error = _file.string() + ": " + exception.what();
        _state = State::Failed;
        _changed.notify_all();
    }
}

void VideoThread::BeginAnew(VideoReader& reader) {
    reader.Rewind();
    // In the third round of a 10 s video the pictures count from 20 s, in step with the player's
    // time.
    _roundStart += _facts.Length;
    _soundInRound = 0;
    _areAllPicturesRead = _pictureSize.X <= 0;
    _isAllSoundRead = _soundRate <= 0;
}

bool VideoThread::FillSound(VideoReader& reader, bool loops) {
    if (!_sound) return false;
    if (_unplayed.empty() && !_isAllSoundRead) {
        _unplayed = reader.ReadSound(_soundRate);
        _soundInRound += static_cast<int64_t>(_unplayed.size());
        if (_unplayed.empty()) {
            _isAllSoundRead = true;
            const auto wanted = static_cast<int64_t>(_facts.Length * _soundRate);
            // Sound that is shorter than the video is filled up with silence, or the next round's
            // sound would come too early. For 10 s at 48000 and 470400 frames read, 9600 are
            // added.
            _unplayed.resize(static_cast<size_t>(std::max<int64_t>(wanted - _soundInRound, 0)));
        }
    }
    if (_unplayed.empty() && !loops) _unplayed.resize(512);  // the clock of the pictures must not stand still
    // What doesn't fit stays in _unplayed for the next pass.
    const size_t count = std::min(_sound->Space(), _unplayed.size());
    _sound->Write({_unplayed.data(), count});
    _unplayed.erase(_unplayed.begin(), _unplayed.begin() + static_cast<ptrdiff_t>(count));
    return count > 0;
}

bool VideoThread::FillPictures(VideoReader& reader) {
    constexpr size_t PicturesAhead = 4;
    double playing = 0;
    {
        const std::scoped_lock lock(_mutex);
        if (_areAllPicturesRead || _pictures.size() >= PicturesAhead) return false;
        playing = _playing;
    }
    const double pictureLength = _facts.FrameRate > 0 ? 1 / _facts.FrameRate : 0.04;
    // One picture length of grace keeps the picture that is showing now. Playing at 12 s in a
    // round from 10 s, with 25 pictures a second, skips those before 1.96 s.
    std::optional<VideoPicture> picture = reader.ReadPicture(_pictureSize, playing - _roundStart - pictureLength);
    const std::scoped_lock lock(_mutex);
    if (picture) {
        picture->Time += _roundStart;
        _pictures.push_back(std::move(*picture));
    } else {
        _areAllPicturesRead = true;
    }
    _changed.notify_all();
    // Also true at the end, so that Run looks again at once and can begin the next round.
    return true;
}

}  // namespace engine
