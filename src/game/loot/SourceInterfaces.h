#pragma once

#include "game/loot/IWaypointTarget.h"

// What things in the world have in common that the player is led to: trees, pick-ups, stations, boxes.

namespace game {

/// The camera can be sent to it.
class IObserveable {
public:
    virtual ~IObserveable() = default;
    /// The camera has arrived: glow and sound.
    virtual void Observe() = 0;
    virtual Ref<Transform> GetTransform() const = 0;
};

/// The aim of a raid can name it.
class IIdObservable {
public:
    virtual ~IIdObservable() = default;
    /// Empty for things that nobody asks for by name.
    virtual std::string ObservableID() const = 0;
};

/// It is remembered under a number that designers give, and that never changes.
class IIDSettable {
public:
    virtual ~IIDSettable() = default;
    virtual uint32_t GetID() const = 0;
    virtual void SetID(uint32_t id) = 0;
};

}  // namespace game
