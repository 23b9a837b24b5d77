/*
 * Turns the tables of boxes into shares and draws a unit from them. Boxes joins the remote and the
 * own tables at the first call and keeps the result, so later changes of the remote table aren't
 * seen. The share methods copy weights out of it, drop zeros and normalise; GetRewardIdFromBox
 * draws a rarity from the modified shares and then a unit within it.
 */
#include "game/gacha/chances/ChancesService.h"

#include "game/assets/SOLoader.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/IGachaUnitUnlockProvider.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

REGISTER_TYPE(GachaConfig);

namespace {

/// Whatever was driven to nothing keeps a small chance.
constexpr float LeastWeight = 0.001f;

// A weight of 0 means never. This has to run before Normalize, which would raise the 0 to
// LeastWeight and let the entry come after all.
void DropZeros(auto& weights) {
    std::erase_if(weights, [](const auto& entry) { return entry.Weight == 0; });
}

// The sum is taken after the small weights were raised, so the shares add up to 1: weights of 3
// and 1 become 0.75 and 0.25. An empty list stays empty, and nothing is divided by 0.
void Normalize(auto& weights) {
    float sum = 0;
    for (auto& entry : weights) sum += entry.Weight = std::max(entry.Weight, LeastWeight);
    for (auto& entry : weights) entry.Weight /= sum;
}

/// Of equal keys the first place and the last weight count.
template <class Entry, class Key>
void Unite(std::vector<Entry>& entries, Key Entry::* key) {
    // Common 5, Rare 2, Common 8 becomes Common 8, Rare 2.
    std::vector<Entry> united;
    for (const Entry& entry : entries) {
        const auto same = std::ranges::find(united, entry.*key, key);
        same == united.end() ? united.push_back(entry) : static_cast<void>(*same = entry);
    }
    entries = std::move(united);
}

void Add(std::vector<BoxConfig>& boxes, BoxConfig box) {
    // Rarities serve as array indices later, in PityModifier for one, so a number outside the enum
    // must not get into the tables.
    if (std::erase_if(box.DefaultWeightByRarity, [](const auto& entry) { return NameOf(entry.RarityType).empty(); })) {
        Log::Error("[ChancesService] The box " + box.BoxId + " names rarities that don't exist");
    }
    Unite(box.DefaultWeightByRarity, &DefaultWeightByRarity::RarityType);
    Unite(box.DefaultWeightByRewardId, &DefaultWeightByRewardId::UnitId);
    // Checked after the unknown rarities are gone, since a box that named nothing else is empty by
    // now.
    if (box.DefaultWeightByRarity.empty()) {
        Log::Error("[ChancesService] The box " + box.BoxId + " has no weights: it only calls common people");
        box.DefaultWeightByRarity = {{SquadUnitRarity::Common, 1}};
    }
    boxes.push_back(std::move(box));
}

}  // namespace

// The publisher's boxes, and ours for those that it doesn't name.
const std::vector<BoxConfig>& ChancesService::Boxes() {
    if (_boxes) return *_boxes;
    _boxes.emplace();
    const CustomLogger logger("[ChancesService] ");
    const ChancesConfig remote =
        PublisherRemoteUtility::GetRemote<ChancesConfig>(PublisherTuning::remoteConfig.Current().ChancesConfig, logger);
    const auto has = [this](const BoxConfig& box) {
        return std::ranges::count(*_boxes, box.BoxId, &BoxConfig::BoxId) > 0;
    };
    if (remote.Enabled) {
        for (const BoxConfig& box : remote.BoxConfigs) {
            // The former box goes before the new one is added, so that ids stay unique and Find
            // has one answer.
            if (std::erase_if(*_boxes, [&](const BoxConfig& former) { return former.BoxId == box.BoxId; })) {
                Log::Error("[ChancesService] The remote tables name the box " + box.BoxId + " twice: the last counts");
            }
            Add(*_boxes, box);
        }
    }
    if (const Ptr<GachaConfig> config = _services.Loader.Load<GachaConfig>(GachaConfig::ConfigKey)) {
        for (const BoxConfig& box : config->Chances) {
            // A remote box replaces ours as a whole; their rows aren't mixed. Because has also
            // sees the boxes added in this loop, the first of two equal ids counts here, unlike in
            // the remote table.
            if (!has(box)) Add(*_boxes, box);
        }
    }
    return *_boxes;
}

const BoxConfig* ChancesService::Find(std::string_view boxId) {
    // Boxes must be called first, as it fills _boxes, whose end is compared below. The list
    // doesn't change afterwards, so the returned pointer stays good as long as the service lives.
    const auto found = std::ranges::find(Boxes(), boxId, &BoxConfig::BoxId);
    return found == _boxes->end() ? nullptr : &*found;
}

RarityWeights ChancesService::GetShares(std::string_view boxId) {
    const BoxConfig* box = Find(boxId);
    if (!box) return {};
    // A copy, because the kept table must stay as it was read.
    RarityWeights weights = box->DefaultWeightByRarity;
    DropZeros(weights);
    Normalize(weights);
    return weights;
}

RarityWeights ChancesService::GetModifiedShares(std::string_view boxId) {
    const BoxConfig* box = Find(boxId);
    if (!box) return {};
    RarityWeights weights = box->DefaultWeightByRarity;
    DropZeros(weights);
    // Modifiers get no zeros and so can't bring back a rarity that the box rules out. Normalising
    // comes after them: weights of 9 and 1 with the second made five times likelier become 9 and
    // 5, that is about 0.64 and 0.36.
    for (const IRarityWeightModifier& modifier : _modifiers) modifier.Modify(weights);
    Normalize(weights);
    return weights;
}

std::vector<DefaultWeightByRewardId> ChancesService::GetUnitShares(std::string_view boxId, SquadUnitRarity rarity) {
    std::vector<DefaultWeightByRewardId> units;
    const BoxConfig* box = Find(boxId);
    if (!box) return units;
    // Starts from the units of the rarity and not from the list of the box, so a listed unit of
    // another rarity has no effect here. With weights of 2 and 0 listed and a third unit unlisted,
    // the shares are 2/3, none and 1/3.
    for (const UnitCardData* card : _services.Squad.GetUnitsCardByRarity(rarity)) {
        if (_services.Unlocks.IsLocked(card->CardUnitId)) continue;
        const auto listed =
            std::ranges::find(box->DefaultWeightByRewardId, card->CardUnitId, &DefaultWeightByRewardId::UnitId);
        units.push_back({card->CardUnitId, listed == box->DefaultWeightByRewardId.end() ? 1 : listed->Weight});
    }
    DropZeros(units);
    Normalize(units);
    return units;
}

std::string ChancesService::GetRewardIdFromBox(std::string_view boxId) {
    // The rarity is settled first, and no other one is tried when nobody of it can come: that ends
    // in the log and the first unit.
    const auto rarity = Random::Shared().Pick(GetModifiedShares(boxId), &DefaultWeightByRarity::Weight);
    const auto unit =
        rarity ? Random::Shared().Pick(GetUnitShares(boxId, rarity->RarityType), &DefaultWeightByRewardId::Weight)
               : std::nullopt;
    if (unit) return unit->UnitId;
    Log::Error(rarity ? Format("[ChancesService] Nobody of the rarity {0} can answer to {1}",
                               NameOf(rarity->RarityType), boxId)
                      : Format("[ChancesService] There is no box {0}", boxId));
    return std::string(SquadService::FirstUnitId);
}

}  // namespace game
