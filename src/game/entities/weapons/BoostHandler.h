#pragma once

namespace game {

enum class BoostType { Recovery, DamageReceive, Damage, ShootingSpeed };

/// Multiplies a number of whoever has it. A source gives at most one of each type.
struct Boost {
    BoostType Type = BoostType::Recovery;
    float Coef = 1;
    Ref<Object> Source = {};
};

/// What makes a fighter stronger for a while.
class BoostHandler {
public:
    void Add(Boost boost) {
        if (boost.Source.IsSet()) Remove(boost.Type, boost.Source);
        _boosts.push_back(std::move(boost));
    }
    /// Without a source the one that came first.
    void Remove(BoostType type, const Ref<Object>& source) {
        if (!source.IsSet()) return Remove(type);
        std::erase_if(_boosts, [&](const Boost& boost) { return boost.Type == type && boost.Source == source; });
    }
    void Remove(BoostType type) {
        const auto first = std::ranges::find(_boosts, type, &Boost::Type);
        if (first != _boosts.end()) _boosts.erase(first);
    }
    bool Has(BoostType type) const { return std::ranges::find(_boosts, type, &Boost::Type) != _boosts.end(); }
    float Apply(BoostType type, float value) const {
        for (const Boost& boost : _boosts) {
            if (boost.Type == type) value *= boost.Coef;
        }
        return value;
    }

private:
    std::vector<Boost> _boosts;
};

}  // namespace game
