/*
 * Runs one physics step and keeps the Bullet world in line with the components. Step first takes
 * over what changed, rebuilding stale bodies, then hands poses, velocities and forces to Bullet,
 * lets it advance, reads the results back and writes them to the transforms. Between steps,
 * ShowBetweenSteps puts interpolated poses on display and ShowSimulated restores the simulated
 * ones. The list _dynamic drives most of this; it is sorted with parents first, because moving a
 * parent's transform carries its children along.
 */
#include "engine/physics/Simulation.h"

#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/JointSolver.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SimulatedBody.h"
#include "engine/physics/SolidParts.h"

namespace engine::detail {

namespace {

/// Faster than anything in a game, and far from where floats end.
constexpr float Fastest = 1e4f;

// Scales by the longest component, so the direction stays and no square can overflow: (20000,
// 10000, 0) limited to 10000 becomes (10000, 5000, 0). The resulting length may still exceed the
// limit somewhat.
btVector3 Limit(const btVector3& v, float length) {
    const float longest = std::max({std::abs(v.x()), std::abs(v.y()), std::abs(v.z())});
    return longest > length ? v * (length / longest) : v;
}

bool IsFinite(const btVector3& v) { return std::isfinite(v.x()) && std::isfinite(v.y()) && std::isfinite(v.z()); }

// Bullet multiplies motion by these factors, so 0 stops an axis and 1 leaves it free.
btVector3 Free(Axes frozen, Axes x, Axes y, Axes z) {
    return {Has(frozen, x) ? 0.f : 1.f, Has(frozen, y) ? 0.f : 1.f, Has(frozen, z) ? 0.f : 1.f};
}

/// One shape of all parts, or of none, around the centre of mass.
std::unique_ptr<btCollisionShape> Join(const std::vector<SolidPart*>& parts, float mass, btTransform& center,
                                       btVector3& inertia) {
    if (parts.empty()) {
        auto nothing = std::make_unique<btSphereShape>(0.5f);  // touches nobody, but turns like something
        center.setIdentity();
        nothing->calculateLocalInertia(mass, inertia);
        return nothing;
    }
    // A temporary compound in the body's space, used to find the centre of mass. The compound that
    // is returned has its parts placed relative to that centre, since Bullet turns an object
    // around its origin.
    btCompoundShape inBody;
    std::vector<float> masses;
    float volume = 0;
    for (const SolidPart* part : parts) {
        inBody.addChildShape(part->InBody, part->Shape.get());
        const Vector3 size = part->Made.Solid.WorldBounds().Extents;
        masses.push_back(std::max(size.X * size.Y * size.Z, 1e-9f));  // a hull may be flat
        volume += masses.back();
    }
    // Spreads the mass by the volume of the bounds: volumes of 1 and 3 with a mass of 8 give 2 and
    // 6. The minimum above keeps the sum from being 0.
    for (float& part : masses) part *= mass / volume;
    inBody.calculatePrincipalAxisTransform(masses.data(), center, inertia);
    auto whole = std::make_unique<btCompoundShape>();
    for (const SolidPart* part : parts) whole->addChildShape(center.inverseTimes(part->InBody), part->Shape.get());
    return whole;
}

void Configure(btRigidBody& object, const RigidBody& body) {
    object.setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
    // Without this flag the world would replace the body's gravity by its own when the object is
    // added.
    object.setFlags(object.getFlags() | BT_DISABLE_WORLD_GRAVITY);
    object.setGravity(body.UsesGravity() ? ToBullet(Physics::Gravity()) : btVector3(0, 0, 0));
    object.setLinearFactor(Free(body.Frozen(), Axes::MoveX, Axes::MoveY, Axes::MoveZ));
    object.setAngularFactor(Free(body.Frozen(), Axes::TurnX, Axes::TurnY, Axes::TurnZ));
    object.setDamping(0, 0.05f);
    object.setSleepingThresholds(0.05f, 0.1f);

    btVector3 low, high;
    object.getCollisionShape()->getAabb(btTransform::getIdentity(), low, high);
    const btVector3 size = (high - low) / 2;
    const bool isContinuous = body.Detection() != CollisionDetection::Discrete;
    // Half of the thinnest side. Half extents of 0.5, 0.1 and 0.5 give a motion threshold of 0.05
    // and a swept sphere of 0.08. For discrete bodies both are 0, which turns the sweep off.
    const float thickness = isContinuous ? std::min({size.x(), size.y(), size.z()}) : 0;
    object.setCcdMotionThreshold(thickness / 2);
    object.setCcdSweptSphereRadius(thickness * 0.8f);
}

}  // namespace

Simulation::Simulation(ColliderWorld& colliders)
    : _colliders(colliders),
      _world(std::make_unique<BulletWorld>()),
      _parts(std::make_unique<SolidParts>(*_world)),
      _joints(std::make_unique<JointSolver>(*_world)) {}

Simulation::~Simulation() {
    // The colliders have been switched off by now; this lets go of what was made for them.
    TakeOver();
}

// Poses are taken in before anything moves and shown after all results are read. Passing 0
// substeps makes Bullet advance once by exactly `seconds`, without its own clock or interpolation.
void Simulation::Step(float seconds) {
    TakeOver();
    for (BodyEntry* body : _dynamic) Push(*body, seconds);
    BeginMoves();
    _joints->Follow();
    (*_world)->stepSimulation(seconds, 0);
    // ReadBack lists the sleepers anew, and Sleep appends without looking for duplicates, so the
    // old entries have to go first.
    _parts->ForgetSleepers();
    for (BodyEntry* body : _dynamic) ReadBack(*body);
    _joints->Project();
    EndMoves();
    Show(1);
}

// Safe to repeat between steps, since flags and lists are cleared as they are worked off. Bodies
// come before colliders, because a collider merges into a body's Simulated, which must exist by
// then. Building waits until all parts are sorted, so that a body with many new parts is built
// once.
void Simulation::TakeOver() {
    _colliders.TakeOver();
    LetGo();
    for (const auto& body : _colliders.Bodies()) {
        if (std::exchange(body->Source->_isChanged, false)) TakeOver(*body);
    }
    if (std::exchange(_isOrderStale, false)) SortParentsFirst();  // once for all that came: dolls fall by dozens
    std::vector<ColliderEntry*>& news = _colliders.NewsToBodies();
    for (ColliderEntry* entry : news) {
        entry->IsNewsToBodies = false;
        _parts->TakeOver(*entry);
    }
    news.clear();

    std::vector<BodyEntry*> built;
    for (BodyEntry* body : _dynamic) {
        if (!body->Simulated->IsStale) continue;
        Build(*body);
        built.push_back(body);
    }
    _joints->TakeOver();
    // Only now, since joined bodies don't touch.
    for (const BodyEntry* body : built) _world->Add(*body->Simulated->Object);
    // Until Build has given the objects their new shapes, they still point to the replaced ones,
    // so these may be freed only here.
    _parts->Replaced.clear();
    _colliders.BodiesThatLeft().clear();
}

// Leaves the list as it is; TakeOver clears it later. Dropping a body twice is harmless, as Drop
// does little once Simulated is gone.
void Simulation::LetGo() {
    for (const auto& body : _colliders.BodiesThatLeft()) Drop(*body);
}

void Simulation::TakeOver(BodyEntry& body) {
    const bool isDynamic = !body.Source->IsKinematic();
    if (isDynamic && !body.Simulated) {
        body.Simulated = std::make_unique<SimulatedBody>();
        _dynamic.push_back(&body);
        _isOrderStale = true;
    } else if (!isDynamic) {
        Drop(body);
    }
    if (isDynamic) body.Simulated->IsStale = true;
    // A switch between dynamic and kinematic changes how parts are held, merged into the body or
    // as objects of their own, so they are all sorted again.
    for (ColliderEntry* part : body.Parts) _parts->TakeOver(*part);
}

void Simulation::Drop(BodyEntry& body) {
    _joints->Release(body);
    if (!body.Simulated) return;
    // Parts outlive the body here. LeaveBody would follow MergedInto to a Simulated that is null.
    for (SolidPart* part : body.Simulated->Parts) part->MergedInto = nullptr;
    if (btRigidBody* object = body.Simulated->Object.get()) {
        // The list of sleepers holds plain pointers, so the object must leave it before it is
        // destroyed. Waking the surroundings lets bodies that rested on it fall.
        _parts->Forget(*object);
        _parts->Wake(BulletWorld::BoxOf(*object));
        if (object->isInWorld()) _world->Remove(*object);
    }
    std::erase(_dynamic, &body);
    body.Simulated.reset();
}

void Simulation::Build(BodyEntry& body) {
    SimulatedBody& made = *body.Simulated;
    // The object is out of the world while its shape and mass change; TakeOver adds it again once
    // the joints are tied.
    if (made.Object && made.Object->isInWorld()) _world->Remove(*made.Object);
    _joints->Release(body);  // they are tied anew to what it is now

    const float mass = body.Source->Mass();
    btVector3 inertia;
    std::unique_ptr<btCollisionShape> whole;
    btCollisionShape* shape = nullptr;
    // A single part needs no compound: its own shape is used, and its place in the body becomes
    // the centre of mass.
    if (made.Parts.size() == 1) {
        shape = made.Parts[0]->Shape.get();
        made.Center = made.Parts[0]->InBody;
        shape->calculateLocalInertia(mass, inertia);
    } else {
        whole = Join(made.Parts, mass, made.Center, inertia);
        shape = whole.get();
    }
    uint32_t layers = 0;
    // The shape's user index is its layer, so parts on layers 0 and 3 give the mask 1 | 8 = 9.
    for (const SolidPart* part : made.Parts) layers |= uint32_t{1} << part->Shape->getUserIndex();

    if (!made.Object) {
        made.Object =
            std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(mass, nullptr, shape, inertia));
    }
    made.Object->setCollisionShape(shape);
    made.Object->setMassProps(mass, inertia);
    // Assigned after setCollisionShape, because this frees the previous compound, to which the
    // object pointed until then.
    made.Whole = std::move(whole);
    BulletWorld::Mark(*made.Object, &body, layers, true);
    Configure(*made.Object, *body.Source);
    Place(body);
    // Has the next Push hand the stored velocity to the rebuilt object.
    body.Source->_isPushed = true;
    made.IsStale = false;
}

