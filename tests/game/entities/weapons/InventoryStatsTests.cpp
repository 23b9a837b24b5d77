/*
 * Checks that the stats of worn items reach the hero and leave her again. A small inventory stands
 * behind four interfaces and is bound once, so the test changes the same object that the handler
 * reads. The handler is initialized with one pistol worn; after that the test edits the inventory
 * first and then raises the event that announces the change. Results are read as totals from the
 * hero's stats.
 */
#include "game/entities/weapons/InventoryStatsHandler.h"
#include "game/entities/weapons/Shooter.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/inventory/InventoryEvents.h"
#include "support/TestGame.h"

namespace game {
namespace {

struct Item final : Object, IInventoryItem {
    Item(std::string id, InventoryRarityType rarity) : Id(std::move(id)), OwnRarity{.Type = rarity} {}
    std::string ID() const override { return Id; }
    InventoryRarity Rarity() const override { return OwnRarity; }
    std::string Id;
    InventoryRarity OwnRarity;
};

/// Two pistols in the bag, of which one may be worn.
struct SmallInventory final : Object,
                              IInventoryService,
                              IInventoryUpgradesService,
                              IInventoryCatalogue,
                              ITotalPowerProvider {
    // Both pistols have the same extras and differ in damage: flare has 12 at level 1 and 24 at
    // level 11, heavy 20 and 40. The crit bonuses of 10 and 100 differ so much that a total shows
    // which of them counted.
    SmallInventory() {
        for (const auto& [id, damage] : {std::pair{"flare", 12.f}, std::pair{"heavy", 20.f}}) {
            auto attributes = New<InventoryItemAttributesData>();
            attributes->BaseStats = {{StatID::AttackDamage, {{{InventoryRarityType::Rare}, damage, damage * 2}}}};
            attributes->RarityStats = {
                {{InventoryRarityType::Great}, {StatID::CritDamage, StatModifierType::FlatBonus, 10}},
                {{InventoryRarityType::Epic}, {StatID::CritDamage, StatModifierType::FlatBonus, 100}}};
            attributes->ConstantStats = {{StatID::ShootDelay, StatModifierType::FlatBonus, 0.5f}};
            Definitions.push_back({.ID = id, .Type = InventoryItemType::RangeWeapon, .AttributesData = attributes});
        }
    }
    std::vector<Ref<IInventoryItem>> GetEquippedItems() override { return Worn; }
    // The level is shared by both pistols, whichever is asked about.
    int GetUpgradeLevel(const Ref<IInventoryItem>&) override { return Level; }
    int GetUpgradeLevel(InventoryItemType) override { return Level; }
    int MaxUpgradeLevel() const override { return 11; }
    bool IsUpgradeAvailable(const Ref<IInventoryItem>&) override { return false; }
    const InventoryItemData* GetItemData(std::string_view id) const override {
        const auto found = std::ranges::find(Definitions, id, &InventoryItemData::ID);
        // Points into Definitions, which is filled in the constructor and not changed afterwards,
        // so the pointer stays valid. An unknown id gives null.
        return found == Definitions.end() ? nullptr : &*found;
    }
    bool IsHigherRarity(InventoryRarity rarity, InventoryRarity compared) const override {
        return rarity.Type > compared.Type;
    }
    int GetTotalPowerValue() const override { return 0; }
    void RecalculateTotalPower() override { ++Recalculated; }
    void SilenceRecalculateTotalPower() override {}

    std::vector<InventoryItemData> Definitions;
    std::vector<Ref<IInventoryItem>> Worn;
    int Level = 1;
    int Recalculated = 0;
};

TEST(InventoryStats, FollowWhatTheHeroWears) {
    TestGame game([&](Container& container) {
        container.Bind<ICharacterStatsProvider, Shooter>().To<Shooter>().Single();
        container
            .Bind<IInventoryService, IInventoryUpgradesService, IInventoryCatalogue, ITotalPowerProvider,
                  SmallInventory>()
            .To<SmallInventory>()
            .Single();
        container.Bind<InventoryStatsHandler>().ToSelf().Single();
    });
    // Has to come before the first Get, because Shooter loads her stats from the content.
    game.UseContent();
    auto& inventory = game.Get<SmallInventory>();
    const auto total = [&](StatID id) { return game.Get<Shooter>().GetStat(id)->TotalFloatValue(); };
    const auto flare = New<Item>("flare", InventoryRarityType::Rare);
    const auto heavy = New<Item>("heavy", InventoryRarityType::Rare);

    inventory.Worn = {flare};
    game.Get<InventoryStatsHandler>().Initialize();
    EXPECT_EQ(total(StatID::AttackDamage), 12);
    // Her own 150 and the 10 of Great; the 100 of Epic must stay out for a Rare pistol.
    EXPECT_EQ(total(StatID::CritDamage), 160);  // nothing of higher rarities
    EXPECT_EQ(total(StatID::ShootDelay), 0.5f);

    // The other one lies in the bag, but has the same slot.
    inventory.Level = 11;
    EventHolder<InventoryEvents::Upgrades::OnUpgrade>::CallEvent({heavy});
    // The event names heavy, yet the worn flare has to grow from 12 to 24.
    EXPECT_EQ(total(StatID::AttackDamage), 24);

    inventory.Worn = {heavy};
    EventHolder<InventoryEvents::Items::OnUnequipped>::CallEvent({flare, true});
    EventHolder<InventoryEvents::Items::OnEquipped>::CallEvent({heavy, true});
    EventHolder<InventoryEvents::Items::OnEquipGroup>::CallEvent({{heavy}});  // announced twice
    // Heavy at level 11 gives 20 * 2 = 40. Counting it for both announcements would give 80.
    EXPECT_EQ(total(StatID::AttackDamage), 40);
    // The start, the upgrade and the three events of the swap lie behind this, but only three of
    // them may recalculate.
    EXPECT_EQ(inventory.Recalculated, 3);
    // Worn still lists heavy here, so the stats have to follow the event itself.
    EventHolder<InventoryEvents::Items::OnUnequipped>::CallEvent({heavy});
    EXPECT_EQ(total(StatID::AttackDamage), 0);
    EXPECT_EQ(total(StatID::CritDamage), 150);
}

}  // namespace
}  // namespace game
