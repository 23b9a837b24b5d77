/*
 * Draws the parts of the window that shows one item, each through its own Redraw. Texts, constant
 * stats and bonuses are filled only when the window appears; main stats, buttons, level and prices
 * follow each redraw. The parts with buttons remember the item of the last Redraw and act on it
 * when pressed. The upgrade part needs its services before OnWake, which already takes a reference
 * from them; the others need theirs by the first Redraw or press.
 */
#include "game/ui/inventory/InventoryItemLayout.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/panels/UpgradeStatDeltaRow.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(InventoryItemInfoLayout, NoBase, _nameText, _infoText, _rarityText, _rarityColored, _typingTime)
DEFINE_REFLECTION(InventoryItemStatsLayout, NoBase, _mainStats, _mainStatTemplate, _constantStats, _rarityStats,
                  _bonusTemplate)
DEFINE_REFLECTION(InventoryItemEquipButtonsLayout, NoBase, _equipButton, _unequipButton)
DEFINE_REFLECTION(InventoryItemUpgradeLayout, NoBase, _levelText, _upgrades, _upgradeButton, _maxUpgradeButton, _price,
                  _maxPrice, _priceTemplate, _activeColor, _inactiveColor)
DEFINE_REFLECTION(InventoryItemBonusView, NoBase, _icon, _nameText, _valueText, _rarityMark, _lock, _content)
REGISTER_TYPE(InventoryItemInfoLayout);
REGISTER_TYPE(InventoryItemStatsLayout);
REGISTER_TYPE(InventoryItemEquipButtonsLayout);
REGISTER_TYPE(InventoryItemUpgradeLayout);
REGISTER_TYPE(InventoryItemBonusView);

// What it is

void InventoryItemInfoLayout::Redraw(const Ref<IInventoryItem>& item, bool isAppearing) {
    // An upgrade in the open window changes neither name nor rarity, so the typing isn't started
    // over.
    if (!isAppearing) return;
    const InventoryRarity rarity = item->Rarity();
    const InventoryRarityData* look = _catalogue->GetRarityData(rarity.Type);
    const auto type = [&](const Ref<Label>& label, const std::string& text) {
        // Cleared at once, so that the text of the former item doesn't stay until the typing
        // begins.
        label->SetText("");
        Tween::TypeText(label, text, _typingTime).SetUnscaled();
    };
    type(_nameText, item->Data().ShownName());
    type(_infoText, item->Data().ShownInfo());
    if (!look) return;
    type(_rarityText, look->ShownName(rarity.Level));
    for (const Ref<Graphic>& graphic : _rarityColored) graphic->SetColor(look->Color);
}

// What it gives

namespace {

/// Row by row; those that are left over are hidden.
template <class Row, class Values, class Show>
void FillRows(std::vector<Ref<Row>>& rows, const Row& source, Container& container, const Ref<SceneObject>& parent,
              const Values& values, const Show& show) {
    // Counts the rows in use. With three rows and two values the third row is hidden; with five
    // values two more are instantiated. Rows are kept for the next item and not destroyed.
    size_t count = 0;
    for (const auto& value : values) {
        if (count == rows.size()) rows.push_back(container.Instantiate(source, {.Parent = parent}));
        rows[count]->Owner().SetActive(true);
        show(*rows[count++], value);
    }
    for (; count < rows.size(); ++count) rows[count]->Owner().SetActive(false);
}

}  // namespace

void InventoryItemStatsLayout::Redraw(const Ref<IInventoryItem>& item, bool isAppearing) {
    DrawMainStats(*item, isAppearing);
    // The rest doesn't depend on the upgrade level, so an upgrade redraws the main stats alone,
    // and without bringing the rows in again.
    if (!isAppearing) return;
    DrawConstantStats(*item);
    DrawBonuses(*item);
    BringIn();
}

void InventoryItemStatsLayout::BringIn() {
    // Rows are reused, so a tween left from the last opening would scale the same row as the new
    // one.
    for (const Tween& former : std::exchange(_arrivals, {})) former.Kill();
    float delay = 0;
    const auto bring = [&](SceneObject& row) {
        // Spare rows are hidden by FillRows and take no turn, which leaves no gap in the sequence.
        if (!row.IsActiveSelf()) return;
        constexpr float Seconds = 0.15f, DelayPerRow = 0.05f;
        // Flat from the start, or the row would stand there in full height during its delay.
        row.Transform().SetLocalScale({1, 0, 1});
        // The delay runs on through all three groups. Two main rows and one constant row start at
        // 0.05, 0.1 and 0.15 seconds, and the last is done at 0.3.
        delay += DelayPerRow;
        _arrivals.push_back(Tween::Scale(row.Transform(), 1, Seconds).SetDelay(delay).SetUnscaled());
    };
    for (const auto& row : _mainRows) {
        bring(row->Owner());
        // The delay was just raised for this row, so its numbers start together with its growth.
        row->CountUp(delay);
    }
    for (const auto& row : _constantRows) bring(row->Owner());
    for (const auto& row : _bonusRows) bring(row->Owner());
}

