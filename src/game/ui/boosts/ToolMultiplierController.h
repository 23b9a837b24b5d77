#pragma once

#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/ui/boosts/MultiplierController.h"

namespace game {

class IToolX2BoostService;
class IWeaponX2BoostService;
class WeaponMultiplierController;

/// Of the hero's tool. It isn't offered in the waves of defense raids, nor beside the gun's.
class ToolMultiplierController final : public MultiplierController {
public:
    struct ToolServices : Dependencies {
        IToolX2BoostService& Boost;
        IToolProgressService& Tool;
        PerksBonusProvider& Perks;
        IMessagingService& Messages;
        IWeaponX2BoostService& GunBoost;
    };
    ToolMultiplierController();
    void Construct(ToolServices services);

    /// For a lesson: whatever she does, as soon as the gun's has made way, and as long as the lesson lasts.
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
