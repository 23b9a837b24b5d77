/*
 * Checks the rules of the inventory through its services, with the real content and no look at her
 * figure. A long random run compares the services with a plain model after its steps, also across
 * restarts; the shorter tests fix single rules on events, merging, prices, damaged saves, reported
 * events and content. What is worn, upgraded and merged meets in the stats, so many checks read
 * power or coins instead of the inventory itself. The last tests need no visit and try the
 * arithmetic and the weighted drawing alone.
 */
#include "game/economy/payment/PayData.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/inventory/InventoryItemStatCalculator.h"
#include "game/inventory/InventoryItemsPool.h"
#include "game/inventory/InventoryRecord.h"
#include "game/lootbox/RandomGenerator.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISaveService.h"
#include "game/tasks/TaskEvents.h"
#include "support/Visit.h"

// The inventory's rules, with the game's own content.

namespace game {
namespace {

using enum InventoryRarityType;

class Inventory : public testing::Test {
protected:
    IInventoryService& Items() { return Player.Get<IInventoryService>(); }
    IInventoryUpgradesService& Upgrades() { return Player.Get<IInventoryUpgradesService>(); }
    IInventoryMergeService& Merges() { return Player.Get<IInventoryMergeService>(); }
    InventoryCatalogue& Catalogue() { return Player.Get<InventoryCatalogue>(); }

    Ref<IInventoryItem> Give(std::string_view id, InventoryRarity rarity = {Common}) {
        const Ptr<IInventoryItem> item = Items().CreateItem(id, rarity);
        Items().AddItem(item);
        return item;
    }

