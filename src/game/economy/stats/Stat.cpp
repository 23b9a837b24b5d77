/*
 * Computes a stat in two stages: each of four calculators folds the modifiers of its type into a
 * subtotal, and Combine turns the four into a total held between the limits. The result is stored
 * as float and int, so every change of modifiers has to end in Recalculate. Previews start from
 * the same subtotals but store nothing and raise no event.
 */
#include "game/economy/stats/Stat.h"

namespace game {

namespace {

float Sum(float total, float value) { return total + value; }
float Product(float total, float value) { return total * value; }

/// None for a type that changes nothing.
std::optional<size_t> PlaceOf(StatModifierType type) {
    if (type < StatModifierType::BaseFlatBonus || type > StatModifierType::GlobalMultiplier) return std::nullopt;
    // The place indexes arrays of four, so the types must run without gaps from 1 to 4.
    return static_cast<size_t>(type) - 1;
}

}  // namespace

void StatModifiersCalculator::Add(StatModifier modifier) {
    _modifiers.push_back(std::move(modifier));
    Recalculate();
}
void StatModifiersCalculator::Remove(const Ref<IStatModifySource>& source) {
    std::erase_if(_modifiers, [&](const StatModifier& modifier) { return modifier.Source == source; });
    Recalculate();
}
void StatModifiersCalculator::Clear() {
    _modifiers.clear();
    Recalculate();
}
void StatModifiersCalculator::Recalculate() {
    // Starts over instead of undoing one value: a product that contains 0 can't be divided back,
    // and rounding errors would pile up.
    _total = _baseValue;
    for (const StatModifier& modifier : _modifiers) _total = _modify(_total, modifier.Value);
}

// Sums start at 0 and the product at 1, so without modifiers the total is the base value within
// the limits.
Stat::Stat(StatID id, float baseValue, float minLimit, float maxLimit)
    : _id(id),
      _baseValue(baseValue),
      _minLimit(minLimit),
      _maxLimit(maxLimit),
      _modifiers{{{0, &Sum}, {0, &Sum}, {0, &Sum}, {1, &Product}}} {
    Recalculate();
}

void Stat::AddModifier(StatModifierType type, float value, const Ref<IStatModifySource>& source) {
    const std::optional<size_t> place = PlaceOf(type);
    if (!place) throw std::out_of_range("Unsupported StatModifierType");
    _modifiers[*place].Add({value, source});
    Recalculate();
}
void Stat::RemoveModifiers(const Ref<IStatModifySource>& source) {
    // One source may have modifiers of several types, so all four are asked before the single
    // recalculation and event.
    for (StatModifiersCalculator& modifiers : _modifiers) modifiers.Remove(source);
    Recalculate();
}
void Stat::ClearModifiers() {
    for (StatModifiersCalculator& modifiers : _modifiers) modifiers.Clear();
    Recalculate();
}

float Stat::PreviewFloatValue(std::span<const StatModifierData> previewModifiers, StatID statId) const {
    Totals totals = CurrentTotals();
    for (const StatModifierData& modifier : previewModifiers) {
        const std::optional<size_t> place = PlaceOf(modifier.ModifierType);
        // A zero is left out for the product as well, which it would otherwise bring to 0. Types
        // that AddModifier refuses are passed over here.
        if (!place || modifier.StatId != statId || Approximately(modifier.Value, 0)) continue;
        totals[*place] = _modifiers[*place].Combine(totals[*place], modifier.Value);
    }
    return Combine(totals);
}
int Stat::PreviewIntValue(std::span<const StatModifierData> previewModifiers, StatID statId) const {
    return RoundToInt(PreviewFloatValue(previewModifiers, statId));
}

// The order must match PlaceOf and the names unpacked in Combine.
Stat::Totals Stat::CurrentTotals() const {
    return {_modifiers[0].Total(), _modifiers[1].Total(), _modifiers[2].Total(), _modifiers[3].Total()};
}

float Stat::Combine(const Totals& totals) const {
    const auto [baseFlatBonus, multiplier, flatBonus, globalMultiplier] = totals;
    // With a base value of 100, a base bonus of 10, a multiplier of 0.5, a flat bonus of 5 and a
    // global multiplier of 2 this gives 2 * (5 + 1.5 * 110) = 340, or 300 if that is the upper
    // limit.
    return Clamp(globalMultiplier * (flatBonus + (1 + multiplier) * (_baseValue + baseFlatBonus)), _minLimit,
                 _maxLimit);
}

void Stat::Recalculate() {
    _total = Combine(CurrentTotals());
    _totalInt = RoundToInt(_total);
    // Comes last, so that listeners read the new totals.
    OnValueChanged();
}

}  // namespace game
