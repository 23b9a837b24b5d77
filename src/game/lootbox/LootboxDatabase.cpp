/*
 * Registers the chest assets for reflection and finds a chest's look by its type.
 */
#include "game/lootbox/LootboxDatabase.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(LootboxData, NoBase, Type, Icon, Name, RarityColor)
REGISTER_TYPE(LootboxData);
REGISTER_TYPE(LootboxDatabase);

std::string LootboxData::ShownName() const { return Localization::Text("chest." + std::string(NameOf(Type)), Name); }

Ptr<LootboxData> LootboxDatabase::GetLootboxData(LootboxType type) const {
    // The first match wins if two entries share a type. Each entry is dereferenced, so the list
    // must hold no nulls.
    const auto found = std::ranges::find_if(Data, [type](const auto& data) { return data->Type == type; });
    if (found != Data.end()) return *found;
    Log::Error(Format("LootboxDatabase has no chest of the type {0}.", NameOf(type)));
    return nullptr;
}

}  // namespace game
