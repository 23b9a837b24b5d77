#pragma once

namespace game {

/// Plays the game's films, and gives the game back afterwards.
class VideoPlayerProjectProxy : public Object {
public:
    /// Until it has ended, also for one that can't be shown.
    virtual Task<> PlayAsync(std::string id) = 0;
};

}  // namespace game
