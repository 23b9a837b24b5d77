#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

class CardProgressBar;

/// The small card of a unit: who it is, and what the player has of it.
class VisualUnitCard final : public Component {
public:
    void SetUnitData(const UnitSquadData& unit);
    void RefreshUnitCardData(const UnitCardData& card);

    Event<> OnClicked;

    void OnWake() override;

private:
    void Click();

    // Cards have those that they have room for.
    Optional<Image> _unitIcon;
    Optional<Image> _rarityIcon;
    Optional<Image> _raceIcon;
    Ref<Image> _weaponTypeIcon;
    Ref<SceneObject> _deadIcon;
    Ref<Label> _levelText;
    Ref<BaseButton> _mainButton;  // for the whole card
    std::vector<Ref<SceneObject>> _enableWhenUnlocked;
    std::vector<Ref<SceneObject>> _disableWhenUnlocked;
    std::vector<Ref<SceneObject>> _selectVisual;  // while it comes along
    Ref<SceneObject> _updateVisual;               // while it has the cards for its next level
    Ref<CardProgressBar> _cardProgressBar;
    std::vector<Ref<Graphic>> _rarityColorGraphics;
    PulseAnimPreset _unlockedPulsePreset;
    PulseAnimPreset _lockedPulsePreset;
    PulseAnimator _pulser;
    bool _isUnlocked = false;
    DECLARE_REFLECTION(VisualUnitCard)
};

}  // namespace game
