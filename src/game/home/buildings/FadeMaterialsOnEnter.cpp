/*
 * Turns visits to several rooms, and places that the camera shows, into one hide request for the
 * whole building. The first visitor sends the request and the last one to go releases it, so the
 * coordinator gets one release for each request.
 */
#include "game/home/buildings/FadeMaterialsOnEnter.h"

#include "game/home/buildings/IBuildingVisibilityCoordinator.h"
#include "game/interaction/InteractionTriggers.h"

namespace game {

DEFINE_REFLECTION(FadeMaterialsOnEnter, NoBase, _triggers, _instantDisable)
REGISTER_TYPE(FadeMaterialsOnEnter);

void FadeMaterialsOnEnter::OnEnable() {
    for (const Ref<SimpleTrigger>& trigger : _triggers) {
        _visits.Add(trigger->OnEnter, Bind<&FadeMaterialsOnEnter::HandleEnter>(this));
        _visits.Add(trigger->OnExit, Bind<&FadeMaterialsOnEnter::HandleExit>(this));
    }
    _visits.Hear<CameraEvents::OnShowing>(Bind<&FadeMaterialsOnEnter::HandleShowing>(this));
}
void FadeMaterialsOnEnter::OnDisable() {
    _visits.Clear();
    // Cleared along with the count. If it stayed true, the next showing of a place inside would
    // look like no change and open no roof.
    _isShown = false;
    // One release is enough however many rooms were counted, since only the first of them sent a
    // request.
    if (std::exchange(_insideCount, 0) > 0 && _coordinator) _coordinator->ReleaseHide(_instantDisable);
}

void FadeMaterialsOnEnter::HandleEnter() {
    if (++_insideCount == 1 && _coordinator) _coordinator->RequestHide(_instantDisable);
}
void FadeMaterialsOnEnter::HandleExit() {
    // An exit whose entry was not counted, such as after OnDisable has set the count to zero, must
    // not push it below zero.
    if (_insideCount > 0 && --_insideCount == 0 && _coordinator) _coordinator->ReleaseHide(_instantDisable);
}

/// What is shown counts like one more visitor.
void FadeMaterialsOnEnter::HandleShowing(const CameraEvents::OnShowing& showing) {
    const bool isShown = std::ranges::any_of(showing.Places, [this](const Ref<Transform>& place) {
        return place &&
               std::ranges::any_of(_triggers, [&place](const auto& room) { return room->Holds(place->Position()); });
    });
    // Only a change counts: a second message that still shows a place inside adds no further
    // visitor.
    if (std::exchange(_isShown, isShown) != isShown) isShown ? HandleEnter() : HandleExit();
}

}  // namespace game
