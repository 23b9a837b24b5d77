/*
 * Plays the windows of equipment, preview and merging by simulated thumbs, and compares what they
 * show with what the inventory services hold. InventoryWindows starts a game with these features
 * unlocked; its tests give things, press something and let time pass with Play() before they look.
 * Tap(), TapAnything() and Open() do the pressing, and ExpectAllInPlace() compares the views with
 * the inventory. Two tests press at random and check the game against a sum or a list that they
 * work out themselves. InventoryLessons uses the same windows while quests are running, with a
 * Newcomer who acts and random taps in between.
 */
#include "engine/data/Files.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "engine/screen/Screen.h"
#include "game/economy/payment/PayData.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/inventory/IInventoryWindowsProvider.h"
#include "game/ui/inventory/InventoryItemSlotView.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/inventory/InventoryItemsLayout.h"
#include "game/ui/inventory/InventoryMergeItemsLayout.h"
#include "game/ui/inventory/InventoryMergeWindow.h"
#include "game/ui/inventory/InventorySlotsLayout.h"
#include "game/ui/inventory/InventoryWindow.h"
#include "game/ui/inventory/InventoryWindowsProvider.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "support/Newcomer.h"
#include "support/TestWorld.h"

// Equipment by thumb, in the real game.

namespace game {
namespace {

using enum InventoryRarityType;

// Presses at a place of the screen, whatever lies there, and lets go after 0.04 seconds. At 30
// frames per second that is a little more than one frame, so the press and the release don't fall
// into the same one. The second thumb goes down after the first and has its own number, 2, which
// must be the same for its release.
void Tap(Visit& player, Vector2 place, std::optional<Vector2> withOtherThumb = {}) {
    TestHand thumbs = player.Hand();
    thumbs.Press(place);
    if (withOtherThumb) thumbs.Press(*withOtherThumb, 2);
    player.Play(0.04);
    thumbs.Release(place);
    if (withOtherThumb) thumbs.Release(*withOtherThumb, 2);
    player.Play(0.04);
}

/// In the windows of equipment. False when none is open.
bool TapAnything(Visit& player, Random& random) {
    const SceneObject& windows = Find<InventoryWindowsProvider>()->Owner();
    std::vector<Ref<BaseButton>> buttons = FindAll<BaseButton>();
    // Buttons of the HUD and of other windows are dropped, so that random taps stay within the
    // equipment.
    std::erase_if(buttons, [&](const Ref<BaseButton>& button) { return !button->Owner().IsBelow(windows); });
    if (buttons.empty()) return false;
    const auto any = [&] {
        const RectTransform& button = *RectOf(**random.Pick(buttons));
        const auto corners = button.WorldCorners();
        // Two opposite corners give the middle of the button, wherever its pivot is.
        return ToScreen(button.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
    };
    // The second thumb picks for itself, so both may land on the same button or on two that
    // exclude each other.
    Tap(player, any(), random.Range(0, 4) == 0 ? std::optional(any()) : std::nullopt);
    return true;
}

// A game without quests in which all pages of the equipment are open. The half second at the end
// of the constructor lets the unlocking reach the interface before a test presses anything.
class InventoryWindows : public testing::Test {
protected:
    InventoryWindows() {
        Items().UnlockFeature(true);
        Items().UnlockCategory(InventoryCategory::Attachments);
        Items().UnlockCategory(InventoryCategory::Merge);
        Player.Play(0.5);
    }

    IInventoryService& Items() { return Player.Get<IInventoryService>(); }
    IInventoryWindowsProvider& Windows() { return Player.Get<IInventoryWindowsProvider>(); }

    Ref<IInventoryItem> Give(std::string_view id, InventoryRarity rarity = {Common}) {
        const Ptr<IInventoryItem> item = Items().CreateItem(id, rarity);
        Items().AddItem(item);
        return item;
    }
    // A thing without a view isn't in sight. Otherwise only the height counts: with the middle of
    // the page at 540, a view at 839 is in sight and one at 840 isn't.
    static bool IsInSight(const InventoryBaseItemsLayout& page, const Ref<InventoryItemView>& view) {
        const Vector2 middle = RectOf(page)->ScreenPoint();
        return view && std::abs(view->Rect().ScreenPoint().Y - middle.Y) < 300;
    }
    /// Scrolls down to it if need be.
    void Open(InventoryBaseItemsLayout& page, const Ref<IInventoryItem>& item) {
        // The page starts at its top, so dragging in one direction is enough to find the item.
        // Each turn drags by 300 in eleven moves and asks for the view anew, as there may be none
        // before the page has come closer.
        const Vector2 middle = RectOf(page)->ScreenPoint();
        page.ScrollToTop();
        Player.Play(0.2);
        for (int turn = 0; turn < 20 && !IsInSight(page, page.GetView(item)); ++turn) {
            TestHand thumb = Player.Hand();
            thumb.Press(middle);
            for (float way = 0; way <= 300; way += 30) {
                thumb.Move(middle + Vector2{0, way});
                Player.Play(0.04);
            }
            // The thumb rests before it lets go, so that the page isn't flung on past the item.
            Player.Play(0.2);
            thumb.Release(middle + Vector2{0, 300});
            Player.Play(0.2);
        }
        // A failed ASSERT only leaves this method; the test that called it goes on. That is also
        // why the method has to return void.
        ASSERT_TRUE(page.GetView(item)) << item->ID();
        Tap(Player, page.GetView(item)->Rect().ScreenPoint());
        Player.Play(0.4);
    }

    // Members are built before the constructor's body runs, so the unlocking there can already use
    // the game.
    Visit Player{{.FramesPerSecond = 30}};
};

/// Each thing is seen once: in its place while she wears it, else among the others.
void ExpectAllInPlace(IInventoryService& items, const InventoryWindow& window) {
    // Counts the views of each thing, apart for those whose parent is called "Worn" and for the
    // rest. Then the counts are held against the inventory: a worn thing needs exactly one view in
    // its place and none among the others, a thing not worn none in a place.
    std::unordered_map<Ref<IInventoryItem>, int> inPlaces;
    std::unordered_map<Ref<IInventoryItem>, int> amongOthers;
    for (const auto& view : window.Owner().GetAllBelow<InventoryItemView>()) {
        ++(view->Owner().Parent()->Name() == "Worn" ? inPlaces : amongOthers)[view->Item()];
    }
    for (const Ref<IInventoryItem>& item : items.GetAllItems()) {
        const bool isWorn = items.IsItemEquipped(item);
        EXPECT_EQ(inPlaces[item], isWorn ? 1 : 0) << item->ID();
        // At most one rather than exactly one: a thing that belongs to another page than the one
        // showing has no view at all.
        EXPECT_LE(amongOthers[item], isWorn ? 0 : 1) << item->ID();
        // Asking with [] has added a zero for things without a view, so both entries go. What is
        // left at the end are views of things that aren't in the inventory.
        inPlaces.erase(item), amongOthers.erase(item);
    }
    EXPECT_TRUE(inPlaces.empty() && amongOthers.empty()) << "she doesn't have that";
}

TEST_F(InventoryWindows, SheLooksAtEachThingWearsItAndTakesItOffAgain) {
    // Two of each kind, of different rarity, so that every place has a choice and "BestGear" has
    // something to decide later.
    for (const auto& kind : Player.Get<InventoryCatalogue>().Items().ItemsData) {
        Give(kind->ID);
        Give(kind->ID, {Rare, 1});
    }
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    const Ref<InventoryWindow> window = Windows().InventoryWindow();
    for (const auto& [category, tab] :
         {std::pair(InventoryCategory::Equipment, "Gear"), std::pair(InventoryCategory::Attachments, "GunParts")}) {
        Player.Press(tab);
        Player.Play(0.5);
        for (const Ref<IInventoryItem>& item : Items().GetAllItems()) {
            // What she wears already is passed over, as it isn't in the list where Open() looks
            // for it.
            if (item->Data().Category != category || Items().IsItemEquipped(item)) continue;
            SCOPED_TRACE(item->ID());
            Open(*window->ItemsLayout(), item);
            Player.Press("ItemWindow/Equip");
            Player.Play(0.8);
            ASSERT_TRUE(Items().IsItemEquipped(item));
            ExpectAllInPlace(Items(), *window);
            // The name of the place is looked up by the type of the thing, so this works for
            // whatever the catalogue holds. Taking it off again leaves the place free for the next
            // thing.
            Player.Press("Places/" + std::string(window->SlotsLayout()->GetView(item->Data().Type)->Owner().Name()));
            Player.Play(0.5);
            Player.Press("ItemWindow/Unequip");
            Player.Play(0.8);
            ASSERT_FALSE(Items().IsItemEquipped(item));
            ExpectAllInPlace(Items(), *window);
        }
    }
    Player.Press("BestGear");
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("PowerChange/Panel"));
    Player.Play(0.5);
    // With every kind at hand all eight places are filled, and nothing better may be left to put
    // on.
    EXPECT_EQ(Items().GetEquippedItems().size(), 8u);
    EXPECT_FALSE(Items().IsAutoEquipAvailable());
    ExpectAllInPlace(Items(), *window);

    Player.Press("Places/" + std::string(window->SlotsLayout()->GetView(InventoryItemType::Barrel)->Owner().Name()));
    Player.Play(0.5);
    // The preview of the next level depends on the price: she has no coins up to here, and 100 are
    // enough for the barrel.
    EXPECT_FALSE(Player.IsShown("StatDeltaRow/Next"));
    Player.Give("Coins", 100);
    Player.Play(0.1);
    EXPECT_TRUE(Player.IsShown("StatDeltaRow/Next")) << "now she can pay for it";
}

/// It takes a moment until a thing is in its place. Nothing is missing meanwhile.
TEST_F(InventoryWindows, CountWhatIsOnItsWay) {
    // Health comes from the hero and from the number in the window. The two are watched apart,
    // because either could drop for a moment while one thing makes room for another.
    const auto health = [&] { return Player.Hero().Model().CurrentHealth; };
    const auto shown = [&] { return std::stoi(Player.TextOf("Numbers/Health/Value")); };
    const auto power = [&] {
        return Player.Get<ICharacterStatsProvider>().GetStat(StatID::InventoryPower)->TotalFloatValue();
    };
    const auto wear = [&](const Ref<IInventoryItem>& item) {
        Player.Play(0.3);
        Open(*Windows().InventoryWindow()->ItemsLayout(), item);
        Player.Press("ItemWindow/Equip");
    };
    Items().EquipItem(Give("energy_core_1"));
    // Health climbs to its new maximum bit by bit, so the test waits up to 40 seconds for the 120
    // that the common core allows.
    ASSERT_TRUE(Player.PlayUntil([&] { return health() == 120; }, 40));
    Player.Press("InventoryButton/Button");
    Player.Play(1);
    wear(Give("energy_core_1", {Rare}));
    // PlayUntil() is used the other way round here: its condition is the mistake, and false means
    // that it didn't come up in any frame of that second. A check at the end alone would miss a
    // short drop while the cores change places.
    EXPECT_FALSE(Player.PlayUntil([&] { return health() < 120 || shown() < 120; }, 1)) << health() << ", " << shown();
    const int before = shown();
    EXPECT_GT(before, 120);
    Player.Give("Coins", 50);
    Player.Play(0.1);
    Player.Press("UpgradeAll");
    // The same watch during the upgrade: the number may stay or rise, but not fall below what it
    // was before the press.
    EXPECT_FALSE(Player.PlayUntil([&] { return shown() < before; }, 1)) << shown();
    EXPECT_GT(shown(), before);
    Player.Press("UpgradeResultWindow/Continue");
    Player.Play(0.5);

    const float whole = power();
    Player.Press("Places/Place3");
    Player.Play(0.5);
    Player.Press("ItemWindow/Unequip");
    // The short limit matters. "BestGear" has to be ready within 0.2 seconds, so that it is
    // pressed while the thing taken off may still be on its way.
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.CanPress("BestGear"); }, 0.2));
    Player.Press("BestGear");
    Player.Play(1);
    EXPECT_EQ(power(), whole) << "off, and on again at once";

    wear(Give("rifle_1"));
    Player.Play(0.1);
    // A tenth of a second after the press the rifle may not have arrived in its place yet. The
    // choice has to outlast ComeBack() all the same.
    Player.ComeBack();
    EXPECT_EQ(Items().GetEquippedItem(InventoryItemType::RangeWeapon)->ID(), "rifle_1");
}

