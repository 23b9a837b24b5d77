/*
 * Puts together the price of a cage in two steps: GenerateResources picks which resources are
 * asked for, precious ones first and then those the player owns most of, and AmountOf sets how
 * much of each. The rarity steers both the number of parts and their size.
 */
#include "game/gacha/cages/ApeResourceGenerator.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

struct PartCount {
    int Least = 1;
    int Most = 2;
    int Precious = 0;
};

// Precious parts count towards the total: the third entry asks for 3 or 4 parts, 1 of them
// precious, which leaves 2 or 3 common ones. A rarity beyond the table gets the defaults.
PartCount CountOf(SquadUnitRarity rarity) {
    constexpr std::array Counts{PartCount{1, 2, 0}, PartCount{2, 3, 0}, PartCount{3, 4, 1}, PartCount{4, 4, 2},
                                PartCount{4, 4, 3}};
    const auto place = static_cast<size_t>(rarity);
    return place < Counts.size() ? Counts[place] : PartCount();
}

}  // namespace

std::vector<ResourceLeftEntry> ApeResourceGenerator::GenerateResources(SquadUnitRarity rarity,
                                                                       const std::vector<ResourceCapacity>& available,
                                                                       std::vector<ResourceCapacity> precious) const {
    // Without common resources there is no price at all, even if precious ones are given.
    if (available.empty()) return {};
    const PartCount count = CountOf(rarity);
    std::erase_if(precious, [](const ResourceCapacity& part) { return part.Capacity < 1; });
    Random::Shared().Shuffle(precious);
    // The minimum keeps resize from adding blank parts when fewer precious ones are left than
    // wanted.
    precious.resize(std::min(precious.size(), static_cast<size_t>(count.Precious)));

    std::vector<ResourceCapacity> parts = precious;
    const auto total = static_cast<size_t>(Random::Shared().Range(count.Least, count.Most + 1));
    std::vector<ResourceCapacity> common = available;
    // Most owned first; equal amounts keep the order of the list passed in.
    std::ranges::stable_sort(common, std::greater(),
                             [this](const ResourceCapacity& part) { return _resources.GetResourceCount(part.Data); });
    for (const ResourceCapacity& part : common) {
        if (parts.size() >= total) break;
        // A resource that stands in both lists is asked for once.
        if (std::ranges::count(precious, part.Data, &ResourceCapacity::Data) == 0) parts.push_back(part);
    }

    std::vector<ResourceLeftEntry> price;
    for (const ResourceCapacity& part : parts) price.push_back({part.Data->ID, AmountOf(part, rarity)});
    return price;
}

// In steps of ten, upwards.
int ApeResourceGenerator::AmountOf(const ResourceCapacity& part, SquadUnitRarity rarity) const {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const int base = RoundToInt(remote.ApeCageResourceMultiplierByRarity[static_cast<int>(rarity)] *
                                static_cast<float>(part.Capacity));
    if (base < 1) return 0;
    const float plenty = static_cast<float>(base) * 1.5f;
    const auto owned = static_cast<float>(_resources.GetResourceCount(part.Data));
    // Half of what is owned beyond 1.5 times the base, as a share, raises the price, scaled by the
    // remote multiplier. With base 100, 300 owned and a multiplier of 1, the factor is 1 + (300 /
    // 150 - 1) * 0.5 = 1.5, so 150 is asked; up to 150 owned it stays at 100. A base of 42 without
    // a surcharge becomes 50.
    const float excess = owned > plenty ? 1 + (owned / plenty - 1) * 0.5f * remote.ApeCageResourceExcessMultiplier : 1;
    return CeilToInt(excess * static_cast<float>(base) / 10) * 10;
}

}  // namespace game
