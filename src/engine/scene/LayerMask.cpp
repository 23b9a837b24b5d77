/*
 * Translates a LayerMask from and to JSON: reading takes a number of bits or a list of layer
 * names, writing gives the number.
 */
#include "engine/scene/LayerMask.h"

#include "engine/data/JsonValue.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/ValueType.h"
#include "engine/objects/Layers.h"

namespace engine {

namespace {

/// Designers list names; saves hold the bits.
std::string Read(void* value, const JsonValue& json, JsonReader&) {
    LayerMask mask = LayerMask::None;
    // A number beyond 32 bits isn't cut down: being no list either, it ends in the error below.
    if (const std::optional<uint64_t> bits = json.ToUnsigned(); bits && *bits <= LayerMask::All.Bits) {
        mask.Bits = static_cast<uint32_t>(*bits);
    } else if (!json.IsList()) {
        return "expected a list of layers, found " + json.Excerpt();
    }
    for (const JsonValue& name : json) {
        const int layer = Layers::ByName(name.ToText());
        // Returns before the assignment, so a faulty list leaves the target as it was.
        if (layer < 0) return "there is no layer " + name.Excerpt();
        // Layers 0 and 3 give 1 | 8 = 9; a name listed twice changes nothing.
        mask = mask | LayerMask::Of(layer);
    }
    *static_cast<LayerMask*>(value) = mask;
    return {};
}

void Write(const void* value, JsonWriter& json) { json.Unsigned(static_cast<const LayerMask*>(value)->Bits); }

}  // namespace

const CustomOperations CustomValue<LayerMask>::Operations{.Name = "LayerMask", .Read = &Read, .Write = &Write};

}  // namespace engine
