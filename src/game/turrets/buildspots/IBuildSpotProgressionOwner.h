#pragma once

#include "game/turrets/buildspots/TurretBuildSpotState.h"

namespace game {

/// Whoever builds or improves something over time, and gives it when it is claimed: build spots of turrets, and the
/// stands that improve a whole kind.
class IBuildSpotProgressionOwner {
public:
    virtual ~IBuildSpotProgressionOwner() = default;

    Event<const Ptr<ITimer>&> OnProgressionStarted;
    /// The time is over.
    Event<> OnClaimReady;
    /// It was claimed.
    Event<> OnProgressionEnded;

    virtual const std::string& SpotId() const = 0;
    virtual TurretBuildSpotState CurrentState() const = 0;
    virtual int UpgradeLevel() const = 0;
    /// From the start of the timer until the claim.
    virtual bool HasActiveProgression() const = 0;
    /// Known before it runs.
    virtual std::string TimerId() const = 0;
    /// None when nothing is under way.
    virtual Ptr<ITimer> ActiveTimer() const = 0;
    virtual Ptr<Sprite> ProgressionIcon() const = 0;
    /// With no more left than this, a skip is free.
    virtual int FreeSkipSeconds() const = 0;

    virtual Ref<Transform> UiAnchor() const = 0;
    /// Who stands in it is near enough.
    virtual Ref<BaseInteractionTrigger> Trigger() const = 0;

    // These do nothing at a wrong moment.
    virtual void ClaimBuild() = 0;
    virtual void ClaimUpgrade() = 0;
};

/// A spot as its panel uses it.
class ITurretBuildSpot : public IBuildSpotProgressionOwner {
public:
    /// The button of an empty spot.
    virtual void StartBuild() = 0;
    /// The button of a built turret.
    virtual void StartUpgrade() = 0;
};

}  // namespace game
