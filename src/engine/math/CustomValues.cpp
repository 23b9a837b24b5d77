/*
 * Defines the reader and writer behind CustomValue for each type listed at the end, reached
 * through untyped pointers. A reader returns an empty string on success and otherwise a complaint
 * for the user; it fills local variables first and assigns the target only when everything was
 * right. Types made of equal numbers share RowOf, tick counts share TicksOf, and the others have
 * functions of their own built on ReadNumbers and WriteNumbers. The pointer handed in must point
 * to a live object of exactly the type that the table belongs to.
 */
#include "engine/assets/Palette.h"
#include "engine/data/JsonValue.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/ValueType.h"
#include "engine/math/Bounds.h"
#include "engine/math/Curve.h"
#include "engine/math/Decimal.h"
#include "engine/math/FloatRange.h"
#include "engine/math/Gradient.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector4.h"
#include "engine/time/DateTime.h"

// How the value types of mathematics and time stand in files.

namespace engine {

namespace {

std::string Expected(std::string_view form, const JsonValue& found) {
    return "expected " + std::string(form) + ", found " + found.Excerpt();
}

// The unnamed second parameter only selects the overload, so that ReadNumbers can ask for its
// element type with T().
std::optional<float> To(const JsonValue& json, float) { return json.ToFloat(); }
std::optional<int> To(const JsonValue& json, int) {
    const std::optional<int64_t> number = json.ToInteger();
    // A number beyond int, such as 3000000000, is refused rather than cut to its lower bits.
    return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

/// A list of exactly so many numbers.
template <class T>
bool ReadNumbers(const JsonValue& json, std::span<T> numbers) {
    // Equal sizes are settled before the loop, so the output iterator can't run past the span. A
    // wrong size leaves the numbers untouched, which ReadRotation and ReadCurve use to try a
    // second length; a wrong element may leave them half filled.
    if (!json.IsList() || json.Size() != numbers.size()) return false;
    auto number = numbers.begin();
    for (const JsonValue& element : json) {
        const std::optional<T> read = To(element, T());
        if (!read) return false;
        *number++ = *read;
    }
    return true;
}

template <class T>
void WriteNumbers(JsonWriter& json, std::span<const T> numbers) {
    json.BeginList();
    for (const T number : numbers) {
        if constexpr (std::is_integral_v<T>) {
            json.Integer(number);
        } else {
            json.Float(number);
        }
    }
    json.EndList();
}
// Template deduction can't see a span in a braced list, so this overload takes such calls for
// floats.
void WriteNumbers(JsonWriter& json, std::initializer_list<float> numbers) {
    WriteNumbers(json, std::span<const float>(numbers));
}

/// For types that are nothing but a row of numbers.
template <class Value, class Number>
constexpr CustomOperations RowOf(std::string_view name) {
    // The count comes from the size in memory: 12 bytes of 4-byte floats make 3. Value must
    // therefore be trivially copyable and hold nothing but Numbers, without padding; the order of
    // its members is the order in the file.
    constexpr size_t Count = sizeof(Value) / sizeof(Number);
    return {.Name = name,
            .Read = [](void* value, const JsonValue& json, JsonReader&) -> std::string {
                std::array<Number, Count> numbers;
                if (!ReadNumbers<Number>(json, numbers)) {
                    return Expected("a list of " + std::to_string(Count) + " numbers", json);
                }
                // Reached only with a complete row, so a bad list doesn't leave a half-changed
                // value.
                std::memcpy(value, numbers.data(), sizeof numbers);
                return {};
            },
            .Write =
                [](const void* value, JsonWriter& json) {
                    std::array<Number, Count> numbers;
                    std::memcpy(numbers.data(), value, sizeof numbers);
                    WriteNumbers<Number>(json, numbers);
                }};
}

/// For types that are a count of ticks. Dates may also be written out.
template <class Value>
constexpr CustomOperations TicksOf(std::string_view name) {
    return {
        .Name = name,
        .Read = [](void* value, const JsonValue& json, JsonReader&) -> std::string {
            std::optional<Value> read;
            // One tick is 100 ns, so 10000000 stands for a second.
            if (const std::optional<int64_t> ticks = json.ToInteger()) read = Value(*ticks);
            // Decided at compile time: for a type without Parse the branch is dropped, and text
            // ends in the complaint below.
            if constexpr (requires { Value::Parse(json.ToText()); }) {
                if (json.IsText()) read = Value::Parse(json.ToText());
            }
            if (!read) return Expected("a count of 100 ns", json);
            *static_cast<Value*>(value) = *read;
            return {};
        },
        .Write = [](const void* value, JsonWriter& json) { json.Integer(static_cast<const Value*>(value)->Ticks()); }};
}

// Takes four numbers as the components themselves, the form that is written, or three as angles
// for Euler. The length of the list alone tells them apart.
std::string ReadRotation(void* value, const JsonValue& json, JsonReader& reader) {
    auto& rotation = *static_cast<Quaternion*>(value);
    std::array<float, 4> parts{};
    if (ReadNumbers<float>(json, parts)) {
        rotation = {parts[0], parts[1], parts[2], parts[3]};
    } else if (ReadNumbers<float>(json, std::span(parts).first(3))) {
        rotation = Euler(parts[0], parts[1], parts[2]);
    } else {
        return Expected("a list of three angles", json);
    }
    return {};
}

std::string ReadRange(void* value, const JsonValue& json, JsonReader& reader) {
    auto& range = *static_cast<FloatRange*>(value);
    std::array<float, 2> ends{};
    if (const std::optional<float> both = json.ToFloat()) {
        // The converting constructor of FloatRange sets both ends to the number.
        range = *both;
    } else if (ReadNumbers<float>(json, ends) && ends[0] <= ends[1]) {
        // The ends must be in order: [2, 5] is taken and [5, 2] refused, while [3, 3] is a valid
        // range of one value.
        range = {ends[0], ends[1]};
    } else {
        return Expected("a number, or a lower and an upper one", json);
    }
    return {};
}

std::string ReadColor(void* value, const JsonValue& json, JsonReader& reader) {
    auto& color = *static_cast<Color*>(value);
    std::array<float, 4> channels{};
    // Four numbers become the channels as they are, without clamping, so colours brighter than 1
    // survive.
    if (ReadNumbers<float>(json, channels)) {
        color = {channels[0], channels[1], channels[2], channels[3]};
        return {};
    }
    // The palette comes first: a name in it that also reads as hexadecimal digits means the
    // palette's colour.
    std::optional<Color> named = Palette::Find(json.ToText());
    if (!named) named = Color::FromHex(json.ToText());
    if (!named) return Expected("a colour of the palette or hexadecimal digits", json);
    color = *named;
    return {};
}

void WriteColor(const void* value, JsonWriter& json) {
    const auto& color = *static_cast<const Color*>(value);
    // Numbers instead of hexadecimal digits, which would clamp the channels and round them to 256
    // steps. The name of a palette colour isn't kept.
    WriteNumbers(json, {color.R, color.G, color.B, color.A});
}

std::string ReadDecimal(void* value, const JsonValue& json, JsonReader& reader) {
    std::optional<Decimal> read = Decimal::Parse(json.ToText());
    // Where the value converts to a double, this result replaces the parsed one. From rounds to
    // ten-thousandths, so 0.1, which a double can't hold exactly, still becomes 1000 of them.
    if (const std::optional<double> number = json.ToDouble()) read = Decimal::From(*number);
    if (!read) return Expected("an amount", json);
    *static_cast<Decimal*>(value) = *read;
    return {};
}

std::string ReadBounds(void* value, const JsonValue& json, JsonReader& reader) {
    const JsonValue* center = json.Find("Center");
    const JsonValue* extents = json.Find("Extents");
    Bounds bounds;
    // Both parts go through the Vector3 reader, so their form follows that type. Its complaints
    // are only tested for being empty; the user gets one that describes the whole object.
    const CustomOperations& vector = CustomValue<Vector3>::Operations;
    // Two entries with both names found leave no room for an unknown or misspelt third one.
    if (json.Size() != 2 || !center || !extents || !vector.Read(&bounds.Center, *center, reader).empty() ||
        !vector.Read(&bounds.Extents, *extents, reader).empty()) {
        return Expected("\"Center\" and \"Extents\" with three numbers each", json);
    }
    *static_cast<Bounds*>(value) = bounds;
    return {};
}

void WriteBounds(const void* value, JsonWriter& json) {
    const auto& bounds = *static_cast<const Bounds*>(value);
    json.BeginObject();
    json.Name("Center");
    CustomValue<Vector3>::Operations.Write(&bounds.Center, json);
    json.Name("Extents");
    CustomValue<Vector3>::Operations.Write(&bounds.Extents, json);
    json.EndObject();
}

/// Keys without tangents are flat there.
std::string ReadCurve(void* value, const JsonValue& json, JsonReader& reader) {
    std::vector<CurveKey> keys;
    bool isRight = json.IsList();
    for (const JsonValue& element : json) {
        std::array<float, 4> key{};
        // Four numbers are tried first, then two. [0.5, 2] fails the first attempt by its size
        // alone, so both tangents keep the zeros from above. After a bad key the rest is no longer
        // read, and all keys are dropped below.
        isRight = isRight && (ReadNumbers<float>(element, key) || ReadNumbers<float>(element, std::span(key).first(2)));
        keys.push_back({key[0], key[1], key[2], key[3]});
    }
    if (!isRight) return Expected("a list of keys: [time, value, tangent before, tangent behind]", json);
    *static_cast<Curve*>(value) = Curve(std::move(keys));
    return {};
}

void WriteCurve(const void* value, JsonWriter& json) {
    json.BeginList();
    for (const CurveKey& key : static_cast<const Curve*>(value)->Keys()) {
        // Writes the tangents even when they are zero, so the short form of two numbers doesn't
        // come back out.
        WriteNumbers(json, {key.Time, key.Value, key.InTangent, key.OutTangent});
    }
    json.EndList();
}

// Collects both lists in whatever order they stand; either may be absent. The Gradient is built
// once both are complete.
std::string ReadGradient(void* value, const JsonValue& json, JsonReader& reader) {
    std::vector<Gradient::ColorKey> colors;
    std::vector<Gradient::AlphaKey> alphas;
    for (const JsonValue& part : json) {
        const bool isColors = part.Name() == "Colors";
        if (!isColors && part.Name() != "Alphas") return "a gradient has only \"Colors\" and \"Alphas\"";
        for (const JsonValue& key : part) {
            // The size is tested first, as begin() and the std::next below need two elements to
            // exist.
            const std::optional<float> time = key.Size() == 2 ? key.begin()->ToFloat() : std::nullopt;
            if (!time) return Expected("keys with a time and a value", key);
            const JsonValue& keyValue = *std::next(key.begin());
            if (isColors) {
                // ReadColor fills the key just appended, so a key may use a palette name as well
                // as numbers. The pointer is used up before another emplace_back can move the
                // elements.
                std::string complaint = ReadColor(&colors.emplace_back(*time).Color, keyValue, reader);
                if (!complaint.empty()) return complaint;
            } else {
                if (!keyValue.ToFloat()) return Expected("an opacity", keyValue);
                alphas.emplace_back(*time, *keyValue.ToFloat());
            }
        }
    }
    // An empty object passes here and gives a gradient made from two empty lists.
    if (!json.IsObject()) return Expected("\"Colors\" and \"Alphas\"", json);
    *static_cast<Gradient*>(value) = Gradient(std::move(colors), std::move(alphas));
    return {};
}

void WriteGradient(const void* value, JsonWriter& json) {
    const auto& gradient = *static_cast<const Gradient*>(value);
    json.BeginObject();
    json.Name("Colors");
    json.BeginList();
    for (const Gradient::ColorKey& key : gradient.Colors()) {
        json.BeginList();
        json.Float(key.Time);
        // The colour is a list inside the key's list, [time, [R, G, B, A]], whereas an opacity key
        // is flat: [time, alpha].
        WriteColor(&key.Color, json);
        json.EndList();
    }
    json.EndList();
    json.Name("Alphas");
    json.BeginList();
    for (const Gradient::AlphaKey& key : gradient.Alphas()) WriteNumbers(json, {key.Time, key.Alpha});
    json.EndList();
    json.EndObject();
}

}  // namespace

const CustomOperations CustomValue<Vector2>::Operations = RowOf<Vector2, float>("Vector2");
const CustomOperations CustomValue<Vector2Int>::Operations = RowOf<Vector2Int, int>("Vector2Int");
const CustomOperations CustomValue<Vector3>::Operations = RowOf<Vector3, float>("Vector3");
const CustomOperations CustomValue<Vector4>::Operations = RowOf<Vector4, float>("Vector4");
const CustomOperations CustomValue<Rect>::Operations = RowOf<Rect, float>("Rect");
const CustomOperations CustomValue<TimeSpan>::Operations = TicksOf<TimeSpan>("TimeSpan");
const CustomOperations CustomValue<DateTime>::Operations = TicksOf<DateTime>("DateTime");
// Only Write is borrowed from the row, so the empty name given there is dropped. The borrowed
// function still needs a type of nothing but floats.
const CustomOperations CustomValue<Quaternion>::Operations{
    .Name = "Quaternion", .Read = &ReadRotation, .Write = RowOf<Quaternion, float>("").Write};
// Written as a list of both ends even when they are equal; ReadRange takes that form too.
const CustomOperations CustomValue<FloatRange>::Operations{
    .Name = "FloatRange", .Read = &ReadRange, .Write = RowOf<FloatRange, float>("").Write};
const CustomOperations CustomValue<Color>::Operations{.Name = "Color", .Read = &ReadColor, .Write = &WriteColor};
const CustomOperations CustomValue<Decimal>::Operations{
    .Name = "Decimal", .Read = &ReadDecimal, .Write = [](const void* value, JsonWriter& json) {
        // Passes the decimal digits on as text; a detour through a binary floating-point number
        // would lose exactness for amounts like 0.1.
        json.Raw(static_cast<const Decimal*>(value)->ToText());
    }};
const CustomOperations CustomValue<Bounds>::Operations{.Name = "Bounds", .Read = &ReadBounds, .Write = &WriteBounds};
const CustomOperations CustomValue<Curve>::Operations{.Name = "Curve", .Read = &ReadCurve, .Write = &WriteCurve};
const CustomOperations CustomValue<Gradient>::Operations{
    .Name = "Gradient", .Read = &ReadGradient, .Write = &WriteGradient};

}  // namespace engine
