#pragma once

#include "engine/objects/Transform.h"
#include "engine/physics/ColliderShape.h"
#include "engine/physics/ColliderTree.h"
#include "engine/scene/LayerMask.h"

#include <deque>

namespace engine {
class Collider;
class RigidBody;
}  // namespace engine

namespace engine::detail {

class ColliderWorld;
struct SolidPart;
struct SimulatedBody;
struct BodyEntry;

/// A collider for as long as it is switched on. Its memory stays, so that whoever remembers an entry and its Stay can
/// tell later whether it is still the same.
struct ColliderEntry final : PoseWatch {
    explicit ColliderEntry(ColliderWorld& world);
    ~ColliderEntry();
    void OnMoved() override;
    /// On, and not destroyed in this frame.
    bool IsPresent() const;

    ColliderWorld& World;
    Collider* Source = nullptr;  // null once it was switched off
    uint32_t Stay = 0;           // a new number each time a collider is switched on; 0 once it is off
    ColliderShape Shape;
    Bounds Box;
    BodyEntry* Body = nullptr;  // the nearest on its object or above it
    int Layer = 0;
    LayerMask Meets;  // what its layer met when it was taken over
    bool IsTrigger = false;
    bool IsInTriggerTree = false;

    bool IsNoted = false;         // waits to be taken over
    bool IsNews = false;          // changed since the trigger reports of the last step
    bool IsNewsToBodies = false;  // changed since the last simulation
    size_t Place = 0;             // among those that are on
    void* InTree = nullptr;
    std::unique_ptr<SolidPart> Solid;  // what the simulation made of it
};

/// A body that is switched on, and the colliders that belong to it.
struct BodyEntry {
    BodyEntry(RigidBody& source, const SceneObject& owner);
    ~BodyEntry();

    RigidBody* Source;
    const SceneObject* Owner;
    std::vector<ColliderEntry*> Parts;
    bool IsSweeping = false;                   // its triggers tell what they touched on the way of this step
    std::unique_ptr<SimulatedBody> Simulated;  // while it is dynamic
};

/// All colliders that are switched on, as they are at this moment: poses, sizes and flags that code writes are taken
/// over when somebody looks next, at the cost of those that changed.
class ColliderWorld {
public:
    ColliderWorld() = default;
    ~ColliderWorld() { Clear(); }

    /// Switches all off.
    void Clear();
    ColliderEntry& Join(Collider& collider);
    void Leave(ColliderEntry& entry);
    BodyEntry& Join(RigidBody& body);
    void Leave(BodyEntry& body);
    void Note(ColliderEntry& entry);

    void TakeOver();
    /// Also what nobody tells: layers, who may meet whom, and what was destroyed in this frame.
    void TakeOverAll();

    /// Both take over what changed. Valid until the next call.
    const std::vector<ColliderEntry*>& In(const Bounds& box, ColliderTree::Kind kind = ColliderTree::Kind::All);
    const std::vector<ColliderEntry*>& Along(Vector3 origin, Vector3 direction, float length);

    /// What changed since the same reader asked last, also what was switched off since.
    std::vector<ColliderEntry*>& NewsToBodies() { return _newsToBodies; }
    std::vector<ColliderEntry*>& News() { return _news; }
    const std::vector<std::unique_ptr<BodyEntry>>& Bodies() const { return _bodies; }
    /// Until the simulation has let go of them.
    std::vector<std::unique_ptr<BodyEntry>>& BodiesThatLeft() { return _bodiesThatLeft; }
    /// Both readers have seen the news: entries that were switched off may serve others.
    void ForgetNews();

    uint32_t LatestStay() const { return _latestStay; }
    static Ref<RigidBody> BodyAbove(const SceneObject& object);

private:
    BodyEntry* BodyOf(const ColliderEntry& entry) const;
    void Refresh(ColliderEntry& entry);
    void SetBody(ColliderEntry& entry, BodyEntry* body);
    void Tell(ColliderEntry& entry);

    ColliderTree _tree;
    std::deque<ColliderEntry> _memory;
    std::vector<ColliderEntry*> _free;
    std::vector<ColliderEntry*> _present;
    std::vector<ColliderEntry*> _noted;
    std::vector<ColliderEntry*> _news;
    std::vector<ColliderEntry*> _newsToBodies;
    std::vector<std::unique_ptr<BodyEntry>> _bodies;
    std::vector<std::unique_ptr<BodyEntry>> _bodiesThatLeft;
    std::unordered_map<const SceneObject*, BodyEntry*> _bodyByOwner;
    bool _hasNewBodies = false;
    uint32_t _latestStay = 0;
};

}  // namespace engine::detail
