#pragma once

#include "game/economy/stats/StatID.h"
#include "game/progression/choices/ChoiceCard.h"

namespace game {

struct TurretCardData;

/// A number of a turret, and what an option would change about it.
class TurretStatView final : public Component {
public:
    /// False, and away, for a turret that has nothing of it.
    bool Show(const TurretCardData& card);
    DECLARE_REFLECTION(TurretStatView)

private:
    std::string Text(float value) const;

    StatID _statId = StatID::None;
    bool _isInt = false;
    bool _isPercentMultiplier = false;  // 1.25 is shown as 25%
    Ref<Label> _valueText;
    Ref<Label> _diffText;  // away without a difference
};

/// A turret that can be built, or an upgrade for the one that stands there.
class TurretChoiceCard final : public ChoiceCard {
public:
    DECLARE_REFLECTION(TurretChoiceCard, ChoiceCard)

protected:
    bool Show(const ChoiceCardData& data) override;

private:
    Ref<Image> _icon;
    Ref<Label> _typeNameText;
    Ref<Label> _descriptionText;
    Ref<Label> _levelText;
    std::vector<Ref<TurretStatView>> _stats;  // there is room for three: the first ones that the turret has
};

}  // namespace game
