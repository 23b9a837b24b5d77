/*
 * Checks the way from marked-up text to laid-out lines. Parsing splits the markup into plain text
 * and spans of one look each; layout turns that into characters, glyphs and lines within a width.
 * The markup tests compare a readable form of the spans, the others compare counts and relations
 * between sizes, so that few expectations depend on the exact measures of a font.
 */
using namespace engine;

namespace {

TextFormat Format(float width = std::numeric_limits<float>::infinity()) {
    // Without a width the text is never wrapped, which gives tests its natural size.
    return {.Family = "Noto Sans", .Look = {.Size = 40}, .Width = width};
}

/// What a reader sees, with the looks in front of each stretch: "[40]plain[40b]bold".
std::string Show(std::string_view markup) {
    const MarkedText text = ParseMarkup(markup, {.Size = 40});
    std::string shown;
    size_t begin = 0;
    // A span holds only its end, as an offset into the plain text. It begins where the one before
    // it ended.
    for (const TextSpan& span : text.Spans) {
        shown +=
            '[' + std::to_string(static_cast<int>(span.Size)) + (span.IsBold ? "b" : "") + (span.IsItalic ? "i" : "");
        if (span.Color) shown += '#' + span.Color->HexRgba();
        shown += ']' + text.Plain.substr(begin, span.End - begin);
        begin = span.End;
    }
    return shown;
}

}  // namespace

TEST(TextMarkup, TagsHoldUntilTheirEndTheNextOfTheirKindOrTheEndOfTheText) {
    // Tags do not stack. Sizes in percent or with a sign refer to the base of 40, not to the size
    // before: +2 and then -2 give 42 and 38. An end tag goes back to the base look, and what is no
    // valid tag stays in the text.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"<size=50%>x<size=100%>12", "[20]x[40]12"},
        {"<size=+2>a<size=-2>b<size=7>c</size>d", "[42]a[38]b[7]c[40]d"},
        {"<b>a<i>b</b>c</i>d", "[40b]a[40bi]b[40i]c[40]d"},
        {"<color=#FF0000>a<color=\"blue\">b</color>c", "[40#FF0000FF]a[40#0000FFFF]b[40]c"},
        {"<color=#00000000>..</color>.", "[40#00000000]..[40]."},
        {"a < b <c>", "[40]a < b <c>"},
        {"<size=x>a<color=nocolour>b<color=>c<size=>d", "[40]<size=x>a<color=nocolour>b<color=>c<size=>d"},
        {"<<b>a</b", "[40]<[40b]a</b"},
        {"", "[40]"},
    };
    for (const auto& [markup, shown] : cases) EXPECT_EQ(Show(markup), shown);
}

TEST(TextLayout, CountsWhatAReaderTakesForACharacter) {
    const std::pair<std::string_view, size_t> cases[] = {
        {"<size=82%>x<size=100%>12", 3},
        {"a < b <c>", 9},
        {"e\u0301\n\U0001F469\u200D\U0001F680", 3},  // a letter with its accent, a line feed, a joined emoji
        {"\u0644\u0627", 2},                         // one sign for two Arabic letters
        {"", 0},
        {"\xff\xfe", 2},  // broken text shows, as two signs that say so
    };
    for (const auto& [markup, count] : cases)
        EXPECT_EQ(LayOutText(markup, Format()).Characters.size(), count) << markup;
}

TEST(TextLayout, BreaksLinesOnlyWhereTheWidthNoLongerHoldsThem) {
    const TextLayout free = LayOutText("three short words", Format());
    EXPECT_EQ(free.Lines.size(), 1u);
    // The measured width must itself be enough; rounding must not break the line. One unit less
    // does.
    EXPECT_EQ(LayOutText("three short words", Format(free.Size.X)).Lines.size(), 1u);
    const TextLayout broken = LayOutText("three short words", Format(free.Size.X - 1));
    EXPECT_EQ(broken.Lines.size(), 2u);
    EXPECT_FLOAT_EQ(broken.Size.Y, 2 * free.Size.Y);
    EXPECT_LT(broken.Size.X, free.Size.X);
    EXPECT_EQ(LayOutText("unbreakable", Format(50)).Lines.size() > 2, true) << "a word that fits no line is broken";
    // A negative width must still end with each character placed, here on one line.
    EXPECT_EQ(LayOutText("a", Format(-5)).Lines.size(), 1u);
}

TEST(TextLayout, WritesFromRightToLeftWhereTheScriptDoes) {
    const TextLayout text = LayOutText("\u0633\u0644\u0627\u0645", Format());
    ASSERT_EQ(text.Characters.size(), 4u);
    // Characters are in reading order, so the first one stands furthest to the right.
    EXPECT_GT(text.Characters[0].Center.X, text.Characters[3].Center.X);
    // Index 0 is the sign a font shows for characters it does not have.
    for (const TextGlyph& glyph : text.Glyphs) EXPECT_NE(glyph.Index, 0u) << "a font for the script was found";
    EXPECT_GE(text.Lines[0].Width, text.Characters[0].Center.X);
}

TEST(TextLayout, KeepsItsProportionsAtEverySize) {
    TextFormat format = Format();
    const TextLayout small = LayOutText("Level 12", format);
    format.Look.Size *= 3;
    EXPECT_NEAR(LayOutText("Level 12", format).Size.X, 3 * small.Size.X, 0.1f);
}
