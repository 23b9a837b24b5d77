/*
 * Writes reflected records as JSON and reads them back, by rules that depend on the mode. Save
 * forgives wrong values with a warning, Remote also finds names in another letter case and lets
 * null clear an optional, and Content refuses every mistake with its place. Offer has a field of
 * nearly each supported kind, with defaults that show what a read left alone. The last tests turn
 * to the parser, with malformed texts, escapes and ten thousand randomly damaged ones.
 */
#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/JsonReader.h"

#include <random>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Mode = Json::Mode;

// The values have gaps, so a number in the text can't be confused with the position of a name.
enum class Size : uint8_t { Small = 1, Large = 4 };
REFLECT_ENUM(Size, Small, Large)
enum class Damage { Fire = 1, Ice = 2, Acid = 8 };
// Flags are written as one number, but content lists their names: Fire and Acid give 1 + 8 = 9.
REFLECT_FLAGS(Damage, Fire, Ice, Acid)

class Payment : public Object {
    REFLECT(Payment)
};
REGISTER_TYPE(Payment);

class GemPayment : public Payment {
public:
    int Amount = 1;
    // A payment may hold another, so the "type" member has to be written and read at every depth.
    Ptr<Payment> Next;
    REFLECT_DERIVED(GemPayment, Payment, Amount, Next)
};
REGISTER_TYPE(GemPayment);

class Unrelated : public Object {
public:
    Unrelated() { ++Made; }
    // Counts the objects made, so a test can prove that a refused type was never even constructed.
    static inline int Made = 0;
};
REGISTER_TYPE(Unrelated);

struct Price {
    // Defaults other than zero show whether a member missing from the text kept its value.
    int Gems = 7;
    float Discount = 0.5f;
    REFLECT(Price, Gems, Discount)
    friend bool operator==(const Price&, const Price&) = default;
};

struct Offer {
    bool IsOpen = false;
    int8_t Tiny = -1;
    uint64_t Big = 0;
    int64_t Date = 0;
    float Chance = 0;
    double Exact = 0;
    std::string Title = "none";
    Size Kind = Size::Small;
    Damage Damages = Damage::Fire;
    Price Cost;
    // A read must replace these three and not add to them.
    std::vector<Price> Steps = {{1}, {2}, {3}};
    // std::vector<bool> has no real bool elements to refer to, so it needs a way of its own
    // through reader and writer.
    std::vector<bool> Days;
    std::optional<int> Limit;
    std::optional<std::string> Note;
    Ptr<Payment> Payment;
    // Not in the list below, so it never appears in a text.
    int Unlisted = 5;
    REFLECT(Offer, IsOpen, Tiny, Big, AS(Date, "_date"), Chance, Exact, Title, Kind, Damages, Cost, Steps, Days, Limit,
            Note, Payment)
};

/// Collects the warnings that a test brings about.
class Warnings : public Object {
public:
    // Listens from its construction on, so it has to be made before the call whose warnings are
    // wanted.
    Warnings() { Log::OnLine.Add(Bind<&Warnings::Add>(this)); }
    std::vector<std::string> Texts;

private:
    void Add(const LogLine& line) {
        if (line.Level >= LogLevel::Warning) Texts.push_back(line.Text);
    }
};

TEST(Json, WritesARecordAndReadsItBack) {
    Offer offer;
    offer.IsOpen = true;
    offer.Tiny = -128;
    // The largest uint64_t. Neither a double nor a signed 64-bit number could carry it through.
    offer.Big = 18446744073709551615u;
    // Far above 2^53, so a detour through double would change the last digits.
    offer.Date = 3155378975999999999;
    // As a float it must come out as 0.1, not as the longer 0.10000000149 that its value as a
    // double would give.
    offer.Chance = 0.1f;
    offer.Exact = 0.1;
    // Quotes, backslash and control characters have to be escaped, while letters beyond ASCII stay
    // as they are.
    offer.Title = "\"Größe\"\n\x01\\ 日本 😀";
    offer.Kind = Size::Large;
    // Ice and Acid, 2 + 8, a value that has no name of its own.
    offer.Damages = static_cast<Damage>(10);
    offer.Cost = {9, 1e-7f};
    offer.Steps = {{4, 16777216.f}};
    offer.Days = {true, false};
    offer.Limit = 0;
    const Ptr<GemPayment> payment = New<GemPayment>();
    payment->Amount = -3;
    payment->Next = New<Payment>();
    offer.Payment = payment;

    const std::string text = Json::Write(offer);
    EXPECT_EQ(text,
              R"({"IsOpen":true,"Tiny":-128,"Big":18446744073709551615,"_date":3155378975999999999,"Chance":0.1,)"
              R"("Exact":0.1,"Title":"\"Größe\"\n\u0001\\ 日本 😀","Kind":4,"Damages":10,)"
              R"("Cost":{"Gems":9,"Discount":1e-07},"Steps":[{"Gems":4,"Discount":16777216}],"Days":[true,false],)"
              R"("Limit":0,"Note":"","Payment":{"type":"GemPayment","Amount":-3,"Next":{"type":"Payment"}}})");

    const auto read = Json::Read<Offer>(text, Mode::Save);
    // Texts are compared and not records, because an empty Note is written as "" and need not come
    // back as an empty optional.
    EXPECT_EQ(Json::Write(read), text);
    EXPECT_EQ(read.Chance, 0.1f);
    EXPECT_EQ(Cast<GemPayment>(read.Payment)->Amount, -3);
    // The indented layout differs in white space only, so reading it and writing it compactly
    // gives the same text.
    EXPECT_EQ(Json::Write(Json::Read<Offer>(Json::Write(offer, Json::Layout::Indented), Mode::Save)), text);
}