    Visit Player;
};

/// What a simple mind would remember.
struct Model {
    struct Item {
        std::string Id;
        InventoryRarity Rarity;
    };
    // Keyed by unique ID, as plain text and not as Refs, so that the model outlives the things
    // themselves when the game restarts.
    std::map<std::string, Item> Items;
    std::map<InventoryItemType, std::string> Worn;
    // Holds only the slot types that an upgrade was tried on. A type that is absent stands at
    // level 1.
    std::map<InventoryItemType, int> Levels;
    int Coins = 0;
};

TEST_F(Inventory, AgreesWithAPlainModelThroughAllThatHappens) {
    // The seed is fixed, so the inventory meets the same choices in each run and a failing step
    // number can be found again.
    Random random(60);
    Model model;
    // Gives an empty Ref while nothing is owned, which the callers below test before they act.
    const auto any = [&] {
        const auto picked = random.Pick(Items().GetAllItems());
        return picked ? *picked : Ref<IInventoryItem>();
    };
    // Reads the whole state back from the services and sets it against the model. An ASSERT in
    // here leaves only this lambda, so the loop has to ask for HasFatalFailure itself.
    const auto compare = [&] {
        std::map<std::string, Model::Item> items;
        for (const auto& item : Items().GetAllItems()) items[item->UniqueID()] = {item->ID(), item->Rarity()};
        ASSERT_EQ(items.size(), model.Items.size());
        for (const auto& [uid, item] : model.Items) {
            ASSERT_TRUE(items.contains(uid));
            ASSERT_EQ(items[uid].Id, item.Id);
            ASSERT_EQ(items[uid].Rarity, item.Rarity);
        }
        std::map<InventoryItemType, std::string> worn;
        std::map<StatID, float> gains;  // what her stats have beyond their base
        for (const auto& item : Items().GetEquippedItems()) {
            worn[item->Data().Type] = item->UniqueID();
            const int level = model.Levels.contains(item->Data().Type) ? model.Levels[item->Data().Type] : 1;
            for (const auto& stat : item->Data().BaseStats) {
                // Each worn thing adds its base stats at the level of its slot and at its own
                // rarity. The sums must be what the stats show beyond their base, which is 100 for
                // health and nothing for power.
                gains[stat.ID] += Catalogue().GetStatValue(stat, level, item->Rarity());
            }
        }
        ASSERT_EQ(worn, model.Worn);
        for (const auto& [type, level] : model.Levels) ASSERT_EQ(Upgrades().GetUpgradeLevel(type), level);
        ASSERT_EQ(Player.CountOf("Coins"), model.Coins);
        const Ref<Stat> power = Player.Get<ICharacterStatsProvider>().GetStat(StatID::InventoryPower);
        ASSERT_NEAR(power->TotalFloatValue(), gains[StatID::InventoryPower], 0.05f);
        ASSERT_EQ(Player.Get<ITotalPowerProvider>().GetTotalPowerValue(), RoundToInt(power->TotalFloatValue()));
        const Ref<Stat> health = Player.Get<ICharacterStatsProvider>().GetStat(StatID::Health);
        ASSERT_NEAR(health->TotalFloatValue(), 100 + gains[StatID::Health], 0.05f);
    };

    for (int step = 0; step < 400; ++step) {
        SCOPED_TRACE(step);
        // One number chooses the deed. About 40 steps in 100 add a thing, 20 equip, 5 unequip, 10
        // remove, 15 upgrade, 5 merge and the last 5 restart the game in one of two ways.
        const int deed = random.Range(0, 100);
        if (deed < 40) {
            const InventoryRarityType rarity = random.Range(0, 3) ? Common : Great;
            const auto item = Items().AddRandomItem({rarity});
            model.Items[item->UniqueID()] = {item->ID(), item->Rarity()};
        } else if (deed < 60) {
            if (const auto item = any()) {
                Items().EquipItem(item);
                // Overwrites whatever the model had for this type: equipping must push out the old
                // thing without an UnequipItem.
                model.Worn[item->Data().Type] = item->UniqueID();
            }
        } else if (deed < 65) {
            if (const auto item = any()) {
                // Has to be asked before UnequipItem, after which the answer would be no and the
                // model would keep a thing that isn't worn.
                if (Items().IsItemEquipped(item)) model.Worn.erase(item->Data().Type);
                Items().UnequipItem(item);
            }
        } else if (deed < 75) {
            if (const auto item = any()) {
                if (Items().IsItemEquipped(item)) model.Worn.erase(item->Data().Type);
                // The model goes first because it needs the ID of the thing, and after RemoveItem
                // the Ref is empty.
                model.Items.erase(item->UniqueID());
                Items().RemoveItem(item);
                ASSERT_FALSE(item);
            }
        } else if (deed < 90) {
            Player.Give("Coins", 40);
            model.Coins += 40;
            const auto item = any();
            // This also skips compare() for the step; the coins just given are compared at the
            // next step that gets there.
            if (!item) continue;
            // Levels belong to the slot type and not to the thing, so it doesn't matter whether
            // the picked thing is worn. The first try enters the type at level 1.
            int& level = model.Levels.try_emplace(item->Data().Type, 1).first->second;
            const auto& cost = Catalogue().GetSlotData(item->Data().Type)->UpgradeCost.front();
            // The price is that of the old level, and only then does the level rise. With 40 coins
            // a first weapon step costs 30 and leaves 10 at level 2. When the coins don't suffice
            // the model stays as it is, and Upgrade below must do nothing either.
            if (cost.Calculate(level) <= model.Coins) model.Coins -= cost.Calculate(level++);
            Upgrades().Upgrade(item);
        } else if (deed < 95) {
            // The model doesn't foretell which things get merged. It checks that no worth is lost
            // or gained and then takes over the result.
            Merges().AutoMergeItems();
            std::map<std::string, int> before, after;  // in common things: three make an uncommon one
            const auto count = [](auto& counts, const std::string& id, InventoryRarity rarity) {
                // Three commons of one ID weigh 3 before, and the one Great thing made of them
                // weighs 3 after. The sums are kept for each ID, so a merge that changed the ID
                // would show.
                counts[id] += rarity.Type == Common ? 1 : rarity.Type == Great ? 3 : 9;
            };
            for (const auto& [uid, item] : model.Items) count(before, item.Id, item.Rarity);
            model.Items.clear();
            for (const auto& item : Items().GetAllItems()) {
                count(after, item->ID(), item->Rarity());
                model.Items[item->UniqueID()] = {item->ID(), item->Rarity()};
            }
            ASSERT_EQ(before, after);
            // A worn thing may have been used up in a merge. The slot must still be filled, though
            // perhaps by a thing with a new unique ID, which the model learns here.
            for (auto& [type, uid] : model.Worn) {
                ASSERT_TRUE(Items().GetEquippedItem(type)) << "she lost what she wore";
                uid = Items().GetEquippedItem(type)->UniqueID();
            }
        } else if (deed < 97) {
            Player.ComeBack();
        } else {
            Player.Play(0.1);
            Player.BreakDown();
        }
        compare();
        if (HasFatalFailure()) return;
    }
}

TEST_F(Inventory, TellsEachChangeOnceAndInOrder) {
    std::string told;
    const Ptr<Object> listener = New<Object>();
    Subscriptions heard;
    // The type_identity argument carries the event type, so that one lambda can subscribe to
    // events of different types.
    const auto hear = [&]<class T>(std::type_identity<T>, const char* word) {
        heard.Hear<T>(Bind(listener.Get(), [&told, word](const T& e) {
            told += word;
            // Events that have IsSwapped get a "~" after their word when it is set; the others get
            // just the word.
            if constexpr (requires { e.IsSwapped; }) told += e.IsSwapped ? "~" : "";
            told += " ";
        }));
    };
    using E = InventoryEvents::Items;
    hear(std::type_identity<E::OnAdded>(), "added");
    hear(std::type_identity<E::OnRemoved>(), "removed");
    hear(std::type_identity<E::OnNewMarkerRemoved>(), "seen");
    hear(std::type_identity<E::OnEquipRequest>(), "on?");
    hear(std::type_identity<E::OnEquipped>(), "on");
    hear(std::type_identity<E::OnUnequipRequest>(), "off?");
    hear(std::type_identity<E::OnUnequipped>(), "off");
    hear(std::type_identity<E::OnEquipGroup>(), "group");
    // Hands over what was told and empties it, so that each check sees only the events since the
    // last one.
    const auto news = [&] { return std::exchange(told, {}); };

    Items().UnlockFeature(true);
    Items().UnlockFeature(true);
    // Three words for two calls: unlocking a second time must give no second gun and tell nothing.
    EXPECT_EQ(news(), "added on? on ");
    const auto pistol = Items().GetEquippedItem(InventoryItemType::RangeWeapon);
    const auto broom = Give("shotgun_1", {Great});
    EXPECT_EQ(news(), "added ");
    EXPECT_TRUE(Items().IsAutoEquipAvailable());
    Items().AutoEquip();
    // The old gun is told as going off in a swap, and the new one is covered by a single "group"
    // instead of "on?" and "on".
    EXPECT_EQ(news(), "off?~ off~ group ");
    Items().AutoEquip();
    Items().UnequipItem(pistol);  // isn't worn
    EXPECT_EQ(news(), "");
    {
        EquipmentShow window("a window");
        // While the window has taken the show, only the two requests are told. The pistol is worn
        // all the same: removing it below tells that it goes off.
        window.Take();
        Items().EquipItem(pistol);
        EXPECT_EQ(news(), "off?~ on?~ ") << "the window tells the rest";
    }
    Items().RemoveItem(pistol);
    // This time there is no "~", because nothing takes the place of the pistol.
    EXPECT_EQ(news(), "seen off? off removed ");
    Give("power_core_1", {Rare});
    news();
    // The shotgun is what makes this true. Its slot has been empty since the pistol was removed,
    // while the core has to wait for its category.
    EXPECT_TRUE(Items().IsAutoEquipAvailable());
    Items().AutoEquip();
    EXPECT_EQ(Items().GetEquippedItems(), InventoryItems{broom}) << "the other page isn't open yet";
}

TEST_F(Inventory, MergesByTheRulesOfEachRarity) {
    struct Case {
        InventoryRarity Rarity;
        std::vector<std::pair<const char*, InventoryRarity>> Others;
        bool IsPossible;
    };
    // Each case starts from a pistol_1 of the given rarity. A Common one needs two more of the
    // same ID; a Rare one takes two others of the same type, so a rifle fits and a spine doesn't;
    // one of Epic with grade 1 takes two plain Epic guns; Mythical is the end.
    for (const Case& each : {Case{{Common}, {{"pistol_1", {Common}}}, false},
                             Case{{Common}, {{"pistol_1", {Common}}, {"rifle_1", {Common}}}, false},
                             Case{{Common}, {{"pistol_1", {Common}}, {"pistol_1", {Common}}}, true},
                             Case{{Rare}, {{"pistol_1", {Rare}}, {"rifle_1", {Rare}}}, true},
                             Case{{Rare}, {{"pistol_1", {Rare}}, {"spine_1", {Rare}}}, false},
                             Case{{Rare, 1}, {{"pistol_1", {Rare}}}, false},
                             Case{{Epic, 1}, {{"rifle_1", {Epic}}, {"sniper_1", {Epic}}}, true},
                             Case{{Mythical}, {{"pistol_1", {Mythical}}, {"pistol_1", {Mythical}}}, false}}) {
        SCOPED_TRACE(each.Rarity.ToString());
        // Clears out the case before, whose things would otherwise serve as partners in this one.
        for (const auto& item : Items().GetAllItems()) Items().RemoveItem(item);
        const auto start = Give("pistol_1", each.Rarity);
        InventoryMergeData merge{.ResultItem = Merges().GetMergeResult(start), .Items = {start}};
        bool doAllFit = static_cast<bool>(merge.ResultItem);
        for (const auto& [id, rarity] : each.Others) {
            const auto other = Give(id, rarity);
            // Each thing is tried before it is added, since the answer depends on how full the
            // group already is. Without a result item doAllFit starts as false and nothing is
            // asked.
            doAllFit = doAllFit && Merges().IsMergeGroupPossible(other, merge);
            merge.AddItem(other);
        }
        EXPECT_EQ(Merges().IsMergePossible(start), each.IsPossible);
        if (!each.IsPossible) continue;
        EXPECT_TRUE(doAllFit);
        EXPECT_FALSE(Merges().IsMergeGroupPossible(Give("pistol_1", each.Rarity), merge)) << "there is no place left";
        Merges().MergeItems(merge);
        // Four pistols were handed out or three guns and a pistol, and three of them went into the
        // merge. What remains is the result and the extra pistol that found no place.
        EXPECT_EQ(Items().GetAllItems().size(), 2u);
        EXPECT_EQ(Items().GetItem(merge.ResultItem->UniqueID())->Rarity(), Catalogue().GetNextRarity(each.Rarity));
    }
    const size_t count = Items().GetAllItems().size();
    Merges().MergeItems({.Items = Items().GetAllItems()});  // nothing would come of it
    EXPECT_EQ(Items().GetAllItems().size(), count);
}

TEST_F(Inventory, ImprovesWhatGainsMostForItsPriceAndNeverBeyondWhatShePays) {
    Items().UnlockFeature(true);
    Items().EquipItem(Give("implant_1"));
    Items().EquipItem(Give("power_core_1", {Rare}));
    // Pays for exactly these steps: 30 and 70 for the gun, 20 and 50 for the core, 20 for the
    // implant, 190 in all. The 15 on top buy nothing and must be left over.
    Player.Give("Coins", 30 + 70 + 20 + 50 + 20 + 15);
    const auto price = [&] {
        const PayList cost = Upgrades().GetAutoUpgradeCost(InventoryCategory::All);
        return cost.empty() ? 0 : Cast<ResourcePayData>(cost.front())->GetAmount();
    };
    // Asked before the upgrade, because afterwards nothing is affordable and the price is 0.
    const int asked = price();
    const auto result = Upgrades().AutoUpgrade(InventoryCategory::All);
    EXPECT_EQ(Player.CountOf("Coins"), 15);
    EXPECT_EQ(asked, 190);
    EXPECT_EQ(result.TotalUpgradeSteps, 5);
    EXPECT_EQ(result.ChangedItems.size(), 3u);
    EXPECT_EQ(result.TotalSpent.size(), 1u);
    EXPECT_EQ(Upgrades().GetUpgradeLevel(InventoryItemType::RangeWeapon), 3);
    EXPECT_EQ(Upgrades().GetUpgradeLevel(InventoryItemType::Barrel), 3)
        << "a rare core gains more than a common implant";
    EXPECT_EQ(Upgrades().GetUpgradeLevel(InventoryItemType::Head), 2);
    EXPECT_FALSE(Upgrades().IsAutoUpgradeAvailable(InventoryCategory::All));
    EXPECT_EQ(price(), 0);

    // Enough for each step up to the top, and with the 15 left over still below the largest int of
    // 2,147,483,647.
    Player.Give("Coins", 2'000'000'000);
    Upgrades().MaxUpgrade(Items().GetEquippedItem(InventoryItemType::RangeWeapon));
    EXPECT_TRUE(Upgrades().IsMaxUpgradeLevel(InventoryItemType::RangeWeapon));
    EXPECT_EQ(Upgrades().MaxUpgrade(Items().GetEquippedItem(InventoryItemType::RangeWeapon)).TotalUpgradeSteps, 0);

    InventoryUpgradeCostData cost{.ConstValue = 1e30f, .RoundValue = 0};
    // A price too large for an int stops at the largest one instead of overflowing.
    EXPECT_EQ(cost.Calculate(3), std::numeric_limits<int>::max());
    cost = {.RoundValue = 10};
    EXPECT_EQ(cost.Calculate(3), 150);
    cost = {.ConstValue = 6};
    EXPECT_EQ(cost.Calculate(1), 3) << "small prices aren't rounded away";
}

TEST_F(Inventory, SurvivesBrokenRecordsAndThingsThatItDoesntKnow) {
    {
        auto& saves = Player.Get<ISaveService>();
        InventorySaveData record;
        record.IsFeatureUnlocked = true;
        // The unique ID "a" stands here twice, and the later record with the Great pistol is the
        // one that GetItem finds. The ID from_tomorrow isn't in the content; its record gives no
        // thing, only an error.
        record.AvailableItems = {{{Common}, "a", "pistol_1"},    {{Great}, "", "pistol_1"},
                                 {{Rare}, "b", "from_tomorrow"}, {{Great}, "a", "pistol_1"},
                                 {{Common}, "c", "rifle_1"},     {{Epic, 9}, "d", "spine_1"}};
        // "a" and "c" are both guns for one slot, and the later one is worn. Names without a thing
        // are passed over.
        record.EquippedItems = {"a", "b", "c", "nobody", "d"};
        record.UpgradesData = {{"slot_weapon", -3}, {"slot_weapon", 7}, {"nowhere", 2}};
        saves.Save(InventorySaveData::SaveKey, record);
        // The record has to be written before BreakDown, and the error has to be expected before
        // it too, because it is raised while the game loads again.
        saves.ForceSave();
        Player.ExpectError("id='from_tomorrow' uid='b'");
        Player.BreakDown();
    }
    EXPECT_EQ(Items().GetAllItems().size(), 3u);
    EXPECT_EQ(Items().GetItem("a")->Rarity().Type, Great);
    EXPECT_EQ(Items().GetEquippedItem(InventoryItemType::RangeWeapon), Items().GetItem("c"));
    // The level reads 1, as for a slot never upgraded; neither -3 nor 7 is taken over as it
    // stands.
    EXPECT_EQ(Upgrades().GetUpgradeLevel(InventoryItemType::RangeWeapon), 1);
    Items().UnequipItem(Items().GetItem("c"));
    EXPECT_FALSE(Items().GetEquippedItem(InventoryItemType::RangeWeapon)) << "the other gun doesn't come back";
    Items().RemoveItem(Items().GetItem("a"));
    const auto record = Player.Get<ISaveService>().Load<InventorySaveData>(InventorySaveData::SaveKey);
    // After the removal two things are left, yet four records are saved: what can't be used now is
    // carried along and not dropped.
    EXPECT_EQ(record.AvailableItems.size(), 4u) << "a later version knows the thing of tomorrow";
}

TEST_F(Inventory, ThePublisherLearnsWhatSheDoesAndWhatSheHasForEachTestOfPower) {
    std::string told;
    // The events are read from the log, where they need the Debug level. The level is shared by
    // the whole program, so the last line of the test sets it back to Info.
    Log::SetLowestLevel(LogLevel::Debug);
    const Ptr<Object> listener = New<Object>();
    Log::OnLine.Add(Bind(listener.Get(), [&told](const LogLine& line) {
        if (line.Text.starts_with("Event ")) told += line.Text + "\n";
    }));
    const auto expect = [&](std::initializer_list<const char*> parts) {
        for (const char* part : parts) EXPECT_TRUE(told.contains(part)) << part << " isn't in:\n" << told;
        // Emptied after each look, so that later checks can't be met by older lines.
        told.clear();
    };
    Items().UnlockFeature(true);
    Items().EquipItem(Give("rifle_1", {Epic, 2}));
    expect({"inventory_equip", "id:pistol_1 type:RangeWeapon rarity:Common swap:False",
            "id:rifle_1 type:RangeWeapon rarity:Epic (+2) swap:True"});
    Items().EquipItem(Give("power_core_1", {Rare}));
    const int power = Player.Get<ITotalPowerProvider>().GetTotalPowerValue();
    told.clear();
    for (int i = 0; i < 2; ++i) {
        Player.Get<IMessagingService>().Publish(TotalPowerTaskStartedMessage{"task_power_350", 350});
        // The first message must give one line with the target, her power and her gear. The same
        // message again must add nothing, which the check below sees because expect has just
        // emptied the text. The string from Format lives until that call ends, so c_str() stays
        // valid.
        if (i == 0)
            expect({"power_task_start", Format("target:350 power:{0} gear:e1 attachments:r1 units:", power).c_str()});
        EXPECT_EQ(told, "") << "once for each task";
    }
    Log::SetLowestLevel(LogLevel::Info);
}

TEST_F(Inventory, ContentIsWhole) {
    const InventoryItemsConfig& config = Catalogue().Items();
    EXPECT_EQ(config.ItemsData.size(), 22u);
    for (const InventorySlotData& slot : config.SlotsData) EXPECT_FALSE(slot.UpgradeCost.empty()) << slot.ID;
    for (const Ptr<InventoryItemData>& item : config.ItemsData) {
        SCOPED_TRACE(item->ID);
        EXPECT_EQ(item->ID, item->Asset::Name());
        EXPECT_TRUE(Catalogue().GetSlotData(item->Type));
        // The order of the base stats is part of the content's rules: power is the second, and
        // at() throws when there are fewer than two.
        EXPECT_EQ(item->BaseStats.at(1).ID, StatID::InventoryPower);
        if (!item->WornAs.empty()) EXPECT_TRUE(Assets::Load<Object>(item->WornAs));
        std::vector<StatModifierData> all = item->ConstantStats;
        for (const auto& bonus : item->Bonuses->Stats) all.push_back(bonus.Modifier);
        // Base stats have no modifier of their own, so they are wrapped in one with the value 1 to
        // go through the same checks as constant stats and bonuses.
        for (const auto& stat : item->BaseStats) all.push_back({.StatId = stat.ID, .Value = 1});
        for (const StatModifierData& modifier : all) {
            EXPECT_TRUE(Player.Get<ICharacterStatsProvider>().GetStat(modifier.StatId)) << NameOf(modifier.StatId);
            const InventoryStatData* stat = Catalogue().GetStatData(modifier.StatId);
            // An ASSERT and not an EXPECT, since the pointer is used right below.
            ASSERT_TRUE(stat) << NameOf(modifier.StatId);
            // A stat without a text would be shown under its bare name.
            EXPECT_NE(stat->ShownName(), stat->Name) << "has no text";
            EXPECT_FALSE(stat->BonusText(modifier).empty());
        }
    }
}

/// With "+100%" she would think that nothing hurts her any more.
TEST_F(Inventory, ShowsWhatItMultipliesAsAFactor) {
    const auto text = [&](StatID id, float value) {
        return Catalogue().GetStatData(id)->BonusText({.StatId = id, .Value = value});
    };
    EXPECT_EQ(text(StatID::DamageResist, 3), "+3%");
    // The value is a percentage on top of the whole: 1 + 100 / 100 gives x2, and 60 in the line
    // below gives x1.6.
    EXPECT_EQ(text(StatID::ArmorBerserker50, 100), "x2");
    EXPECT_EQ(Catalogue().GetStatData(StatID::CritChanceBerserker50)->ValueText(60), "x1.6");
}

TEST(InventoryItemStatCalculator, GrowsAlongACurve) {
    const auto calculator = New<InventoryItemStatCalculator>();
    calculator->CurveFactor = 0.5f;
    calculator->RarityStatMultipliers = {{{Rare}, 2}};
    // At level 1 only the rarity counts: 10 * 2 = 20. With this curve factor the value has doubled
    // by level 5.
    EXPECT_FLOAT_EQ(calculator->Calculate(1, 10, StatModifierType::FlatBonus, {Rare}), 20);
    EXPECT_FLOAT_EQ(calculator->Calculate(5, 10, StatModifierType::FlatBonus, {Rare}), 40);
    // A multiplier of 0.1 is first turned into 10 percent, so it ends at the same 40 as the flat
    // 10 above.
    EXPECT_FLOAT_EQ(calculator->Calculate(5, 0.1f, StatModifierType::Multiplier, {Rare}), 40) << "in percent";
}

TEST(WeightedPick, SkipsWhatWeighsNothing) {
    Random random(7);
    const std::vector<std::pair<char, float>> weights{{'a', 0.f}, {'b', 1.f}, {'c', -5.f}, {'d', 3.f}, {'e', 0.f}};
    std::map<char, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[random.Pick(weights, &std::pair<char, float>::second)->first];
    EXPECT_EQ(drawn.size(), 2u);
    // Only 'b' and 'd' have a weight above zero, and 'd' has 3 of the 4 parts: 4000 * 3 / 4 =
    // 3000. Negative weights count as nothing and must not shrink the total.
    EXPECT_NEAR(drawn['d'], 3000, 120);
    // With no weight at all there is no pick, so a caller has to test the result before using it.
    EXPECT_FALSE(random.Pick(std::vector{0, 0}, std::identity()));
}

TEST(RandomGenerator, RulesChangeItsWeightsForAWhile) {
    const auto generator = New<IntRandomGenerator>();
    generator->DefaultWeights = {{1, 10}, {2, 0}};
    using Part = IntRandomGenerator::RulePart;
    const auto shareOfTwo = [&] {
        int twos = 0;
        for (int i = 0; i < 2000; ++i) twos += generator->GetGeneratedValue() == 2;
        return static_cast<float>(twos) / 2000;
    };
    using enum RandomWeightCalculationType;
    EXPECT_EQ(shareOfTwo(), 0);
    // The weight of 2 is set to 4 and raised by 1 to 5, and that of 1 falls by half from 10 to 5,
    // so each is drawn half the time. The number returned is what RemoveRule needs to take these
    // parts back together.
    const int more = generator->AddRule({Part{2, 4, Set}, Part{2, 1, Constant}, Part{1, -50, Percent}});
    EXPECT_NEAR(shareOfTwo(), 0.5f, 0.05f);
    // Pushes the weight of 1 far below zero, which leaves 2 as the only value that can be drawn.
    const int never = generator->AddRule({Part{1, -100, Constant}});
    EXPECT_EQ(shareOfTwo(), 1);
    generator->RemoveRule(more);
    // Without the first rule 2 is back at 0 while 1 is still below zero. Nothing can be drawn by
    // weight, and the first value, 1, is given.
    EXPECT_EQ(shareOfTwo(), 0) << "nothing weighs anything: the first";
    generator->RemoveRule(never);
    EXPECT_EQ(shareOfTwo(), 0);
}

}  // namespace
}  // namespace game
