/*
 * Checks how engine values such as vectors, curves, colours and layer masks go to JSON and back.
 * One struct holds a field of each kind, and the tests write it whole or read small texts into it.
 * Mode::Save tolerates wrong fields and keeps their defaults, while Mode::Content throws
 * DataError. Layers and asset roots are global state, so the tests that set them also clear them
 * at the end.
 */
#include "engine/assets/AssetStore.h"
#include "engine/assets/Palette.h"
#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/OrderedMap.h"
#include "engine/math/Decimal.h"
#include "engine/objects/Layers.h"

namespace engine {
namespace {

using Mode = Json::Mode;

struct Values {
    Vector2 Flat{0.1f, 2};
    Vector2Int Cell{-3, 4};
    // The tiny third part needs an exponent or many digits, and 0.3 has no exact binary form; both
    // must survive the round trip.
    Vector3 Place{1, 0.3f, -1e-8f};
    Vector4 Scale{1, 2, 3, 4};
    Quaternion Turn = Euler(10, 20, 30);
    Rect Area{{1, 2}, {3, 4}};
    Bounds Box{{1, 2, 3}, {4, 5, 6}};
    Color Tint{0.1f, 2.5f, 0.3f, 0.4f};
    Decimal Cost = Decimal::From(4.99);
    TimeSpan Length{-5};
    DateTime Date = DateTime::Max;
    Curve Way = Curve::EaseInOut(0, 1, 2, 3);
    Gradient Sky{{{0, Color::Black}, {1, Color::White}}, {{0.5f, 0.25f}}};
    OrderedMap<std::string, int> Counts{{"z", 1}, {"a", 2}};
    std::optional<Vector3> Maybe;
    LayerMask Solid = LayerMask::All;
    REFLECT(Values, Flat, Cell, Place, Scale, Turn, Area, Box, Tint, Cost, Length, Date, Way, Sky, Counts, Maybe, Solid)
};

TEST(ValuesInFiles, AreWrittenAndReadBackExactly) {
    const std::string text = Json::Write(Values());
    // Starts from other values than the defaults, so a field that the reader skips shows up as a
    // difference. The entry "b" must vanish too: reading replaces the map and doesn't merge into
    // it.
    Values read{.Turn = {}, .Cost = {}, .Length = {}, .Date = {}, .Way = {}, .Sky = {}, .Counts = {{"b", 5}}};
    Json::ReadInto(text, read, Mode::Save);
    EXPECT_EQ(Json::Write(read), text);
    EXPECT_EQ(read.Turn.W, Values().Turn.W);
    EXPECT_EQ(read.Date, DateTime::Max);
    EXPECT_EQ(read.Cost, Values().Cost);
    EXPECT_EQ(read.Way, Values().Way);
    EXPECT_EQ(read.Sky, Values().Sky);
    // "z" stays before "a", so the writer keeps insertion order and doesn't sort the keys.
    EXPECT_THAT(text, testing::HasSubstr(R"("Counts":{"z":1,"a":2})"));
}

TEST(ValuesInFiles, NameTheLayersOfAMask) {
    Layers::Define({{"Default", {}}, {"Player", {}}, {"Enemy", {}}});
    // Layers are numbered in the order of definition, so Default is bit 0 and Enemy bit 2: 1 + 4 =
    // 5.
    EXPECT_EQ(Json::Read<Values>(R"({"Solid":["Enemy","Default"]})", Mode::Content).Solid.Bits, 5u);
    EXPECT_EQ(Json::Read<Values>(R"({"Solid":[]})", Mode::Content).Solid, LayerMask::None);
    EXPECT_THROW(Json::Read<Values>(R"({"Solid":["Ghost"]})", Mode::Content), DataError);
    // Even a single layer must stand in a list.
    EXPECT_THROW(Json::Read<Values>(R"({"Solid":"Enemy"})", Mode::Content), DataError);
    Layers::Reset();
}

TEST(ValuesInFiles, KeepWhatTheyWereWhenTheTextIsWrong) {
    // Three fields are wrong in different ways: two numbers for three, a text for a number, and a
    // number for a map. Each keeps its default, so Place.X stays 1 and Counts keeps two entries.
    const auto read = Json::Read<Values>(R"({"Maybe":[1,2],"Place":["x",2,3],"Counts":5})", Mode::Save);
    EXPECT_FALSE(read.Maybe);
    EXPECT_EQ(read.Place.X, Values().Place.X);
    EXPECT_EQ(read.Counts.size(), 2u);
}

TEST(ValuesInFiles, HaveTheFormsThatDesignersWrite) {
    // The root supplies the palette, without which the names "sand" and "night" mean nothing.
    AssetStore::Current().AddRoot("content");
    const auto read = Json::Read<Values>(R"({
        "Turn": [0, 90, 0], "Tint": "sand", "Cost": "4.50", "Date": "2031-04-05", "Way": [[0, 1], [1, 2, 3, 4]],
        "Sky": { "Colors": [[0, "#FF0000"], [1, "night"]] } })",
                                         Mode::Content);
    // The three numbers are angles in degrees; 90 about the vertical axis turns forward into
    // right.
    EXPECT_EQ(read.Turn * Vector3::Forward, Vector3::Right);
    EXPECT_EQ(read.Tint.HexRgba(), "E8D5B0FF");
    EXPECT_EQ(read.Cost, Decimal::From(4.5));
    EXPECT_EQ(read.Date.ToDateText(), "2031-04-05");
    // A curve key may be two numbers, time and value, and then gets zero tangents. Four numbers
    // give the tangents as well.
    EXPECT_EQ(read.Way, Curve({{0, 1, 0, 0}, {1, 2, 3, 4}}));
    EXPECT_EQ(read.Sky.Evaluate(1), Palette::Find("night"));

    // Each text holds one mistake, such as a half in a whole-number cell or a curve key without a
    // value. The text is printed on failure to tell which one got through.
    for (const char* text : {R"({"Flat":[1]})", R"({"Cell":[1,0.5]})", R"({"Place":["x",1,2]})", R"({"Turn":[1,2]})",
                             R"({"Box":{}})", R"({"Tint":"sandy"})", R"({"Cost":"much"})", R"({"Length":"x"})",
                             R"({"Date":"x"})", R"({"Way":[[1]]})", R"({"Way":5})", R"({"Sky":{"Colors":[[0]]}})",
                             R"({"Sky":{"Alphas":[[0,"x"]]}})", R"({"Counts":{"a":"x"}})"}) {
        EXPECT_THROW(Json::Read<Values>(text, Mode::Content), DataError) << text;
    }
    AssetStore::Current().Clear();
}

}  // namespace
}  // namespace engine
