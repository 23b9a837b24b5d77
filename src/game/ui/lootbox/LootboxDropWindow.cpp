/*
 * Fills a window with the drop chances of one chest: a section for each rarity entry, and in it a
 * cell for each item of the same class. Show sets the title and starts Fill, a coroutine that
 * builds the cells over several frames and remembers their views in _views. The close button only
 * publishes a message; Close is called from outside and takes the views and the window away.
 */
#include "game/ui/lootbox/LootboxDropWindow.h"

#include "game/inventory/InventoryEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/drops/LootboxChances.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

class LootboxDropChanceSection final : public Component {
public:
    Ref<Label> ChanceText;
    Ref<SceneObject> ItemsContainer;
    REFLECT(LootboxDropChanceSection, ChanceText, ItemsContainer)
};
REGISTER_TYPE(LootboxDropChanceSection);

class LootboxDropItemView final : public Component {
public:
    Ref<SceneObject> ItemPlace;
    Ref<Label> ChanceText;
    REFLECT(LootboxDropItemView, ItemPlace, ChanceText)
};
REGISTER_TYPE(LootboxDropItemView);

DEFINE_REFLECTION(LootboxDropWindow, NoBase, _titleText, _sections, _sectionTemplate, _itemTemplate, _closeButton)
REGISTER_TYPE(LootboxDropWindow);

namespace {

std::string Percent(double chance) { return Format("{0:F2}%", chance * 100); }

}  // namespace

void LootboxDropWindow::OnWake() {
    _closeButton->Subscribe(Bind(this, [this] { _services.Messages->Publish(LootboxDropWindowHideMessage()); }));
}

void LootboxDropWindow::Show(const LootboxDropWindowShowMessage& chest) {
    _titleText->SetText(chest.Title);
    _titleText->SetColor(chest.TitleColor.WithAlpha(1));
    Fill(chest.DropId).Forget();
}

// The id is copied into the coroutine, so nothing here leans on the message given to Show, which
// may be gone before the last cell is made.
Task<> LootboxDropWindow::Fill(std::string dropID) {
    constexpr int ThingsPerFrame = 4;
    constexpr float SecondsBetween = 0.05f;  // they pop in one after the other
    int made = 0;
    const std::vector<LootboxItemDropChance> items = _services.Items->Calculate(dropID);
    std::vector<LootboxDropChance> rarities = _services.Rarities->Calculate(dropID);
    // Orders by rarity first. Within one rarity false sorts before true, so the special class
    // follows the plain one.
    std::ranges::sort(rarities, {}, [](const LootboxDropChance& each) {
        return std::pair(each.Class.RarityType, each.Class.SpecialType == InventorySpecialType::Special);
    });
    for (const LootboxDropChance& rarity : rarities) {
        const auto section = Instantiate(*_sectionTemplate, {.Parent = _sections});
        const std::string type(NameOf(rarity.Class.RarityType));
        const char* mark = rarity.Class.SpecialType == InventorySpecialType::Special ? " S" : "";
        section->ChanceText->SetText(Localization::Text("rarity." + type, type) + mark + "  " +
                                     Percent(rarity.EffectiveChance));
        float delay = 0;
        for (const LootboxItemDropChance& item : items) {
            // Each section walks the whole item list, so an item whose class has no section of its
            // own is not shown.
            if (item.Class != rarity.Class) continue;
            const auto cell = Instantiate(*_itemTemplate, {.Parent = section->ItemsContainer});
            cell->ChanceText->SetText(Percent(item.EffectiveChance));
            const InventoryRarity look{item.Class.RarityType};
            const Ref<InventoryItemView> view = _services.Views->Create(*item.Data, look, cell->ItemPlace);
            // exchange hands over the old delay and stores the next: 0, 0.05, 0.10 and so on. It
            // starts at 0 again in each section.
            view->SetSelectButton(true).Appear(std::exchange(delay, delay + SecondsBetween));
            // The id and look are copied, because the item list dies with this coroutine while the
            // view can be tapped long after.
            view->OnSelected.Add(Bind(this, [this, id = item.Data->ID, look] {
                _services.Messages->Publish(InventoryItemPreviewWindowOpenMessage{id, look});
            }));
            _views.push_back(view);
            // The count runs on across sections: ten items pause after the fourth and the eighth,
            // wherever those fall.
            if (++made % ThingsPerFrame == 0) co_await NextFrame();
        }
    }
}

void LootboxDropWindow::Close() {
    // The views came from the factory and leave through their own Despawn, before the cells that
    // hold them are destroyed with the window.
    for (const Ref<InventoryItemView>& view : _views) view->Despawn();
    Destroy(Owner());
}

}  // namespace game
