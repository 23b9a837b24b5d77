#pragma once

#include "engine/time/Stopwatch.h"

namespace game {

class SceneCurtainHoldGate;
class VideoPlayerService;

/// Plays the game's films, and gives the game back afterwards, whatever ended them. They are listed in
/// `content/Films/Films.json`.
class VideoPlayerProjectProxy final : public Object {
public:
    VideoPlayerProjectProxy(VideoPlayerService& player, SoundHandler& sounds, SceneCurtainHoldGate& curtain,
                            IMessagingService& messages);

    /// Reads it ahead, so that it begins sooner.
    void Prewarm(const std::string& id);
    /// Begins at once, over whatever is shown, and in the place of a film that plays. `onClipReady` comes when there is
    /// something to see. Ends when the player has the game back: true if there is nothing more to be seen of the film,
    /// also when it was skipped or can't be shown; false if another film or another scene took its place.
    Task<bool> PlayAsync(std::string id, Delegate<void()> onClipReady = {});
    /// The same for one on which the loading curtain lifts. To be called inside SceneLoadedMessage.
    Task<bool> PlayUnderCurtainAsync(std::string id);
    bool IsPlaying() const { return _isPlaying; }

private:
    void BreakOff();
    void GiveBack();
    void ReleaseCurtain();

    VideoPlayerService& _player;
    SoundHandler& _sounds;
    SceneCurtainHoldGate& _curtain;
    Stopwatch _sinceHold;
    bool _holdsCurtain = false;
    int _lastFilm = 0;
    bool _isPlaying = false;
};

}  // namespace game
