#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Layers.h"

namespace engine {

/// The layers of the project: content/project/layers.json.
class LayerTable final : public Asset {
public:
    std::vector<LayerEntry> Layers;
    REFLECT(LayerTable, Layers)

    /// Makes them the engine's. Before all other files, which name them. Throws when the table is faulty.
    static void Apply();
};

}  // namespace engine
