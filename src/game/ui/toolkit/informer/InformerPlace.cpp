#include "game/story/dialogues/IDialogueService.h"

namespace game {

/// Where a short message stands: below the hero, and at the top as soon as a window covers her, since those have their
/// buttons in the middle. As shares of the screen's height, from below.
class InformerPlace final : public Component {
public:
    void OnUpdate() override {
        const float height = TalkPause::IsFree() ? _inTheWorld : _overWindows;
        RectOf(Owner())->SetAnchors({0.5f, height}, {0.5f, height});
    }

private:
    float _inTheWorld = 0.37f;
    float _overWindows = 0.955f;

public:
    REFLECT(InformerPlace, _inTheWorld, _overWindows)
};

REGISTER_TYPE(InformerPlace);

}  // namespace game
