#pragma once

namespace game {

class VisualUnitCard;

/// A unit's card that follows what the player has of it.
class SquadUnitCard final : public Component {
public:
    void Construct(SquadService& squad) { _squad = &squad; }

    void Initialize(const std::string& unitId);
    const std::string& UnitId() const { return _unitId; }

    Event<const std::string&> OnClicked;  // the unit's id

    void OnEnable() override;
    void OnDisable() override;

private:
    void Refresh();

    Ref<VisualUnitCard> _visualUnitCard;
    std::string _unitId;
    SquadService* _squad = nullptr;
    Subscriptions _followed;
    DECLARE_REFLECTION(SquadUnitCard)
};

}  // namespace game
