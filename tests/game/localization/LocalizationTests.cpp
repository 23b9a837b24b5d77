/*
 * Checks the localization code against the text table in content and against small cases made by
 * hand. The fixture Texts builds a TestWorld, adds content as an asset root and gives shortcuts to
 * labels, single texts and the LocalizationService instance. The current language and the remote
 * provider belong to that shared service and the saved language to Prefs, so the order of
 * SetLanguages, OnServiceCreated and world steps within a test decides what its later expectations
 * see. RemoteTexts plays a distant source of texts that a test can make ready or switch off. The
 * placeholder test needs no world and calls FillPlaceholders directly.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "engine/interface/Font.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/localization/FlexibleTimeSpanLocalizationFormatter.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/localization/TextFormat.h"
#include "game/ui/hud/EnergyCounter.h"
#include "support/TestWorld.h"

#include <ranges>

namespace game {
namespace {

// Members are built before the constructor body runs, so the world already exists when content is
// added to the current asset store.
class Texts : public testing::Test {
protected:
    Texts() { AssetStore::Current().AddRoot("content"); }

    Ref<Label> MakeLabel(const char* font = "Fonts/Text") {
        const auto label = _world.Spawn<Label>("Label");
        label->SetFont(Assets::Load<Font>(font));
        return label;
    }
    // The code of a text is also its asset name, so "common.start" loads "Texts/common.start".
    static Ptr<LocalizationObject> Text(const std::string& code) {
        return Assets::Load<LocalizationObject>("Texts/" + code);
    }
    static LocalizationService& Service() { return *Localization::Instance(); }

    TestWorld _world;
};

TEST_F(Texts, FitTheirPlaces) {
    const auto table = Assets::Load<LocalizationTable>("Texts");
    EXPECT_GT(table->Texts.size(), 450u);
    for (const GameLanguage language : OfferedLanguages()) {
        // A language has to survive the trip to its code and back. If two languages shared a code,
        // one of them would fail here.
        EXPECT_EQ(LanguageOfCode(CodeOf(language)), language);
        EXPECT_TRUE(Service().CanDraw(language)) << NameOf(language);
        EXPECT_TRUE(Service().GetLanguageSettings(language)) << NameOf(language);
        for (const char* code : {"common.start", "raid.td_b1_1", "resource.1", "tool_20"}) {
            EXPECT_NE(Text(code)->TryGetLocalization(language, false).Text, "") << code << NameOf(language);
        }
    }
}

TEST_F(Texts, AreWholeInEveryLanguage) {
    // Reads the raw file rather than the loaded table, so that a row with a missing cell is seen
    // as it was written.
    const std::string table = Files::Read("content/Texts.tsv").value();
    std::vector<std::string> languages;
    for (const auto line : std::views::split(table, '\n')) {
        std::vector<std::string> cells;
        for (const auto cell : std::views::split(line, '\t')) cells.emplace_back(cell.begin(), cell.end());
        // The first line holds the headings. In the rows below it, cell 0 is the code, cell 1 the
        // greatest length allowed, and from cell 2 on there is one text per language.
        if (languages.empty()) {
            languages = cells;
            continue;
        }
        if (cells.empty()) continue;  // the end of the last line
        // This has to stop the test, because the loop below uses one index for both cells and
        // languages. A row that ends in a tab still counts its last, blank cell; that one fails
        // later for having no letters.
        ASSERT_EQ(cells.size(), languages.size()) << cells[0] << " isn't translated";
        const size_t longest = std::stoul(cells[1]);
        for (size_t i = 2; i < cells.size(); ++i) {
            const std::string& text = cells[i];
            SCOPED_TRACE(cells[0] + " " + languages[i] + ": " + text);
            // Counts characters, not bytes: in UTF-8 the bytes that continue a character look like
            // 10xxxxxx and are left out. "レベル" has nine bytes but counts as 3.
            const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
            EXPECT_GT(letters, 0);
            EXPECT_LE(static_cast<size_t>(letters), longest);
            // The first language column is the model: a translation must use {0} and {1} exactly
            // where that column does. A placeholder lost or added in translation fails here.
            for (const char* value : {"{0}", "{1}"}) EXPECT_EQ(text.contains(value), cells[2].contains(value));
        }
    }
}

TEST_F(Texts, ChangeOnTheScreenWithTheLanguage) {
    const Ref<SceneObject> sign = _world.Build(R"({ "name": "Sign", "rect": { "at": "Fill" }, "components": [
        { "type": "Label", "Font": "@Fonts/Numbers" },
        { "type": "LocalizationSelfInitializer", "Localization": "@Texts/common.start", "Format": "<b>{0}</b>" }] })");
    const Ref<Label> fixed = sign->Get<Label>();
    EXPECT_EQ(fixed->Text(), "<b>Start</b>");

    const auto setter = New<LocalizationTextFormatToLocalizationText>();
    setter->LocalizationObject = Text("common.level");
    // This value fills {0} of "common.level", which gives "Level 7" in English and "レベル7" in
    // Japanese.
    setter->SetMoreToLocalizationTextFormat(std::string("7"));
    const Ref<Label> first = MakeLabel();
    const Ref<Label> second = MakeLabel();
    setter->SetupText(first);
    setter->SetupText(second);
    // Of those that share a label, the one that came last is shown.
    const auto field = New<LocalizationTextSetter>();
    field->LocalizationObject = Text("raid.td_b1_1");
    const Ref<Label> shared = MakeLabel();
    // The cast gives the three entries one type, which a braced list in a range-for needs. The
    // label is claimed by field, then by setter, then by field again.
    for (const auto& each : {field, Ptr<LocalizationTextSetter>(setter), field}) each->SetupText(shared);
    // Takes setter back to the second label, so that this is the last one it knows when the
    // language changes. After that, field claims the shared label once more.
    setter->SetupText(second);
    field->SetupText(shared);
    const Ref<Label> gone = MakeLabel();
    const auto orphan = New<LocalizationTextSetter>();
    orphan->LocalizationObject = Text("raid.td_b1_1");
    orphan->SetupText(gone);
    // The orphan setter outlives its label. The change of language below has to get past a setter
    // whose label is gone.
    Destroy(gone->Owner());
    _world.Frame();

    Service().SetLanguages(Language::Japanese);
    EXPECT_EQ(fixed->Text(), "<b>開始</b>");
    // The replacement depends on the font the label had: Fonts/Numbers turns into the bold
    // Japanese font, while Fonts/Text turns into the plain one.
    EXPECT_EQ(fixed->Font(), Assets::Load<Font>("Fonts/JapaneseBold"));
    EXPECT_EQ(first->Text(), "Level 7");  // the setter follows its last label only
    EXPECT_EQ(second->Text(), "レベル7");
    EXPECT_EQ(second->Font(), Assets::Load<Font>("Fonts/Japanese"));
    EXPECT_EQ(shared->Text(), "着陸場");

    // A text that isn't translated stands there in English letters.
    setter->LocalizationObject = New<LocalizationObject>("new.text");
    // Only the default variant is filled, so a lookup in Japanese, still the current language
    // here, has to fall back to it. The font goes back to Fonts/Text together with the text.
    setter->LocalizationObject->DefaultVariant.TextVariant = "Walk";
    setter->SetupText(second);
    EXPECT_EQ(second->Text(), "Walk");
    EXPECT_EQ(second->Font(), Assets::Load<Font>("Fonts/Text"));
    Service().SetLanguages(Language::English);
    // The label gets back the font it was built with, not the common Fonts/Text.
    EXPECT_EQ(fixed->Font(), Assets::Load<Font>("Fonts/Numbers"));
}

TEST_F(Texts, ThatCodeWritesHaveTheLettersOfTheirLanguageToo) {
    // Lists the face used for each glyph, in order. Two fonts that give equal lists take their
    // letters from the same places in their families. The check for an empty list keeps two
    // layouts without glyphs from passing as equal.
    const auto facesOf = [](const Ptr<Font>& font, const char* words) {
        std::vector<uint16_t> faces;
        const TextLayout text = LayOutText(words, {.Family = font->FamilyAndStandIn(), .Look = {.Size = 30}});
        for (const TextGlyph& glyph : text.Glyphs) faces.push_back(glyph.Face);
        EXPECT_FALSE(faces.empty());
        return faces;
    };
    // Chinese and Japanese draw the same characters in different ways.
    const std::pair<GameLanguage, const char*> texts[] = {
        {Language::Chinese, "直骨将"}, {Language::Japanese, "直骨将"}, {Language::Arabic, "الهبوط"}};
    for (const auto& [language, words] : texts) {
        Service().SetLanguages(language);
        const FontPreset* letters = Service().GetFont(language, FontSettings::DefaultTag, false);
        // Fonts/Text is loaded after the language is set, and has to pick the same faces as the
        // font which the settings name for that language.
        EXPECT_EQ(facesOf(Assets::Load<Font>("Fonts/Text"), words), facesOf(letters->Font, words)) << NameOf(language);
    }
    Service().SetLanguages(Language::English);
}

TEST_F(Texts, BeginInThePlayersLanguage) {
    struct {
        const char* Saved;
        GameLanguage System;
        GameLanguage Expected;
    } const cases[] = {{"", Language::French, Language::French},
                       {"", Language::ChineseSimplified, Language::Chinese},
                       {"", Language::Dutch, Language::English},  // isn't offered
                       {"Turkish", Language::French, Language::Turkish},
                       {"Klingon", Language::German, Language::German}};
    // A saved name that is known wins over the system's language. An unknown one, such as
    // "Klingon", gives way to the system's language, and a system language that isn't offered ends
    // in English.
    for (const auto& [saved, system, expected] : cases) {
        Prefs::Set("language_key", std::string_view(saved));
        // Creating the service again makes it choose its language anew, as at a start of the game.
        Service().OnServiceCreated(system, {});
        EXPECT_EQ(Service().CurrentLanguage(), expected) << saved;
    }
    Service().SetLanguages(Language::Korean);
    // The choice must be saved explicitly to outlast the next OnServiceCreated. Once it is
    // cleared, the system's French counts again.
    Service().SaveCurrentLanguage();
    Service().OnServiceCreated(Language::French, {});
    EXPECT_EQ(Service().CurrentLanguage(), Language::Korean);
    Service().ClearSavedLanguage();
    Service().OnServiceCreated(Language::French, {});
    EXPECT_EQ(Service().CurrentLanguage(), Language::French);
}

TEST_F(Texts, ShowTimesInUnits) {
    const auto text = New<LocalizationTextFormatToLocalizationText>();
    // A value that belongs to the text itself. It has to stay in front of what the formatters add,
    // and remain when they are gone.
    text->SetMoreToLocalizationTextFormat(std::string("first"));
    const auto shown = [&text] {
        std::vector<std::string> values;
        for (const auto& value : text->AdditionalFormatObjectsToText) values.push_back(value->TextToField);
        return values;
    };
    const auto large = [](const std::string& number) { return "<size=100%>" + number + "<size=80%>"; };
    // 26 hours and 5 minutes are 1 day, 2 hours and 5 minutes. With total hours the hour reads 26,
    // without them 2. When days are shown as well, the hour reads 2 even though total hours are
    // asked for.
    const TimeSpan time = TimeSpan::FromHours(26) + TimeSpan::FromMinutes(5);
    struct {
        bool UseTotalHours;
        std::vector<TimeUnit> Units;
        std::vector<std::string> Expected;
    } const cases[] = {{true, {TimeUnit::Hours, TimeUnit::Minutes}, {"first", large("26"), large("5")}},
                       {false, {TimeUnit::Hours, TimeUnit::Minutes}, {"first", large("2"), large("5")}},
                       {true, {TimeUnit::Days, TimeUnit::Hours}, {"first", large("1"), large("2")}}};
    for (const auto& [useTotalHours, units, expected] : cases) {
        const auto formatter = New<FlexibleTimeSpanLocalizationFormatter>(text, useTotalHours, units);
        formatter->UpdateTimer(time);
        EXPECT_EQ(shown(), expected);
    }
    // The last formatter went out of scope with the loop, and its values have left the text with
    // it.
    EXPECT_EQ(shown(), std::vector<std::string>{"first"});

    Service().SetLanguages(Language::Russian);
    EXPECT_EQ(TimerTextConverter().GetFormatedText(TimeSpan::FromHours(49)), "2д 1ч");
    // 187 seconds are 3 minutes and 7 seconds; the seconds are padded to two digits, the minutes
    // are not.
    EXPECT_EQ(EnergyCounter::TimeText(TimeSpan::FromSeconds(187)), "3м 07с");
}

// The flags are plain fields, so a test can change what the service is told between two steps of
// the world.
struct RemoteTexts final : Object, ILocalizationRemoteProvider {
    bool IsReady() const override { return Ready; }
    bool IsLocalizationEnabled() const override { return Enabled; }
    std::vector<LocalizationRemoteEntry> Entries() const override { return Texts; }
    bool Ready = false;
    bool Enabled = true;
    std::vector<LocalizationRemoteEntry> Texts;
};

TEST_F(Texts, FromAfarReplaceTheGamesOwn) {
    const auto remote = New<RemoteTexts>();
    remote->Texts = {{"raid.td_b1_1", {{"en", "The Old Field"}, {"jp", ""}, {"fr", "Le Vieux Champ"}}},
                     {"common.loading", {{"fr", "Chargement {0"}}},
                     {"event.new", {{"en", "A new event"}, {"de", "Ein neues Ereignis"}}}};
    // The provider is handed over while it isn't ready. Its texts may arrive only after Ready is
    // set and the world has stepped again.
    Service().OnServiceCreated(Language::French, Ref<ILocalizationRemoteProvider>(*remote));
    const Ref<SceneObject> sign = _world.Build(R"({ "name": "Sign", "rect": { "at": "Fill" }, "components": [
        { "type": "Label", "Text": "soon" }, { "type": "LocalizationSelfInitializer", "Key": "event.new" }] })");
    _world.Step(0.1f);
    EXPECT_EQ(sign->Get<Label>()->Text(), "soon");
    remote->Ready = true;
    _world.Step(0.1f);
    // The current language is French, but this row came only in English and German, so the English
    // text is shown.
    EXPECT_EQ(sign->Get<Label>()->Text(), "A new event");
    EXPECT_EQ(Text("raid.td_b1_1")->TryGetLocalization().Text, "Le Vieux Champ");
    EXPECT_EQ(Text("raid.td_b1_1")->TryGetLocalization(Language::Japanese).Text, "着陸場");
    // The pattern that came has an unclosed brace and can't be filled, so it is shown as it is,
    // without the 7.
    EXPECT_EQ(Localization::Text("common.loading", "{0}%", 7), "Chargement {0") << "a mistake from afar stops nothing";
    std::string complaints;
    // Kept in a variable because the same delegate is needed to remove it. It writes to a local
    // string and so must not stay on the log after this test.
    const Delegate<void(const LogLine&)> listener = Bind([&](const LogLine& line) { complaints += line.Text; });
    Log::OnLine.Add(listener);
    // The code is asked for twice but may be reported only once. Both times the pattern given in
    // the call is filled instead.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Localization::Text("tool.unknown", "LEVEL {0}", 7), "LEVEL 7");
    Log::OnLine.Remove(listener);
    EXPECT_EQ(complaints, "Texts.tsv has no row \"tool.unknown\"");

    remote->Enabled = false;
    Service().OnServiceCreated(Language::French, Ref<ILocalizationRemoteProvider>(*remote));
    _world.Step(0.1f);
    // With the provider switched off, a start with French as the system's language shows the
    // English text.
    EXPECT_EQ(Text("raid.td_b1_1")->TryGetLocalization().Text, "The Old Field");
}

TEST(TextFormat, FillsWhatIsThere) {
    const std::string arguments[] = {"a", "b"};
    struct {
        std::string_view Pattern;
        std::optional<std::string> Expected;
    } const cases[] = {{"", "a"},
                       {"{1}-{0}", "b-a"},
                       {"{0}{99999999999999999999}{7}", "a"},
                       {"{{0}} {0}", "{0} a"},
                       {"{0", std::nullopt},
                       {"a}", std::nullopt},
                       {"{x}", std::nullopt}};
    // Doubled braces stand for a literal brace, and a number without an argument, even one too
    // large for an integer, leaves nothing behind. An unclosed brace, a stray closing one or a
    // name instead of a number fails the whole pattern.
    for (const auto& [pattern, expected] : cases) EXPECT_EQ(FillPlaceholders(pattern, arguments), expected) << pattern;
}

}  // namespace
}  // namespace game