TEST_F(InventoryWindows, CountWhatHerLevelsHaveBrought) {
    auto& perks = Player.Get<PerksBonusProvider>();
    const auto shown = [&](std::string_view number) {
        return std::stoi(Player.TextOf(Format("Numbers/{0}/Value", number)));
    };
    Items().EquipItem(Give("energy_core_1"));
    Player.Press("InventoryButton/Button");
    Player.Play(1);
    const int damage = shown("Damage");
    perks.AddDebugPercentageBonus(PerkType::CharacterMaxHP, 16);
    perks.AddDebugPercentageBonus(PerkType::GunDamage, 100);
    Player.Play(1);
    // The core brings 120, and 16 percent more make 139.2. Both the window and the hero have to
    // say 140, so they must round alike. For damage, 100 percent more is simply double.
    EXPECT_EQ(shown("Health"), 140);
    EXPECT_EQ(shown("Health"), Player.Hero().GetMaxHealth());
    EXPECT_EQ(shown("Damage"), 2 * damage);
}

/// A child presses it twice, with coins for one page and for the other.
TEST_F(InventoryWindows, SayWhatAllUpgradesCostAndTakeNoMore) {
    Items().EquipItem(Give("power_core_1"));
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("GunParts");
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("UpgradeAll/Price/Spent"));
    Player.Give("Coins", 115);
    Player.Play(0.1);
    // The price is read from the button before the taps, since it may change or vanish once they
    // have paid.
    const int price = std::stoi(Player.TextOf("UpgradeAll/Price/Spent/Count"));
    // The place is remembered, and Tap() presses there without looking for the button. So the
    // second tap lands on whatever has come up by then, and it must neither pay again nor close
    // the result.
    const Vector2 button = Player.PlaceOf("UpgradeAll");
    Tap(Player, button);
    Tap(Player, button);
    Player.Play(1);
    EXPECT_EQ(Player.CountOf("Coins"), 115 - price);
    EXPECT_TRUE(Player.IsShown("UpgradeResultWindow/Continue")) << "she reads what has become of them";
    Player.Press("UpgradeResultWindow/Continue");
    Player.Play(0.5);
    Player.Press("CloseInventory");
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("InventoryButton/Button/Dot/Mark")) << "there is nothing left to do";
}

