#pragma once

#include "engine/physics/Simulation.h"

namespace engine {
class Collider;
class Component;
class RigidBody;
}  // namespace engine

namespace engine::detail {

struct ColliderEntry;

/// Tells the components beside trigger colliders who comes in and who goes. It knows what was inside after the last
/// step and who has heard of it:
///
/// - A contact is between two stays of colliders in the world. Switching one off ends the stay, so the contact is
///   forgotten without a word, and a new stay is a new contact.
/// - A component that began to listen after the last reports hears of everything that is inside.
/// - Kinematic bodies that were moved take their triggers along the way and report each touch where it happened.
class TriggerReports {
public:
    explicit TriggerReports(ColliderWorld& colliders) : _colliders(colliders) {}

    void Report(const std::vector<Simulation::Move>& moves);

private:
    /// What one side's components hear of: two triggers that meet make two.
    struct Contact {
        uint64_t Key;  // both stays: the order in which colliders were switched on is the order of reports
        ColliderEntry* Trigger;
        ColliderEntry* Other;
        bool IsNew;

        bool IsCurrent() const;
    };
    /// Which components hear a report: those that began to listen after the one and not after the other.
    struct Listeners {
        uint32_t After;
        uint32_t UpTo;
    };
    /// What a moved trigger comes to touch next.
    struct Touching {
        ColliderEntry* Trigger = nullptr;
        ColliderEntry* Other = nullptr;
        float At = 2;  // part of its way

        bool operator<(const Touching& other) const;
    };
    using Callback = void (Component::*)(Collider& other);

    static uint64_t KeyOf(const ColliderEntry& trigger, const ColliderEntry& other);
    static bool MayMeet(const ColliderEntry& a, const ColliderEntry& b);
    static bool Has(const std::vector<Contact>& sorted, uint64_t key);

    void FindContacts();
    void FindContactsOf(ColliderEntry& entry);
    void Add(ColliderEntry& trigger, ColliderEntry& other);
    void Tell(const Contact& contact, Callback callback, Listeners listeners);

    void Sweep(const Simulation::Move& move, Listeners listeners, uint32_t latestStay);
    /// Only what nobody has heard of yet. Without a trigger: the way is free.
    Touching NextOnWay(const RigidBody& body, Vector3 from, Vector3 way, uint32_t latestStay) const;
    bool IsKnown(const ColliderEntry& trigger, const ColliderEntry& other) const;
    /// False when one of those who heard of it has removed, stopped or placed the body.
    bool TellOnWay(RigidBody& body, const Touching& touching, Listeners listeners);

    ColliderWorld& _colliders;
    std::vector<Contact> _contacts;  // sorted
    std::vector<Contact> _before;    // those of the step before, sorted
    std::vector<Contact> _swept;     // found on the way of moved bodies
    std::vector<Ref<Component>> _hearing;
    uint32_t _latestHeard = 0;  // the latest component that began to listen before the last reports
};

}  // namespace engine::detail
