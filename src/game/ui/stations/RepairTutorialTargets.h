#pragma once

#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

class RequestWindowController;

/// On the panel of repairs: the hand taps on the first resource that can be paid. It looks for it anew each time it is
/// shown.
class TutorialRepairPointerTarget : public TutorialPartBase, public IPointerTutorial {
public:
    Ref<RectTransform> PointerTarget() const override;
    DECLARE_REFLECTION(TutorialRepairPointerTarget, TutorialPartBase)

protected:
    virtual bool IsMeant(const RequestWindowController& window) const;

private:
    std::vector<Ref<RequestWindowController>> _views;
};

/// On the first of which she has nothing: its button leads to where it grows.
class TutorialRepairSearchTarget final : public TutorialRepairPointerTarget {
    bool IsMeant(const RequestWindowController& window) const override;
    REFLECT_DERIVED(TutorialRepairSearchTarget, TutorialRepairPointerTarget)
};

}  // namespace game