TEST_F(InventoryWindows, TellOffersTheWholePriceOfWhatSheCantPay) {
    const auto price = Cast<ResourcePayData>(
        Player.Get<IInventoryUpgradesService>().GetUpgradeCost(InventoryItemType::RangeWeapon).front());
    // One coin too few. The message has to name the whole price, not the single coin that is
    // missing, which would give 1.
    Player.Give("Coins", price->GetAmount() - 1);
    Subscriptions offers;
    int asked = 0;
    offers.Hear<ResourceShortageMessage>(Player.Get<IMessagingService>(),
                                         Bind([&](const ResourceShortageMessage& message) { asked = message.Amount; }));
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("Places/Place1");
    Player.Play(0.5);
    Player.Press("ItemWindow/Upgrade");
    EXPECT_EQ(asked, price->GetAmount());
}

TEST_F(InventoryWindows, TellAllThatAQuickThumbHasGained) {
    Player.Play(3);
    Player.Give("Coins", 1000);
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("Places/Place1");
    Player.Play(0.5);
    // Five upgrades within half a second, so the later ones come before the first change of power
    // has been shown. The one number that appears has to add all of them up.
    for (int tap = 0; tap < 5; ++tap) {
        Player.Press("ItemWindow/Upgrade");
        Player.Play(0.1);
    }
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("PowerChange/Difference"); }, 1));
    EXPECT_EQ(Player.TextOf("PowerChange/Difference"), "+42") << "not only the last step";
}

