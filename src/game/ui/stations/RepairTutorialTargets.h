#pragma once

#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

class RequestWindowController;

/// On the panel of repairs: the hand taps on the first resource that can be paid. It looks for it anew each time it is
/// shown.
class TutorialRepairPointerTarget final : public TutorialPartBase, public IPointerTutorial {
public:
    Ref<RectTransform> PointerTarget() const override;
    DECLARE_REFLECTION(TutorialRepairPointerTarget, TutorialPartBase)

private:
    std::vector<Ref<RequestWindowController>> _views;
};

}  // namespace game
