/*
 * Components that enter themselves in the resources handler when they are constructed, so that a
 * search can find them by id or by the resources they list. The search asks one for its transform
 * to aim the camera and calls Observe when the camera is there, which plays a highlight and a
 * sound. Handler and sound are optional: without the one the place isn't entered, without the
 * other it is silent.
 */
#include "game/loot/observers/SearchObservers.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/SimpleHighlightHelper.h"

namespace game {

DEFINE_REFLECTION(SimpleObserverById, NoBase, AS(_id, "ID"), _simpleHighlightHelper)
DEFINE_REFLECTION(WayPointSimpleObserverById, SimpleObserverById)
DEFINE_REFLECTION(SimpleResourceObserver, NoBase, ResourcesForObserve, _simpleHighlightHelper)
REGISTER_TYPE(SimpleObserverById);
REGISTER_TYPE(WayPointSimpleObserverById);
REGISTER_TYPE(SimpleResourceObserver);

// By id

void SimpleObserverById::Construct(Optional<ResourcesHandler> resourcesHandler, Optional<SoundHandler> soundHandler) {
    _soundHandler = soundHandler;
    // The id is handed over here, so it has to be set before Construct runs.
    if (resourcesHandler) resourcesHandler->Add(_id, Ref<IObserveable>(this));
}
void SimpleObserverById::FillUnset() {
    if (!_simpleHighlightHelper) _simpleHighlightHelper = Owner().Get<SimpleHighlightHelper>();
}

void SimpleObserverById::Observe() {
    // Without a highlight there is no sound either; SimpleResourceObserver treats the two apart
    // and reports nothing.
    if (!_simpleHighlightHelper) {
        return Log::Error("SimpleObserverById " + Owner().Name() + " _simpleHighlightHelper == null");
    }
    _simpleHighlightHelper->ObserveHighlight();
    if (_soundHandler) _soundHandler->PlayHighlight();
}
Ref<Transform> SimpleObserverById::GetTransform() const { return Ref<Transform>(Owner().Transform()); }

void WayPointSimpleObserverById::Construct(Optional<ResourcesHandler> resourcesHandler,
                                           Optional<SoundHandler> soundHandler,
                                           Optional<PlayerCharacterController> player) {
    SimpleObserverById::Construct(resourcesHandler, soundHandler);
    _player = player;
}

// Distances are measured afresh on each call, from the hero or, without one, from this object.
// Heights count.
Ref<Transform> WayPointSimpleObserverById::GetTransform() const {
    const Vector3 from = (_player ? _player->Owner() : Owner()).Transform().Position();
    // The answer when no target below is available.
    Ref<Transform> nearest = SimpleObserverById::GetTransform();
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<IWaypointTarget>& target : Owner().GetAllBelow<IWaypointTarget>()) {
        const Ref<Transform> place = target->IsAvailable() ? target->GetTransform() : nullptr;
        if (!place) continue;
        const float distance = (place->Position() - from).SqrLength();
        // Squared lengths are enough to compare. Of two targets equally far, say at offsets (3, 0,
        // 4) and (0, 5, 0), both 25, the first one found stays.
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = place;
    }
    return nearest;
}

// By resource

void SimpleResourceObserver::Construct(Optional<ResourcesHandler> resourcesHandler,
                                       Optional<SoundHandler> soundHandler) {
    _soundHandler = soundHandler;
    if (resourcesHandler) resourcesHandler->Add(Ref<SimpleResourceObserver>(this));
}

bool SimpleResourceObserver::IsInteractable() const { return _isInteractable && !IsDoomed() && Owner().IsActiveSelf(); }

void SimpleResourceObserver::Observe() {
    if (_simpleHighlightHelper) _simpleHighlightHelper->ObserveHighlight();
    if (_soundHandler) _soundHandler->PlayHighlight();
}
Ref<Transform> SimpleResourceObserver::GetTransform() const { return Ref<Transform>(Owner().Transform()); }

}  // namespace game