TEST(Json, KeepsWhatATextDoesNotMention) {
    Offer offer;
    offer.Limit = 3;
    Json::ReadInto(R"({"Cost":{"Gems":1},"Steps":[{"Discount":0}],"Extra":[{}],"Limit":null})", offer, Mode::Save);
    EXPECT_EQ(offer.Cost, (Price{1, 0.5f}));
    // The list is replaced as a whole, and its new element starts from Price's own defaults: Gems
    // is 7, not the 1 of the former first step.
    EXPECT_THAT(offer.Steps, ElementsAre(Price{7, 0}));
    EXPECT_EQ(offer.Title, "none");
    // In a save null means "not given", so the 3 stays. Remote data below clears it.
    EXPECT_EQ(offer.Limit, 3);
    // A blank text counts as one that mentions nothing, even in the strict mode.
    Json::ReadInto(" \n", offer, Mode::Content);
    EXPECT_EQ(offer.Cost.Gems, 1);
    Json::ReadInto(R"({"Limit":null,"Title":null})", offer, Mode::Remote);
    EXPECT_EQ(offer.Limit, std::nullopt);
    // A plain text can't be empty in the sense of null, so it keeps its value even in remote data.
    EXPECT_EQ(offer.Title, "none");
}

TEST(Json, FindsNamesInAnotherLetterCaseOnlyInRemoteData) {
    EXPECT_EQ(Json::Read<Price>(R"({"gems":1})", Mode::Remote).Gems, 1);
    EXPECT_EQ(Json::Read<Price>(R"({"Gems":2,"gems":1})", Mode::Remote).Gems, 2);
    // The exact name wins wherever it stands, before or after the other spellings.
    EXPECT_EQ(Json::Read<Price>(R"({"gems":1,"Gems":2,"GEMS":3})", Mode::Remote).Gems, 2);
    // In a save the other spelling is an unknown member and is passed over, so the default 7
    // stays.
    EXPECT_EQ(Json::Read<Price>(R"({"gems":1})", Mode::Save).Gems, 7);
    EXPECT_THROW(Json::Read<Price>(R"({"gems":1})", Mode::Content), DataError);
}

TEST(Json, ForgivesWrongValuesInPlayerDataWithOneWarning) {
    const Warnings warnings;
    const auto offer = Json::Read<Offer>(
        R"({"Title":5,"Tiny":128,"Big":-1,"Date":0.5,"Kind":"Large","Steps":{},"Limit":"x","Chance":1e99,"_date":5.0,)"
        R"("Payment":{"type":"Unrelated"},"IsOpen":true})",
        Mode::Save);
    EXPECT_EQ(offer.Title, "none");
    // 128 is one more than an int8_t can hold. It is refused, not wrapped around to -128.
    EXPECT_EQ(offer.Tiny, -1);
    EXPECT_EQ(offer.Big, 0u);
    // A save normally holds the number, but the name is understood as well.
    EXPECT_EQ(offer.Kind, Size::Large);
    EXPECT_EQ(offer.Steps.size(), 3u);
    EXPECT_EQ(offer.Limit, std::nullopt);
    // "_date" is the field's name in the text, so "Date":0.5 is ignored. 5.0 is accepted because
    // its value is whole.
    EXPECT_EQ(offer.Date, 5);
    EXPECT_EQ(offer.Payment, nullptr);
    EXPECT_TRUE(offer.IsOpen);
    EXPECT_EQ(Unrelated::Made, 0);  // a text from outside makes nothing that its field can't hold
    // Title, Tiny, Big, Steps, Limit, Chance and Payment are wrong, seven in all: the first is
    // told and the other six are counted, so a damaged save can't flood the log.
    EXPECT_THAT(warnings.Texts,
                ElementsAre("Offer: line 1, Title: expected a text, found 5; the default stays; 6 more like it"));
}

