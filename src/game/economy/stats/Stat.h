#pragma once

#include "game/economy/stats/StatID.h"

namespace game {

/// Whoever changes stats and later takes all its changes back: perks, equipment, boosts, upgrades, effects.
class IStatModifySource {
public:
    virtual ~IStatModifySource() = default;
};

/// A modifier as designers write it.
struct StatModifierData {
    StatID StatId = StatID::None;
    StatModifierType ModifierType = StatModifierType::None;
    float Value = 0;
    REFLECT(StatModifierData, StatId, ModifierType, Value)
};

struct StatModifier {
    float Value = 0;
    Ref<IStatModifySource> Source;
};

/// The modifiers of one type, combined into one number.
class StatModifiersCalculator {
public:
    using Rule = float (*)(float total, float value);
    StatModifiersCalculator(float baseValue, Rule modify) : _total(baseValue), _baseValue(baseValue), _modify(modify) {}

    float Total() const { return _total; }
    float Combine(float total, float value) const { return _modify(total, value); }
    void Add(StatModifier modifier);
    void Remove(const Ref<IStatModifySource>& source);
    void Clear();

private:
    void Recalculate();

    float _total;
    float _baseValue;
    Rule _modify;
    std::vector<StatModifier> _modifiers;
};

/// A number of a character, a weapon, a turret or the transport that many parties change:
///
///     GlobalMultiplier * (FlatBonus + (1 + Multiplier) * (BaseValue + BaseFlatBonus)), held between the limits
///
/// Bonuses and Multiplier are sums, GlobalMultiplier is a product. Reading is as cheap as reading a field.
class Stat final : public Object {
public:
    Stat(StatID id, float baseValue, float minLimit, float maxLimit);

    StatID Id() const { return _id; }
    float BaseValue() const { return _baseValue; }
    float MinLimit() const { return _minLimit; }
    float MaxLimit() const { return _maxLimit; }
    float TotalFloatValue() const { return _total; }
    int TotalIntValue() const { return _totalInt; }

    /// Throws std::out_of_range, and changes nothing, for a type that isn't one of the four.
    void AddModifier(StatModifierType type, float value, const Ref<IStatModifySource>& source);
    void RemoveModifiers(const Ref<IStatModifySource>& source);
    void ClearModifiers();

    /// What the total would be with these on top. Those for other stats, and zeros, don't count.
    float PreviewFloatValue(std::span<const StatModifierData> previewModifiers, StatID statId) const;
    int PreviewIntValue(std::span<const StatModifierData> previewModifiers, StatID statId) const;

    /// After every change of modifiers, also when the total stayed as it was.
    Event<> OnValueChanged;

private:
    using Totals = std::array<float, 4>;

    Totals CurrentTotals() const;
    float Combine(const Totals& totals) const;
    void Recalculate();

    StatID _id;
    float _baseValue;
    float _minLimit;
    float _maxLimit;
    std::array<StatModifiersCalculator, 4> _modifiers;  // in the order of the types
    float _total = 0;
    int _totalInt = 0;
};

}  // namespace game