TEST(PreparedWindows, LeaveTheMiddleOfTheScreenToTheThumb) {
    // The saved game has to lie in its folder before the Visit is built, which is why this test
    // doesn't use the fixture. Only "saves" is created here; copy() makes "main" itself, but no
    // folders above it.
    std::filesystem::create_directories(Files::DataFolder() / "saves");
    std::filesystem::copy("tests/content/Saves/DayFour", Files::DataFolder() / "saves/main");
    Visit player;
    const Vector2 middle = Vector2(player.Get<Screen>().Size()) / 2;
    // Looks every tenth of a second during the first four seconds, so that a view that is there
    // only for a moment while the windows are prepared is caught as well. Hitting nothing is fine.
    for (int i = 0; i < 40; ++i) {
        player.Play(0.1);
        const Ref<Graphic> hit = PointerRaycaster::Hit(middle);
        ASSERT_FALSE(hit && hit->Owner().Name() == "Item") << "an unseen thing of hers takes the press";
    }
}

/// Whatever she presses, and whatever happens meanwhile.
TEST_F(InventoryWindows, AnswerAQuickThumbAndLoseNothing) {
    const uint64_t seed = Random::FreshSeed();
    // A failure prints the seed. Put in place of FreshSeed(), it gives the same random numbers
    // again.
    SCOPED_TRACE(seed);
    Random random(seed);
    std::vector<std::string> kinds;
    for (const auto& kind : Player.Get<InventoryCatalogue>().Items().ItemsData) kinds.push_back(kind->ID);
    const auto find = [&] { Give(*random.Pick(kinds), {*random.Pick(std::vector{Common, Great, Rare})}); };
    for (int i = 0; i < 30; ++i) find();
    // Ends at the first failure, as everything after it would only repeat the same mistake.
    for (int turn = 0; turn < 250 && !HasFailure(); ++turn) {
        const int chance = random.Range(0, 100);
        // Mostly she taps in the windows, or opens the first one if there is no button to tap.
        // Less often things are found or lost, coins arrive, the level is loaded or the game is
        // interrupted. From 98 on nothing happens, so a check may also follow a quiet turn.
        if (chance < 80) {
            if (!TapAnything(Player, random)) Player.Press("InventoryButton/Button");
            Player.Play(random.Range(0.f, 0.4f));
        } else if (chance < 88) {
            find();
        } else if (chance < 93) {
            const InventoryItems all = Items().GetAllItems();
            // Worn things are among these, so a thing can vanish out of its place while its window
            // is open.
            if (!all.empty()) Items().RemoveItem(*random.Pick(all));
        } else if (chance < 96) {
            Player.Give("Coins", 100);
        } else if (chance < 97) {
            Player.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
            Player.Arrive();
        } else if (chance < 98) {
            random.Range(0, 2) == 0 ? Player.ComeBack() : Player.BreakDown();
        }
        // Only turns 0, 5, 10 and so on are checked. In between, events pile up without a pause;
        // the 1.5 seconds then let everything settle first.
        if (turn % 5 > 0) continue;
        Player.Play(1.5);
        // The power is added up from nothing, so a bonus that was left behind or counted twice
        // shows. The level belongs to the type of a thing, not to the thing itself. Floats added
        // in another order differ a little, hence the tolerance.
        float power = 0;
        for (const Ref<IInventoryItem>& item : Items().GetEquippedItems()) {
            const int level = Player.Get<IInventoryUpgradesService>().GetUpgradeLevel(item->Data().Type);
            power += Player.Get<InventoryCatalogue>().GetPower(*item, level);
        }
        EXPECT_NEAR(Player.Get<ICharacterStatsProvider>().GetStat(StatID::InventoryPower)->TotalFloatValue(), power,
                    0.1f);
        const Ref<InventoryWindow> window = Windows().InventoryWindow();
        if (window && window->IsShowing()) ExpectAllInPlace(Items(), *window);
    }
    // She always finds out again.
    for (const char* close : {"Continue", "CloseItem", "CloseMerge", "CloseInventory"}) {
        if (!Player.IsShown(close)) continue;
        Player.Press(close);
        Player.Play(1);
    }
    Player.Press("InventoryButton/Button");
    Player.Play(1);
    ExpectAllInPlace(Items(), *Windows().InventoryWindow());
}

