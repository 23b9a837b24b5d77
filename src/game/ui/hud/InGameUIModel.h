#pragma once

#include "game/core/BaseController.h"

namespace game {

/// What the heads-up display is told. Whoever wants it to show something raises the event.
class InGameUIModel final : public BaseModel {
public:
    // The thumb. The joystick is also let go when something hides it.
    Event<> OnJoystickActivate;
    Event<> OnJoystickDrag;
    Event<> OnJoystickDeactivate;

    Event<const std::map<int, int>&> OnResourcesUpdate;  // ids of resources, and how much there is
    Event<const Ptr<ToolData>&> OnToolUpgraded;

    // Enemies that come from out of sight
    Event<const std::vector<Vector3>&> OnEnemyGroupDeterminated;
    Event<> OnEnemyWarningClean;

    // The dark behind guidance
    Event<> OnFadeScreenIn;
    Event<> OnFadeScreenOut;

    // The display itself, for scripted moments
    Event<> OnFadeRestore;
    Event<const Delegate<void()>&> OnFadeDisappear;

    REFLECT_DERIVED(InGameUIModel, BaseModel)
};

/// A part of the heads-up display. It lies anywhere below the InGameUIController, which gives it the model and switches
/// it on and off.
using InGameView = Initiable<InGameUIModel>;

}  // namespace game
