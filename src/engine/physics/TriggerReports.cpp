/*
 * Finds in each step which triggers touch which colliders, and tells the components beside the
 * triggers. Report first compares the contacts where everything stands now with those of the step
 * before, tells exits and then entries, and last leads moved bodies along their way from touch to
 * touch. Contacts are sorted by key whenever they are searched. Callbacks can change the world at
 * any point, so contacts, components and bodies are checked again around each call.
 */
#include "engine/physics/TriggerReports.h"

#include "engine/events/Event.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/RigidBody.h"

namespace engine::detail {

namespace {

// The search has to offer colliders that are merely close as well. The exact test decides
// afterwards.
Bounds Reaching(Bounds box) {
    box.Extents += Vector3{TouchDistance, TouchDistance, TouchDistance};
    return box;
}

bool AreTouching(const ColliderEntry& a, const ColliderEntry& b) {
    // One of the two is a trigger, and that is never a surface.
    return a.IsTrigger ? Touch(a.Shape.Solid, b.Shape) : Touch(b.Shape.Solid, a.Shape);
}

/// What such a trigger comes to touch is found on its way there.
bool IsSweeping(const ColliderEntry& entry) { return entry.IsTrigger && entry.Body && entry.Body->IsSweeping; }

}  // namespace

// An entry can begin another stay after the contact was made. Its key then differs, and the old
// contact counts as gone.
bool TriggerReports::Contact::IsCurrent() const {
    return KeyOf(*Trigger, *Other) == Key && Trigger->IsPresent() && Other->IsPresent();
}

uint64_t TriggerReports::KeyOf(const ColliderEntry& trigger, const ColliderEntry& other) {
    // The trigger's stay takes the upper half: trigger 2 with other 5 sorts before whatever
    // trigger 3 touches. Two triggers have a different key for each direction.
    return uint64_t{trigger.Stay} << 32 | other.Stay;
}

bool TriggerReports::MayMeet(const ColliderEntry& a, const ColliderEntry& b) {
    // Unequal bodies also rule out two colliders without any body, since null equals null.
    return (a.IsTrigger || b.IsTrigger) && a.Body != b.Body && Layers::Meet(a.Layer, b.Layer) && a.IsPresent() &&
           b.IsPresent();
}

bool TriggerReports::Has(const std::vector<Contact>& sorted, uint64_t key) {
    const auto found = std::ranges::lower_bound(sorted, key, {}, &Contact::Key);
    return found != sorted.end() && found->Key == key;
}

void TriggerReports::Report(const std::vector<Simulation::Move>& moves) {
    for (const Simulation::Move& move : moves) move.Body->_entry->IsSweeping = true;
    FindContacts();
    for (const Simulation::Move& move : moves) move.Body->_entry->IsSweeping = false;

    // Whatever the callbacks switch on from here on is told in the next step.
    const uint32_t latestListener = Lifecycle::LatestListener(), latestStay = _colliders.LatestStay();
    // With 10 heard last and 14 the latest now, old means 1 to 10, late 11 to 14 and all 1 to 14.
    // Exits go to the old ones alone, because the late ones never heard of the entry.
    const Listeners old{0, _latestHeard}, late{_latestHeard, latestListener}, all{0, latestListener};
    _latestHeard = latestListener;

    for (const Contact& contact : _before) {
        if (!Has(_contacts, contact.Key)) Tell(contact, &Component::OnTriggerExit, old);
    }
    const bool isAnybodyLate = late.After != late.UpTo;
    for (const Contact& contact : _contacts) {
        if (!contact.IsNew && !isAnybodyLate) continue;
        Tell(contact, &Component::OnTriggerEnter, contact.IsNew ? all : late);
    }
    // What is found on the way waits in its own list, because the contacts must stay sorted while
    // Sweep searches them.
    for (const Simulation::Move& move : moves) Sweep(move, all, latestStay);
    _contacts.insert(_contacts.end(), _swept.begin(), _swept.end());
    _swept.clear();
    std::ranges::sort(_contacts, {}, &Contact::Key);
}

void TriggerReports::FindContacts() {
    _colliders.TakeOver();
    _before.swap(_contacts);
    _contacts.clear();
    for (const Contact& contact : _before) {
        const ColliderEntry &trigger = *contact.Trigger, &other = *contact.Other;
        // Sweeping triggers are left out of the search for new contacts below, so their old
        // contacts are tested here. For the others, a contact of two unchanged colliders holds
        // without a test, and one with a changed collider is dropped here and found again below.
        const bool isSwept = IsSweeping(trigger) || IsSweeping(other);
        const bool isKept = isSwept ? contact.IsCurrent() && MayMeet(trigger, other) && AreTouching(trigger, other)
                                    : !trigger.IsNews && !other.IsNews;
        if (isKept) _contacts.push_back({contact.Key, contact.Trigger, contact.Other, false});
    }
    for (ColliderEntry* entry : _colliders.News()) {
        if (entry->Source && !IsSweeping(*entry)) FindContactsOf(*entry);
    }
    _colliders.ForgetNews();
    std::ranges::sort(_contacts, {}, &Contact::Key);
}

void TriggerReports::FindContactsOf(ColliderEntry& entry) {
    // A collider that is no trigger can only have contacts with triggers.
    const auto kind = entry.IsTrigger ? ColliderTree::Kind::All : ColliderTree::Kind::Triggers;
    for (ColliderEntry* other : _colliders.In(Reaching(entry.Box), kind)) {
        // The one with the lower stay takes the pair. If 3 and 7 both changed, 7 skips 3 and 3
        // finds 7, so the contact isn't added twice.
        const bool isOthersTurn = other->IsNews && other->Stay < entry.Stay;  // when both changed
        if (other == &entry || isOthersTurn || IsSweeping(*other)) continue;
        if (!MayMeet(entry, *other) || !AreTouching(entry, *other)) continue;
        if (entry.IsTrigger) Add(entry, *other);
        if (other->IsTrigger) Add(*other, entry);
    }
}

void TriggerReports::Add(ColliderEntry& trigger, ColliderEntry& other) {
    const uint64_t key = KeyOf(trigger, other);
    // A pair known from the step before isn't new, so moving about inside a trigger brings no
    // second entry.
    _contacts.push_back({key, &trigger, &other, !Has(_before, key)});
}

void TriggerReports::Tell(const Contact& contact, Callback callback, Listeners listeners) {
    if (!contact.IsCurrent()) return;
    // The listeners are gathered before the first call, since a callback may add or remove
    // components of the object being walked.
    _hearing.clear();
    for (const Ptr<Component>& component : contact.Trigger->Source->Owner().Components()) {
        const uint32_t since = component->ListensSince();
        if (since > listeners.After && since <= listeners.UpTo) _hearing.emplace_back(component);
    }
    for (const Ref<Component>& entry : _hearing) {
        Component* component = entry.Get();
        // An earlier callback may have destroyed or switched off this one. If it began to listen
        // again meanwhile, its number lies beyond UpTo and the next report counts it as late.
        const bool isListening = component && component->IsActiveAndEnabled() && !component->IsDoomed() &&
                                 component->ListensSince() <= listeners.UpTo;
        if (!isListening || !contact.IsCurrent()) continue;
        try {
            (component->*callback)(*contact.Other->Source);
        } catch (...) {
            LogCurrentException(Ref<Object>(entry));
        }
    }
}

// ---- Bodies that are moved

bool TriggerReports::Touching::operator<(const Touching& other) const {
    return At != other.At ? At < other.At : KeyOf(*Trigger, *Other) < KeyOf(*other.Trigger, *other.Other);
}

void TriggerReports::Sweep(const Simulation::Move& move, Listeners listeners, uint32_t latestStay) {
    RigidBody* body = move.Body.Get();
    if (!body || !(body->Owner().Transform().Position() == move.Goal)) return;  // placed by somebody meanwhile
    Vector3 from = move.Start;
    // A way from 0 to 10 with a touch at 0.4 puts the body at 4. The remaining way is 6, and a
    // touch at 0.5 of it comes at 7. Known pairs and later stays are left out, so the loop comes
    // to an end.
    while (body->_entry) {
        Transform& transform = body->Owner().Transform();
        _colliders.TakeOver();
        const Vector3 way = move.Goal - from;
        const Touching next = NextOnWay(*body, from, way, latestStay);
        if (!next.Trigger) {
            // If nothing was touched at all, the body still stands at its goal and isn't placed
            // again.
            if (from == transform.Position()) transform.SetPosition(move.Goal);  // where it last touched something
            return;
        }
        from += way * next.At;
        transform.SetPosition(from);
        if (!TellOnWay(*body, next, listeners) || !move.Body) return;
    }
}

TriggerReports::Touching TriggerReports::NextOnWay(const RigidBody& body, Vector3 from, Vector3 way,
                                                   uint32_t latestStay) const {
    Touching first;
    for (ColliderEntry* trigger : body._entry->Parts) {
        if (!trigger->IsTrigger || trigger->Stay > latestStay) continue;
        ConvexShape shape = trigger->Shape.Solid;
        // The shape lies where the body stands now, which is the goal in the first round. With the
        // goal at 10 and from at 0 it is shifted back by 10.
        shape.Center += from - body.Owner().Transform().Position();
        Bounds box = shape.WorldBounds();
        // The box spans the start and the end of the way, so whatever lies between is offered too.
        box.Encapsulate({box.Center + way, box.Extents});
        for (ColliderEntry* other : _colliders.In(Reaching(box))) {
            if (other->Stay > latestStay || !MayMeet(*trigger, *other) || IsKnown(*trigger, *other)) continue;
            const std::optional<float> at = detail::Sweep(shape, way, other->Shape);
            if (!at) continue;
            if (const Touching touching{trigger, other, *at}; !first.Trigger || touching < first) first = touching;
        }
    }
    return first;
}

bool TriggerReports::IsKnown(const ColliderEntry& trigger, const ColliderEntry& other) const {
    const uint64_t key = KeyOf(trigger, other);
    // Pairs of the step before count as known even if their exit was just told, so passing through
    // them again stays silent. The swept list isn't sorted and is counted through.
    return Has(_contacts, key) || Has(_before, key) || std::ranges::count(_swept, key, &Contact::Key) > 0;
}

bool TriggerReports::TellOnWay(RigidBody& body, const Touching& touching, Listeners listeners) {
    const Ref<RigidBody> alive(body);
    const auto& [trigger, other, at] = touching;
    const Vector3 stands = body.Owner().Transform().Position();
    const Ref<SceneObject> parent = body.Owner().Parent();
    const std::optional<Vector3> goal = body._goal;
    const uint32_t stay = trigger->Stay;
    const size_t begin = _swept.size();
    _swept.push_back({KeyOf(*trigger, *other), trigger, other, true});
    // Two triggers hear of each other, unless the opposite direction was told already.
    if (other->IsTrigger && !IsKnown(*other, *trigger)) {
        _swept.push_back({KeyOf(*other, *trigger), other, trigger, true});
    }
    for (size_t i = begin; i < _swept.size(); ++i) Tell(_swept[i], &Component::OnTriggerEnter, listeners);
    // Any of these changes means that a callback took over the body, and the sweep leaves it
    // there. The check of alive must come first, as the body may be destroyed.
    return alive && trigger->Stay == stay && trigger->IsPresent() && body.IsKinematic() && body._goal == goal &&
           body.Owner().Parent() == parent && body.Owner().Transform().Position() == stands;
}

}  // namespace engine::detail