TEST_F(InventoryWindows, HaveRoomForWhatMergingMakesBetter) {
    // The language is set before any window opens, so that the labels are laid out with it from
    // the start.
    Localization::Instance()->SetLanguages(GameLanguage::Russian);
    const Ref<IInventoryItem> core = Give("edge_core_1");
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("GunParts");
    Player.Play(0.3);
    Player.Press("Deeds/Merge");
    Player.Play(0.5);
    Open(*Windows().MergeWindow()->ItemsLayout(), core);
    const Ref<RectTransform> name = Player.Element("Stats/StatDeltaRow/Name");
    // Compares the width the text would like to have with the width of its box; anything wider
    // would be cut or wrapped.
    EXPECT_LE(name->Owner().Get<Label>()->PreferredWidth(), name->Size().X);
}

TEST_F(InventoryWindows, ShowAThingThatSheDoesntHaveAboveEverythingElse) {
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Get<IMessagingService>().Publish(InventoryItemPreviewWindowOpenMessage{"sniper_2", {Epic}});
    Player.Play(0.5);
    EXPECT_TRUE(Player.IsShown("ItemWindow/Main"));
    // Wearing and upgrading make no sense for a thing she doesn't own, so none of these buttons
    // may show. The count at the end makes sure that looking at it hasn't given it to her: she
    // still has only the one thing she began with.
    for (const char* deed : {"Equip", "Unequip", "Upgrade", "Max"}) {
        EXPECT_FALSE(Player.IsShown("ItemWindow/Sheet/" + std::string(deed))) << deed;
    }
    Player.Press("ItemWindow/CloseItem");
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("ItemWindow"));
    EXPECT_EQ(Items().GetAllItems().size(), 1u);
}

TEST_F(InventoryWindows, HavePiecesForOtherScreens) {
    const Ref<SceneObject> screen = Build(R"({
        "name": "Screen", "rect": { "at": "Fill" }, "components": [{ "type": "Canvas", "SortingOrder": "Sheets" }, { "type": "PointerRaycaster" }],
        "children": [
            {
                "id": "bar", "name": "Bar", "rect": { "at": "Center" },
                "components": [
                    { "type": "Image", "Type": "Filled" },
                    { "type": "InventoryStatProgressBar", "StatID": "Health", "ProgressBar": "#bar", "PredictedMaxValue": 200 }
                ]
            },
            {
                "prefab": "@UI/Toolkit/Button", "id": "look", "name": "Look", "rect": { "at": "Center", "size": [200, 80] },
                "components": [{ "type": "InventoryItemPreviewButton", "Button": "#look", "ItemId": "sniper_2", "Rarity": { "_type": "Epic" } }]
            }
        ]
    })");
    const Ref<Image> bar = screen->FindBelow("Bar")->Get<Image>();
    // The bar is health divided by its PredictedMaxValue: 100 / 200 gives 0.5, and with the core
    // 120 / 200 gives 0.6.
    EXPECT_FLOAT_EQ(bar->FillAmount(), 0.5f);
    Items().EquipItem(Give("energy_core_1"));
    Player.Play(1);
    EXPECT_FLOAT_EQ(bar->FillAmount(), 0.6f);
    Player.Press("Screen/Look");
    Player.Play(0.5);
    EXPECT_TRUE(Player.IsShown("ItemWindow/Main"));
}

