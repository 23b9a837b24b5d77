#include "game/publisher/PublisherLink.h"

namespace game {

/// Beside the picture that says that a video pays for something. Where none is to be seen, another one takes its place,
/// or none.
class VideoSign final : public Component {
public:
    void OnWake() override {
        _picture = Owner().Get<Image>();
        _video = _picture->Sprite();
    }
    void OnEnable() override {
        const bool isVideo = PublisherLink::TakesVideos();
        _picture->SetSprite(isVideo ? _video : _instead);
        _picture->SetEnabled(isVideo || _instead);
    }

private:
    Ptr<Sprite> _instead;
    Ref<Image> _picture;
    Ptr<Sprite> _video;
    REFLECT(VideoSign, _instead)
};
REGISTER_TYPE(VideoSign);

}  // namespace game
