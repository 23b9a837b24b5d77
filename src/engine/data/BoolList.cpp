/*
 * Gives lists of bools their own reading and writing, since vector<bool> packs its elements into
 * bits and has no bool in memory to point at.
 */
#include "engine/data/JsonValue.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/ValueType.h"

namespace engine {

const CustomOperations CustomValue<std::vector<bool>>::Operations{
    .Name = "list of bools",
    .Read = [](void* value, const JsonValue& json, JsonReader&) -> std::string {
        std::vector<bool> read;
        // An element that is no bool goes in as false for now; the check below then rejects the
        // whole list.
        for (const JsonValue& element : json) read.push_back(element.ToBool().value_or(false));
        const bool isWhole =
            json.IsList() && std::ranges::all_of(json, [](const JsonValue& e) { return e.ToBool().has_value(); });
        // Returning before the assignment leaves the earlier value as it was.
        if (!isWhole) return "expected a list of true and false, found " + json.Excerpt();
        *static_cast<std::vector<bool>*>(value) = std::move(read);
        return {};
    },
    .Write =
        [](const void* value, JsonWriter& json) {
            json.BeginList();
            for (const bool element : *static_cast<const std::vector<bool>*>(value)) json.Bool(element);
            json.EndList();
        }};

}  // namespace engine