// The object's origin is the centre of mass, not the body's. An unturned body at x = 5 with its
// centre at 1 puts the object at 6, and ReadBack undoes this with the inverse.
void Simulation::Place(BodyEntry& body) {
    btRigidBody& object = *body.Simulated->Object;
    object.setWorldTransform(ToBullet(body.Source->Position(), body.Source->Rotation()) * body.Simulated->Center);
    object.setInterpolationWorldTransform(object.getWorldTransform());
    // The world inertia depends on the rotation, and Push reads it before the library would
    // refresh it.
    object.updateInertiaTensor();
    object.activate(true);
}

void Simulation::Push(BodyEntry& body, float seconds) {
    RigidBody& source = *body.Source;
    btRigidBody& object = *body.Simulated->Object;
    source.TakeOverPose();
    if (std::exchange(source._isPlaced, false)) Place(body);
    // The start for interpolation during the coming step. A turn made by MoveRotation starts where
    // it began, although _simulated already holds its end.
    source._before = source._simulated;
    if (const auto from = std::exchange(source._turnedFrom, {})) source._before.Rotation = *from;
    // A body that nobody pushed keeps Bullet's own velocity and, if it sleeps, stays asleep.
    if (!std::exchange(source._isPushed, false)) return;
    object.setLinearVelocity(Limit(ToBullet(source._velocity), Fastest) * object.getLinearFactor());
    object.setAngularVelocity(Limit(ToBullet(source._angularVelocity), Fastest) * object.getAngularFactor());
    // A force changes the velocity by force * seconds / mass, so this bounds the change to Fastest
    // per axis. For a mass of 2 and a step of 0.02 the limit is 1000000.
    object.applyCentralForce(Limit(ToBullet(source._force), Fastest * source._mass / seconds));
    const btVector3 turn = object.getInvInertiaTensorWorld() * ToBullet(source._torque) * seconds;
    // `turn` is the change of angular velocity that the torque would cause. A length of 39999
    // scales the torque by 10000 / 40000 = 0.25; the added 1 avoids a division by 0. A torque
    // whose effect isn't finite is dropped.
    if (IsFinite(turn)) object.applyTorque(ToBullet(source._torque) * std::min(1.f, Fastest / (turn.length() + 1)));
    source._force = source._torque = {};
    object.activate(true);
}

