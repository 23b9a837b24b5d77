/*
 * Shows one unit in full and lets the player upgrade it, take it along or leave it at home.
 * ShowInfo picks the unit, then SetUnitData fills its description and stat rows, and
 * RefreshUnitCardData its level, cards, perks and buttons; both read _currentUnitId. The buttons
 * call the squad service and do not redraw: new values arrive through OnUnitCardDataChanged while
 * the view is open for this unit. Initialize adds the subscriptions and is to be called once,
 * after Construct.
 */
#include "game/ui/squad/SquadUnitFullscreenCardView.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadUnitStats.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/Perk.h"
#include "game/ui/panels/UpgradeStatDeltaRow.h"
#include "game/ui/squad/PerkInfoSetter.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/toolkit/widgets/CardProgressBar.h"

namespace game {

DEFINE_REFLECTION(SquadUnitFullscreenCardView, NoBase, _content, _unitIcon, _rarityHeaderImage, _raceIcon,
                  _weaponTypeIcon, _rarityColorizeGraphics, _lockedInfo, _nameText, _rarityText, _raceText,
                  _weaponTypeText, _levelText, _levelLocalization, _cardProgressBar, _powerRow, _weaponDamageRow,
                  _hpRow, _toolDamageRow, _perksInfoSetters, _equipButton, _equipLook, _equipFace, _unequipLook,
                  _upgradeButton, _upgradeArrow, _upgradeFx, _upgradePulsePreset, _closeButton)
REGISTER_TYPE(SquadUnitFullscreenCardView);

void SquadUnitFullscreenCardView::Construct(SquadService& squad, Optional<SoundHandler> sounds) {
    _squad = &squad;
    _sounds = std::move(sounds);
}

void SquadUnitFullscreenCardView::Initialize() {
    using Self = SquadUnitFullscreenCardView;
    _closeButton->Subscribe(Bind<&Self::Close>(this));
    _equipButton->Subscribe(Bind<&Self::ToggleEquipped>(this));
    _upgradeButton->OnSuccessBuy.Add(Bind<&Self::Upgrade>(this));
    _followed.Add(_squad->OnUnitCardDataChanged, Bind(this, [this](const std::string& unitId) {
                      // The subscription outlives Close, so changes that come while the view is
                      // closed, or that concern another unit, are dropped here.
                      if (!_isOpened || unitId != _currentUnitId) return;
                      RefreshUnitCardData();
                      // A change in an open view animates the stat rows; ShowInfo passes false and
                      // shows them without that.
                      SetUnitData(true);
                  }));
}

void SquadUnitFullscreenCardView::ShowInfo(const std::string& unitId) {
    // An unknown id leaves the view as it was, so the filling methods may rely on the main data;
    // they also need card data for that unit.
    if (!_squad->TryGetUnitMainDataById(unitId)) return;
    _currentUnitId = unitId;
    _isOpened = true;
    SetActiveWithAnimation(_content);
    SetUnitData(false);
    RefreshUnitCardData();
    if (_sounds) _sounds->PlayGeneral(GameConfig::Instance->Sounds->SquadHubSounds.CardOpenSound);
    OnContentChanged();
}

void SquadUnitFullscreenCardView::Close() {
    if (!std::exchange(_isOpened, false)) return;
    SetInactiveWithAnimation(_content);
    OnContentChanged();
}

void SquadUnitFullscreenCardView::SetUnitData(bool animateStats) {
    const UnitSquadData& unit = *_squad->TryGetUnitMainDataById(_currentUnitId);
    const UnitCardData& card = *_squad->TryGetCardDataById(_currentUnitId);
    const SquadUIConfig& look = GameConfig::Instance->UI->SquadUI;
    const GachaSquadInfo& icons = GameConfig::Instance->SquadsConfig->Gacha;
    const WeaponVisualType weapon = unit.GetWeaponVisualType();

    _unitIcon->SetSprite(unit.CardSprite);
    _rarityHeaderImage->SetSprite(look.GetCardSpriteByRarity(unit.Rarity));
    for (const Ref<Graphic>& graphic : _rarityColorizeGraphics) graphic->SetColor(look.GetColorByRarity(unit.Rarity));
    _raceIcon->SetSprite(icons.ResolveRaceIcon(unit.Race));
    _weaponTypeIcon->SetSprite(icons.ResolveWeaponTypeIcon(weapon));
    unit.ShowName()->SetupText(_nameText);
    _rarityText->SetText(Localization::Text(Format("rarity.{0}", unit.Rarity), NameOf(unit.Rarity)));
    _raceText->SetText(Localization::Text(Format("race.{0}", unit.Race), NameOf(unit.Race)));
    _weaponTypeText->SetText(Localization::Text(Format("weapon.{0}", weapon), NameOf(weapon)));
    _lockedInfo->SetActive(!card.IsUnlocked);

    const int level = std::max(1, card.Level);  // a stranger would begin with the first one
    // Level 0 compares levels 1 and 2, level 4 compares 4 and 5.
    const SquadUnitStatSnapshot now = SquadUnitStatSnapshotResolver::Resolve(unit, level);
    const SquadUnitStatSnapshot next = SquadUnitStatSnapshotResolver::Resolve(unit, level + 1);
    const auto show = [&](UpgradeStatDeltaRow& row, int SquadUnitStatSnapshot::* stat) {
        const auto from = static_cast<float>(now.*stat), to = static_cast<float>(next.*stat);
        // With a target of 0 cards there is no next level to show, and with equal values no gain:
        // 120 to 120 gives ShowHighest(120), 120 to 135 shows both.
        if (card.TargetCardAmount == 0 || from == to) return row.ShowHighest(from, animateStats);
        animateStats ? row.ShowAnimated(from, to) : row.Show(from, to);
    };
    show(*_powerRow, &SquadUnitStatSnapshot::Power);
    show(*_weaponDamageRow, &SquadUnitStatSnapshot::WeaponDps);
    show(*_hpRow, &SquadUnitStatSnapshot::Health);
    show(*_toolDamageRow, &SquadUnitStatSnapshot::ToolDamage);
}

void SquadUnitFullscreenCardView::RefreshUnitCardData() {
    const UnitSquadData& unit = *_squad->TryGetUnitMainDataById(_currentUnitId);
    const UnitCardData& card = *_squad->TryGetCardDataById(_currentUnitId);
    // The level goes in unraised, so a unit at level 0 reads 0 although its stat rows start from
    // level 1. The number must be set before SetupText writes the label.
    _levelLocalization->SetMoreToLocalizationTextFormat(std::to_string(card.Level));
    _levelLocalization->SetupText(_levelText);
    _cardProgressBar->SetCardInfo(card.CurrentCardAmount, card.TargetCardAmount);

    _equipButton->SetInteractable(card.IsUnlocked);
    _equipFace->SetEnabled(card.IsUnlocked);
    _equipLook->SetActive(!card.IsEquipped);
    _unequipLook->SetActive(card.IsEquipped);

    // The number of rows is fixed by the setters: with three rows and two perks the third is
    // hidden, and perks beyond the last row are not shown.
    for (size_t i = 0; i < _perksInfoSetters.size(); ++i) {
        const bool isThere = i < unit.PerksByLevel.size();
        _perksInfoSetters[i]->Owner().SetActive(isThere);
        if (!isThere) continue;
        const PerkPerLevel& perk = unit.PerksByLevel[i];
        // The opening level itself counts: a perk of level 5 is closed at 4 and open at 5.
        _perksInfoSetters[i]->InitSkill(perk.OpenLevelLevel, *perk.Perk, card.Level >= perk.OpenLevelLevel);
    }

    _currentUpgradeCost = {.Data = _squad->AutoActionsHelper->GetUpgradeResource(),
                           .Capacity = _squad->AutoActionsHelper->GetUpgradeCost(card)};
    // The same sign as in the stat rows: with a target of 0 the button is hidden, whatever the
    // price.
    _upgradeButton->Owner().SetActive(card.TargetCardAmount > 0);
    _upgradeButton->SetIsCanUpgrade(card.IsCanUpgrade());
    _upgradeButton->SetPrice(_currentUpgradeCost);
    _upgradeArrow->SetActive(card.IsCanUpgrade());
}

void SquadUnitFullscreenCardView::Upgrade() {
    _pulser.Pulse(_upgradePulsePreset);
    _squad->UpgradeUnit(_currentUnitId);
    _upgradeFx->Play();
    OnUpgradeUnitCardPressed();
}

void SquadUnitFullscreenCardView::ToggleEquipped() {
    // A copy, because the calls below may run handlers, and one that leads to ShowInfo would
    // change _currentUnitId under a reference.
    const std::string unitId = _currentUnitId;
    const UnitCardData& card = *_squad->TryGetCardDataById(unitId);
    if (!card.IsUnlocked) return;
    if (card.IsEquipped) {
        _squad->UnequipUnit(unitId);
    } else if (_squad->IsFreeUnitSelectors()) {
        _squad->EquipUnit(unitId);
        // Raised only when a free place is taken at once, not when a replacement has to be asked
        // for.
        OnEquipUnitCardPressed();
    } else {
        OnUnitToReplaceAsked(unitId);
    }
    // Comes after the event, so the panel has already put up the question whom to replace when
    // this view closes.
    Close();
}

}  // namespace game
