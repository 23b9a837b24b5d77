/*
 * Tells the current AssetStore of a configuration that ISOLoader::Load didn't find, naming type
 * and key.
 */
#include "game/assets/SOLoader.h"

#include "engine/assets/AssetStore.h"

namespace game {

void ISOLoader::LogMissing(std::string_view type, std::string_view key) {
    AssetStore::Current().TellFault(
        Format("[SOLoader] Asset of type {0} not found at key: '{1}'. This is a composition error.", type, key));
}

}  // namespace game
