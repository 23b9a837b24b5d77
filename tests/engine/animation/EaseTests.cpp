/*
 * Checks the easing functions by their end points, by sample values and by the numbers under which
 * they are stored, and then the two ways to ease by a curve. Evaluate is tested on the enum first;
 * EaseFunction wraps a curve or an AnimationSet and must agree with it.
 */
#include "engine/animation/AnimationSet.h"

namespace engine {
namespace {

TEST(Eases, AllButTheFlashesBeginAtZeroAndEndExactlyAtOne) {
    for (const EnumEntry& entry : DescribeEnum(Ease{}).Entries) {
        const Ease ease = static_cast<Ease>(entry.Value);
        // Compared exactly, since a movement has to arrive at its target and not close to it. The
        // comparison with Flash below needs the flashes to stay behind all other eases in the
        // enum.
        EXPECT_EQ(Evaluate(ease, 0), 0) << entry.Name;
        // A flash goes up and down: two flanks end where they began.
        EXPECT_EQ(Evaluate(ease, 1), ease >= Ease::Flash ? 0 : 1) << entry.Name;
    }
}

TEST(Eases, HaveTheirShapes) {
    struct Case {
        Ease Ease;
        float T, Value;
    };
    // Unset and a number without an ease give the value of OutQuad: 1 - 0.75 * 0.75 = 0.4375.
    const Case cases[] = {
        {Ease::Linear, 0.3f, 0.3f},
        {Ease::InSine, 0.5f, 0.292893f},
        {Ease::OutQuad, 0.25f, 0.4375f},
        {Ease::InOutCubic, 0.25f, 0.0625f},
        {Ease::InQuart, 0.5f, 0.0625f},
        {Ease::OutQuint, 0.5f, 0.96875f},
        {Ease::InExpo, 0.5f, 0.03125f},
        {Ease::InCirc, 0.6f, 0.2f},
        {Ease::InElastic, 0.5f, -0.015625f},
        {Ease::OutElastic, 0.3f, 0.875f},
        {Ease::InBack, 0.5f, -0.0876975f},
        {Ease::OutBack, 0.5f, 1.0876975f},
        {Ease::InOutBack, 0.25f, -0.09968f},
        {Ease::OutBounce, 0.5f, 0.765625f},
        {Ease::InBounce, 0.5f, 0.234375f},
        {Ease::InOutBounce, 0.25f, 0.11719f},
        {Ease::Flash, 0.25f, 0.5f},
        {Ease::Flash, 0.75f, 0.5f},
        {Ease::InFlash, 0.5f, 0.5f},
        {Ease::OutFlash, 0.25f, 0.375f},
        {Ease::InOutFlash, 0.5f, 1},
        {Ease::Unset, 0.25f, 0.4375f},
        {static_cast<Ease>(99), 0.25f, 0.4375f},
    };
    for (const Case& c : cases) EXPECT_NEAR(Evaluate(c.Ease, c.T), c.Value, 1e-5) << NameOf(c.Ease) << " at " << c.T;
    // The third argument is the overshoot here: 0.25 * ((3 + 1) * 0.5 - 3) = -0.25.
    EXPECT_FLOAT_EQ(Evaluate(Ease::InBack, 0.5f, 3), -0.25f);
    // For a flash it is the number of flanks, and three of them end at the top.
    EXPECT_EQ(Evaluate(Ease::Flash, 1, 3), 1);
}

TEST(Eases, KeepTheNumbersOfStoredRecords) {
    // An ease inserted in the middle of the enum would shift those behind it and change the
    // meaning of stored numbers.
    const std::pair<Ease, int> numbers[] = {{Ease::InQuad, 5},     {Ease::InOutExpo, 19}, {Ease::InBack, 26},
                                            {Ease::OutBounce, 30}, {Ease::Flash, 32},     {Ease::InOutFlash, 35}};
    for (const auto& [ease, number] : numbers) EXPECT_EQ(static_cast<int>(ease), number) << NameOf(ease);
}

TEST(Eases, ReadACurveOverItsWholeLength) {
    const EaseFunction ease = Curve({{0, 0, 0.5f, 0.5f}, {2, 1, 0.5f, 0.5f}, {4, 3, 1, 1}});
    // Half of the way is time 2 on a curve that ends at 4. Values are not scaled: the end gives 3.
    EXPECT_FLOAT_EQ(ease(0.5f), 1);
    EXPECT_FLOAT_EQ(ease(1), 3);
    EXPECT_FLOAT_EQ(EaseFunction(Curve())(0.25f), Evaluate(DefaultEase, 0.25f));
}

TEST(AnimationSets, GiveTheirEaseAsACurveToo) {
    AnimationSet set{.Ease = Ease::InQuad, .Delay = 2};
    EXPECT_EQ(set.GetDelay(), 2);
    EXPECT_EQ(set.GetCurve().Keys().size(), 31u);
    EXPECT_FLOAT_EQ(set.GetCurve().Evaluate(0.5f), 0.25f);
    // The same object comes back, so a caller may keep the reference while the set is unchanged.
    EXPECT_EQ(&set.GetCurve(), &set.GetCurve());
    // The flag decides which of the two is used, even after a curve was made from the ease.
    set.IsCurve = true;
    set.Curve = Curve::Constant(5);
    EXPECT_EQ(set.GetCurve().Evaluate(0.5f), 5);
    EXPECT_EQ(EaseFunction(set)(0.5f), 5);
}

}  // namespace
}  // namespace engine
