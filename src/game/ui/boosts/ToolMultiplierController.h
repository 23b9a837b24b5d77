#pragma once

#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/ui/boosts/MultiplierController.h"

namespace game {

class IToolX2BoostService;
class WeaponMultiplierController;

/// Of the hero's tool. In the waves of defense raids it makes way for the gun's.
class ToolMultiplierController final : public MultiplierController {
public:
    struct ToolServices : Dependencies {
        IToolX2BoostService& Boost;
        IToolProgressService& Tool;
        PerksBonusProvider& Perks;
        IMessagingService& Messages;
        RaidSessionController& Raids;
    };
    ToolMultiplierController();
    void Construct(ToolServices services);

    /// For a lesson: at once, whatever she does, and as long as the lesson lasts.
    void ForceShowButton();
    void EndLesson() { isOfferKept = false; }

private:
    IX2BoostService& Boost() const override;
    Ptr<Sprite> Icon() const override;
    int ProlongedByPerks(int seconds) const override;
    void FollowDeeds() override;
    bool IsOfferAllowed() const override;
    bool IsBlocked() const;

    static const Terms ToolTerms;
    Ref<WeaponMultiplierController> _gun;
    std::optional<ToolServices> _tool;
    DECLARE_REFLECTION(ToolMultiplierController, MultiplierController)
};

/// Lets the button come when a lesson is about it.
class TutorialByMultiplierNotifier final : public TutorialPartBase, public IActivatableTutorial {
public:
    void OnTutorialShow() override { _multiplierView->ForceShowButton(); }
    void OnTutorialHide() override { _multiplierView->EndLesson(); }

private:
    Ref<ToolMultiplierController> _multiplierView;
    DECLARE_REFLECTION(TutorialByMultiplierNotifier, TutorialPartBase)
};

}  // namespace game
