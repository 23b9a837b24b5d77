#pragma once

#include "game/inventory/InventoryTypes.h"
#include "game/lootbox/LootboxType.h"

namespace game {

enum class RandomWeightCalculationType {
    Constant = 0,  // adds the value
    Percent = 5,   // adds so many percent of the designer's weight
    Set = 10       // takes its place; -1 brings the designer's weight back
};
REFLECT_ENUM(RandomWeightCalculationType, Constant, Percent, Set);

/// Values with weights, which rules change for as long as they hold. All who load the asset share them.
template <class T>
class RandomGenerator : public Asset {
public:
    struct Weighted {
        T Value{};
        float Weight = 0;
        REFLECT(Weighted, Value, Weight)
    };
    struct RulePart {
        T TargetValue{};
        float Value = 0;
        RandomWeightCalculationType Type = RandomWeightCalculationType::Constant;
        REFLECT(RulePart, TargetValue, Value, Type)
    };
    /// Its parts count one after the other.
    using Rule = std::vector<RulePart>;

    std::vector<Weighted> DefaultWeights;
    std::vector<Rule> DefaultRules;  // count from the first change of rules on

    /// The first value when nothing weighs anything.
    T GetGeneratedValue();
    /// Returns what takes it back.
    int AddRule(Rule rule);
    void RemoveRule(int id);
    void ResetRuntimeState() { _isInitialized = false; }

    REFLECT(RandomGenerator, DefaultWeights, DefaultRules)

private:
    void Initialize();
    void ApplyRules();
    static float Change(float weight, const RulePart& part, float designers);

    std::vector<Weighted> _weights;
    std::map<int, Rule> _rules;
    int _lastId = 0;
    bool _isInitialized = false;
};

struct InventoryRarityRandomGenerator final : RandomGenerator<InventoryRarityType> {
    REFLECT_DERIVED(InventoryRarityRandomGenerator, RandomGenerator<InventoryRarityType>)
};
struct LootboxTypeRandomGenerator final : RandomGenerator<LootboxType> {
    REFLECT_DERIVED(LootboxTypeRandomGenerator, RandomGenerator<LootboxType>)
};
struct BoolRandomGenerator final : RandomGenerator<bool> {
    REFLECT_DERIVED(BoolRandomGenerator, RandomGenerator<bool>)
};
struct IntRandomGenerator final : RandomGenerator<int> {
    REFLECT_DERIVED(IntRandomGenerator, RandomGenerator<int>)
};
struct StringRandomGenerator final : RandomGenerator<std::string> {
    REFLECT_DERIVED(StringRandomGenerator, RandomGenerator<std::string>)
};

}  // namespace game
