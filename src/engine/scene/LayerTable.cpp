/*
 * Loads the project's table of layers and defines them in the engine, turning a faulty table into
 * an error that names its file.
 */
#include "engine/scene/LayerTable.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/TypeRegistry.h"

namespace engine {

REGISTER_TYPE(LayerTable);

void LayerTable::Apply() {
    constexpr std::string_view Key = "project/layers";
    const Ptr<LayerTable> table = Assets::Load<LayerTable>(Key);
    // Without a table nothing is defined here.
    if (!table) return;
    try {
        ::engine::Layers::Define(table->Layers);
    } catch (const std::invalid_argument& fault) {
        throw std::runtime_error(std::string(Key) + ".json: " + fault.what());
    }
}

}  // namespace engine
