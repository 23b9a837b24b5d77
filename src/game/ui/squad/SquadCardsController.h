#pragma once

namespace game {

class SquadUnitCard;

/// One card for each unit there is, the best of the player's own first.
class SquadCardsController final : public Component {
public:
    void Construct(Container& container, SquadService& squad);
    /// Makes the cards.
    void Initialize();

    Ref<SquadUnitCard> GetCardById(std::string_view unitId) const;
    /// Of a unit that the player has and that stays at home. None if there is none.
    Ref<SquadUnitCard> GetFirstActiveUnequippedCard() const;
    Ref<SquadUnitCard> GetFirstActiveEquippedUpgradeableCard() const;

    Event<const std::string&> OnUnitFullscreenAsked;  // the unit's id

    void OnEnable() override;
    void OnDisable() override { _followed.Clear(); }

private:
    void Sort();
    Ref<SquadUnitCard> FirstOf(bool (*isMeant)(const UnitCardData& card)) const;

    Ptr<SquadUnitCard> _template;
    std::vector<Ref<SquadUnitCard>> _cards;  // in the order that is seen
    Container* _container = nullptr;
    SquadService* _squad = nullptr;
    Subscriptions _followed;
    DECLARE_REFLECTION(SquadCardsController)
};

}  // namespace game
