/*
 * Binds the film table and the view from this component's fields, and the player service and its
 * proxy as single objects. All who ask for films thus share one proxy, with its one count of films
 * and one state of the curtain.
 */
#include "game/story/video/VideoPlayerProjectProxy.h"
#include "game/story/video/VideoPlayerService.h"
#include "game/story/video/VideoPlayerView.h"

namespace game {

/// On the screen that shows the films.
class VideoPlayerInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override {
        container.Bind<VideoPlayerConfig>().Instance(*_config);
        container.Bind<VideoPlayerView>().Instance(*_view);
        container.Bind<VideoPlayerService>().ToSelf().Single();
        container.Bind<VideoPlayerProjectProxy>().ToSelf().Single();
    }

private:
    Ptr<VideoPlayerConfig> _config;
    Ref<VideoPlayerView> _view;

public:
    REFLECT(VideoPlayerInstaller, _config, _view)
};
REGISTER_TYPE(VideoPlayerInstaller);

}  // namespace game
