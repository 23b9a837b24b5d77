/*
 * Fills in what a loot raid adds to the shared raid panel: the ship's level against the level
 * asked for, a preview of the trunk and the auto-loot part. The base class drives it. Its Refresh
 * calls ApplyPanelSpecificData, so all three are drawn anew whenever power or ship stats change,
 * and its button asks BlockedBy whether the ship may fly.
 */
#include "game/home/stations/ITransportService.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"
#include "game/raids/map/panels/LootRaidAutoLootView.h"
#include "game/raids/map/panels/RaidMapRaidInfoPanelView.h"

namespace game {

/// A place of the trunk as it would be after this raid. What lies in a locked one stays behind.
class RaidMapTrunkSlotView final : public Component {
public:
    void Show(const ResourceStack* content, bool isOpen) {
        // A locked place shows up just when loot would land in it, so that the loss can be seen;
        // an empty locked one is hidden, while an open one shows even when empty.
        Owner().SetActive(content || isOpen);
        _lockedRoot->SetActive(!isOpen);
        _lootView->Owner().SetActive(content);
        if (content) _lootView->Refresh(content->Resource, content->Amount);
    }

private:
    Ref<SceneObject> _lockedRoot;
    Ref<LootSmartView> _lootView;
    DECLARE_REFLECTION(RaidMapTrunkSlotView)
};

DEFINE_REFLECTION(RaidMapTrunkSlotView, NoBase, _lockedRoot, _lootView)
REGISTER_TYPE(RaidMapTrunkSlotView);

/// The ship that it takes, how its loot fits into the trunk, and the ship that flies there alone.
class LootRaidMapRaidInfoPanelView final : public RaidMapRaidInfoPanelView {
private:
    void ApplyPanelSpecificData() override {
        _transportLevelText->SetText(Compare(services.Transport->TransportLevel(), raid->TransportLevelRequired));
        ShowTrunk();
        _autoLoot->Show(Cast<LootRaidInfo>(raid));
    }

    void ShowTrunk() {
        // Stacks fill the places in order, open ones first. With 5 stacks, 3 open places and 6
        // views, views 0 to 2 show loot, 3 and 4 show loot under a lock, and 5 is hidden. Stacks
        // beyond the last view aren't shown.
        const auto stacks =
            ResourceStackSplitter::Split(raid->Resources, services.Transport->CurrentStats().TrunkStackCapacity);
        const auto openSlots = static_cast<size_t>(services.Transport->GetTrunkCapacity());
        for (size_t slot = 0; slot < _trunkSlotViews.size(); ++slot) {
            // The pointer leads into the local list of stacks, so Show must use it at once and not
            // keep it.
            _trunkSlotViews[slot]->Show(slot < stacks.size() ? &stacks[slot] : nullptr, slot < openSlots);
        }
    }

    // An empty result means that nothing about the ship stands in the way; the base class then
    // looks at power and price alone.
    std::optional<UIInformerMessageType> BlockedBy() const override {
        switch (services.Transport->RaidBlockedBy(raid->TransportLevelRequired, raid->EnterCost.Capacity)) {
            case TransportEntryBlockReason::None:
                return {};
            case TransportEntryBlockReason::LevelTooLow:
                return UIInformerMessageType::NeedShipLevel;
            case TransportEntryBlockReason::InsufficientFuel:
                return UIInformerMessageType::NoEnergy;
        }
        return {};
    }

    Ref<Label> _transportLevelText;
    std::vector<Ref<RaidMapTrunkSlotView>> _trunkSlotViews;
    Ref<LootRaidAutoLootView> _autoLoot;
    DECLARE_REFLECTION(LootRaidMapRaidInfoPanelView, RaidMapRaidInfoPanelView)
};

DEFINE_REFLECTION(LootRaidMapRaidInfoPanelView, RaidMapRaidInfoPanelView, _transportLevelText, _trunkSlotViews,
                  _autoLoot)
REGISTER_TYPE(LootRaidMapRaidInfoPanelView);

}  // namespace game
