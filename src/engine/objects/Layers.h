#pragma once

#include "engine/data/Reflect.h"
#include "engine/scene/LayerMask.h"

namespace engine {

/// A layer as content/project/layers.json lists it; its place in the list is its number. A pair meets when one of the
/// two names the other.
struct LayerEntry {
    std::string Name;
    std::vector<std::string> Meets;
    REFLECT(LayerEntry, Name, Meets)
};

/// The 32 layers of the project: their names, and which of them meet. What doesn't meet neither touches nor triggers;
/// queries choose layers by their own masks.
class Layers {
public:
    static constexpr int Count = 32;

    /// -1 for an unknown name.
    static int ByName(std::string_view name);
    /// Empty for a number without a name.
    static std::string NameOf(int layer);
    /// The names, joined by ", ".
    static std::string ToText(LayerMask layers);

    static bool Meet(int a, int b);
    static void SetMeet(int a, int b, bool meet);
    /// All that the layer meets.
    static LayerMask MeetingWith(int layer);

    /// Replaces the whole table. Throws on a name that is unknown or stands there twice, and then changes nothing.
    static void Define(const std::vector<LayerEntry>& layers);
    /// As before the first definition: one named layer, and all meet.
    static void Reset();
};

}  // namespace engine
