/*
 * Draws numbers out of designers' ranges, and reads and writes these ranges and eases as JSON. A
 * number borrows the format of its range. An ease is a text when it is named and a list when it is
 * a curve, and both directions go by that difference.
 */
#include "game/ui/toolkit/animation/ChangableValues.h"

#include "engine/data/JsonReader.h"
#include "engine/data/JsonWriter.h"

namespace game {

float ChangableFloat::Value() const {
    // A fixed number leaves the shared random generator untouched. With a real range two readings
    // can differ, so code that needs the same number twice has to keep it.
    return Range.Min == Range.Max ? Range.Min : Random::Shared().Range(Range.Min, Range.Max);
}

}  // namespace game

namespace engine {

using game::ChangableCurve;
using game::ChangableFloat;

const CustomOperations CustomValue<ChangableFloat>::Operations{
    .Name = "ChangableFloat",
    .Read =
        [](void* value, const JsonValue& json, JsonReader& reader) {
            return CustomValue<FloatRange>::Operations.Read(&static_cast<ChangableFloat*>(value)->Range, json, reader);
        },
    .Write =
        [](const void* value, JsonWriter& json) {
            CustomValue<FloatRange>::Operations.Write(&static_cast<const ChangableFloat*>(value)->Range, json);
        }};

const CustomOperations CustomValue<ChangableCurve>::Operations{
    .Name = "ChangableCurve",
    .Read = [](void* value, const JsonValue& json, JsonReader& reader) -> std::string {
        // Filled aside and moved over at the end, so a complaint leaves the old value as it was,
        // and a named ease also clears the keys of an earlier curve.
        ChangableCurve read;
        if (json.IsList()) {
            std::string complaint = CustomValue<Curve>::Operations.Read(&read.Custom, json, reader);
            if (!complaint.empty()) return complaint;
        } else if (const std::optional<Ease> named = ValueOf<Ease>(json.ToText())) {
            read.Named = *named;
        } else {
            return "expected the name of an ease or a curve, found " + json.Excerpt();
        }
        *static_cast<ChangableCurve*>(value) = std::move(read);
        return {};
    },
    .Write =
        [](const void* value, JsonWriter& json) {
            const auto& curve = *static_cast<const ChangableCurve*>(value);
            // The same test as in the conversion to an ease function: what is written is what
            // plays, and a name beside a curve with keys is not kept.
            if (curve.Custom.Keys().empty()) {
                json.Text(NameOf(curve.Named));
            } else {
                CustomValue<Curve>::Operations.Write(&curve.Custom, json);
            }
        }};

}  // namespace engine
