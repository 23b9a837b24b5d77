/*
 * Fills a unit's card in two steps: SetUnitData sets the pictures and colours that belong to the
 * unit itself, and RefreshUnitCardData what changes with the player's progress. The second also
 * keeps whether the unit is unlocked, because a later press picks its pulse by that. What a press
 * leads to is up to those who listen to OnClicked.
 */
#include "game/ui/squad/VisualUnitCard.h"

#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationService.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/CardProgressBar.h"

namespace game {

DEFINE_REFLECTION(VisualUnitCard, NoBase, _unitIcon, _rarityIcon, _raceIcon, _weaponTypeIcon, _deadIcon, _levelText,
                  _mainButton, _enableWhenUnlocked, _disableWhenUnlocked, _selectVisual, _updateVisual,
                  _cardProgressBar, _rarityColorGraphics, _unlockedPulsePreset, _lockedPulsePreset)
REGISTER_TYPE(VisualUnitCard);

namespace {
void SetActive(const std::vector<Ref<SceneObject>>& objects, bool isActive) {
    for (const Ref<SceneObject>& object : objects) object->SetActive(isActive);
}
}  // namespace

void VisualUnitCard::OnWake() { _mainButton->Subscribe(Bind<&VisualUnitCard::Click>(this)); }

void VisualUnitCard::Click() {
    // Until the first RefreshUnitCardData the card counts as locked. The press is passed on in
    // either case.
    _pulser.Pulse(_isUnlocked ? _unlockedPulsePreset : _lockedPulsePreset);
    OnClicked();
}

void VisualUnitCard::SetUnitData(const UnitSquadData& unit) {
    const SquadUIConfig& look = GameConfig::Instance->UI->SquadUI;
    const GachaSquadInfo& icons = GameConfig::Instance->SquadsConfig->Gacha;
    if (_unitIcon) _unitIcon->SetSprite(unit.CardSprite);
    if (_rarityIcon) _rarityIcon->SetSprite(look.GetCardSpriteByRarity(unit.Rarity));
    if (_raceIcon) _raceIcon->SetSprite(icons.ResolveRaceIcon(unit.Race));
    if (_weaponTypeIcon) _weaponTypeIcon->SetSprite(icons.ResolveWeaponTypeIcon(unit.GetWeaponVisualType()));
    for (const Ref<Graphic>& graphic : _rarityColorGraphics) graphic->SetColor(look.GetColorByRarity(unit.Rarity));
}

void VisualUnitCard::RefreshUnitCardData(const UnitCardData& card) {
    _isUnlocked = card.IsUnlocked;
    // Both lists are set at each refresh, so the card can go from locked to unlocked and back.
    SetActive(_enableWhenUnlocked, card.IsUnlocked);
    SetActive(_disableWhenUnlocked, !card.IsUnlocked);
    _deadIcon->SetActive(card.IsDead);
    _updateVisual->SetActive(card.IsCanUpgrade());
    SetActive(_selectVisual, card.IsEquipped);
    // For a locked unit the level text and the progress bar keep what they last held; here only
    // the object lists above can hide them.
    if (!card.IsUnlocked) return;
    _levelText->SetText(Localization::Text("common.level", "Level {0}", card.Level));
    _cardProgressBar->SetCardInfo(card.CurrentCardAmount, card.TargetCardAmount);
}

}  // namespace game
