#pragma once

#include "game/assets/IAssetProvider.h"
#include "game/story/video/VideoClipEntry.h"

namespace engine {
class Screen;
}

namespace game {

class VideoPlayerView;

/// Finds films by their names, and has at most one in memory, or two while the next one is read ahead.
class VideoPlayerService final : public Object {
public:
    VideoPlayerService(VideoPlayerConfig& films, Ref<VideoPlayerView> view, IAssetProvider& assets, Screen& screen)
        : _films(films), _view(std::move(view)), _assets(assets), _screen(screen) {}

    /// Read ahead, so that it begins sooner. One at a time.
    void Prewarm(const std::string& id);
    /// Until the end. What plays already is called off, as this one is by the next; its task ends as canceled.
    Task<> PlayAsync(std::string id, Delegate<void()> onClipReady);
    void Cancel() { _playing.Cancel(); }

private:
    using Load = IAssetProvider::Operation<VideoClipEntry>;
    Load Read(const std::string& id);
    /// Also one that isn't finished yet.
    Task<> ReleaseAsync(Load load);
    void ReleasePrewarmed();

    VideoPlayerConfig& _films;
    Ref<VideoPlayerView> _view;
    IAssetProvider& _assets;
    Screen& _screen;
    CancelSource _playing;
    std::string _prewarmedId;
    Load _prewarmed;
};

}  // namespace game
