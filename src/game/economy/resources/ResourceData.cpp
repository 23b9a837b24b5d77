/*
 * Registers the resource types for reflection and implements the catalogue: a linear search by id,
 * on which GetIcon builds, and a sort for whoever edits the list.
 */
#include "game/economy/resources/ResourceData.h"

#include "engine/audio/AudioClip.h"
#include "engine/drawing/Material.h"
#include "engine/math/Parse.h"
#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(ResourceData, NoBase, ID, Name, Icon, ExtraIcon, VFXMaterial, InteractSound, CollectMaterial,
                  RvPileAmount, IsHideableInUI);
REGISTER_TYPE(ResourceData);
REGISTER_TYPE(ResourcesDataConfig);
CALLABLE(ResourcesDataConfig, SortByName);

std::string ResourceData::ShownName() const { return Localization::Text("resource." + std::to_string(ID), Name); }

Ptr<ResourceData> ResourcesDataConfig::TryGetResourceBy(int id) const {
    const auto found =
        std::ranges::find_if(Resources, [&](const auto& resource) { return resource && resource->ID == id; });
    return found == Resources.end() ? nullptr : *found;
}

Ptr<Sprite> ResourcesDataConfig::GetIcon(int resourceId) const {
    const Ptr<ResourceData> resource = TryGetResourceBy(resourceId);
    return resource ? resource->Icon : nullptr;
}

void ResourcesDataConfig::SortByName() {
    // The key is the leading number, then the whole name: 2_b comes before 10_a, which plain text
    // order would turn round.
    const auto place = [](const Ptr<ResourceData>& resource) {
        // Qualified because the field Name hides the asset's own name.
        const std::string_view name = resource->Asset::Name();
        // For a name of digits only the search returns npos, which min cuts to the length.
        const size_t digits = std::min(name.find_first_not_of("0123456789"), name.size());
        return std::pair(ParseInt(name.substr(0, digits)).value_or(INT_MAX), name);
    };
    // Has to precede the sort, as the key reads through each pointer.
    std::erase(Resources, nullptr);
    std::ranges::stable_sort(Resources, {}, place);
}

}  // namespace game
