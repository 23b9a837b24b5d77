#pragma once

namespace game {

class IInventoryItemViewFactory;
class InventoryItemView;
class LootboxDropChanceSection;
class LootboxDropItemView;
class LootboxItemChanceCalculator;
class LootboxRarityChanceCalculator;
struct LootboxDropWindowShowMessage;

/// What may come out of a chest, and how often: a section for each rarity.
class LootboxDropWindow final : public Component {
public:
    struct Services : Dependencies {
        Ref<LootboxRarityChanceCalculator> Rarities;
        Ref<LootboxItemChanceCalculator> Items;
        Ref<IInventoryItemViewFactory> Views;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }

    void Show(const LootboxDropWindowShowMessage& chest);
    void Close();

    void OnWake() override;
    DECLARE_REFLECTION(LootboxDropWindow)

private:
    /// A few things in each frame.
    Task<> Fill(std::string dropID);

    Services _services;
    std::vector<Ref<InventoryItemView>> _views;

    Ref<Label> _titleText;
    Ref<SceneObject> _sections;
    Ptr<LootboxDropChanceSection> _sectionTemplate;
    Ptr<LootboxDropItemView> _itemTemplate;
    Ref<BaseButton> _closeButton;
};

}  // namespace game
