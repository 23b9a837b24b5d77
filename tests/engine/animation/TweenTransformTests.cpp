/*
 * Checks tweens of position, rotation and scale on one scene node, mostly at half time and at the
 * end. The node keeps its state within a test, so a later tween starts where the one before has
 * left it. Where a halfway value is compared, the ease is set to linear, because only then half
 * the time is half the way.
 */
#include "TweenFixture.h"

namespace engine {
namespace {

class TransformTweens : public TweenFixture {
protected:
    static Tween Linear(Tween tween) { return tween.SetEase(Ease::Linear); }
    // The angle between two rotations is twice the arc cosine of their dot product. The absolute
    // value is taken because q and -q are the same rotation, and the limit of 1 because rounding
    // could exceed it and make acos return NaN.
    void ExpectRotation(Quaternion expected, float within = 0.1f) const {
        EXPECT_LT(std::acos(std::min(std::abs(Dot(Node.Rotation(), expected)), 1.f)) * 2 * RadiansToDegrees, within);
    }

    Transform& Node = CreateObject("Node")->Transform();
};

TEST_F(TransformTweens, WriteOnlyWhatTheyAnimate) {
    Tween::MoveX(Node, 4, 1).SetEase(Ease::Linear);
    Tween::LocalMoveY(Node, 2, 1).SetEase(Ease::InQuad);
    World.Frame(0.5);
    // Moves the node along z while the other two axes are animated. The step survives only because
    // each tween writes its own axis and leaves the rest as it finds it.
    Node.SetPosition(Node.Position() + Vector3::Forward);
    World.Frame(0.5);
    EXPECT_EQ(Node.Position(), Vector3(4, 2, 1));
}

TEST_F(TransformTweens, TravelByPathAndByHops) {
    // Both legs are 2 long, so half the time ends at the corner.
    Linear(Tween::Path(Node, {{2, 0, 0}, {2, 0, 2}}, 1));
    World.Frame(0.5);
    EXPECT_LT(Distance(Node.Position(), {2, 0, 0}), 0.1f);
    World.Frame(0.5);
    EXPECT_EQ(Node.Position(), Vector3(2, 0, 2));

    // One second, height 3, two hops: the top of the first hop is at a quarter of the time, and
    // the landing between the hops at half.
    Linear(Tween::Jump(Node, {4, 0, 2}, 1, 3, 2));
    World.Frame(0.25);
    EXPECT_EQ(Node.Position(), Vector3(2.5f, 3, 2));
    World.Frame(0.25);
    EXPECT_EQ(Node.Position(), Vector3(3, 0, 2));
    World.Frame(0.5);
    EXPECT_EQ(Node.Position(), Vector3(4, 0, 2));
}

TEST_F(TransformTweens, TurnInEachMode) {
    struct Case {
        RotateMode Mode;
        Vector3 Halfway;
        Vector3 End;
    };
    // All start at 350 degrees. Fast takes the short way to 720, which is 10 degrees with 355 in
    // the middle. Beyond360 really turns the 370 degrees, passing 535, and AddLocal adds 720 to
    // the start.
    const Case cases[] = {{RotateMode::Fast, {0, 355, 0}, {0, 0, 0}},
                          {RotateMode::Beyond360, {0, 535, 0}, {0, 0, 0}},
                          {RotateMode::AddLocal, {0, 350 + 360, 0}, {0, 350, 0}}};
    for (const Case& c : cases) {
        Node.SetEulerAngles({0, 350, 0});
        Linear(Tween::Rotate(Node, Vector3(0, 720, 0), 1, c.Mode));
        World.Frame(0.5);
        ExpectRotation(Euler(c.Halfway));
        World.Frame(0.5);
        ExpectRotation(Euler(c.End));
    }
    Node.SetEulerAngles({0, 90, 0});
    Tween::Rotate(Node, Vector3(90, 0, 0), 0.1f, RotateMode::AddWorld);
    World.Frame(0.1);
    // A turn about the world's axes stands to the left of the old rotation; about the node's own
    // axes it would stand to the right.
    ExpectRotation(Euler(90, 0, 0) * Euler(0, 90, 0));
}

TEST_F(TransformTweens, TurnTheShortestWayAndAddChangesToOneAnother) {
    Linear(Tween::Rotate(Node, Euler(0, 270, 0), 1));
    World.Frame(0.5);
    ExpectRotation(Euler(0, -45, 0));
    World.Frame(0.5);
    Linear(Tween::RotateBy(Node, {0, 60, 0}, 1));
    // Both add to the rotation instead of setting it. At 0.5 s they have added 30 + 30 degrees, at
    // 1 s 60 + 0 since the second has swung back, so the sum is 60 both times.
    Linear(Tween::RotateBy(Node, {0, 30, 0}, 0.5f).SetLoops(2, LoopType::Yoyo));
    World.Frame(0.5);
    ExpectRotation(Euler(0, 270 + 60, 0));
    World.Frame(0.5);
    ExpectRotation(Euler(0, 270 + 60, 0));
    Tween::LookAt(Node, {5, 0, 0}, 0);
    World.Frame();
    ExpectRotation(Euler(0, 90, 0));
}

TEST_F(TransformTweens, SwingAndComeBackExactly) {
    const Vector3 position{1.1f, 2.3f, 3.7f};
    const Quaternion rotation = Euler(10, 20, 30);
    for (const float seconds : {0.f, 0.5f}) {
        // The eases differ in shape, and OutBack even runs past its end. None of that may keep the
        // node from returning to its place.
        for (const Ease ease : {Ease::Unset, Ease::Flash, Ease::OutBack}) {
            Node.SetLocalPosition(position);
            Node.SetLocalRotation(rotation);
            const Quaternion before = Node.LocalRotation();
            Tween::PunchPosition(Node, {0, 1, 0}, seconds, 7).SetEase(ease);
            Tween::ShakeRotation(Node, seconds, Vector3::One * 30).SetEase(ease);
            float farthest = 0;
            // Eleven frames are 0.55 s, just past the longer of the two lengths.
            for (int i = 0; i < 11; ++i) {
                World.Frame(0.05);
                farthest = std::max(farthest, Distance(Node.LocalPosition(), position));
            }
            // A swing without length must not move the node at all, the other must visibly do so.
            EXPECT_EQ(farthest > 0.1f, seconds > 0);
            // Compared exactly: adding and subtracting offsets would leave a rounding error that
            // grows with every swing.
            EXPECT_EQ(Node.LocalPosition().Y, position.Y);
            EXPECT_EQ(Node.LocalRotation().X, before.X);
            EXPECT_EQ(Node.LocalRotation().W, before.W);
        }
    }
}

TEST_F(TransformTweens, GoOnWhileTheirTargetIsInactiveAndEndWithIt) {
    const Tween tween = Tween::Scale(Node, 2, 1).SetEase(Ease::Linear);
    // Being inactive does not stop the tween, so the scale still reaches 1.5 halfway from 1 to 2.
    Node.Owner().SetActive(false);
    World.Frame(0.5);
    EXPECT_EQ(Node.LocalScale(), Vector3::One * 1.5f);
    Destroy(Ref<Object>(Node.Owner()));
    World.Frame(0.1);
    World.Frame(0.1);
    EXPECT_FALSE(tween.IsAlive());
}

}  // namespace
}  // namespace engine
