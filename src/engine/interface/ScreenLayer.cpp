/*
 * Reads a canvas's order from content, as a number or as a layer name looked up in the project's
 * file, and writes it back as a number, so a name doesn't survive saving.
 */
#include "engine/interface/ScreenLayer.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/JsonValue.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/ValueType.h"

namespace engine {

namespace {

/// The project's layers from back to front.
std::optional<int> Find(std::string_view name) {
    // Kept between calls; the file is read again only when its path changes.
    static std::filesystem::path readFrom;
    static std::map<std::string, int, std::less<>> orders;
    const std::filesystem::path file = AssetStore::Current().FileOf("project/screen");
    if (file != readFrom) {
        readFrom = file;
        orders.clear();
        const JsonDocument document(Files::Read(file).value_or("{}"));
        for (const JsonValue& entry : document.Root()) {
            // Of two entries with one name the first counts, and one without an integer gets 0.
            orders.emplace(entry.Name(), static_cast<int>(entry.ToInteger().value_or(0)));
        }
    }
    const auto found = orders.find(name);
    return found == orders.end() ? std::nullopt : std::optional(found->second);
}

std::string Read(void* value, const JsonValue& json, JsonReader&) {
    std::optional<int> order = Find(json.ToText());
    // A number wins over the lookup, so it needs no entry.
    if (const auto number = json.ToInteger()) order = static_cast<int>(*number);
    if (!order) return "expected a layer of project/screen.json, found " + json.Excerpt();
    static_cast<ScreenLayer*>(value)->Order = *order;
    return {};
}

void Write(const void* value, JsonWriter& json) { json.Integer(static_cast<const ScreenLayer*>(value)->Order); }

}  // namespace

const CustomOperations CustomValue<ScreenLayer>::Operations{.Name = "ScreenLayer", .Read = &Read, .Write = &Write};

}  // namespace engine
