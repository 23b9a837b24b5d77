#pragma once

namespace game {

class GemsPayButton;
class PedestalVisual;
class RedDot;
class VisualUnitCard;
struct SelectedCardData;

/// One of the places in the squad: for sale, empty, or with a unit on its pedestal and the unit's card below.
class SquadUnitSelector final : public Component {
public:
    void Construct(SquadService& squad, IMessagingService& messages, Ref<UIInformer> informer);
    void Initialize(int selectorId);

    Event<const std::string&> OnEquippedSelectorClick;  // the id of the unit there

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _followed.Clear(); }

private:
    const SelectedCardData& Selector() const;
    void Refresh();
    void RefreshDot();
    void Click();
    void EquipBest();
    void Buy();

    Ref<VisualUnitCard> _visualUnitCard;
    Ref<PedestalVisual> _pedestalVisual;
    Ref<GemsPayButton> _buyButton;
    Ref<RedDot> _buyDot;
    int _defaultGemPrice = 0;  // where the remote configuration has none
    int _selectorId = 0;
    SquadService* _squad = nullptr;
    IMessagingService* _messages = nullptr;
    Ref<UIInformer> _informer;
    Subscriptions _followed;
    DECLARE_REFLECTION(SquadUnitSelector)
};

/// All places, in their order.
class SquadSelectorsController final : public Component {
public:
    void Initialize();

    Event<const std::string&> OnUnitFullscreenAsked;  // the id of the unit whose place was pressed

private:
    std::vector<Ref<SquadUnitSelector>> _selectors;
    DECLARE_REFLECTION(SquadSelectorsController)
};

}  // namespace game