void Simulation::ReadBack(BodyEntry& body) {
    RigidBody& source = *body.Source;
    const btRigidBody& object = *body.Simulated->Object;
    if (!object.isActive()) {
        _parts->Sleep(*body.Simulated->Object);
        source._velocity = source._angularVelocity = {};
        return;
    }
    const btTransform pose = object.getWorldTransform() * body.Simulated->Center.inverse();
    const btQuaternion rotation = pose.getRotation();
    // Checked before anything is stored, so _simulated still holds the pose from before the step.
    // The two flags make the next Push place the body there, at rest.
    if (!IsFinite(pose.getOrigin()) || !std::isfinite(rotation.length2()) || !IsFinite(object.getLinearVelocity()) ||
        !IsFinite(object.getAngularVelocity())) {
        Log::Error("A body was lost in a step and put back", Ref<Object>(&source));
        source._velocity = source._angularVelocity = {};
        source._isPlaced = source._isPushed = true;
        return;
    }
    source._simulated = {FromBullet(pose.getOrigin()), FromBullet(rotation)};
    source._velocity = FromBullet(object.getLinearVelocity());
    source._angularVelocity = FromBullet(object.getAngularVelocity());
}

void Simulation::BeginMoves() {
    _moves.clear();
    for (const auto& body : _colliders.Bodies()) {
        RigidBody& source = *body->Source;
        if (!source._goal) continue;
        // Position() takes in a transform written since MovePosition, which the comparison below
        // then notices. The goal is used up even if it is called off.
        const Vector3 start = source.Position(), goal = *std::exchange(source._goal, std::nullopt);
        if (!(start == source._goalSetAt)) continue;  // placed since: that counts
        _moves.push_back({Ref<RigidBody>(&source), start, goal});
        _parts->Push(*body, goal - start);
    }
}