TEST(Json, WritesNumbersThatJsonDoesNotHaveAsNull) {
    const Warnings warnings;
    // JSON has no infinity, and writing it as a word would make the whole text unreadable.
    Price price{1, std::numeric_limits<float>::infinity()};
    EXPECT_EQ(Json::Write(price), R"({"Gems":1,"Discount":null})");
    EXPECT_EQ(warnings.Texts.size(), 1u);
}

TEST(Json, RepairsTextsThatAreNotUtf8) {
    // A character cut off after two of its three bytes, a zero in an overlong form, and half of a
    // surrogate pair. Each byte that doesn't belong becomes one replacement character, so they
    // give 2, 2 and 3.
    const std::string text = Json::Write(std::vector<std::string>{"cut \xE6\x97", "\xC0\x80", "\xED\xA0\x80"});
    EXPECT_EQ(text, "[\"cut \uFFFD\uFFFD\",\"\uFFFD\uFFFD\",\"\uFFFD\uFFFD\uFFFD\"]");
}

TEST(Json, PutsSmallTextsTogether) {
    const std::string name = "a\"b";
    // Add escapes its texts and puts in a nested object as JSON, not as a quoted text.
    EXPECT_EQ(JsonObject{}.Add("id", 5).Add("name", name).Add("in", JsonObject{}.Add("list", std::vector{1, 2})).Text(),
              R"({"id":5,"name":"a\"b","in":{"list":[1,2]}})");
}

TEST(Json, ReadsContentStrictlyAndTellsEveryMistakeWithItsPlace) {
    const auto offer = Json::Read<Offer>(
        R"({"Kind":"Large","Damages":["Fire","Acid"],"Limit":null,"Payment":{"type":"GemPayment","Amount":2}})",
        Mode::Content);
    EXPECT_EQ(offer.Kind, Size::Large);
    EXPECT_EQ(static_cast<int>(offer.Damages), 9);
    EXPECT_EQ(Cast<GemPayment>(offer.Payment)->Amount, 2);

    struct Case {
        const char* Text;
        const char* Message;
    };
    for (const Case& test : std::initializer_list<Case>{
             {R"({"Levle":1})", "line 1, Levle: unknown field"},
             {R"({"Tiny":"x"})", R"(Tiny: expected a whole number within the limits of its type, found "x")"},
             {R"({"Kind":4})", "Kind: expected a name of Size, found 4"},
             {R"({"Kind":"large"})", R"(found "large")"},
             {R"({"Damages":["Fire","Water"]})", R"(Damages[1]: expected a name of Damage, found "Water")"},
             {"{\"Steps\":[{},\n{\"Gems\":[]}]}", "line 2, Steps[1].Gems: "},
             {R"({"Tiny":1,"Tiny":2})", "Tiny: is given twice"},
             {R"({"Payment":{"type":"GoldPayment"}})", R"(Payment.type: there is no type "GoldPayment")"},
             {R"({"Payment":{"type":"Unrelated"}})", R"(Payment.type: "Unrelated" is no Payment)"},
             {R"({"Payment":{"type":"GemPayment","Next":{"type":"GemPayment","Sum":1}}})", "Payment.Next.Sum: unknown"},
             {R"({"Payment":"@Gem"})", "Payment: expected a reference to a Payment"},
             {R"({"Days":[1]})", "Days: expected a list of true and false"},
             {"[]", "line 1, expected an object"},
         }) {
        Offer read;
        // A value that is no default, so a read that failed after changing the record would be
        // noticed.
        read.Tiny = 42;
        try {
            Json::ReadInto(test.Text, read, Mode::Content);
            // Reached only if nothing was thrown, which is itself a failure.
            ADD_FAILURE() << test.Text;
        } catch (const DataError& error) {
            EXPECT_THAT(error.what(), HasSubstr(test.Message));
        }
        // Even the case that gives Tiny twice, with valid values, must leave the record untouched.
        EXPECT_EQ(read.Tiny, 42) << test.Text;
    }
    try {
        Json::Read<Offer>(R"({"A":1,"Cost":{"B":2}})", Mode::Content);
    } catch (const DataError& error) {
        // One exception carries all the mistakes, a line for each, so that an author can mend them
        // in one go.
        EXPECT_STREQ(error.what(), "line 1, A: unknown field\nline 1, Cost.B: unknown field");
    }
}

