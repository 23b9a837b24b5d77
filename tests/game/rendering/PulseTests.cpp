/*
 * Checks how PulseAnimator scales icons down at once, lets them swing back in turn and reports the
 * end through a callback. Time is stepped by hand, and Ends counts the callbacks.
 */
#include "engine/animation/AnimationSet.h"
#include "game/rendering/PulseAnimator.h"
#include "support/TestWorld.h"

namespace game {
namespace {

class Pulses : public testing::Test {
protected:
    Ref<Transform> Make() {
        const Ref<SceneObject> object = CreateObject("Icon");
        object->Transform().SetLocalScale(Vector3::One * 2);
        return object->Transform();
    }
    static float ScaleOf(const Ref<Transform>& transform) { return transform->LocalScale().X; }
    Callback CountEnd() {
        return Bind([this] { ++Ends; });
    }

    TestWorld World;
    int Ends = 0;
};

TEST_F(Pulses, DropAllAtOnceAndSwingBackOneAfterTheOther) {
    const std::vector<Ref<Transform>> icons{Make(), Make(), Make(), Make()};
    // Leaves a gap in the list; the frame lets the destruction take effect.
    Destroy(icons[1]->Owner());
    World.Frame();
    PulseAnimator animator({.Transforms = icons, .PulseDuration = 0.5f, .JoinDelay = 0.2f});
    Clock::SetTimeScale(0);  // pulses go on while the game stands still
    animator.Pulse(CountEnd());
    EXPECT_EQ(ScaleOf(icons[0]), 0.95f);
    EXPECT_EQ(ScaleOf(icons[3]), 0.95f);
    // Icons start 0.2 s apart: after 0.3 s the first is moving, while the third waits until 0.4 s.
    World.Step(0.3f);
    EXPECT_NE(ScaleOf(icons[0]), 0.95f);
    EXPECT_EQ(ScaleOf(icons[2]), 0.95f);  // the missing one before it takes up its time
    // The last starts at 0.6 s and needs 0.5 s, so the end comes at 1.1 s: not yet at 1.0, but by
    // 1.2.
    World.Step(0.7f);
    EXPECT_EQ(Ends, 0);
    World.Step(0.2f);
    EXPECT_EQ(Ends, 1);
    for (const int i : {0, 2, 3}) EXPECT_EQ(ScaleOf(icons[i]), 1) << i;
}

TEST_F(Pulses, ReplaceARunningOneWhoseCallbackNeverComes) {
    const Ref<Transform> icon = Make();
    PulseAnimator animator(icon);
    animator.Pulse(CountEnd());
    World.Step(0.5f);
    animator.Pulse(icon, {0.5f, 3}, {.Duration = 0.2f, .Ease = Ease::Linear}, 0);
    EXPECT_EQ(ScaleOf(icon), 0.5f);
    World.Step(1.5f);
    EXPECT_EQ(ScaleOf(icon), 3);
    EXPECT_EQ(Ends, 0);

    animator.Pulse(CountEnd());
    animator.Kill();
    animator.Pulse(PulseAnimPreset(), CountEnd());  // nothing to pulse
    World.Step(1.5f);
    // Kill leaves the icon at its dropped scale and calls nobody.
    EXPECT_EQ(ScaleOf(icon), 0.95f);
    EXPECT_EQ(Ends, 0);
}

}  // namespace
}  // namespace game
