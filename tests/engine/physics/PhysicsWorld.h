/*
 * Common ground for the physics tests: it defines the layers, sets up objects with colliders and
 * bodies, and moves time on by whole steps.
 */
#pragma once

#include "engine/objects/Layers.h"
#include "engine/physics/CharacterJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "support/TestWorld.h"

namespace engine {

/// A scene with physics, in which a frame is a step.
class PhysicsWorld : public testing::Test {
protected:
    // Layers are numbered in this order, from 0. A row names a layer and those it meets, so a zone
    // on layer 2 meets layer 1 but not layer 0.
    PhysicsWorld() { Layers::Define({{"Default", {"Default"}}, {"Player", {"Default"}}, {"Zone", {"Player"}}}); }
    // The layer table is shared by the whole program and must not leak into the next test.
    ~PhysicsWorld() override { Layers::Reset(); }

    void Step(int count = 1) {
        while (count-- > 0) World.Frame(Clock::StepSeconds);
    }

    static Ref<SceneObject> Make(const std::string& name, Vector3 position, int layer = 0) {
        const Ref<SceneObject> object = CreateObject(name);
        object->Transform().SetPosition(position);
        object->SetLayer(layer);
        return object;
    }
    static Ref<BoxCollider> MakeBox(const std::string& name, Vector3 position, Vector3 size = Vector3::One) {
        const Ref<BoxCollider> box = Make(name, position)->Add<BoxCollider>();
        box->SetSize(size);
        return box;
    }
    static Ref<SphereCollider> MakeBall(const std::string& name, Vector3 position, float radius = 0.5f) {
        const Ref<SphereCollider> ball = Make(name, position)->Add<SphereCollider>();
        ball->SetRadius(radius);
        return ball;
    }
    static Ref<RigidBody> AddBody(const Ref<Collider>& collider, bool isKinematic = false) {
        const Ref<RigidBody> body = collider->Owner().Add<RigidBody>();
        body->SetKinematic(isKinematic);
        return body;
    }

    TestWorld World;
    // Declared after World, so it is created later and destroyed earlier.
    Ptr<Physics> Engine = New<Physics>();
};

// Vectors written with braces need parentheses around them, or the preprocessor splits them at
// their commas. A failing check evaluates actual again for its message.
#define EXPECT_NEAR_VECTOR(actual, expected, distance) \
    EXPECT_LT(Distance(actual, expected), distance) << (actual).X << ", " << (actual).Y << ", " << (actual).Z

}  // namespace engine
