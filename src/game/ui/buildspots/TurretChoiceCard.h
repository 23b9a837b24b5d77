#pragma once

#include "game/progression/choices/ChoiceCard.h"

namespace game {

/// A number of a turret, and what an option would change about it.
struct TurretStatView {
    Ref<Label> ValueText;
    Ref<Label> DiffText;  // away without a difference
    DECLARE_REFLECTION(TurretStatView)

    void Show(const std::string& value, const std::string& diff) const;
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
    Ref<Label> _levelText;
    TurretStatView _damageStat;
    TurretStatView _fireRateStat;
};

}  // namespace game