void Simulation::EndMoves() {
    for (Move& move : _moves) {
        Transform& transform = move.Body->Owner().Transform();
        transform.SetPosition(move.Goal);
        // Read back, so that the recorded move ends exactly where the transform says the body is.
        move.Goal = transform.Position();
    }
}

void Simulation::SortParentsFirst() {
    for (const BodyEntry* body : _dynamic) {
        body->Simulated->Depth = 0;
        for (Ref<SceneObject> above = body->Owner->Parent(); above; above = above->Parent()) ++body->Simulated->Depth;
    }
    const auto depth = [](const BodyEntry* body) { return body->Simulated->Depth; };
    // Parents may have changed since the last call, so depths are counted anew, but in most cases
    // the order still holds and the sort is skipped.
    if (!std::ranges::is_sorted(_dynamic, {}, depth)) std::ranges::stable_sort(_dynamic, {}, depth);
}

void Simulation::TakeOverPoses() {
    for (const BodyEntry* body : _dynamic) body->Source->TakeOverPose();
}

void Simulation::Show(float fraction) {
    SortParentsFirst();
    for (const BodyEntry* body : _dynamic) {
        RigidBody& source = *body->Source;
        const bool isBetween = fraction < 1 && source._interpolation != BodyInterpolation::None;
        // With 2 before the step and 4 after it, a fraction of 0.25 shows 2.5. Bodies without
        // interpolation show the simulated pose at any fraction.
        source.Show(isBetween ? RigidBody::Pose{Lerp(source._before.Position, source._simulated.Position, fraction),
                                                Slerp(source._before.Rotation, source._simulated.Rotation, fraction)}
                              : source._simulated);
    }
}

void Simulation::ShowSimulated() {
    // Bodies switched off since the last step must leave _dynamic before the loops below touch
    // them.
    LetGo();
    if (!std::exchange(_isShownBetweenSteps, false)) return;
    TakeOverPoses();
    Show(1);
}

void Simulation::ShowBetweenSteps(float fraction) {
    LetGo();
    _isShownBetweenSteps = std::ranges::any_of(
        _dynamic, [](const BodyEntry* body) { return body->Source->_interpolation != BodyInterpolation::None; });
    if (!_isShownBetweenSteps) return;
    TakeOverPoses();
    Show(std::clamp(fraction, 0.f, 1.f));
}

Vector3 Simulation::TurnFrom(RigidBody& body, Vector3 impulse) {
    // After this the body has an up-to-date object, if it is dynamic and switched on. Otherwise
    // the answer is zero.
    TakeOver();
    if (!body._entry || !body._entry->Simulated) return {};
    return FromBullet(body._entry->Simulated->Object->getInvInertiaTensorWorld() * ToBullet(impulse));
}

Vector3 Simulation::TorqueFor(RigidBody& body, Vector3 acceleration) {
    TakeOver();
    if (!body._entry || !body._entry->Simulated) return {};
    return FromBullet(body._entry->Simulated->Object->getInvInertiaTensorWorld().inverse() * ToBullet(acceleration));
}

}  // namespace engine::detail
