#pragma once

namespace game {

/// On the message bus: while a mask covers the screen, no offers come.
struct TutorialEvents {
    struct OnTutorialMaskShown {
        std::string TutorialId;
    };
    struct OnTutorialMaskHidden {
        std::string TutorialId;
    };
};

}  // namespace game
