/*
 * Fixes exact results of the number helpers, decimals, colours, curves and random draws, above all
 * at their limits: overflow, NaN, empty input, zero divisors and halves. Conversions to whole
 * numbers saturate instead of wrapping, and text that does not parse gives no value instead of a
 * guess. Random numbers are tested with fixed seeds, so a run gives the same results each time.
 */
#include "engine/math/CatmullRom.h"
#include "engine/math/Decimal.h"

namespace engine {
namespace {

using ::testing::ElementsAre;

TEST(Numbers, RoundAndSaturate) {
    // Halves go to the even neighbour.
    EXPECT_THAT((std::vector{RoundToInt(2.5), RoundToInt(3.5), RoundToInt(-2.5)}), ElementsAre(2, 4, -2));
    // The product must be rounded as a float, to exactly 12. In double precision it would be
    // 12.0000005 and the ceiling 13.
    EXPECT_THAT((std::vector{CeilToInt(10 * 1.2f), FloorToInt(-0.5), TruncateToInt(-1.9)}), ElementsAre(12, -1, -1));
    EXPECT_EQ(0.35f * 10, 3.5f);

    constexpr int Min = std::numeric_limits<int>::min(), Max = std::numeric_limits<int>::max();
    constexpr int64_t Min64 = std::numeric_limits<int64_t>::min(), Max64 = std::numeric_limits<int64_t>::max();
    constexpr double Infinity = std::numeric_limits<double>::infinity(), NaN = std::numeric_limits<double>::quiet_NaN();
    for (int (*convert)(double) : {&RoundToInt, &CeilToInt, &FloorToInt, &TruncateToInt}) {
        EXPECT_THAT(
            (std::vector{convert(3e9), convert(-3e9), convert(Infinity), convert(NaN), convert(Max), convert(Min)}),
            ElementsAre(Max, Min, Max, 0, Max, Min));
    }
    // 2^63 is one more than the largest value and has to be caught before the cast; -2^63 is
    // exactly the smallest.
    EXPECT_THAT((std::vector{RoundToInt64(1e19), RoundToInt64(-1e19), RoundToInt64(0x1p63), RoundToInt64(-0x1p63)}),
                ElementsAre(Max64, Min64, Max64, Min64));
    EXPECT_THAT((std::vector{AddSaturated(Max, 1), AddSaturated(Min, -1), AddSaturated(Max, -1)}),
                ElementsAre(Max, Min, Max - 1));
}

TEST(Numbers, CompareWrapAndMove) {
    EXPECT_TRUE(Approximately(1, 1.0000005f) && Approximately(0, 0));
    EXPECT_FALSE(Approximately(0, 1e-6f));
    // The remainder operator would give -1 for the first. A length of 0 gives 0 instead of a
    // division by zero.
    EXPECT_THAT((std::vector{Wrap(-1, 5), Wrap(-5, 5), Wrap(7, 5), Wrap(3, 0)}), ElementsAre(4, 0, 2, 0));
    EXPECT_THAT((std::vector{MoveTowards(0, 1, 0.3f), MoveTowards(0.9f, 1, 0.3f), MoveTowards(1, -1, 0.5f)}),
                ElementsAre(0.3f, 1, 0.5f));
    // The shorter way round, with its sign. Half a turn is 180 from either side, and 900 is two
    // turns and a half.
    EXPECT_THAT((std::vector{DeltaAngle(350, 10), DeltaAngle(10, 350), DeltaAngle(0, 180), DeltaAngle(180, 0),
                             DeltaAngle(0, 900)}),
                ElementsAre(20, -20, 180, 180, 180));
}

TEST(Decimals, AreExactAndRoundAwayFromZero) {
    const auto price = [](std::string_view text) { return Decimal::Parse(text).value(); };
    EXPECT_EQ((price("4.99") / price("0.5")).ToText(), "9.98");
    EXPECT_EQ((price("0.1") + price("0.2")).ToText(), "0.3");
    // Four places are kept after each step: -1 / 3 is -0.3333, and three times that is -0.9999.
    EXPECT_EQ((price("-1") / 3 * 3).ToText(), "-0.9999");
    EXPECT_EQ((price("-2") / 3).ToText(), "-0.6667");
    // The exact product is -0.00005; the half goes away from zero.
    EXPECT_EQ((price("-0.01") * price("0.005")).ToText(), "-0.0001");
    EXPECT_EQ(Decimal::From(4.99), price("4.99"));
    EXPECT_EQ(price("1.00005"), price("1.0001"));
    // Numbers too large stop at the end of the range, and adding to that stays there.
    EXPECT_EQ(Decimal::From(1e300) + 1, Decimal::From(1e300));
    EXPECT_EQ(Decimal::From(-1e300).ToText(), "-922337203685477.5808");
    EXPECT_THROW(price("1") / 0, std::domain_error);
    // The whole text must be a plain number. The last one is too large: parsing refuses it,
    // whereas From would saturate.
    for (const std::string_view text : {"", "-", ".5", "5.", "1,5", "1e5", "1.2.3", " 1", "99999999999999999999"}) {
        EXPECT_EQ(Decimal::Parse(text), std::nullopt) << text;
    }
}

TEST(Colors, ToHexadecimalAndBack) {
    // 0.5 * 255 = 127.5 is rounded up to 128, hexadecimal 80.
    EXPECT_EQ((Color{1, 0.5f, 0, 0.2f}.HexRgb()), "FF8000");
    // Parts outside 0 to 1 are clamped; 0.2 * 255 = 51 is hexadecimal 33.
    EXPECT_EQ((Color{7, -1, 0, 0.2f}.HexRgba()), "FF000033");
    EXPECT_EQ(Color::FromHex("#ff800033"), (Color{1, 128 / 255.f, 0, 0.2f}));
    EXPECT_EQ(Color::FromHex("FF0000"), (Color{1, 0, 0, 1}));
    for (const std::string_view text : {"", "#", "FF00", "GG0000", "FF 000", "-F0000", "##FF0000"}) {
        EXPECT_EQ(Color::FromHex(text), std::nullopt) << text;
    }
}

TEST(Curves, RunThroughTheirKeys) {
    const Curve ease = Curve::EaseInOut(0, 0, 1, 1);
    EXPECT_THAT(
        (std::vector{ease.Evaluate(-1), ease.Evaluate(0), ease.Evaluate(0.5f), ease.Evaluate(1), ease.Evaluate(2)}),
        ElementsAre(0, 0, 0.5f, 1, 1));
    EXPECT_LT(ease.Evaluate(0.25f), 0.25f);
    EXPECT_FLOAT_EQ(Curve::Linear().Evaluate(0.3f), 0.3f);
    EXPECT_EQ(Curve::Constant(4).Evaluate(0.3f), 4);
    EXPECT_EQ(Curve().Evaluate(1), 0);
    // Two keys at one time are a jump; the later one holds from there on.
    const Curve jump({{0, 1, 0, 0}, {1, 1, 0, 0}, {1, 5, 0, 0}, {2, 5, 0, 0}});
    EXPECT_EQ(jump.Evaluate(0.99f), 1);
    EXPECT_EQ(jump.Evaluate(1), 5);
    // A key is time, value, and the slopes in and out. Slopes 2 and -2 over a span of 2 each add
    // 0.125 * 2 * 2 = 0.5 in the middle.
    EXPECT_FLOAT_EQ(Curve({{0, 0, 0, 2}, {2, 0, -2, 0}}).Evaluate(1), 1);

    const Curve squares = Curve::Sampled([](float t) { return t * t; });
    ASSERT_EQ(squares.Keys().size(), 31);
    EXPECT_FLOAT_EQ(squares.Evaluate(0.5f), 0.25f);
}

TEST(Curves, GradientsBlendColourAndOpacityApart) {
    // The colour keys are out of order on purpose: black holds up to 0.5, then it blends to white.
    // Opacity runs on keys of its own, so at 0.75 the colour is half way and the opacity 0.75.
    const Gradient gradient({{1, Color::White}, {0.5f, Color::Black}}, {{0, 0}, {1, 1}});
    EXPECT_EQ(gradient.Evaluate(0.25f), (Color{0, 0, 0, 0.25f}));
    EXPECT_EQ(gradient.Evaluate(0.75f), (Color{0.5f, 0.5f, 0.5f, 0.75f}));
    EXPECT_EQ(gradient.Evaluate(2), Color::White);
    EXPECT_EQ(Gradient().Evaluate(0.5f), Color::White);
}

TEST(Curves, CatmullRomPassesItsPointsAtAnEvenSpeed) {
    const std::vector<Vector3> points{{0, 0, 0}, {4, 3, 0}, {9, 1, 5}};
    const CatmullRom way(points);
    EXPECT_EQ(way.Evaluate(-1), points[0]);
    EXPECT_EQ(way.Evaluate(1), points[2]);

    constexpr int Steps = 1000;
    float closest = 1;
    for (int i = 1; i <= Steps; ++i) {
        const Vector3 point = way.Evaluate(static_cast<float>(i) / Steps);
        closest = std::min(closest, Distance(point, points[1]));
        // At an even speed each step covers a thousandth of the length, so step times 1000 gives
        // the length, here within 2 %.
        EXPECT_NEAR(Distance(point, way.Evaluate(static_cast<float>(i - 1) / Steps)) * Steps, way.Length(),
                    way.Length() * 0.02f);
    }
    // Samples are about 0.0125 apart, so if the way runs through the middle point, one of them
    // comes this close.
    EXPECT_LT(closest, 0.01f);
    EXPECT_EQ(CatmullRom({{1, 2, 3}}).Evaluate(0.5f), (Vector3{1, 2, 3}));
    // Points in one place make a way of length 0, which must not be divided by.
    EXPECT_EQ(CatmullRom({{1, 2, 3}, {1, 2, 3}}).Evaluate(0.5f), (Vector3{1, 2, 3}));
    EXPECT_EQ(CatmullRom({{0, 0, 0}, {2, 0, 0}}).Evaluate(0.25f), (Vector3{0.5f, 0, 0}));
}

TEST(Randomness, ASeedGivesTheSameDrawsEverywhere) {
    Random random(42);
    std::vector<int> draws;
    for (int i = 0; i < 10; ++i) draws.push_back(random.Range(0, 1000));
    // These numbers pin down the generator and the way it maps to a range. Any change to either
    // alters every sequence that comes from a seed.
    EXPECT_THAT(draws, ElementsAre(741, 159, 278, 344, 38, 868, 218, 800, 339, 618));
    EXPECT_FLOAT_EQ(random.Range(0.f, 1.f), 0.20490183f);
}

TEST(Randomness, StaysInItsRange) {
    Random random(1);
    std::array<int, 3> counts{};
    // The upper end is excluded: a 3 would make at() throw.
    for (int i = 0; i < 30000; ++i) ++counts.at(random.Range(0, 3));
    for (const int count : counts) EXPECT_NEAR(count, 10000, 400);
    EXPECT_EQ(random.Range(5, 5), 5);
    // An empty or reversed range gives its lower end.
    EXPECT_EQ(random.Range(5, 2), 5);
    EXPECT_EQ(random.Range(2.f, 2.f), 2);
    constexpr int Min = std::numeric_limits<int>::min(), Max = std::numeric_limits<int>::max();
    int below = 0;
    for (int i = 0; i < 1000; ++i) {
        // This range is wider than an int can hold. If its width overflowed, the share of negative
        // numbers would not stay near half.
        below += random.Range(Min, Max) < 0;
        EXPECT_LE(random.InsideSphere().Length(), 1);
        EXPECT_LE(random.InsideCircle().Length(), 1);
        const float number = random.Range(0.1f, 0.3f);
        EXPECT_TRUE(number >= 0.1f && number <= 0.3f);
    }
    EXPECT_NEAR(below, 500, 100);
}

TEST(Randomness, PicksAndShufflesFromItsOwnDraws) {
    Random::Shared().Seed(9);
    // The first draw the shared generator has to give, taken from a twin with the same seed. If
    // Shuffle or Pick used the shared one, the last check would see a later draw.
    const int expected = Random(9).Range(0, 1000000);
    Random own(3);
    std::vector<int> list{1, 2, 3, 4, 5, 6, 7, 8};
    own.Shuffle(list);
    EXPECT_THAT(list, ::testing::UnorderedElementsAre(1, 2, 3, 4, 5, 6, 7, 8));
    EXPECT_FALSE(std::ranges::is_sorted(list));
    EXPECT_THAT(list, ::testing::Contains(own.Pick(list).value()));
    EXPECT_EQ(own.Pick(std::vector<int>()), std::nullopt);
    EXPECT_EQ(Random::Shared().Range(0, 1000000), expected);
}

}  // namespace
}  // namespace engine