void InventoryItemStatsLayout::DrawMainStats(const IInventoryItem& item, bool isAppearing) {
    const InventoryItemType type = item.Data().Type;
    const int level = _services->Upgrades.GetUpgradeLevel(type);
    // It must be this very item that is worn; another one of the same type doesn't count.
    const bool isWorn = _services->Inventory.GetEquippedItem(type) == Ref<const IInventoryItem>(item);
    const bool canUpgrade = isWorn && _services->Upgrades.IsUpgradeAvailable(type);
    const auto show = [&](UpgradeStatDeltaRow& row, const InventoryItemStat& stat) {
        const float now = _services->Catalogue.GetStatValue(stat, level, item.Rarity());
        // Taken at the level after the present one, and shown only if canUpgrade holds.
        const float next = _services->Catalogue.GetStatValue(stat, level + 1, item.Rarity());
        if (const InventoryStatData* look = _services->Catalogue.GetStatData(stat.ID)) {
            // The formatter keeps a plain pointer to the catalogue's entry, which has to stay
            // valid for as long as the row may call it.
            row.Describe(look->Icon, look->ShownName(), Bind([look](float value) { return look->ValueText(value); }));
        }
        // An item that isn't worn, or whose place can't be upgraded now, shows its present value
        // without a next one. Numbers move only in a redraw of the open window; on opening,
        // BringIn counts them up.
        if (!canUpgrade) return row.ShowHighest(now, !isAppearing);
        isAppearing ? row.Show(now, next) : row.ShowAnimated(now, next);
    };
    FillRows(_mainRows, *_mainStatTemplate, _services->Scene, _mainStats, item.Data().BaseStats, show);
}

void InventoryItemStatsLayout::DrawConstantStats(const IInventoryItem& item) {
    const auto show = [&](InventoryItemBonusView& row, const StatModifierData& modifier) {
        const InventoryStatData* look = _services->Catalogue.GetStatData(modifier.StatId);
        if (look) row.Show(look->Icon, look->ShownName(), look->ValueText(modifier.Value));
    };
    FillRows(_constantRows, *_bonusTemplate, _services->Scene, _constantStats, item.Data().ConstantStats, show);
}

void InventoryItemStatsLayout::DrawBonuses(const IInventoryItem& item) {
    const auto show = [&](InventoryItemBonusView& row, const InventoryItemRarityStat& bonus) {
        const InventoryStatData* look = _services->Catalogue.GetStatData(bonus.Modifier.StatId);
        const InventoryRarityData* rarity = _services->Catalogue.GetRarityData(bonus.Rarity);
        if (!look || !rarity) return;
        row.Show(look->Icon, look->ShownName(), look->BonusText(bonus.Modifier));
        // Has to follow Show, which hides both mark and lock. A bonus is locked if its rarity is
        // higher than the item's own.
        row.SetRarity(rarity->Color, _services->Catalogue.IsHigherRarity({bonus.Rarity}, item.Rarity()));
    };
    // An item without bonuses passes an empty list, so that FillRows still hides the rows of the
    // former item.
    static const std::vector<InventoryItemRarityStat> none;
    const Ptr<InventoryItemBonuses>& bonuses = item.Data().Bonuses;
    FillRows(_bonusRows, *_bonusTemplate, _services->Scene, _rarityStats, bonuses ? bonuses->Stats : none, show);
}

// Puts the row back to its plain state, since it may have been locked for another item. Constant
// stats stop here; bonuses go on to SetRarity.
void InventoryItemBonusView::Show(const Ptr<Sprite>& icon, std::string_view name, std::string_view value) {
    _icon->SetSprite(icon);
    _nameText->SetText(name);
    _valueText->SetText(value);
    _rarityMark->Owner().SetActive(false);
    _lock->SetActive(false);
    _content->SetAlpha(1);
}

// Mark and lock exclude each other: the mark for a bonus in effect, the lock in the same colour
// over a dimmed row for one that isn't.
void InventoryItemBonusView::SetRarity(const Color& color, bool isLocked) {
    _rarityMark->Owner().SetActive(!isLocked);
    _rarityMark->SetColor(color);
    _lock->SetActive(isLocked);
    _lock->Get<Graphic>()->SetColor(color);
    _content->SetAlpha(isLocked ? 0.6f : 1);
}

// What she can do with it

void InventoryItemEquipButtonsLayout::OnWake() {
    _equipButton->Subscribe(Bind(this, [this] { Press(&IInventoryService::EquipItem); }));
    _unequipButton->Subscribe(Bind(this, [this] { Press(&IInventoryService::UnequipItem); }));
}

void InventoryItemEquipButtonsLayout::Press(void (IInventoryService::*deed)(const Ref<IInventoryItem>&)) {
    // Taken out before anything is called, so a second tap finds nothing until the next Redraw.
    // The local reference keeps the item for both calls below.
    const Ref<IInventoryItem> item = std::exchange(_item, {});
    if (!item) return;
    // The window is told to close before the item is put on or taken off; what the deed sets off
    // is then not covered by it.
    EventHolder<InventoryEvents::Windows::OnItemWindowClose>::CallEvent({item});
    (_inventory->*deed)(item);
}