TEST_F(InventoryWindows, TellOnWhichPageSomethingCanBeMerged) {
    // Each core takes the place of the one before, so one is worn and two lie in the inventory.
    // Together they are the three that a merge needs.
    for (int i = 0; i < 3; ++i) Items().EquipItem(Give("power_core_1"));
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("Deeds/Merge");
    Player.Play(0.5);
    const auto isMarked = [&](const std::string& tab) { return Player.IsShown("MergeWindow/" + tab + "/Dot/Mark"); };
    const std::string nothing = Localization::Text("merge.nothing", "");
    // The window opens on the page of gear, where there is nothing to merge, while the mark on the
    // other tab tells where there is.
    EXPECT_EQ(Player.TextOf("Tip/Text"), nothing);
    EXPECT_FALSE(isMarked("Gear"));
    EXPECT_TRUE(isMarked("GunParts"));
    Player.Press("MergeWindow/GunParts");
    Player.Play(0.5);
    EXPECT_NE(Player.TextOf("Tip/Text"), nothing);
    Player.Press("MergeAll");
    Player.Play(1);
    Player.Press("AutoMergeResultWindow/Continue");
    Player.Play(0.5);
    EXPECT_EQ(Player.TextOf("Tip/Text"), nothing);
    EXPECT_FALSE(isMarked("GunParts")) << "what is new isn't marked here";
}

TEST_F(InventoryWindows, OfferWhatSheWearsLastForMerging) {
    Items().EquipItem(Give("power_core_1", {Rare}));
    // Taken from the equipment rather than from Give(), so it is certainly the one she wears: the
    // last put on is the last of the list.
    const Ref<IInventoryItem> worn = Items().GetEquippedItems().back();
    const Ref<IInventoryItem> first = Give("power_core_1", {Rare});
    const Ref<IInventoryItem> second = Give("power_core_1", {Rare});
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("Deeds/Merge");
    Player.Play(0.5);
    Player.Press("MergeWindow/GunParts");
    Player.Play(0.5);
    InventoryMergeItemsLayout& page = *Windows().MergeWindow()->ItemsLayout();
    Open(page, first);
    const auto placeOf = [&](const Ref<IInventoryItem>& item) { return page.GetView(item)->Rect().ScreenPoint(); };
    // With the first one on the anvil, the other spare one has to come before the worn one. Only X
    // is compared, so the two must lie in the same row.
    EXPECT_LT(placeOf(second).X, placeOf(worn).X);
}

