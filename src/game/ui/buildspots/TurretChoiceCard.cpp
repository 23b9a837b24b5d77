/*
 * Fills a card with one offer of a build spot. TurretChoiceCard takes the offer from the
 * scenario's context by the card's index and passes it to its stat views in order. A view that is
 * asked works out its number before and after the offer, switches itself on or off, and answers
 * whether it used up a place.
 */
#include "game/ui/buildspots/TurretChoiceCard.h"

#include "game/economy/stats/StatsRegistry.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/BuildSpotContext.h"

namespace game {

DEFINE_REFLECTION(TurretStatView, NoBase, _statId, _isInt, _isPercentMultiplier, _valueText, _diffText)
REGISTER_TYPE(TurretStatView);
DEFINE_REFLECTION(TurretChoiceCard, ChoiceCard, _icon, _typeNameText, _descriptionText, _levelText, _stats)
REGISTER_TYPE(TurretChoiceCard);

bool TurretStatView::Show(const TurretCardData& card) {
    const Ref<Stat> stat = card.Stats->GetStat(_statId);
    float now = 0;
    float then = 0;
    if (stat && _isInt) {
        now = static_cast<float>(stat->TotalIntValue());
        then = static_cast<float>(stat->PreviewIntValue(card.Bonuses, _statId));
    } else if (stat) {
        now = stat->TotalFloatValue();
        then = stat->PreviewFloatValue(card.Bonuses, _statId);
    }
    // Without this stat both numbers are still 0, so the view goes away here.
    Owner().SetActive(then > 0);
    if (then <= 0) return false;
    _valueText->SetText(Text(then));
    // What can be read is what is added.
    const bool isChanged = Text(now) != Text(then);
    _diffText->Owner().SetActive(isChanged);
    // Text takes 1 off a multiplier, so 1 is added beforehand: from 1.25 to 1.5 it gets 1.25 and
    // gives +25%. A loss brings its own minus.
    if (isChanged)
        _diffText->SetText((now < then ? "+" : "") + Text(_isPercentMultiplier ? then - now + 1 : then - now));
    return true;
}

std::string TurretStatView::Text(float value) const {
    return _isPercentMultiplier ? Format("{0}%", RoundToInt((value - 1) * 100)) : Format("{0:0.#}", value);
}

bool TurretChoiceCard::Show(const ChoiceCardData& data) {
    const TurretCardData card = dynamic_cast<BuildSpotContext&>(data.Scenario->Context()).CardAt(data.Index);
    if (!card.Turret) return false;
    _icon->SetSprite(card.Turret->Icon);
    card.Turret->Name->SetupText(_typeNameText);
    card.Turret->Description->SetupText(_descriptionText);
    _levelText->SetText(Localization::Text("common.level", "Level {0}", card.Level));
    constexpr int Room = 3;
    int shown = 0;
    for (const Ref<TurretStatView>& stat : _stats) {
        // Views after the third one shown are switched off unasked, or they could keep what an
        // earlier offer left. One that answers false uses up no place.
        if (shown == Room) {
            stat->Owner().SetActive(false);
        } else if (stat->Show(card)) {
            ++shown;
        }
    }
    return true;
}

}  // namespace game