TEST(Json, RefusesMalformedTexts) {
    struct Case {
        // A std::string and not a pointer, since one of the texts has a zero byte in its middle.
        std::string Text;
        const char* Message;
    };
    // Without a limit on the depth, a parser that calls itself for each list would run out of
    // stack here.
    const std::string deep(100'000, '[');
    for (const Case& test : std::initializer_list<Case>{
             {"{", "Line 1, column 2: the text ends in the middle of a value"},
             {"{\"a\":1,\n}", "Line 2, column 1: expected the name of a member"},
             {"[1 2]", "column 4: expected ',' or ']'"},
             {"{}x", "column 3: something follows"},
             {"[01]", "don't begin with 0"},
             {"[1.]", "expected a digit"},
             {"[+1]", "expected a value"},
             {"[tru]", "unknown word"},
             {"[\"\\q\"]", "unknown escape"},
             {"[\"\\ud800\"]", "half of a character"},
             {"[\"\\u12g4\"]", "four hexadecimal digits"},
             {"[\"a\nb\"]", "control character"},
             {"[\"\xC0\x80\"]", "invalid UTF-8"},
             {std::string("[\"a\0b\"]", 7), "control character"},
             {deep, "too many lists"},
         }) {
        try {
            JsonDocument{test.Text};
            ADD_FAILURE() << test.Text;
        } catch (const DataError& error) {
            EXPECT_THAT(error.what(), HasSubstr(test.Message));
        }
    }
}

TEST(Json, DecodesEveryFormOfText) {
    const JsonDocument document(R"( ["\u0041\ud83d\ude00 after", "\"\\\/\b\f\n\r\t", "longer than eight ü plain",
                                    -0.5e+2, 1E3, {}, []] )");
    std::vector<std::string> texts;
    for (const JsonValue& value : document.Root()) texts.emplace_back(value.ToText());
    // Numbers, objects and lists give an empty text instead of an error.
    EXPECT_THAT(texts, ElementsAre("A😀 after", "\"\\/\b\f\n\r\t", "longer than eight ü plain", "", "", "", ""));
    EXPECT_EQ(std::next(document.Root().begin(), 3)->ToFloat(), -50.f);
    // An exponent alone doesn't make a number a fraction: 1E3 is whole and can be read as an
    // integer.
    EXPECT_EQ(std::next(document.Root().begin(), 4)->ToInteger(), 1000);
}

TEST(Json, SurvivesDamagedTexts) {
    // Damaged saves would otherwise fill the output with warnings.
    Log::SetLowestLevel(LogLevel::Error);
    Offer full;
    full.Title = "Grüße \n 😀";
    full.Payment = New<GemPayment>();
    full.Days = {true};
    const std::string text = Json::Write(full, Json::Layout::Indented);
    const std::string before = Json::Write(Offer());
    // A fixed seed makes the same sequence in each run, so a failure can be repeated.
    std::mt19937 random(5);
    // Gives 0 to count - 1. A count of 0 would wrap around, which is why the loop below stops once
    // the text is empty.
    const auto pick = [&](size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(random); };
    int refused = 0;
    for (int i = 0; i < 10'000; ++i) {
        std::string damaged = text;
        for (size_t changes = 1 + pick(4); changes > 0 && !damaged.empty(); --changes) {
            const size_t at = pick(damaged.size());
            switch (pick(4)) {
                case 0:
                    // Can be any byte, so invalid UTF-8 and control characters come up too.
                    damaged[at] = static_cast<char>(pick(256));
                    break;
                case 1:
                    damaged.erase(at, 1 + pick(20));
                    break;
                case 2:
                    // Doubles a piece of the text, up to 19 bytes long, which can give members
                    // twice or brackets without a partner.
                    damaged.insert(at, damaged.substr(pick(damaged.size()), pick(20)));
                    break;
                default:
                    // One of the twelve characters that matter most to the syntax, so that more
                    // damage goes beyond the content of texts.
                    damaged[at] = "\"\\{}[],:0-eu"[pick(12)];
            }
        }
        Offer read;
        try {
            Json::ReadInto(damaged, read, std::array{Mode::Save, Mode::Remote, Mode::Content}[i % 3]);
        } catch (const DataError&) {
            ++refused;
            // A refused text must leave the record as it was made, not half filled. A text that is
            // accepted only has to be read without a crash.
            ASSERT_EQ(Json::Write(read), before) << damaged;
        }
    }
    // Makes sure that the damage is heavy enough for the check above to run often.
    EXPECT_GT(refused, 3'000);
    Log::SetLowestLevel(LogLevel::Info);
}

}  // namespace
}  // namespace engine