/// Against a mind that only knows what lies on the anvil.
TEST_F(InventoryWindows, MergeWhatLiesOnTheAnvil) {
    const uint64_t seed = Random::FreshSeed();
    SCOPED_TRACE(seed);
    Random random(seed);
    for (int i = 0; i < 60; ++i) {
        Give(i % 2 ? "power_core_1" : "burst_core_1", {*random.Pick(std::vector{Common, Great, Rare})});
    }
    // Some of the cores are worn from here on, so merging has to cope with those, too.
    Items().AutoEquip();
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("GunParts");
    Player.Play(0.3);
    Player.Press("Deeds/Merge");
    Player.Play(0.5);
    const Ref<InventoryMergeWindow> window = Windows().MergeWindow();
    const auto& merges = Player.Get<IInventoryMergeService>();
    // What the test believes to lie on the anvil: empty for nothing, else the first thing at the
    // front and nullptr for each place still free. It is changed by the rules below and compared
    // with the window after every tap.
    InventoryItems parts;
    Vector2 lastPlace;
    int merged = 0;
    for (int turn = 0; merged < 5 && !HasFailure(); ++turn) {
        ASSERT_LT(turn, 3000);
        const size_t needed = window->MergeData().Items.size();
        // No free place left, so the merge is due. How many parts it takes and what it makes are
        // read beforehand, because the press changes both: 61 things with three parts become 61 -
        // 3 + 1 = 59.
        if (!parts.empty() && std::ranges::find(parts, nullptr) == parts.end()) {
            const size_t before = Items().GetAllItems().size();
            const Ref<IInventoryItem> result = window->MergeData().ResultItem;
            Player.Press("DoMerge");
            Player.Play(1);
            EXPECT_EQ(Items().GetAllItems().size(), before - needed + 1);
            // The parts may be gone altogether by now, so each is tested before it is asked for
            // its ID.
            for (const Ref<IInventoryItem>& part : parts) EXPECT_FALSE(part && Items().GetItem(part->UniqueID()));
            EXPECT_TRUE(result && Items().GetItem(result->UniqueID()));
            parts.clear();
            ++merged;
            Player.Press("MergeResultWindow/Continue");
            Player.Play(0.5);
            continue;
        }
        // Only what is in sight can be hit by a tap, so the choice is limited to that.
        std::vector<Ref<InventoryItemView>> views;
        for (const Ref<IInventoryItem>& item : Items().GetAllItems()) {
            const Ref<InventoryItemView> view = window->ItemsLayout()->GetView(item);
            if (IsInSight(*window->ItemsLayout(), view)) views.push_back(view);
        }
        const Ref<InventoryItemView> view = *random.Pick(views);
        const Ref<IInventoryItem> item = view->Item();
        // The expectation is worked out before the tap, as IsMergeGroupPossible() needs the anvil
        // as it was. Tapping the first thing clears everything, tapping another one only frees its
        // place, and a fitting new one takes the first free place. From {a, b, nullptr}, tapping b
        // gives {a, nullptr, nullptr}, and then d gives {a, d, nullptr}. A thing that doesn't fit
        // changes nothing.
        const auto chosen = std::ranges::find(parts, item);
        if (parts.empty()) {
            if (merges.GetMergeResult(item)) parts = {item};
        } else if (chosen == parts.begin()) {
            parts.clear();
        } else if (chosen != parts.end()) {
            *chosen = nullptr;
        } else if (merges.IsMergeGroupPossible(item, window->MergeData())) {
            const auto free = std::ranges::find(parts, nullptr);
            free == parts.end() ? parts.push_back(item) : void(*free = item);
        }
        // Soon after the first tap at the same place, where another thing lies by now, it would be half of a double
        // tap.
        const Vector2 place = view->Rect().ScreenPoint();
        if (Distance(place, std::exchange(lastPlace, place)) < 100) Player.Play(0.35);
        Tap(Player, place);
        Player.Play(random.Range(0.f, 0.4f));
        // How many places there are is known only once the first thing lies there, so the list
        // takes that number from the window. It keeps at least one, so that an anvil that stayed
        // empty is noticed and not copied.
        if (parts.size() == 1) parts.resize(std::max<size_t>(1, window->MergeData().Items.size()));
        EXPECT_EQ(window->MergeData().Items, parts);
        const Ref<IInventoryItem> result = window->MergeData().ResultItem;
        EXPECT_EQ(Player.IsShown("Anvil/Bonus"), result && result->Rarity().Level == 0) << "each rarity brings one";
    }

    const InventoryItems meant{Give("impact_core_1"), Give("impact_core_1"), Give("impact_core_1")};
    // These three were added last and nobody scrolls to them, so the window itself has to bring
    // them into sight.
    window->SetPriorityItems(meant);
    Player.Play(0.3);
    EXPECT_TRUE(IsInSight(*window->ItemsLayout(), window->ItemsLayout()->GetView(meant.front())))
        << "else the hand of a lesson would point at nothing";
}

/// On a phone, on a turned screen, and beside another window on half a desktop.
TEST_F(InventoryWindows, CanMergeInAWindowOfAnyShape) {
    Player.Press("InventoryButton/Button");
    Player.Play(0.5);
    Player.Press("InventoryWindow/Merge");
    Player.Play(0.5);
    for (const Vector2Int size : {Vector2Int{720, 1280}, {1200, 1920}, {900, 1200}, {960, 1080}, {1280, 960}}) {
        // The size changes while the window is open, so it has to arrange itself anew each time
        // and not only when it opens.
        Player.Get<Screen>().SetSize(size);
        Player.Play(0.1);
        EXPECT_TRUE(Player.CanPress("MergeAll")) << size.X << "x" << size.Y;
    }
}

// A game with quests, in which a Newcomer plays through the lessons about equipment.
class InventoryLessons : public testing::Test {
protected:
    std::string Current() {
        const ITask* task = Player.Get<ITaskProvider>().CurrentTask();
        return task ? task->ID() : "";
    }
    // Completes every other task until the wanted one is there. A quest that is passed over would
    // never come, hence the limit of 500 turns. The ASSERT only leaves this method, so a test that
    // must not go on has to wrap the call in ASSERT_NO_FATAL_FAILURE.
    void PlayUntil(const std::string& quest) {
        for (int turn = 0; Current() != quest; ++turn) {
            ASSERT_LT(turn, 500) << "passed over without a word";
            if (!Current().empty()) Player.Get<ITaskProvider>().CurrentTask()->Complete(false);
            Player.Play(0.3);
        }
    }
    // Gives up after 60 turns without a failure, so the caller has to check for itself what it was
    // waiting for.
    void ActUntil(const std::function<bool()>& condition) {
        for (int turn = 0; turn < 60 && !condition(); ++turn) {
            Newcomer->Act();
            Player.Play(0.3);
        }
    }

