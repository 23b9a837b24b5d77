/*
 * Takes the text table out to CSV for translators and brings it back, and checks that nothing is
 * lost on the way. GoOut and ComeHome are tools in the shape of tests: they are skipped unless an
 * environment variable names a folder or a file, and ComeHome overwrites the table in content. The
 * other tests leave the disk unchanged. They lead texts through Export, Import and IntoTable in
 * memory, where IntoTable merges the imported rows into the text of the existing table.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "game/localization/LocalizationCsv.h"
#include "game/localization/UniqueCharacterExtractor.h"
#include "support/TestWorld.h"

#include <cstdlib>

namespace game {
namespace {

// A relative path, so the tests have to run from the folder that holds content.
constexpr const char* Home = "content/Texts.tsv";

class TextTables : public testing::Test {
protected:
    TextTables() { AssetStore::Current().AddRoot("content"); }
    static const std::vector<Ptr<LocalizationObject>>& Texts() {
        return Assets::Load<LocalizationTable>("Texts")->Texts;
    }
    TestWorld _world;
};

TEST_F(TextTables, GoOut) {
    const char* folder = std::getenv("TEXTS_OUT");
    if (!folder) GTEST_SKIP() << "only for make texts-out";
    const std::string now = DateTime::LocalNow().ToText();  // 2031-04-05T06:07:08
    // Going through a number drops leading zeros. For the moment shown above, the parts 6, 7, 8, 4
    // and 2031 make "CSVLocalization_67842031.csv".
    const auto part = [&](size_t at, size_t length) { return std::to_string(std::stoi(now.substr(at, length))); };
    const std::string file = std::string(folder) + "/CSVLocalization_" + part(11, 2) + part(14, 2) + part(17, 2) +
                             part(5, 2) + part(0, 4) + ".csv";
    Files::Write(file, LocalizationCsv::Export(Texts()));
    Files::Write(std::string(folder) + "/characters.txt", UniqueCharacterExtractor::Report(Texts()));
    std::printf("%zu texts are in %s\n", Texts().size(), file.c_str());
}

TEST_F(TextTables, ComeHome) {
    const char* file = std::getenv("TEXTS_IN");
    if (!file) GTEST_SKIP() << "only for make texts-in";
    const std::optional<std::string> csv = Files::Read(file);
    ASSERT_TRUE(csv) << "make texts-in FILE=... needs the table that comes home; there is no \"" << file << "\"";
    try {
        const std::string before = Files::Read(Home).value();
        // Import and merge come before the write, so a DataError from either leaves the table on
        // disk as it was.
        const std::string after = LocalizationCsv::IntoTable(before, LocalizationCsv::Import(*csv));
        Files::Write(Home, after);
        std::printf("%s%s\n", LocalizationCsv::Compare(before, after).c_str(),
                    before == after ? "All texts were there already" : "What went can be brought back with git");
    } catch (const DataError& error) {
        FAIL() << file << ": " << error.what();
    }
}

TEST_F(TextTables, AreTheSameAfterTheirJourney) {
    const std::string home = Files::Read(Home).value();
    const std::string csv = LocalizationCsv::Export(Texts());
    EXPECT_EQ(LocalizationCsv::IntoTable(home, LocalizationCsv::Import(csv)), home);
    std::string fromOffice = "\xEF\xBB\xBF";  // with its own separators, line ends and mark
    bool isQuoted = false;
    for (const char c : csv) {
        // A doubled quote inside a cell flips the flag twice and so changes nothing. Commas and
        // line ends within quotes belong to the text and stay as they are.
        if (c == '"') isQuoted = !isQuoted;
        fromOffice += !isQuoted && c == ',' ? ";" : !isQuoted && c == '\n' ? "\r\n" : std::string(1, c);
    }
    EXPECT_EQ(LocalizationCsv::IntoTable(home, LocalizationCsv::Import(fromOffice)), home);
}

TEST_F(TextTables, BringHomeWhatTheTranslatorsWrote) {
    const std::string home = "code\tmax_length\ten\tde\tru\na\t9\tOne\tEins\tОдин\nb\t9\tTwo\tZwei\n";
    const std::string csv =
        "code,max_length,en,de,ru\n"
        "b,1,\"Say \"\"two\"\",\nor 2\",,Два\n"
        "c,1,,Neu\n";
    // Row a isn't sent and stays. Row b keeps its length of 9, loses its German text and gets its
    // line break written as \n. Row c is new and gets length 3, from "Neu", not the 1 that was
    // sent.
    const std::string now = LocalizationCsv::IntoTable(home, LocalizationCsv::Import(csv));
    EXPECT_EQ(now,
              "code\tmax_length\ten\tde\tru\na\t9\tOne\tEins\tОдин\n"
              "b\t9\tSay \"two\",\\nor 2\t\tДва\nc\t3\t\tNeu\t\n");
    // A filled cell that was blank came, a blank one that was filled went. In German "Neu" came
    // and "Zwei" went.
    EXPECT_EQ(LocalizationCsv::Compare(home, now),
              "en: 0 came, 1 changed, 0 went\nde: 1 came, 0 changed, 1 went\nru: 1 came, 0 changed, 0 went\n");
    EXPECT_EQ(LocalizationCsv::IntoTable(home, LocalizationCsv::Import("code,max_length,en,de\na,9,One,Eine\n")),
              "code\tmax_length\ten\tde\tru\na\t9\tOne\tEine\tОдин\nb\t9\tTwo\tZwei\n")
        << "a translator may send only his own language";
    // Among these are a missing heading, an unknown language, a row without a code and a quote
    // that is never closed.
    for (const char* broken :
         {"", "text\n", "code,max_length,xx\na,1,b\n", "code,max_length,en\n,1,b\n", "code,max_length,en\na,1,\"b\n"}) {
        EXPECT_THROW(LocalizationCsv::Import(broken), DataError) << broken;
    }
}

TEST_F(TextTables, TellWhichCharactersTheFontsNeed) {
    const auto text = New<LocalizationObject>("a");
    // Letters are reported in both cases, whichever one the text has. The e and its separate
    // accent have to be joined into é before they are looked up.
    text->Variants = {{GameLanguage::Russian, "Дa"}, {GameLanguage::German, "e\u0301"}};
    const std::string report = UniqueCharacterExtractor::Report({text});
    EXPECT_THAT(report, testing::HasSubstr("Cyrillic Characters:\nA a Д д \n"));
    EXPECT_THAT(report, testing::HasSubstr("É (U+00C9) é (U+00E9) ")) << "as one character";
}

}  // namespace
}  // namespace game
