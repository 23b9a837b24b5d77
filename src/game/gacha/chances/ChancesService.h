#pragma once

#include "game/gacha/chances/GachaTables.h"

namespace game {

class IGachaUnitUnlockProvider;

using RarityWeights = std::vector<DefaultWeightByRarity>;

/// Changes how likely each rarity is, for this player and now. Bound once for the whole run.
class IRarityWeightModifier {
public:
    virtual ~IRarityWeightModifier() = default;
    /// No weight is 0.
    virtual void Modify(RarityWeights& weights) const = 0;
};

/// Draws who answers to a call. It neither gives nor counts anything.
class ChancesService final : public Object {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        SquadService& Squad;
        IGachaUnitUnlockProvider& Unlocks;
    };
    ChancesService(const Services& services, All<IRarityWeightModifier> modifiers)
        : _services(services), _modifiers(std::move(modifiers)) {}

    /// Somebody in any case: whoever comes first in the crew, with a line in the log, when the tables name nobody.
    std::string GetRewardIdFromBox(std::string_view boxId);
    /// Shares that sum up to 1, without those that never come. Nothing for an unknown box.
    RarityWeights GetShares(std::string_view boxId);
    /// The same for this player and now.
    RarityWeights GetModifiedShares(std::string_view boxId);
    /// Who can answer at all: of these rarities, and not held back by a quest.
    std::vector<DefaultWeightByRewardId> GetUnitShares(std::string_view boxId, SquadUnitRarity rarity);
    const std::vector<BoxConfig>& Boxes();

private:
    const BoxConfig* Find(std::string_view boxId);

    Services _services;
    All<IRarityWeightModifier> _modifiers;
    std::optional<std::vector<BoxConfig>> _boxes;  // read at the first call
};

}  // namespace game
