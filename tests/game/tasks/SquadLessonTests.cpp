/*
 * Goes through the lessons about the squad, the first roll in the shop and the request of a unit,
 * and closes panels halfway to see that the hand finds its way back. Begin makes and starts a task
 * from JSON. FollowHand presses where the hand points and names what was there, so a test reads as
 * the list of her presses. The steps in the shop are built one by one instead, with a ShownLesson
 * and a ShopTabs that the test controls.
 */
#include "ShownLesson.h"
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/interface/Canvas.h"
#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/IGachaSaveHandler.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopTabService.h"
#include "game/shop/ShopMessages.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/kinds/UnitRequestTask.h"
#include "game/tasks/steps/FirstShopRollSubtasks.h"
#include "game/ui/squad/SquadPanelUI.h"
#include "game/ui/squad/SquadUnitFullscreenCardView.h"
#include "game/ui/states/UISMController.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

// The id names folder, file and asset alike, so each task needs its own. The data is the inside of
// the JSON object without its braces, and has to bring the type. The task has already started when
// it is returned, so one with nothing to wait for may be complete by then.
Ptr<ITask> Begin(const std::string& id, const std::string& data) {
    const auto folder = Files::DataFolder() / "lessons" / id;
    Files::Write(folder / (id + ".json"), "{\"Id\": \"" + id + "\", " + data + "}");
    AssetStore::Current().AddRoot(folder);
    const auto task = Cast<TaskData>(AssetStore::Current().Get(id))->CreateTask(Scenes::ActiveContainer());
    task->Start();
    return task;
}

