#pragma once

namespace game {

struct SelectedCardData;

/// Where a unit of the squad stands on the panel. An empty one offers to choose somebody.
class PedestalVisual final : public Component {
public:
    /// Both are null for nobody.
    void Refresh(const SelectedCardData& selector, const UnitSquadData* unit, const UnitCardData* card);

    Event<> OnClicked;
    Event<> OnAutoEquipClicked;

    void OnWake() override;

private:
    void ShowUnit(const UnitSquadData& unit);

    Ref<SceneObject> _unitOnContainer;  // the unit and all that tells about it
    Ref<Image> _unitIcon;
    Ref<SceneObject> _deadIcon;
    Ref<SceneObject> _levelUpInfo;
    Ref<SceneObject> _lockInfo;
    Ref<SceneObject> _availableButNoUnitInfo;
    Ref<BaseButton> _openButton;
    Ref<BaseButton> _autoEquipButton;
    std::string _shownUnitId;
    DECLARE_REFLECTION(PedestalVisual)
};

}  // namespace game