    // The order of these two matters: the Newcomer is made from the Player, which must exist by
    // then. The member hides the type of the same name, so the type is written with its namespace.
    Visit Player{{.FramesPerSecond = 30, .HasQuests = true}};
    Ptr<game::Newcomer> Newcomer = New<game::Newcomer>(Player);
};

/// Her own way counts, too: "Best gear", "Upgrade all", "Merge all". And nobody is given anything twice.
TEST_F(InventoryLessons, EndWhateverSheDoesInTheWindows) {
    const uint64_t seed = Random::FreshSeed();
    SCOPED_TRACE(seed);
    Random random(seed);
    for (const std::string quest : {"task_wear_core", "task_better_gun", "task_first_merge"}) {
        SCOPED_TRACE(quest);
        if (quest == "task_first_merge") {  // who has found a better core hasn't merged anything yet
            auto& things = Player.Get<IInventoryService>();
            things.AddItem(things.CreateItem("power_core_1", {Great}));
        }
        ASSERT_NO_FATAL_FAILURE(PlayUntil(quest));
        Newcomer->ComeBack();
        for (int turn = 0; Current() == quest; ++turn) {
            ASSERT_LT(turn, 400);
            const int chance = random.Range(0, 100);
            // Rarely the game is interrupted, about a third of the time she follows the lesson,
            // and otherwise she taps at random. Where no window offers a button, she follows the
            // lesson as well, so the quest gets on.
            if (chance < 2) {
                random.Range(0, 2) == 0 ? Newcomer->ComeBack() : Newcomer->BreakDown();
            } else if (chance < 35 || !TapAnything(Player, random)) {
                Newcomer->Act();
            }
            Player.Play(random.Range(0.f, 0.5f));
        }
    }
    // Counted in common cores: a better one stands for the three it is made of, so merging doesn't
    // change the sum. Three come from the lessons and three are the better core added above; more
    // would mean that a lesson gave its cores twice.
    int cores = 0;
    for (const Ref<IInventoryItem>& item : Player.Get<IInventoryService>().GetAllItems()) {
        if (item->ID() == "power_core_1") cores += item->Rarity().Type == Common ? 1 : 3;
    }
    EXPECT_EQ(cores, 3 + 3);
}

/// The price of the first improvement is given to her. She spends it on something else the next day.
TEST_F(InventoryLessons, LetGoOfWhoCantPayAnyMore) {
    PlayUntil("task_better_gun");
    // In the first round her coins are taken, and the lesson has to give her the price again. In
    // the second round they are taken once more, and the lesson must let her out of the windows
    // without having paid.
    for (const bool isFirst : {true, false}) {
        Newcomer->ComeBack();
        // Far more than she owns, to leave her with nothing whatever the lessons have given her.
        Player.Get<IResourcesService>().RemoveResource(Player.Resource("Coins"), 1'000'000);
        ActUntil([&] { return Player.IsShown("ItemWindow/Upgrade"); });
        Player.Play(1);
        if (isFirst) ASSERT_GT(Player.CountOf("Coins"), 0);
    }
    for (const char* close : {"CloseItem", "CloseInventory"}) {
        if (!Player.IsShown(close)) continue;
        ASSERT_TRUE(Player.CanPress(close)) << "she can't pay, and nothing else can be pressed";
        Player.Press(close);
        Player.Play(1);
    }
}

/// With many gun parts the page scrolls, also by a thumb on the one that the hand shows. All else is masked then.
TEST_F(InventoryLessons, KeepTheHandInSight) {
    PlayUntil("task_first_merge");
    auto& things = Player.Get<IInventoryService>();
    // Enough things to make the page longer than the window, so that it can scroll at all.
    for (int i = 0; i < 60; ++i) things.AddItem(things.CreateItem("edge_core_1", {Common}));
    Newcomer->ComeBack();
    ActUntil([&] { return Player.IsShown("MergeWindow") && Player.IsShown("List/Item/TutorialPointer"); });
    // The pointer hangs below the thing it shows, so its parent's place is that of the thing. It
    // is looked up on each call, because the thing moves with the page.
    const auto underHand = [&] { return RectOf(*Player.Element("TutorialPointer")->Owner().Parent())->ScreenPoint(); };
    const Vector2 thing = underHand();
    TestHand thumb = Player.Hand();
    thumb.Press(thing);
    for (float way = 0; way <= 300; way += 50) {
        thumb.Move(thing + Vector2{0, way});
        Player.Play(0.04);
    }
    thumb.Release(thing + Vector2{0, 300});
    Player.Play(3);
    // After three seconds either the thing is back below the upper edge at 1080, or she can at
    // least close the window. If neither holds, the mask leaves her nothing to press.
    EXPECT_TRUE(underHand().Y < 1080 || Player.CanPress("CloseMerge")) << "nothing in sight can be pressed";
}

}  // namespace
}  // namespace game
