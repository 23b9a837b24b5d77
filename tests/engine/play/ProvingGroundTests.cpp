/*
 * Runs a whole scene with physics, navigation and cameras together. The components defined here
 * are registered so that the loaded scene can contain them, and the fixture looks them up after
 * loading. A shooter takes a bullet from the pool, the bullet moves itself with each fixed step,
 * and on touching a walker it goes back to the pool and turns the figure into jointed bodies. That
 * switches off the walker's agent, which in turn stops its patrol. Pictures are saved if an
 * environment variable names a folder.
 */
#include "engine/assets/AssetStore.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/drawing/Drawing.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/PathAgent.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Pool.h"
#include "engine/physics/CharacterJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/LayerTable.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "support/TestWorld.h"

#include <ranges>

// Everything that moves, in one scene (tests/content/Scenes/ProvingGround.json): figures walk round obstacles and each
// other, cross a zone, are shot and fall, and the camera flies over to one of them.

namespace engine {
namespace {

/// Walks from point to point, for ever.
class Patrol : public Component {
public:
    void OnStart() override { _agent = Owner().Get<PathAgent>(); }
    void OnUpdate() override {
        // FallApart switches the agent off. From then on the patrol sets no goals and leaves the
        // animator alone.
        if (!_agent->Enabled()) return;
        // Visits keeps counting up and the remainder picks the point, so there must be at least
        // one. The goal is set in each frame, before the question whether it is reached, so the
        // answer concerns the current point.
        _agent->SetDestination(_points[static_cast<size_t>(Visits) % _points.size()]->Position());
        if (_agent->ReachedDestination()) ++Visits;
        const auto animator = Owner().Get<Animator>();
        animator->SetBool("Motion", _agent->Velocity().Length() > 0.1f);
    }
    int Visits = 0;

private:
    std::vector<Ref<Transform>> _points;
    Ref<PathAgent> _agent;

public:
    REFLECT(Patrol, _points)
};
REGISTER_TYPE(Patrol);

class CountingZone : public Component {
public:
    void OnTriggerEnter(Collider&) override { ++Enters; }
    void OnTriggerExit(Collider&) override { ++Exits; }
    int Enters = 0, Exits = 0;
    REFLECT(CountingZone)
};
REGISTER_TYPE(CountingZone);

/// Bones become bodies that hang together by joints.
void FallApart(SceneObject& figure, Vector3 push) {
    // The animator would go on posing the bones, the agent would go on moving the figure, and its
    // collider would be in the way of the new ones.
    figure.Get<Animator>()->SetEnabled(false);
    figure.Get<PathAgent>()->SetEnabled(false);
    figure.Get<Collider>()->SetEnabled(false);
    // Parents stand before their children, because a joint looks up the body its parent has been
    // given in an earlier round. Negative centres belong to limbs that hang down from their bone.
    const struct {
        const char* Bone;
        const char* Parent;
        float Radius, Height, Center;
    } bones[] = {{"Hips", "", 0.2f, 0.4f, 0},
                 {"Torso", "Hips", 0.22f, 0.5f, 0.25f},
                 {"Head", "Torso", 0.2f, 0.4f, 0.2f},
                 {"Arm.L", "Torso", 0.08f, 0.5f, -0.25f},
                 {"Arm.R", "Torso", 0.08f, 0.5f, -0.25f},
                 {"Leg.L", "Hips", 0.1f, 0.55f, -0.27f},
                 {"Leg.R", "Hips", 0.1f, 0.55f, -0.27f}};
    for (const auto& [name, parent, radius, height, center] : bones) {
        const Ref<SceneObject> bone = figure.FindBelow(name);
        bone->SetLayer(Layers::ByName("Ragdoll"));
        const Ref<RigidBody> body = bone->Add<RigidBody>();
        const Ref<CapsuleCollider> shape = bone->Add<CapsuleCollider>();
        shape->SetRadius(radius);
        shape->SetHeight(height);
        shape->SetCenter({0, center, 0});
        // An empty name marks the root, which gets no joint.
        if (*parent) {
            const Ref<CharacterJoint> joint = bone->Add<CharacterJoint>();
            joint->SetTwistLimits(-20, 20);
            joint->SetSwingLimits(40, 40);
            joint->SetConnectedBody(figure.FindBelow(parent)->Get<RigidBody>());
        }
        // A change of velocity leaves mass out of account, so the bones set off at the same speed.
        body->AddForce(push, ForceMode::VelocityChange);
    }
}

class FlyingBullet : public Component {
public:
    void OnFixedStep() override {
        const auto body = Owner().Get<RigidBody>();
        // Sets a goal 0.8 further ahead instead of placing the body, so what lies between the two
        // places is swept and reported.
        body->MovePosition(body->Position() + Owner().Transform().Forward() * 0.8f);
        // Measured from the origin of the world, not from the muzzle. A bullet that hits nothing
        // would otherwise fly on for ever.
        if (body->Position().Length() > 30) Pool::Return(Ref<Object>(this));
    }
    void OnTriggerEnter(Collider& other) override {
        // Null if the thing touched does not patrol; then the bullet just goes back to the pool.
        const Ref<Patrol> hit = other.Owner().Get<Patrol>();
        Pool::Return(Ref<Object>(this));
        // The bullet's transform is read after its return, which relies on the pool keeping the
        // object.
        if (hit) FallApart(hit->Owner(), Owner().Transform().Forward() * 2 + Vector3::Up);
    }
    REFLECT(FlyingBullet)
};
REGISTER_TYPE(FlyingBullet);

class Shooter : public Component {
public:
    // Both ends are raised by 1, so the shot leaves and arrives above the ground. It aims at where
    // the target is now and does not lead it. The rotation decides the way, since the bullet
    // follows its own forward direction.
    void Shoot() {
        const Vector3 muzzle = Owner().Transform().Position() + Vector3{0, 1, 0};
        const Vector3 aim = _target->Position() + Vector3{0, 1, 0};
        Pool::Take(*_bullet, muzzle, LookRotation(aim - muzzle));
    }

private:
    Ref<Transform> _target;
    Ptr<SceneObject> _bullet;

public:
    REFLECT(Shooter, _target, _bullet)
};
REGISTER_TYPE(Shooter);

class ProvingGround : public testing::Test {
protected:
    ProvingGround() {
        // Roots and layers have to be in place before the scene is loaded. The members declared
        // below, physics and navigation among them, already exist by then.
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("tests/content");
        LayerTable::Apply();
        const Ptr<SceneLoad> load = Scenes::LoadAsync("ProvingGround");
        load->Activate();
        World.Frame();
    }
    // The index follows the order in which FindAll returns the walkers and must be below their
    // number.
    Patrol& Walker(int index) { return *FindAll<Patrol>()[static_cast<size_t>(index)]; }
    /// CINDERHOLD_PICTURES names a folder to look at the scene there.
    void Photograph(const char* name) const {
        const char* folder = std::getenv("CINDERHOLD_PICTURES");
        if (folder) EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / name));
    }