/// Presses what the hand shows. Tells on what it was.
std::string FollowHand(Visit& visit) {
    // After 3 seconds without a hand it presses nothing and returns a word that fits no element,
    // which then stands in the failed comparison.
    if (!visit.PlayUntil([&] { return visit.IsShown("TutorialPointer"); }, 3)) return "nothing";
    visit.Play(0.5);
    // The pointer hangs below the element that it points at, so its parent is the target.
    SceneObject& target = *visit.Element("TutorialPointer")->Owner().Parent();
    const RectTransform& element = *RectOf(target);
    const std::array<Vector3, 4> corners = element.WorldCorners();
    // Corners 0 and 2 lie opposite each other, so half their sum is the middle: (0, 0) and (200,
    // 100) give (100, 50).
    const Vector2 place = ToScreen(element.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
    // Copied before the press, which may take the element away.
    const std::string name = target.Name();
    TestHand thumb = visit.Hand();
    thumb.Press(place);
    // Time has to pass between press and release, so that the thumb is seen down.
    visit.Play(0.05);
    thumb.Release(place);
    visit.Play(0.5);
    return name;
}

TEST(SquadLesson, TheHandLeadsOnWhateverWasClosedOnTheWay) {
    Visit visit;
    auto& squad = visit.Get<SquadService>();
    auto& messages = visit.Get<IMessagingService>();
    const auto openByHand = [&] { messages.Publish(AskSquadPanelOpen{}); };  // its button comes with a quest
    squad.AddCardToUnit("stellaria_1", 2);

    const auto equip = Begin("equip", R"("type": "UnitEquipTutorialTaskData")");
    openByHand();
    EXPECT_EQ(FollowHand(visit), "stellaria_1");
    // Only the card is closed and the panel stays, so the hand goes back one step, to the unit.
    squad.SquadPanelUI->SquadUnitFullscreenCardView()->Close();
    EXPECT_EQ(FollowHand(visit), "stellaria_1");
    messages.Publish(AskSquadPanelClose{});
    visit.Play(0.5);
    // Leaving before she has equipped anybody doesn't end the lesson.
    EXPECT_FALSE(equip->IsCompleted());
    openByHand();
    EXPECT_EQ(FollowHand(visit), "stellaria_1");
    EXPECT_EQ(FollowHand(visit), "Equip");
    EXPECT_TRUE(squad.TryGetCardDataById("stellaria_1")->IsEquipped);
    // The lesson isn't over with the equipping: it also shows her the way out.
    EXPECT_EQ(FollowHand(visit), "CloseSquad");
    EXPECT_TRUE(equip->IsCompleted());

    // Her card is open already: that is one press less.
    openByHand();
    squad.SquadPanelUI->SquadUnitFullscreenCardView()->ShowInfo("stellaria_1");
    visit.Play(0.5);
    const auto train = Begin("train", R"("type": "UnitUpgradeTutorialTaskData")");
    // The task began with the card open, and still has to lead back to the unit once that is gone.
    squad.SquadPanelUI->SquadUnitFullscreenCardView()->Close();
    EXPECT_EQ(FollowHand(visit), "stellaria_1");
    EXPECT_EQ(visit.CountOf("Orbs"), 70) << "what the lesson costs is given";
    EXPECT_EQ(FollowHand(visit), "Upgrade");
    EXPECT_EQ(squad.TryGetCardDataById("stellaria_1")->Level, 2);
    // 70 were given and 70 are spent, so the lesson leaves her no richer.
    EXPECT_EQ(visit.CountOf("Orbs"), 0);
    messages.Publish(AskSquadPanelClose{});
    // Here the panel was closed by a message and not by the hand, which counts just as well.
    EXPECT_TRUE(train->IsCompleted());

    // With nobody left to choose, or no place for him, there is nothing to learn and nothing to wait for.
    for (const char* reason : {"nobody", "full"}) {
        const auto again = Begin(reason, R"("type": "UnitEquipTutorialTaskData")");
        openByHand();
        EXPECT_EQ(FollowHand(visit), "CloseSquad") << reason;
        EXPECT_TRUE(again->IsCompleted());
        // Added only after the checks, so the first round finds nobody left to choose, and the
        // second a squad without a free place.
        for (const char* other : {"pip_2", "moss_4", "gorilla_6"}) {
            squad.AddCardToUnit(other, 1);
            squad.EquipUnit(other);
        }
        EXPECT_FALSE(squad.IsFreeUnitSelectors());
    }
}

// Stands in for the tabs of the shop. The tab is stored before the event is raised, so whoever
// asks for ActiveTab in answer to it gets the new one.
struct ShopTabs final : Object, IShopTabService {
    bool IsUnlocked() const override { return true; }
    ShopTabType Tab = ShopTabType::Main;
    ShopTabType ActiveTab() const override { return Tab; }
    void SelectTab(ShopTabType tab) override { OnTabChanged(Tab = tab); }
};

TEST(FirstShopRoll, LeadsIntoTheShopAndOutAgain) {
    Visit visit;
    const auto tabs = New<ShopTabs>();
    const auto shown = New<ShownLesson>();
    auto& screens = visit.Get<UISMController>();
    auto& messages = visit.Get<IMessagingService>();
    auto& currency = visit.Get<IGachaCurrencyService>();
    auto& calls = visit.Get<IGachaSaveHandler>();
    const GachaFirstShopRollTutorialData data;
    // Takes one step through its whole life: it must not count as done beforehand, has to show its
    // hand at the start, and is complete after the deed. Disposing of it has to clear both hand
    // and message, or they would stay on the screen into the next step.
    const auto run = [&](const Ptr<ISubtask>& step, const char* hand, const std::function<void()>& deed) {
        SCOPED_TRACE(hand);
        EXPECT_FALSE(step->CanAutoComplete());
        step->Start();
        EXPECT_EQ(shown->Hand, hand);
        deed();
        EXPECT_TRUE(step->IsComplete());
        step->Dispose();
        EXPECT_EQ(shown->Hand + shown->Message, "");
    };
    run(New<GachaFirstShopRollOpenShopSubtask>("call", screens, *tabs, calls, *shown, data), "shop_open_click", [&] {
        EXPECT_EQ(shown->Message, "Tap to open shop.");
        screens.OpenShop();
    });
    run(New<GachaFirstShopRollSelectGachaTabSubtask>("call", screens, *tabs, calls, *shown, data),
        "shop_gacha_tab_click", [&] { tabs->SelectTab(ShopTabType::Gacha); });
    run(New<GachaFirstShopRollOpenChestSubtask>("call", screens, *tabs, calls, *shown, data, messages, currency),
        "gacha_basic_roll_click", [&] {
            // Given when the step starts, before she has done anything in it.
            EXPECT_EQ(currency.BasicDrawTokensCount(), 1) << "as many as the call needs";
            screens.CloseShop();
            EXPECT_EQ(shown->Hand, "shop_open_click") << "she closed it, and is led back";
            // These tabs know nothing of the shop's closing, so the test sets them back by hand.
            // The step then has to lead her through shop and tab again by itself, though the steps
            // for those are already disposed of.
            tabs->SelectTab(ShopTabType::Main);
            screens.OpenShop();
            EXPECT_EQ(shown->Hand, "shop_gacha_tab_click");
            tabs->SelectTab(ShopTabType::Gacha);
            EXPECT_EQ(shown->Hand, "gacha_basic_roll_click");
            // No call is really made: the step goes by this message.
            messages.Publish(GachaEvents::GachaStateData{true});
        });
    // No hand is expected at first. The way out is shown only when the shop reports that its focus
    // is completed.
    run(New<GachaFirstShopRollExitShopSubtask>("call", screens, *shown, messages, data), "", [&] {
        messages.Publish(ShopFocusCompletedMessage{});
        EXPECT_EQ(shown->Hand, "shop_exit_click");
        screens.CloseShop();
    });
}

TEST(UnitRequest, EndsWhenItIsFulfilledEvenWhereNobodyStandsAnyMore) {
    Visit visit;
    // The turret gets the same request id as the task, which is all that ties the two together.
    const auto turret = Build(R"({ "prefab": "@Props/Stations/BrocksTurret", "position": [4, 0, -6],
                                    "set": { "InformTriggerByUnitRequest.UnitRequestId": "turret_asks" } })");
    const auto task = Begin("ask_brock", R"("type": "UnitRequestTaskData", "RequestID": "turret_asks")");
    EXPECT_FALSE(task->IsCompleted());
    // The task is running and hears of it from the turret.
    turret->Get<InformTriggerByUnitRequest>()->Complete();
    EXPECT_TRUE(task->IsCompleted());

    // Nothing with this id was built here. The save alone has to complete the task as it starts.
    visit.Get<IRepairableSaveHandler>().SaveUnitClaimed("hawk");
    EXPECT_TRUE(Begin("hawk_asked", R"("type": "UnitRequestTaskData", "RequestID": "hawk")")->IsCompleted());
    // Announced before the task begins, since the error comes during its start. With neither a
    // turret nor a saved claim, the task stays open.
    visit.ExpectError("UnitRequestTaskObject is null");
    EXPECT_FALSE(Begin("moss_asks", R"("type": "UnitRequestTaskData", "RequestID": "moss")")->IsCompleted());
}

}  // namespace
}  // namespace game