void InventoryItemEquipButtonsLayout::Redraw(const Ref<IInventoryItem>& item, bool) {
    _item = item;
    // Looked up by its ID, because the window can also show an item she doesn't own. Such an item
    // gets no equip button.
    const bool isHers = static_cast<bool>(_inventory->GetItem(item->UniqueID()));
    const bool isWorn = _inventory->IsItemEquipped(item);
    _equipButton->Owner().SetActive(isHers && !isWorn);
    _unequipButton->Owner().SetActive(isWorn);
}

void InventoryItemUpgradeLayout::OnWake() {
    // The buttons' callbacks keep this reference, so the service has to outlive them.
    IInventoryUpgradesService& upgrades = _services->Upgrades;
    _upgradeButton->Subscribe(Bind(this, [this, &upgrades] {
        Press(_upgradeButton, Bind(this, [&upgrades](const Ref<IInventoryItem>& item) { upgrades.Upgrade(item); }));
    }));
    _maxUpgradeButton->Subscribe(Bind(this, [this, &upgrades] {
        Press(_maxUpgradeButton,
              Bind(this, [&upgrades](const Ref<IInventoryItem>& item) { upgrades.MaxUpgrade(item); }));
    }));
}

void InventoryItemUpgradeLayout::Redraw(const Ref<IInventoryItem>& item, bool) {
    _item = item;
    const InventoryItemType type = item->Data().Type;
    IInventoryUpgradesService& upgrades = _services->Upgrades;
    _levelText->SetText(Format("{0}/{1}", upgrades.GetUpgradeLevel(type), upgrades.MaxUpgradeLevel()));
    // Upgrades are offered only for the worn item and below the highest level. The level text
    // above is set in any case.
    const bool isOpen = _services->Inventory.IsItemEquipped(item) && !upgrades.IsMaxUpgradeLevel(type);
    _upgrades->SetActive(isOpen);
    if (!isOpen) return;
    const Color color = upgrades.IsUpgradeAvailable(type) ? _activeColor : _inactiveColor;
    // One colour serves both buttons: the larger upgrade is judged by whether a single step is
    // available.
    for (const auto& button : {_upgradeButton, _maxUpgradeButton}) button->Owner().Get<Graphic>()->SetColor(color);
    ShowPrice(_price, upgrades.GetUpgradeCost(type));
    ShowPrice(_maxPrice, upgrades.GetMaxUpgradeCost(item));
}

void InventoryItemUpgradeLayout::ShowPrice(const Ref<SceneObject>& place, const PayList& price) {
    // The price is built anew with each redraw; without this the new entries would pile up beside
    // the old.
    DestroyChildren(*place);
    _services->Prices.CreatePrefabs({Ref<IPaymentPrefab>(_priceTemplate)}, price, place);
}

// Nothing happens without an item or at the highest level. If an upgrade is available the deed
// runs at once; otherwise the button shakes and the deed is handed on as a retry for when the
// resources have been obtained.
void InventoryItemUpgradeLayout::Press(const Ref<BaseButton>& button, const Deed& deed) {
    if (!_item || _services->Upgrades.IsMaxUpgradeLevel(_item->Data().Type)) return;
    if (_services->Upgrades.IsUpgradeAvailable(_item->Data().Type)) return deed(_item);
    // Both buttons share this tween, so a shake still running is ended before the next begins.
    _refusal.Kill(true);
    _refusal = Tween::PunchPosition(button->Owner().Transform(), Vector3::Right * 14, 0.35f, 12).SetUnscaled();
    // The item is captured by itself, as _item may be another by the time the retry comes.
    // Availability is asked again, since the offer may not have covered everything.
    TellWhatIsMissing(Bind(this, [this, deed, item = _item] {
        if (item && _services->Upgrades.IsUpgradeAvailable(item->Data().Type)) deed(item);
    }));
}

// Reports the first resource that falls short of the price of one step, also for the button that
// buys more. Take a price of 100 and 20 with 150 and 5 in hand: the first is passed over, and the
// second is reported with its full price of 20, not the missing 15. Needs _item to be set.
void InventoryItemUpgradeLayout::TellWhatIsMissing(Callback retry) {
    for (const Ptr<IPayData>& entry : _services->Upgrades.GetUpgradeCost(_item->Data().Type)) {
        const Ptr<ResourcePayData> cost = Cast<ResourcePayData>(entry);
        // Payments other than resources can't be reported here and are passed over.
        if (!cost || _services->Resources.GetResourceCount(cost->ResourceData()) >= cost->GetAmount()) continue;
        if (_services->Informer) _services->Informer->ShowNoResource(cost->ResourceData());
        // Returning at once keeps it to one message, and `retry` is moved from no more than once.
        return _services->Messages.Publish(
            ResourceShortageMessage{cost->ResourceData(), cost->GetAmount(), std::move(retry)});
    }
}

}  // namespace game