    Ptr<Physics> Bodies = New<Physics>();
    Ptr<Navigation> Ground = New<Navigation>();
    Ptr<Screen> View = New<Screen>();
    // Without the variable there is no window, and the test runs on the screen object alone.
    std::unique_ptr<Window> Display =
        std::getenv("CINDERHOLD_PICTURES")
            ? std::make_unique<Window>(*View, WindowSettings{.Title = "Test", .Size = {1600, 900}})
            : nullptr;
    TestWorld World;
};

TEST_F(ProvingGround, LetsFiguresWalkCrossZonesFallAndBeFollowed) {
    World.Step(2);
    Photograph("proving-wide.png");
    World.Step(13);
    EXPECT_GE(Walker(0).Visits, 1) << "the way leads round the long wall";
    EXPECT_GE(Walker(2).Visits, 1);
    EXPECT_GE(Find<CountingZone>()->Enters, 1);

    Patrol& target = Walker(1);
    Find<Shooter>()->Shoot();
    // FallApart is what switches the animator off, so this waits for the hit itself.
    ASSERT_TRUE(World.StepUntil([&] { return !target.Owner().Get<Animator>()->Enabled(); }, 3)) << "the bullet hits";
    World.Step(0.3f);
    Photograph("proving-fall.png");
    World.Step(3);
    const Vector3 head = target.Owner().FindBelow("Head")->Transform().Position();
    EXPECT_LT(head.Y, 0.7f) << "it lies";
    EXPECT_GT(head.Y, 0) << "on the ground";

    // The camera flies over without a jump and then stays with the walking figure.
    FindAll<VirtualCamera>()[1]->SetPriority(20);
    Transform& camera = Camera::Main()->Owner().Transform();
    // The longest way between two frames. A cut would show as one large step, even if the flight
    // ended in the right place.
    float longest = 0;
    for (Vector3 last = camera.Position(); const int i : std::views::iota(0, 120)) {
        World.Frame();
        longest = std::max(longest, Distance(last, camera.Position()));
        last = camera.Position();
        if (i == 30) Photograph("proving-flight.png");
    }
    EXPECT_LT(longest, 0.7f);
    EXPECT_LT(Distance(camera.Position(), Walker(0).Owner().Transform().Position()), 8);
    Photograph("proving-near.png");
}

}  // namespace
}  // namespace engine
