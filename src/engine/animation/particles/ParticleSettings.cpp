/*
 * Reads and writes a ColorSource as JSON. Reading tells the three forms apart by their kind and
 * leaves the details to the operations of Gradient and Color. Writing knows only the list of two
 * gradients, which comes back through the branch for pairs.
 */
#include "engine/animation/particles/ParticleSettings.h"

#include "engine/data/JsonValue.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/ValueType.h"

namespace engine {

ColorSource::ColorSource(const Color& color) : ColorSource(Gradient({{0, color}}, {{0, color.A}})) {}

const CustomOperations CustomValue<ColorSource>::Operations{
    .Name = "ColorSource",
    .Read = [](void* value, const JsonValue& json, JsonReader& reader) -> std::string {
        auto& source = *static_cast<ColorSource*>(value);
        if (json.IsObject()) {
            Gradient gradient;
            std::string problem = CustomValue<Gradient>::Operations.Read(&gradient, json, reader);
            if (problem.empty()) source = gradient;
            return problem;
        }
        // A list of any other length is left to the colour's reader, which accepts it or names the
        // problem.
        const bool isPair = json.IsList() && json.Size() == 2;
        if (!isPair) {
            Color color;
            std::string problem = CustomValue<Color>::Operations.Read(&color, json, reader);
            if (problem.empty()) source = color;
            return problem;
        }
        // Each part goes through this same function, so it may be a colour or a gradient. The
        // target is set only once both were read; after a problem it keeps its old value.
        ColorSource ends[2];
        for (ColorSource* end = ends; const JsonValue& part : json) {
            std::string problem = Operations.Read(end++, part, reader);
            if (!problem.empty()) return problem;
        }
        source = {ends[0], ends[1]};
        return {};
    },
    .Write =
        [](const void* value, JsonWriter& json) {
            const auto& source = *static_cast<const ColorSource*>(value);
            json.BeginList();
            CustomValue<Gradient>::Operations.Write(&source._first, json);
            CustomValue<Gradient>::Operations.Write(&source._second, json);
            json.EndList();
        }};

}  // namespace engine
