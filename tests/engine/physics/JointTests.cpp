/*
 * Tests chains of jointed bones against a fixed floor. The fixture builds the chain at rest,
 * kinematic and with its colliders off. Fall lets the bones go, and Gap measures how far the
 * joints have come apart since. The tests step the world between a change and its measurement, and
 * the first one uses the saved local positions to put the chain together again for a second fall.
 */
#include "engine/physics/PhysicsWorld.h"

namespace engine {
namespace {

/// An enemy with a body of its own and a chain of three bones below it, each the parent of the next.
class Ragdolls : public PhysicsWorld {
protected:
    Ragdolls() {
        Enemy = MakeBall("enemy", {0, 3, 0}, 0.2f);
        Enemy->Owner().SetLayer(2);  // away from its bones
        AddBody(Enemy, true);
        Ref<SceneObject> parent(&Enemy->Owner());
        for (int i = 0; i < 3; ++i) {
            // The origins lie at heights 3, 3.5 and 4. A capsule is 0.5 high and centred 0.25
            // above its origin, so its upper end is where the next bone begins.
            const auto bone = Make("bone", {0, 3 + 0.5f * static_cast<float>(i), 0});
            // The bone is put together while inactive, so its body is kinematic and its joint
            // connected by the time it is switched on.
            bone->SetActive(false);
            bone->SetParent(parent, KeepWorld::Yes);
            const auto capsule = bone->Add<CapsuleCollider>();
            capsule->SetRadius(0.1f);
            capsule->SetHeight(0.5f);
            capsule->SetCenter({0, 0.25f, 0});
            capsule->SetEnabled(false);
            const auto body = bone->Add<RigidBody>();
            body->SetKinematic(true);
            if (i > 0) {
                const auto joint = bone->Add<CharacterJoint>();
                // The new body is added to Bones further down, so the last entry here is still the
                // bone below.
                joint->SetConnectedBody(Bones.back());
                joint->SetEnableProjection(true);
            }
            bone->SetActive(true);
            Bones.push_back(body);
            parent = bone;
        }
        // Local places, measured from the parent: 0 for the first bone and 0.5 up for the two
        // others.
        for (const auto& bone : Bones) Saved.push_back(bone->Owner().Transform().LocalPosition());
        MakeBox("floor", {0, -0.5f, 0}, {20, 1, 20});
    }

    // Hands the chain over to the simulation. Old velocities are cleared first, since a second
    // fall must not start with what the first one left.
    void Fall(Vector3 impulse) {
        for (const auto& bone : Bones) {
            bone->SetKinematic(false);
            bone->SetVelocity({});
            bone->SetUseGravity(true);
            bone->Owner().Get<Collider>()->SetEnabled(true);
        }
        // A loop of its own, so that the whole chain is dynamic before the first impulse. The
        // middle bone is pushed the opposite way, which strains both joints.
        for (size_t i = 0; i < Bones.size(); ++i)
            Bones[i]->AddForce(impulse * (i == 1 ? -1.f : 1.f), ForceMode::Impulse);
    }
    /// How far the anchors of each two neighbours are apart at most.
    float Gap() {
        float gap = 0;
        for (size_t i = 1; i < Bones.size(); ++i) {
            // The upper end of the lower bone, turned with it into world space; the origin of the
            // next bone should stay there.
            const Vector3 socket = Bones[i - 1]->Position() + Bones[i - 1]->Rotation() * Vector3{0, 0.5f, 0};
            gap = std::max(gap, Distance(socket, Bones[i]->Position()));
        }
        return gap;
    }

    Ref<SphereCollider> Enemy;
    std::vector<Ref<RigidBody>> Bones;
    std::vector<Vector3> Saved;
};

TEST_F(Ragdolls, FallAsAHeapAndStandUpWhole) {
    // The second round shows that a chain which has fallen can be restored and falls just as well
    // again.
    for (int round = 0; round < 2; ++round) {
        Step(2);
        for (size_t i = 0; i < Bones.size(); ++i) {
            EXPECT_EQ(Bones[i]->Owner().Transform().LocalPosition(), Saved[i]);
        }
        Fall({14, 0, 3});
        EXPECT_EQ(Bones[2]->Position(), (Vector3{0, 4, 0})) << "nothing moves inside the call";
        Step();
        EXPECT_GT(Bones[2]->Position().X, 0.05f);
        for (int i = 0; i < 100; ++i) {
            Step();
            ASSERT_LE(Gap(), 0.102f);
        }
        EXPECT_LT(Bones[2]->Position().Y, 1);
        // The bones are children of the enemy, but their fall must not drag its kinematic body
        // along.
        EXPECT_EQ(Enemy->Owner().Transform().Position(), (Vector3{0, 3, 0}));
        for (size_t i = 0; i < Bones.size(); ++i) {
            Bones[i]->SetKinematic(true);
            Bones[i]->Owner().Get<Collider>()->SetEnabled(false);
            Bones[i]->Owner().Transform().SetLocalPosition(Saved[i]);
            Bones[i]->Owner().Transform().SetLocalRotation(Quaternion::Identity);
        }
    }
}

TEST_F(Ragdolls, TurnOnlyAsFarAsTheirLimits) {
    // Leaves a single joint, between the kinematic first bone and the second.
    DestroyNow(Bones[2]->Owner());
    const auto joint = Bones[1]->Owner().Get<CharacterJoint>();
    joint->SetSwingLimits(0, 0);
    // Puts the bone back upright and lets a step take that in before it becomes dynamic. The speed
    // is set anew before each step, so the turn is ended by the limit and not by the bone slowing
    // down. Returns the angle reached about the right axis.
    const auto turn = [&](float speed) {
        Bones[1]->SetKinematic(true);
        Bones[1]->Owner().Transform().SetLocalRotation(Quaternion::Identity);
        Bones[1]->Owner().Transform().SetLocalPosition(Saved[1]);
        Step();
        Bones[1]->SetKinematic(false);
        Bones[1]->SetUseGravity(false);
        for (int i = 0; i < 100; ++i) {
            Bones[1]->SetAngularVelocity({speed, 0, 0});
            Step();
        }
        return SignedAngle(Vector3::Up, Bones[1]->Rotation() * Vector3::Up, Vector3::Right);
    };
    joint->SetTwistLimits(-20, 70);  // about right, where a positive turn takes up forwards
    EXPECT_NEAR(turn(3), 70, 5);
    EXPECT_NEAR(turn(-3), -20, 5);
    // The bone turns about its own origin, where the joint holds it, so its position stays.
    EXPECT_NEAR_VECTOR(Bones[1]->Position(), (Vector3{0, 3.5f, 0}), 0.02f);
}

TEST_F(Ragdolls, DoNotCollideWithTheirNeighbours) {
    // Two overlapping bones would push each other away.
    Bones[1]->Owner().Get<CapsuleCollider>()->SetRadius(0.3f);
    Bones[0]->Owner().Get<CapsuleCollider>()->SetRadius(0.3f);
    // No impulse, and gravity is taken away again below because Fall switches it on. What could
    // still move the bones is a push between them: their centres are 0.5 apart, their radii add up
    // to 0.6.
    Fall({});
    for (const auto& bone : Bones) bone->SetUseGravity(false);
    Step(20);
    EXPECT_NEAR_VECTOR(Bones[1]->Position(), (Vector3{0, 3.5f, 0}), 0.01f);
}

}  // namespace
}  // namespace engine
