#include "game/ui/buildspots/TurretChoiceCard.h"

#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/raids/buildspots/BuildSpotContext.h"
#include "game/raids/turrets/BaseTurretData.h"

namespace game {

DEFINE_REFLECTION(TurretStatView, NoBase, ValueText, DiffText)
DEFINE_REFLECTION(TurretChoiceCard, ChoiceCard, _icon, _typeNameText, _levelText, _damageStat, _fireRateStat)
REGISTER_TYPE(TurretChoiceCard);

namespace {

template <class T>
std::string FormatDiff(const std::optional<T>& delta) {
    return delta ? Format(*delta < 0 ? "{0:0.##}" : "+{0:0.##}", static_cast<double>(*delta)) : "";
}

}  // namespace

void TurretStatView::Show(const std::string& value, const std::string& diff) const {
    ValueText->SetText(value);
    DiffText->Owner().SetActive(!diff.empty());
    DiffText->SetText(diff);
}

bool TurretChoiceCard::Show(const ChoiceCardData& data) {
    const TurretCardData card = dynamic_cast<BuildSpotContext&>(data.Scenario->Context()).CardAt(data.Index);
    if (!card.Turret) return false;
    _icon->SetSprite(card.Turret->Icon);
    card.Turret->Name->SetupText(_typeNameText);
    _levelText->SetText(Format("{0} {1}", Localization::Text("level.short", "lvl"), card.Level));
    _damageStat.Show(std::to_string(card.Damage + card.DamageDelta.value_or(0)), FormatDiff(card.DamageDelta));
    _fireRateStat.Show(Format("{0:0.##}", card.AttackRate + card.AttackRateDelta.value_or(0)),
                       FormatDiff(card.AttackRateDelta));
    return true;
}

}  // namespace game
