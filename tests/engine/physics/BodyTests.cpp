/*
 * Checks rigid bodies against results that can be worked out by hand. Tests build colliders,
 * attach bodies, and call Step, which advances the simulation by 0.02 s each time, or World.Frame
 * where the shown pose between steps matters. Forces, resting, kinematic bodies, layers, compound
 * shapes, materials and mesh contact are covered. Bodies that should not be pulled down come from
 * MakeFree.
 */
#include "engine/drawing/Mesh.h"
#include "engine/physics/PhysicsWorld.h"

namespace engine {
namespace {

class Bodies : public PhysicsWorld {
protected:
    /// A dynamic ball without gravity.
    Ref<RigidBody> MakeFree(Vector3 position, float radius = 0.5f) {
        const Ref<RigidBody> body = AddBody(MakeBall("ball", position, radius));
        body->SetUseGravity(false);
        return body;
    }
};

TEST_F(Bodies, GainSpeedByEachModeOfForce) {
    struct Case {
        ForceMode Mode;
        float AtOnce, AfterAStep;
    };
    for (const auto& [mode, atOnce, after] :
         {Case{ForceMode::Force, 0, 1.5f}, Case{ForceMode::Acceleration, 0, 3}, Case{ForceMode::Impulse, 75, 75},
          Case{ForceMode::VelocityChange, 150, 150}}) {
        const auto body = MakeFree({0, 0, 0});
        body->SetMass(2);
        body->AddForce({150, 0, 0}, mode);
        EXPECT_EQ(body->Velocity().X, atOnce);
        Step();
        EXPECT_NEAR(body->Velocity().X, after, 1e-3f);
        Step();
        EXPECT_NEAR(body->Velocity().X, after, 1e-3f) << "the force acts for one step only";
        // Both steps move at the full new speed, so the first one already counts: for Force 2 *
        // 1.5 * 0.02 = 0.06.
        EXPECT_NEAR(body->Position().X, 2 * after * 0.02f, 1e-3f);
        // The next case starts in the same place and must not collide with this body.
        DestroyNow(body->Owner());
    }
}

TEST_F(Bodies, TurnAsTransformsDo) {
    // A positive turn about up takes forward to the right, here as everywhere.
    const auto body = MakeFree({0, 0, 0});
    body->SetAngularVelocity({0, 1, 0});
    // 25 steps are 0.5 s, at 1 rad/s half a radian or about 28.6 degrees.
    Step(25);
    EXPECT_NEAR_VECTOR(body->Owner().Transform().Forward(), RotateAboutUp(Vector3::Forward, 0.5f * 57.29578f), 0.02f);
    // A push on the right side, forwards, turns it to the left.
    body->SetAngularVelocity({});
    body->AddTorque(Cross(Vector3::Right, Vector3::Forward), ForceMode::Impulse);
    EXPECT_LT(body->AngularVelocity().Y, 0);
    // Freezing also stops the turn that is already under way.
    body->SetFrozen(Axes::Turn);
    const Vector3 forward = body->Owner().Transform().Forward();
    Step(10);
    EXPECT_NEAR_VECTOR(body->Owner().Transform().Forward(), forward, 1e-4f);
}

TEST_F(Bodies, RestOnWhatIsThereAndFallWhenItGoes) {
    const auto floor = MakeBox("floor", {0, -0.5f, 0}, {10, 1, 10});
    const auto ball = AddBody(MakeBall("ball", {0, 0.6f, 0}));
    const auto crate = AddBody(MakeBox("crate", {3, 0.6f, 0}));
    Step(300);
    EXPECT_NEAR(ball->Position().Y, 0.5f, 0.02f);
    EXPECT_NEAR(crate->Position().Y, 0.5f, 0.02f);
    // Exactly zero, since a sleeping body isn't moved. The removals below must therefore wake it,
    // or it would hang in the air.
    EXPECT_EQ(ball->Velocity().Y, 0) << "asleep";

    // Ways for a floor to stop carrying. Destroying it comes last, because the loop can't restore
    // it afterwards.
    const std::function<void()> removals[]{[&] { floor->SetEnabled(false); },
                                           [&] { floor->Owner().SetActive(false); },
                                           [&] { floor->Owner().Transform().SetPosition({0, -9, 0}); },
                                           [&] { floor->SetTrigger(true); },
                                           [&] { Engine->SetLayersCollide(0, 0, false); },
                                           [&] { Destroy(floor); }};
    for (const auto& remove : removals) {
        remove();
        Step(10);
        EXPECT_LT(ball->Position().Y, 0.4f);
        EXPECT_LT(crate->Position().Y, 0.4f);
        // Undoes whichever removal was made; after Destroy there is nothing left to restore.
        if (floor) {
            floor->SetEnabled(true);
            floor->SetTrigger(false);
            floor->Owner().SetActive(true);
            floor->Owner().Transform().SetPosition({0, -0.5f, 0});
        }
        Engine->SetLayersCollide(0, 0, true);
        ball->SetPosition({0, 0.5f, 0});
        crate->SetPosition({3, 0.5f, 0});
        // The crate may have tilted while falling, and a tilted one would not rest at 0.5.
        crate->SetRotation(Quaternion::Identity);
        ball->SetVelocity({});
        crate->SetVelocity({});
        Step(300);
    }
}

TEST_F(Bodies, AreWhereCodePutsThemAndKeepTheirSpeed) {
    const auto body = MakeFree({0, 0, 0});
    body->SetVelocity({1, 0, 0});
    Step();
    body->Owner().Transform().SetPosition({0, 5, 0});
    RayHit hit = Engine->Raycast({0, 9, 0}, {0, -1, 0}, 20, LayerMask::All).value_or(RayHit());
    // The ball's top is at 5.5, so the ray from 9 travels 3.5. Queries see a written position
    // without waiting for a step.
    EXPECT_NEAR(hit.Distance, 3.5f, 1e-4f) << "found there in the same call";
    Step();
    // One step at 1 m/s from the new place: 0.02 m, with the speed untouched by the move.
    EXPECT_NEAR_VECTOR(body->Position(), (Vector3{0.02f, 5, 0}), 1e-4f);
    EXPECT_EQ(body->Velocity().X, 1);
    body->SetRotation(AngleAxis(90, Vector3::Up));
    EXPECT_NEAR(body->Rotation().Yaw(), 90, 1e-3f);
    EXPECT_NEAR(body->Owner().Transform().Rotation().Yaw(), 90, 1e-3f);
}

TEST_F(Bodies, FollowTheirTransformWhileKinematicAndStartFromRest) {
    const auto body = AddBody(MakeBall("ball", {0, 0, 0}), true);
    body->SetVelocity({5, 0, 0});
    body->AddForce({500, 0, 0}, ForceMode::Impulse);
    // A kinematic body takes neither speed nor impulse, and doesn't save them up: once released,
    // it has one step of gravity and nothing more.
    EXPECT_EQ(body->Velocity(), Vector3::Zero);
    Step(5);
    EXPECT_EQ(body->Position(), Vector3::Zero);
    body->SetKinematic(false);
    Step();
    EXPECT_NEAR_VECTOR(body->Velocity(), Physics::Gravity() * 0.02f, 1e-3f);
    body->SetKinematic(true);
    const Vector3 position = body->Position();
    Step(5);
    EXPECT_EQ(body->Position(), position);
}

TEST_F(Bodies, PassWhatHasShrunkAndWhatTheirLayerDoesNotMeet) {
    const CapsuleCollider* pole = Make("pole", {0, 0, 0})->Add<CapsuleCollider>().Get();
    const auto fly = [&](float x) {
        const auto ball = MakeFree({x, 0, -2}, 0.2f);
        ball->SetVelocity({0, 0, 10});
        Step(20);
        // 20 steps at 10 m/s cover 4 m, from z = -2 to 2. A ball that was only deflected fails the
        // sideways limit.
        const bool passed = ball->Position().Z > 1.9f && std::abs(ball->Position().X - x) < 0.01f;
        DestroyNow(ball->Owner());
        return passed;
    };
    EXPECT_FALSE(fly(0.4f));
    const_cast<CapsuleCollider*>(pole)->SetRadius(0.1f);
    // The radii now add up to 0.1 + 0.2 = 0.3, less than the 0.4 between the centres.
    EXPECT_TRUE(fly(0.4f));
    EXPECT_FALSE(fly(0));
    pole->Owner().SetLayer(2);
    EXPECT_TRUE(fly(0));
    // The balls no longer meet layer 2, but a ray that asks for it still finds the pole.
    EXPECT_TRUE(Engine->Raycast({0, 0, -2}, {0, 0, 1}, 5, LayerMask::Of(2)));
}

TEST_F(Bodies, AreStoppedByThinWallsWhenTheyAskForIt) {
    MakeBox("wall", {0, 0, 0}, {4, 4, 0.02f});
    const auto fly = [&](CollisionDetection detection) {
        const auto ball = MakeFree({0, 0, -3}, 0.1f);
        ball->SetDetection(detection);
        ball->SetVelocity({0, 0, 100});
        Step(10);
        const float z = ball->Position().Z;
        DestroyNow(ball->Owner());
        return z;
    };
    // At 100 m/s a step is 2 m long: the ball goes from z = -3 to -1 to 1 and never overlaps the
    // wall when a step ends.
    EXPECT_GT(fly(CollisionDetection::Discrete), 1);
    EXPECT_LT(fly(CollisionDetection::Continuous), 0);
}

TEST_F(Bodies, ShowAPoseBetweenTheLastTwoStepsWhileFramesRun) {
    const auto body = MakeFree({0, 0, 0});
    const Transform& transform = body->Owner().Transform();
    body->SetInterpolation(BodyInterpolation::Interpolate);
    body->SetVelocity({10, 0, 0});
    Step();
    World.Frame(0.01);
    // Half a step after the last one, the transform shows the middle of 0 and 0.2, while the body
    // reports the simulated 0.2.
    EXPECT_NEAR(transform.Position().X, 0.1f, 1e-4f);
    EXPECT_NEAR(body->Position().X, 0.2f, 1e-4f);
    // Only what is written changes: a new direction leaves the simulated place alone.
    body->Owner().Transform().SetRotation(AngleAxis(90, Vector3::Up));
    World.Frame(0.01);
    EXPECT_NEAR(body->Position().X, 0.4f, 1e-4f);
    EXPECT_NEAR(body->Rotation().Yaw(), 90, 1e-3f);
    body->Owner().Transform().SetPosition({0, 7, 0});
    EXPECT_EQ(body->Position().Y, 7);
    World.Frame(0.01);
    // A written position is a jump and isn't blended; halfway from 0 would be 3.5.
    EXPECT_EQ(transform.Position().Y, 7);
    // A turn is on its way while a written rotation is there at once.
    body->MoveRotation(AngleAxis(120, Vector3::Up));
    // Replaces the first target. The 120 shown below is the middle between 90 and 150, reached
    // over one step of two frames.
    body->MoveRotation(AngleAxis(150, Vector3::Up));
    EXPECT_NEAR(body->Rotation().Yaw(), 150, 1e-3f);
    for (const float shown : {90, 120, 150}) {
        World.Frame(0.01);
        EXPECT_NEAR(transform.Rotation().Yaw(), shown, 1e-2f);
    }
}

TEST_F(Bodies, MakeOneOfAllCollidersBelowThem) {
    // A hammer with its head at one end falls flat on it.
    MakeBox("floor", {0, -0.5f, 0}, {10, 1, 10});
    const auto hammer = Make("hammer", {0, 1, 0});
    const auto head = MakeBox("head", {1, 1, 0}, {0.4f, 0.4f, 0.4f});
    const auto shaft = MakeBox("shaft", {0.3f, 1, 0}, {1, 0.1f, 0.1f});
    head->Owner().SetParent(hammer, KeepWorld::Yes);
    shaft->Owner().SetParent(hammer, KeepWorld::Yes);
    const auto body = hammer->Add<RigidBody>();
    EXPECT_EQ(head->Body(), body);
    Step(200);
    // Half the head's height of 0.4: it lies on the floor.
    EXPECT_NEAR(head->Owner().Transform().Position().Y, 0.2f, 0.02f);
    EXPECT_NEAR(Distance(head->Owner().Transform().Position(), hammer->Transform().Position()), 1, 1e-3f);

    // Without the body all stay where they are.
    const Vector3 place = hammer->Transform().Position();
    Destroy(body);
    // The link is gone at once. The colliders stay solid without a body, which the ball dropped
    // onto the head shows.
    EXPECT_FALSE(head->Body());
    Step(20);
    EXPECT_EQ(hammer->Transform().Position(), place);
    const auto ball = AddBody(MakeBall("ball", head->Owner().Transform().Position() + Vector3{0, 1, 0}, 0.1f));
    Step(30);
    EXPECT_GT(ball->Position().Y, 0.4f);
}

TEST_F(Bodies, TouchWithEachPartByItsOwnLayer) {
    MakeBox("floor", {0, -0.5f, 0}, {10, 1, 10});
    const auto upper = MakeBall("upper", {0, 2, 0}), lower = MakeBall("lower", {0, 1, 0});
    lower->Owner().SetLayer(2);
    lower->Owner().SetParent(Ref<SceneObject>(&upper->Owner()), KeepWorld::Yes);
    const auto body = AddBody(upper);
    body->SetFrozen(Axes::Turn);
    Step(100);
    // The upper ball carries the body, so the lower one has sunk through the floor to -0.5. If it
    // touched, the body would stop at 1.5.
    EXPECT_NEAR(body->Position().Y, 0.5f, 0.02f);
    // Now no part meets the floor, and the resting body has to notice the change and fall.
    upper->Owner().SetLayer(2);
    Step(50);
    EXPECT_LT(body->Position().Y, -1);
}

TEST_F(Bodies, FlyAwayFromExplosionsAndNeverGetLost) {
    const auto near = MakeFree({1, 0, 0}, 0.1f), far = MakeFree({3, 0, 0}, 0.1f), out = MakeFree({5, 0, 0}, 0.1f);
    for (const auto& body : {near, far, out}) body->AddExplosionForce(10, {0, 0, 0}, 4, 0, ForceMode::Impulse);
    // The push fades with distance: 10 * (1 - 1/4) = 7.5 at 1 m, 10 * (1 - 3/4) = 2.5 at 3 m, and
    // nothing at 5 m, outside the radius of 4.
    EXPECT_NEAR_VECTOR(near->Velocity(), (Vector3{7.5f, 0, 0}), 1e-4f);
    EXPECT_NEAR_VECTOR(far->Velocity(), (Vector3{2.5f, 0, 0}), 1e-4f);
    EXPECT_EQ(out->Velocity(), Vector3::Zero);
    // Radius 0 means no fading. The 5 moves the source down by 5, so the push goes along (5, 5)
    // and splits into 10 / 1.4142 = 7.0711 each way.
    out->AddExplosionForce(10, {0, 0, 0}, 0, 5, ForceMode::Impulse);
    EXPECT_NEAR_VECTOR(out->Velocity(), (Vector3{7.0711f, 7.0711f, 0}), 1e-3f);

    near->AddForce({1e30f, 1e38f, 0});
    near->AddTorque({1e38f, 0, 0});
    near->SetMass(-1);
    far->SetVelocity({std::numeric_limits<float>::quiet_NaN(), 0, 0});
    far->Owner().Transform().SetLocalScale({1e30f, 0, 1});
    Step(100);
    // Huge, NaN and zero inputs must leave finite values behind; the squared length also catches
    // numbers too large to square.
    for (const auto& body : {near, far}) {
        EXPECT_TRUE(std::isfinite(body->Position().SqrLength()));
        EXPECT_TRUE(std::isfinite(body->Velocity().SqrLength()));
    }
    // A negative mass is refused and the old one kept.
    EXPECT_EQ(near->Mass(), 1);
}

TEST_F(Bodies, PushAndSlideByTheirMaterials) {
    MakeBox("floor", {0, -0.5f, 0}, {50, 1, 50})->SetMaterial({.Friction = 1, .Bounciness = 1});
    const auto make = [&](float z, PhysicsMaterial material) {
        const auto crate = MakeBox("crate", {0, 0.5f, z});
        crate->SetMaterial(material);
        return AddBody(crate);
    };
    const auto ice = make(0, {.Friction = 0}), rubber = make(3, {.Friction = 1});
    const auto ball = MakeBall("ball", {0, 3, 6});
    ball->SetMaterial({.Friction = 0, .Bounciness = 0.8f});
    const auto bouncing = AddBody(ball);
    ice->SetVelocity({2, 0, 0});
    rubber->SetVelocity({2, 0, 0});
    float highest = 0;
    for (int i = 0; i < 100; ++i) {
        Step();
        // Skips the first fall. Bouncing back with 0.8 of the speed returns 0.64 of the height, so
        // from 3 the centre rises to about 0.64 * 2.5 + 0.5 = 2.1.
        if (i > 50) highest = std::max(highest, bouncing->Position().Y);
    }
    // 100 steps at 2 m/s are 4 m: friction 0 on one side is enough to slide freely on a floor with
    // friction 1.
    EXPECT_NEAR(ice->Position().X, 4, 0.1f);
    EXPECT_LT(rubber->Position().X, 0.5f);
    EXPECT_GT(highest, 1.5f);
    // A moved platform carries and pushes.
    const auto platform = AddBody(MakeBox("platform", {-2, 0.6f, 3}), true);
    for (int i = 0; i < 50; ++i) {
        platform->MovePosition(platform->Position() + Vector3{0.04f, 0, 0});
        Step();
    }
    // The platform's centre moves from -2 to 0 and its front face to 0.5, which puts the crate's
    // centre at about 1.
    EXPECT_GT(rubber->Position().X, 0.9f);
}

TEST_F(Bodies, SlideOverTheSeamsOfAMesh) {
    MeshData data;
    for (uint32_t x = 0; x <= 40; ++x) {
        data.Positions.push_back({0.5f * static_cast<float>(x), 0, -5});
        data.Positions.push_back({0.5f * static_cast<float>(x), 0, 5});
        // Two triangles join the previous pair of points to the new one; for x = 1 they are 0, 1,
        // 2 and 2, 1, 3.
        if (x > 0) data.Indices.insert(data.Indices.end(), {2 * x - 2, 2 * x - 1, 2 * x, 2 * x, 2 * x - 1, 2 * x + 1});
    }
    const auto ground = Make("ground", {0, 0, 0})->Add<MeshCollider>();
    ground->SetMaterial({.Friction = 0});
    ground->SetMesh(Mesh::Make(data));
    const auto hero = Make("hero", {1, 1, 0})->Add<CapsuleCollider>();
    const auto body = AddBody(hero);
    // Keeps the capsule upright, so its centre stays at height 1.
    body->SetFrozen(Axes::Turn);
    body->SetVelocity({5, 0, 0.5f});
    Step(150);
    // 3 s at 5 and 0.5 m/s: 15 m along x from 1 and 1.5 m along z. A seam that caught the capsule
    // would cost speed or lift it.
    EXPECT_NEAR_VECTOR(body->Position(), (Vector3{16, 1, 1.5f}), 0.02f);
}

}  // namespace
}  // namespace engine
