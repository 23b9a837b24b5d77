/*
 * Draws values by weight, where rules can shift the weights at runtime. The first use copies the
 * designer's weights and rules; each later change of rules recomputes all weights from the
 * defaults, so removing a rule leaves no trace.
 */
#include "game/lootbox/RandomGenerator.h"

namespace game {

REGISTER_TYPE(InventoryRarityRandomGenerator);
REGISTER_TYPE(LootboxTypeRandomGenerator);
REGISTER_TYPE(BoolRandomGenerator);
REGISTER_TYPE(IntRandomGenerator);
REGISTER_TYPE(StringRandomGenerator);

template <class T>
void RandomGenerator<T>::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    _weights = DefaultWeights;
    _rules.clear();
    for (const Rule& rule : DefaultRules) _rules.emplace(++_lastId, rule);
}

template <class T>
T RandomGenerator<T>::GetGeneratedValue() {
    Initialize();
    if (const auto drawn = Random::Shared().Pick(_weights, &Weighted::Weight)) return drawn->Value;
    // Reached when the draw yields nothing; an empty table gives a default value.
    return _weights.empty() ? T{} : _weights.front().Value;
}

template <class T>
int RandomGenerator<T>::AddRule(Rule rule) {
    Initialize();
    _rules.emplace(++_lastId, std::move(rule));
    ApplyRules();
    return _lastId;
}
template <class T>
void RandomGenerator<T>::RemoveRule(int id) {
    Initialize();
    _rules.erase(id);
    ApplyRules();
}

template <class T>
void RandomGenerator<T>::ApplyRules() {
    _weights = DefaultWeights;
    for (Weighted& entry : _weights) {
        const float designers = entry.Weight;
        for (const auto& [id, rule] : _rules) {
            for (const RulePart& part : rule) {
                if (part.TargetValue == entry.Value) entry.Weight = Change(entry.Weight, part, designers);
            }
            // Clamped after each whole rule, not each part. From 10, the parts -15 and +8 give 3
            // within one rule, but 8 as two rules.
            entry.Weight = std::max(0.f, entry.Weight);
        }
    }
}

template <class T>
float RandomGenerator<T>::Change(float weight, const RulePart& part, float designers) {
    switch (part.Type) {
        case RandomWeightCalculationType::Constant:
            return weight + part.Value;
        case RandomWeightCalculationType::Percent:
            // Percentages don't compound: with a designer's weight of 10, two parts of 50 give 20,
            // not 22.5.
            return weight + part.Value / 100 * designers;
        case RandomWeightCalculationType::Set:
            return part.Value == -1 ? designers : part.Value;
    }
    return weight;
}

// The template's bodies live in this file, so each value type in use needs its instantiation here.
template class RandomGenerator<InventoryRarityType>;
template class RandomGenerator<LootboxType>;
template class RandomGenerator<bool>;
template class RandomGenerator<int>;
template class RandomGenerator<std::string>;

}  // namespace game
