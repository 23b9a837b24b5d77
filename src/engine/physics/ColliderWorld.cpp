/*
 * Keeps an entry for each collider and body that is switched on, and puts off the work of a change
 * until somebody looks. Changes only note an entry; TakeOver, which runs before each search,
 * refreshes the noted ones, from shape and layer to body and place in the tree. Refreshed and
 * departed entries are reported in two lists, one for each reader. An entry that left is reused
 * only after ForgetNews has passed it.
 */
#include "engine/physics/ColliderWorld.h"

#include "engine/objects/Layers.h"
#include "engine/objects/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SimulatedBody.h"
#include "engine/physics/TriangleMesh.h"

namespace engine::detail {

ColliderEntry::ColliderEntry(ColliderWorld& world) : World(world) {}
// Both destructors stand here because the unique pointers need complete types to delete what they
// hold.
ColliderEntry::~ColliderEntry() = default;
BodyEntry::BodyEntry(RigidBody& source, const SceneObject& owner) : Source(&source), Owner(&owner) {}
BodyEntry::~BodyEntry() = default;

void ColliderEntry::OnMoved() { World.Note(*this); }

bool ColliderEntry::IsPresent() const { return Source && Source->IsActiveAndEnabled() && !Source->IsDoomed(); }

// Each Leave shortens its list, which ends the loops. Colliders go first, so the bodies have no
// parts left when their turn comes.
void ColliderWorld::Clear() {
    while (!_present.empty()) Leave(*_present.back());
    while (!_bodies.empty()) Leave(*_bodies.back());
}

ColliderEntry& ColliderWorld::Join(Collider& collider) {
    ColliderEntry* entry = nullptr;
    if (_free.empty()) {
        // A deque doesn't move its elements when it grows at the end, so pointers to entries stay
        // valid.
        entry = &_memory.emplace_back(*this);
    } else {
        entry = _free.back();
        _free.pop_back();
    }
    entry->Source = &collider;
    entry->Stay = ++_latestStay;
    entry->Place = _present.size();
    _present.push_back(entry);
    collider.Owner().Transform().AddWatch(*entry);
    // The entry has no current shape yet; being noted, it gets one before the next search.
    Note(*entry);
    return *entry;
}

void ColliderWorld::Leave(ColliderEntry& entry) {
    // The transform is reached through the source, so this comes before the source is cleared.
    entry.Source->Owner().Transform().RemoveWatch(entry);
    entry.Source->_entry = nullptr;
    entry.Source = nullptr;
    entry.Stay = 0;
    // The last entry fills the gap: when A leaves A, B, C, C moves to place 0. If the entry is
    // itself the last, it just overwrites itself.
    _present[entry.Place] = _present.back();
    _present[entry.Place]->Place = entry.Place;
    _present.pop_back();
    _tree.Remove(entry);
    SetBody(entry, nullptr);
    Tell(entry);
}

BodyEntry& ColliderWorld::Join(RigidBody& body) {
    BodyEntry& entry = *_bodies.emplace_back(std::make_unique<BodyEntry>(body, body.Owner()));
    _bodyByOwner[entry.Owner] = &entry;  // another one may be on its way out
    // The new body may claim colliders on its object and below, so the next TakeOver compares them
    // all.
    _hasNewBodies = true;
    return entry;
}

void ColliderWorld::Leave(BodyEntry& body) {
    body.Source->_entry = nullptr;
    const auto found = _bodyByOwner.find(body.Owner);
    // Another body may have joined on the same object since; its record must stay.
    if (found != _bodyByOwner.end() && found->second == &body) _bodyByOwner.erase(found);
    // SetBody takes the part out of Parts, which ends the loop. Each part is noted so that the
    // next TakeOver finds it a body further up, if there is one.
    while (!body.Parts.empty()) {
        Note(*body.Parts.back());
        SetBody(*body.Parts.back(), nullptr);
    }
    const auto place = std::ranges::find(_bodies, &body, &std::unique_ptr<BodyEntry>::get);
    _bodiesThatLeft.push_back(std::move(*place));
    _bodies.erase(place);
}

void ColliderWorld::SetBody(ColliderEntry& entry, BodyEntry* body) {
    // Keeps an entry from being listed twice among the parts of one body.
    if (entry.Body == body) return;
    if (entry.Body) std::erase(entry.Body->Parts, &entry);
    entry.Body = body;
    if (body) body->Parts.push_back(&entry);
}

BodyEntry* ColliderWorld::BodyOf(const ColliderEntry& entry) const {
    // Saves the climb through the parents in a scene without bodies.
    if (_bodyByOwner.empty()) return nullptr;
    for (const SceneObject* object = &entry.Source->Owner(); object; object = object->Parent().Get()) {
        if (const auto found = _bodyByOwner.find(object); found != _bodyByOwner.end()) return found->second;
    }
    return nullptr;
}

// Asks the components rather than the map of joined bodies, so it also answers for a collider
// without an entry. A disabled body is passed over and the climb goes on.
Ref<RigidBody> ColliderWorld::BodyAbove(const SceneObject& object) {
    for (const SceneObject* above = &object; above; above = above->Parent().Get()) {
        if (const Ref<RigidBody> body = above->Get<RigidBody>(); body && body->Enabled()) return body;
    }
    return {};
}

void ColliderWorld::Note(ColliderEntry& entry) {
    if (std::exchange(entry.IsNoted, true)) return;
    _noted.push_back(&entry);
}

void ColliderWorld::Tell(ColliderEntry& entry) {
    if (!std::exchange(entry.IsNews, true)) _news.push_back(&entry);
    if (!std::exchange(entry.IsNewsToBodies, true)) _newsToBodies.push_back(&entry);
}

void ColliderWorld::TakeOver() {
    if (std::exchange(_hasNewBodies, false)) {
        for (ColliderEntry* entry : _present) {
            if (BodyOf(*entry) != entry->Body) Note(*entry);
        }
    }
    for (ColliderEntry* entry : _noted) {
        entry->IsNoted = false;
        // A collider may have been switched off after it was noted.
        if (entry->Source) Refresh(*entry);
    }
    _noted.clear();
}

void ColliderWorld::Refresh(ColliderEntry& entry) {
    entry.Shape = entry.Source->Shape();
    entry.Box = entry.Shape.Solid.WorldBounds();
    // The tree compares this flag with where the entry stands, so it is set before Place.
    entry.IsTrigger = entry.Source->IsTrigger();
    entry.Layer = entry.Source->Owner().Layer();
    entry.Meets = Layers::MeetingWith(entry.Layer);
    SetBody(entry, BodyOf(entry));
    if (entry.Shape.Mesh && entry.Shape.Mesh->IsEmpty()) {
        _tree.Remove(entry);
    } else {
        _tree.Place(entry);
    }
    Tell(entry);
}

void ColliderWorld::TakeOverAll() {
    // Leave erases from this list, so going backwards skips none.
    for (size_t i = _bodies.size(); i-- > 0;) {
        if (_bodies[i]->Source->IsDoomed()) Leave(*_bodies[i]);
    }
    // Leave moves the last entry into the gap; from the back, that one has been looked at already.
    for (size_t i = _present.size(); i-- > 0;) {
        ColliderEntry& entry = *_present[i];
        if (!entry.IsPresent()) {
            Leave(entry);
        } else if (entry.Layer != entry.Source->Owner().Layer() || entry.Meets != Layers::MeetingWith(entry.Layer)) {
            Note(entry);
        }
    }
    TakeOver();
    _tree.Tidy();
}

const std::vector<ColliderEntry*>& ColliderWorld::In(const Bounds& box, ColliderTree::Kind kind) {
    TakeOver();
    return _tree.In(box, kind);
}

const std::vector<ColliderEntry*>& ColliderWorld::Along(Vector3 origin, Vector3 direction, float length) {
    TakeOver();
    return _tree.Along(origin, direction, length);
}

void ColliderWorld::ForgetNews() {
    for (ColliderEntry* entry : _news) {
        entry->IsNews = false;
        // Without a source the entry has left, and its departure has now been read, so Join may
        // give it to another collider. One that is still noted is held back, since _noted points
        // to it.
        if (!entry->Source && !entry->IsNoted) _free.push_back(entry);
    }
    _news.clear();
}

}  // namespace engine::detail
