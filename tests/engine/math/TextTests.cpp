/*
 * Pins down how values become text and how text is read back, cut, trimmed and compared. Format is
 * given its values by index and refuses a broken pattern with FormatError, while the parsers
 * answer nullopt for text they cannot take whole. The tests share no state, and the expected
 * strings are exact, so a change in rounding, padding or sign shows up here at once.
 */
#include "engine/math/Decimal.h"
#include "engine/math/Parse.h"
#include "engine/math/Text.h"

namespace engine {
namespace {

enum class Metal { Iron, Gold };
// Reflection supplies the names that Format writes; a value outside the list, such as 7, comes out
// as its number.
REFLECT_ENUM(Metal, Iron, Gold)

TEST(Format, WritesEachKindOfValue) {
    // 1.255f is stored a little below 1.255, yet F2 must give 1.26, so rounding works on the
    // decimal digits of a float and not on its binary value. Halves go away from zero (2.5 under
    // F0 is 3), and what rounds to zero loses its minus.
    const struct {
        std::string Actual;
        std::string_view Expected;
    } cases[]{
        {Format("{0}/{1}", 3, int64_t{-9000000000}), "3/-9000000000"},
        {Format("{0} {1} {2} {3}", 5.f, 0.1f, 12.5, 1e-7), "5 0.1 12.5 0.0000001"},
        {Format("{0} {1} {2}", 1 / 3.f, 2 / 3., 0.0123456789f), "0.3333333 0.666666666666667 0.01234568"},
        {Format("{0} {1} {2}", 16777216.f, 123456792.f, 1234567.5f), "16777216 123456792 1234568"},
        {Format("{0} {1} {2}", true, Metal::Gold, static_cast<Metal>(7)), "True Gold 7"},
        {Format("{0} {1}", Vector3{1, -0.f, 2.5f}, Vector2{1, 2}), "(1.00, 0.00, 2.50) (1.00, 2.00)"},
        {Format("{0} {1}", Vector2Int{1920, 1080}, Vector2{1, 2.25f}, 0), "(1920, 1080) (1.00, 2.25)"},
        {Format("{0}{1}{2}{3}", "a", std::string("b"), std::string_view("c"), 'd'), "abcd"},
        {Format("{0} {0:F2}", Decimal::From(4.9)), "4.9 4.90"},

        {Format("{0:F2} {1:F2} {2:F2} {3:F2}", 0.125, 1.255f, 1.234f, 7), "0.13 1.26 1.23 7.00"},
        {Format("{0:F0} {1:F0} {2:F0}", 2.5, 999.999f, 16777216.f), "3 1000 16777216"},
        {Format("{0:F2} {1} {2:F0} {3:0.#}", -0.001, -0.f, -0.4f, -0.04), "0.00 0 0 0"},
        {Format("{0:N0} {1:N2} {2:N0} {3:N0}", 1234567, -1234.5, 999, 999999.5), "1,234,567 -1,234.50 999 1,000,000"},
        {Format("{0:D2} {1:D2} {2:D2}", 5, -5, 123), "05 -05 123"},
        {Format("{0:X4} {1:X2} {2:X0} {3:X2}", 171, -1, 0, int64_t{-1}), "00AB FFFFFFFF 0 FFFFFFFFFFFFFFFF"},
        {Format("{0:0} {0:00} {0:0.0} {0:0.##}", 3.1f), "3 03 3.1 3.1"},
        {Format("{0:0.0#} {1:0.0#} {2:#.##} {1:#}", 3.126, 0, 0.5), "3.13 0.0 .5 "},

        {Format("{1}{0}{1}", 1, 2), "212"},
        {Format("{{0}} {{{0}}}", 1), "{0} {1}"},
        {Format("plain", 1), "plain"},
    };
    for (const auto& [actual, expected] : cases) EXPECT_EQ(actual, expected);
}

TEST(Format, RefusesBrokenPatterns) {
    // One argument is passed, so "{3}" is well formed and still has to fail; the long row of nines
    // must throw too, not wrap round to a valid index.
    for (const std::string_view pattern :
         {"{0", "{", "}", "{0}}", "{}", "{x}", "{-1}", "{0:Q}", "{0:}", "{0:F}", "{0:F2x}", "{0:F999999999}",
          "{0:0.0.0}", "{0 }", "{3}", "{99999999999999999999}"}) {
        EXPECT_THROW(Format(pattern, 5), FormatError) << pattern;
        EXPECT_THROW(Format(pattern, "text"), FormatError) << pattern;
    }
    // D pads whole numbers; a float is refused rather than cut down to 1.
    EXPECT_THROW(Format("{0:D2}", 1.5f), FormatError);
}

TEST(Format, GroupsDigits) {
    EXPECT_EQ(GroupDigits(1234567, ' '), "1 234 567");
    // The sign must not count as a digit, or three digits would already get a separator.
    EXPECT_EQ(GroupDigits(-123, ' '), "-123");
    // The smallest value has no positive counterpart in 64 bits, so simply negating it first would
    // overflow.
    EXPECT_EQ(GroupDigits(INT64_MIN, '.'), "-9.223.372.036.854.775.808");
}

TEST(Parse, TakesNumbersAndNothingElse) {
    EXPECT_EQ(ParseInt(" -12 "), -12);
    EXPECT_EQ(ParseInt("+7"), 7);
    EXPECT_EQ(ParseDigits("4294967295"), 4294967295);
    EXPECT_EQ(ParseFloat(" +1.5 "), 1.5f);
    for (const std::string_view text : {"", " ", "12a", "1 2", "99999999999", "+-1", "-+1", "- 1"}) {
        EXPECT_EQ(ParseInt(text), std::nullopt) << text;
        EXPECT_EQ(ParseDigits(text), std::nullopt) << text;
    }
    // A sign or blank that ParseInt accepts is refused here, and 4294967296 is one more than 32
    // bits hold.
    for (const std::string_view text : {"+1", "-1", " 1", "4294967296"})
        EXPECT_EQ(ParseDigits(text), std::nullopt) << text;
    for (const std::string_view text : {"", "1,5", "inf", "nan", "1e99", "1.5x"}) {
        EXPECT_EQ(ParseFloat(text), std::nullopt) << text;
    }
}

TEST(Texts, AreCutBetweenCharacters) {
    const std::string text = "aé😀b";
    std::vector<char32_t> codes;
    for (const auto& [code, bytes] : Characters(text)) codes.push_back(code);
    EXPECT_EQ(codes, (std::vector<char32_t>{'a', 0xE9, 0x1F600, 'b'}));
    // The emoji lies above U+FFFF and takes two UTF-16 units: 1 + 1 + 2 + 1 = 5.
    EXPECT_EQ(Text::Utf16Length(text), 5);
    // A cut at three units would split the emoji's pair, so it falls back to the character before.
    EXPECT_EQ(Text::CutUtf16(text, 3), "aé");
    EXPECT_EQ(Text::CutUtf16(text, 4), "aé😀");
    EXPECT_EQ(Text::CutUtf16(text, 99), text);

    // A stray byte, a character that is cut off, a NUL in between: nothing is lost, nothing is read beyond the end.
    const std::string broken("\x80x\0\xF0\x9F", 5);
    std::string copy;
    for (const auto& [code, bytes] : Characters(broken)) copy += bytes;
    EXPECT_EQ(copy, broken);
    EXPECT_EQ(Text::Upper(broken), std::string("\x80X\0\xF0\x9F", 5));
}

TEST(Texts, AreTrimmedSplitAndCompared) {
    EXPECT_EQ(Text::Trim(" \n a b\u00A0\u3000"), "a b");
    EXPECT_EQ(Text::Trim(" \t"), "");
    EXPECT_EQ(Text::CollapseBlanks("a \n b\u00A0c"), "a b c");
    // Separators at the ends or side by side give empty pieces, so four commas make five pieces.
    EXPECT_THAT(Text::Split(",a,,b,", ","), ::testing::ElementsAre("", "a", "", "b", ""));
    EXPECT_THAT(Text::Split("", ","), ::testing::ElementsAre(""));
    // Inserted text is not searched again, or this replacement would have no end.
    EXPECT_EQ(Text::ReplaceAll("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(Text::ReplaceAll("abc", "", "x"), "abc");
    // Letters are mapped one to one, so ß stays instead of growing into SS.
    EXPECT_EQ(Text::Upper("i straße жук"), "I STRAßE ЖУК");
    EXPECT_EQ(Text::Lower("I ÄÖ ЖУК"), "i äö жук");
    EXPECT_TRUE(Text::ContainsIgnoreCase("Großer ЖУК", "жу"));
    EXPECT_FALSE(Text::ContainsIgnoreCase("abc", "ca"));
}

}  // namespace
}  // namespace engine
