#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/rendering/PulseAnimator.h"

namespace game {

class CardProgressBar;
class PerkInfoSetter;
class UpgradeCardButton;
class UpgradeStatDeltaRow;

/// All about one unit, over the squad panel: who it is, its perks, what the next level brings, and the buttons that
/// improve it and take it along.
class SquadUnitFullscreenCardView final : public Component {
public:
    void Construct(SquadService& squad, Optional<SoundHandler> sounds);
    void Initialize();

    /// Also while another unit is shown.
    void ShowInfo(const std::string& unitId);
    void Close();
    bool IsOpened() const { return _isOpened; }
    const std::string& CurrentUnitId() const { return _currentUnitId; }
    /// Of the next level of the unit that is shown.
    const ResourceCapacity& CurrentUpgradeCost() const { return _currentUpgradeCost; }

    Event<> OnEquipUnitCardPressed;  // the unit comes along now
    Event<> OnUpgradeUnitCardPressed;
    Event<const std::string&> OnUnitToReplaceAsked;  // all places are taken
    Event<> OnContentChanged;                        // it shows another unit, or closes

private:
    void SetUnitData(bool animateStats);
    void RefreshUnitCardData();
    void ToggleEquipped();
    void Upgrade();

    Ref<SceneObject> _content;
    Ref<Image> _unitIcon;
    Ref<Image> _rarityHeaderImage;
    Ref<Image> _raceIcon;
    Ref<Image> _weaponTypeIcon;
    std::vector<Ref<Graphic>> _rarityColorizeGraphics;
    Ref<SceneObject> _lockedInfo;
    Ref<Label> _nameText;
    Ref<Label> _rarityText;
    Ref<Label> _raceText;
    Ref<Label> _weaponTypeText;
    Ref<Label> _levelText;
    Ptr<LocalizationTextFormatToLocalizationText> _levelLocalization;
    Ref<CardProgressBar> _cardProgressBar;
    Ref<UpgradeStatDeltaRow> _powerRow;
    Ref<UpgradeStatDeltaRow> _weaponDamageRow;
    Ref<UpgradeStatDeltaRow> _hpRow;
    Ref<UpgradeStatDeltaRow> _toolDamageRow;
    std::vector<Ref<PerkInfoSetter>> _perksInfoSetters;
    Ref<BaseButton> _equipButton;
    Ref<SceneObject> _equipLook;    // of its button
    Ref<Image> _equipFace;          // its colour; a stranger can't be taken along
    Ref<SceneObject> _unequipLook;  // while the unit comes along
    Ref<UpgradeCardButton> _upgradeButton;
    Ref<SceneObject> _upgradeArrow;
    Ref<InterfaceParticles> _upgradeFx;
    PulseAnimPreset _upgradePulsePreset;
    Ref<BaseButton> _closeButton;

    SquadService* _squad = nullptr;
    Ref<SoundHandler> _sounds;
    Subscriptions _followed;
    PulseAnimator _pulser;
    std::string _currentUnitId;
    ResourceCapacity _currentUpgradeCost;
    bool _isOpened = false;
    DECLARE_REFLECTION(SquadUnitFullscreenCardView)
};

}  // namespace game
