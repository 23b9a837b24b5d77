/*
 * Moves a trigger ball through two boxes with a body tween; the order of words in one shared
 * string shows that both are met before the tween completes.
 */
#include "engine/physics/PhysicsWorld.h"

namespace engine {
namespace {

std::string heard;

struct Ear : Component {
    void OnTriggerEnter(Collider& other) override { heard += other.Owner().Name() + " "; }
};

using BodyTweens = PhysicsWorld;

TEST_F(BodyTweens, MeetTheTriggersOnTheirWayBeforeTheyEnd) {
    // The string outlives a test, so it is emptied first.
    heard.clear();
    const Ref<SphereCollider> bullet = MakeBall("bullet", {0, 0, 0}, 0.05f);
    const Ref<RigidBody> body = AddBody(bullet, true);
    bullet->SetTrigger(true);
    bullet->Owner().Add<Ear>();
    MakeBox("thin", {5, 0, 0}, {0.02f, 1, 1});
    MakeBox("goal", {10, 0, 0}, {0.1f, 1, 1});
    Step();
    Tween::MoveBody(body, {10, 0, 0}, 0.08f).OnComplete(Bind([&] {
        heard += "end ";
        bullet->Owner().SetActive(false);
    }));
    Step(6);
    EXPECT_EQ(heard, "thin goal end ");
}

}  // namespace
}  // namespace engine
