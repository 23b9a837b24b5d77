/*
 * Defines rewards as small values that can't be changed through their public methods. The class
 * says what is given, and the fields say how much or which one. MoneyRewards and
 * ResourceRewardResolver tell rewards apart by dynamic_cast, so a class without any fields still
 * has a meaning of its own. Every class with a public constructor can be made without arguments.
 */
#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/inventory/InventoryItem.h"
#include "game/lootbox/rewards/IRewardData.h"

// Products and gifts list rewards in content files, others make them when they are due.

namespace game {

// Base of the rewards that have an amount. ResourceRewardResolver reads the count through this
// class without knowing the exact kind. The count isn't checked here, so zero and negative values
// pass through.
class CountedRewardData : public IRewardData {
public:
    int GetCount() const { return _count; }
    std::string ToDebugLog() const override;

protected:
    explicit CountedRewardData(int count) : _count(count) {}

private:
    int _count = 0;
    REFLECT(CountedRewardData, _count)
};

/// Money, whose income the analytics count by place.
class MoneyRewardData : public CountedRewardData {
public:
    static constexpr std::string_view DefaultPlace = "reward";
    // The default is put in only on reading, so the stored field stays empty. The view points into
    // this reward and must not outlive it.
    std::string_view Place() const { return _place.empty() ? DefaultPlace : _place; }
    std::string ToDebugLog() const override;

protected:
    MoneyRewardData(int count, std::string place) : CountedRewardData(count), _place(std::move(place)) {}

private:
    std::string _place;
    REFLECT_DERIVED(MoneyRewardData, CountedRewardData, _place)
};

// Adds no data to its base: the class alone makes it gems. MoneyRewards finds the kind by it, and
// a class derived from this one would count as gems too.
class GemRewardData : public MoneyRewardData {
public:
    explicit GemRewardData(int count = 0, std::string place = {}) : MoneyRewardData(count, std::move(place)) {}
    REFLECT_DERIVED(GemRewardData, MoneyRewardData)
};
class SoftCurrencyRewardData : public MoneyRewardData {
public:
    explicit SoftCurrencyRewardData(int count = 0, std::string place = {}) : MoneyRewardData(count, std::move(place)) {}
    REFLECT_DERIVED(SoftCurrencyRewardData, MoneyRewardData)
};

// Draw tokens and gacha coins derive straight from CountedRewardData, so they have no place, and
// MoneyRewards makes them from the count alone.
class BasicDrawTokenRewardData : public CountedRewardData {
public:
    explicit BasicDrawTokenRewardData(int count = 0) : CountedRewardData(count) {}
    REFLECT_DERIVED(BasicDrawTokenRewardData, CountedRewardData)
};
class AdvancedDrawTokenRewardData : public CountedRewardData {
public:
    explicit AdvancedDrawTokenRewardData(int count = 0) : CountedRewardData(count) {}
    REFLECT_DERIVED(AdvancedDrawTokenRewardData, CountedRewardData)
};
class PremiumDrawTokenRewardData : public CountedRewardData {
public:
    explicit PremiumDrawTokenRewardData(int count = 0) : CountedRewardData(count) {}
    REFLECT_DERIVED(PremiumDrawTokenRewardData, CountedRewardData)
};
class GachaCoinRewardData : public CountedRewardData {
public:
    explicit GachaCoinRewardData(int count = 0) : CountedRewardData(count) {}
    REFLECT_DERIVED(GachaCoinRewardData, CountedRewardData)
};

// Holds the id instead of the resource, so whoever needs the icon has to look it up in a
// repository.
class ResourceRewardData : public CountedRewardData {
public:
    explicit ResourceRewardData(int id = 0, int count = 0) : CountedRewardData(count), _id(id) {}
    // Only the ID is taken, so the resource needn't outlive the call.
    ResourceRewardData(const ResourceData& resource, int count) : ResourceRewardData(resource.ID, count) {}
    /// Of the resource.
    int Id() const { return _id; }
    std::string ToDebugLog() const override;

private:
    int _id = 0;
    REFLECT_DERIVED(ResourceRewardData, CountedRewardData, _id)
};

/// Something to wear: a new item of this definition.
class InventoryItemRewardData : public IRewardData {
public:
    // There is no count: one reward is one item, and ShownAs shows it as 1.
    explicit InventoryItemRewardData(std::string itemId = {}, InventoryRarity rarity = {})
        : _itemId(std::move(itemId)), _rarity(rarity) {}
    const std::string& ItemId() const { return _itemId; }
    InventoryRarity Rarity() const { return _rarity; }
    std::string ToDebugLog() const override;

private:
    std::string _itemId;
    InventoryRarity _rarity;
    REFLECT(InventoryItemRewardData, _itemId, _rarity)
};

/// Cards of one of the crew. The first ones bring her home.
class UnitCardsRewardData : public CountedRewardData {
public:
    // The count is of cards, not of units.
    explicit UnitCardsRewardData(std::string unitId = {}, int count = 0)
        : CountedRewardData(count), _unitId(std::move(unitId)) {}
    const std::string& UnitId() const { return _unitId; }
    std::string ToDebugLog() const override;

private:
    std::string _unitId;
    REFLECT_DERIVED(UnitCardsRewardData, CountedRewardData, _unitId)
};
/// The next place in the squad.
class SquadPlaceRewardData : public IRewardData {
public:
    std::string ToDebugLog() const override { return "SquadPlaceRewardData"; }
    // No fields to reflect. Two of these in a list are two separate rewards, and Summarize doesn't
    // merge them.
    REFLECT(SquadPlaceRewardData)
};

// Double damage for ever

class Toolx2RewardData : public IRewardData {
public:
    std::string ToDebugLog() const override { return "Toolx2RewardData"; }
    REFLECT(Toolx2RewardData)
};
class Weaponx2RewardData : public IRewardData {
public:
    std::string ToDebugLog() const override { return "Weaponx2RewardData"; }
    REFLECT(Weaponx2RewardData)
};

}  // namespace game
