/*
 * Checks which state UISMController takes when windows open and close in different orders, and
 * what that does to the display, the pause, the steering and the camera. The fixture builds a
 * small scene of its own, starts its level, and writes down some of the messages on the bus as
 * short words. The tests speak to the controller directly or through events and messages, then
 * compare its state and the words heard since the last time.
 */
#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/core/PauseService.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourcesServiceInstaller.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/inventory/InventoryEvents.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/shop/ShopMessages.h"
#include "game/story/PlotJournalMessages.h"
#include "game/story/VideoPlayerEvents.h"
#include "game/ui/UIEvents.h"
#include "game/ui/hud/InGameUIController.h"
#include "game/ui/states/UISMController.h"
#include "support/TestGame.h"

namespace game {
namespace {

/// A scene with a camera and a heads-up display, whose level has started.
struct UIStates : testing::Test {
    UIStates() {
        // The content comes first, then the repository, then the resource service, all before the
        // scene is built.
        Game.UseContent();
        Game.Get<IResourceDataRepository>().Initialize();
        Game.Get<IResourcesService>().Initialize();
        Scene =
            Game.Build(R"({ "components": [{ "type": "CameraInstaller", "CameraContainer": { "CameraBrain": "#eye" } }],
            "children": [{ "id": "eye", "components": [{ "type": "Camera", "FarClip": 260 }, { "type": "CameraBrain" }] },
                         { "id": "hud", "name": "Hud",
                           "components": [{ "type": "InGameUIController" }, { "type": "HudInstaller", "InGame": "#hud" }] },
                         { "components": [{ "type": "UISMController" }] }] })");
        Machine = Find<UISMController>();
        // Listening begins before Init, so nothing that is said at the start gets lost. The first
        // test expects the "in " from there.
        Note<InGameUIStateChangedMessage>([](const auto& message) { return message.IsActive ? "in " : "out "; });
        Note<AskSquadPanelClose>([](const auto&) { return "close-squad "; });
        Note<AskSquadPanelOpen>([](const auto&) { return "open-squad "; });
        Note<ShopFocusMessage>([](const auto& message) { return std::string(NameOf(message.Target)) + " "; });
        Machine->Init();
        // The display stays hidden until the level starts, and the event below is what brings it.
        EXPECT_FALSE(IsHudShown());
        EventHolder<LevelEvents::OnLevelStart>::CallEvent({});
    }
    template <class T, class Text>
    void Note(Text text) {
        Bus.Subscribe<T>(Bind([this, text](const T& message) { Heard += text(message); }), SubscriptionType::Permanent);
    }
    // Hands over the words and empties the store, so each check sees only what came since the one
    // before.
    std::string Hear() { return std::exchange(Heard, ""); }
    template <class T>
    UIType After(const T& message) {
        // No frame runs between the message and the question, so the state has to change while the
        // message is being delivered.
        Bus.Publish(message);
        return Machine->CurrentState();
    }
    // A hidden display is inactive and would not be found without Include.
    bool IsHudShown() { return Scene->FindBelow("Hud", Inactive::Include)->IsActive(); }
    bool IsPaused() { return Game.Get<PauseService>().IsPaused(); }

    std::string Heard;  // outlives the game, which still tells its end
    TestGame Game{[](Container& container) { New<ResourcesServiceInstaller>()->Install(container); }};
    // Must stand below Game, since members are made in the order they are declared and this one is
    // taken from it.
    IMessagingService& Bus = Game.Get<IMessagingService>();
    Ref<SceneObject> Scene;
    Ref<UISMController> Machine;
};

TEST_F(UIStates, LetTheGameWaitBehindWindows) {
    // Starts at 1 because the level already runs when the listeners are added. Each window must
    // take one away and give one back, so a doubled message would leave a number other than 0 or
    // 1.
    int steering = 1;
    EventHolder<InputEvents::OnActivateInput>::AddListener(Bind([&] { ++steering; }));
    EventHolder<InputEvents::OnDeactivateInput>::AddListener(Bind([&] { --steering; }));
    const Ref<Camera> camera = Find<Camera>();
    const auto expectWorld = [&](const char* when) {
        EXPECT_TRUE(IsHudShown() && !IsPaused() && steering == 1) << when;
        // 260 is the far clip that the scene gives its camera. A window that shortens it has to
        // put it back.
        EXPECT_TRUE(camera->Enabled() && camera->FarClip() == 260) << when;
    };
    EXPECT_EQ(Hear(), "in ");
    Machine->SetInGameState();
    EXPECT_EQ(Hear(), "") << "it was there already";
    expectWorld("at the start");

    // The world is hidden in two ways. The shop keeps the camera on but draws its far clip in to 1
    // or less, while the raid map and the gacha switch the camera off and leave the clip alone.
    // The turret choice does neither, as the world is to be seen behind it.
    const struct {
        UIType Type;
        bool HasCamera;
        bool SeesWorld;
    } windows[] = {{UIType::Shop, true, false},
                   {UIType::TurretChoice, true, true},
                   {UIType::RaidMap, false, true},
                   {UIType::Gacha, false, true}};
    for (const auto& [type, hasCamera, seesWorld] : windows) {
        SCOPED_TRACE(NameOf(type));
        Machine->SetState(type);
        EXPECT_TRUE(!IsHudShown() && IsPaused() && steering == 0);
        EXPECT_EQ(camera->Enabled(), hasCamera);
        EXPECT_EQ(camera->FarClip() > 1, seesWorld);
        Machine->SetInGameState();
        expectWorld("after it");
    }

    // One window after the other: the game doesn't move in between.
    int closings = 0;
    EventHolder<UIEvents::FullscreenStateExit>::AddListener(Bind([&] { ++closings; }));
    Machine->OpenShop();
    EXPECT_EQ(After(InventoryWindowOpenMessage{}), UIType::Inventory);
    EXPECT_TRUE(IsPaused());
    EXPECT_EQ(closings, 0);
    Machine->OpenSquadUI();
    // The inventory closes late, when the squad already lies over it. It drops out from between
    // shop and squad, so closing the squad leads to the shop and not to the inventory.
    EventHolder<InventoryEvents::Windows::OnInventoryWindowClose>::CallEvent({});
    EXPECT_TRUE(IsPaused()) << "the squad has taken its place";
    Machine->CloseSquadUI();
    EXPECT_EQ(Machine->CurrentState(), UIType::Shop);
    Machine->CloseShop();
    expectWorld("after them all");

    Machine->OpenSettingsUI();
    Destroy(Scene);
    // The frame lets the destruction take effect, and the pause of the open settings must end with
    // it.
    Game.Frame();
    EXPECT_FALSE(IsPaused()) << "the scene went with its window open";
    // The controller is gone by now, so this event must reach nobody who would pause the game
    // again.
    EventHolder<CharacterLevelEvents::OnLevelUpWindowShow>::CallEvent({});
    EXPECT_FALSE(IsPaused());
}

TEST_F(UIStates, ComeBackToWhereTheWindowWasOpened) {
    const LootboxWindowOpenedUIMessage opened;
    const LootboxWindowClosedUIMessage closed;
    Machine->OpenShop();
    EXPECT_EQ(After(opened), UIType::Lootbox);
    EXPECT_EQ(After(closed), UIType::Shop);
    Machine->CloseShop();
    After(opened);
    EXPECT_EQ(After(closed), UIType::InGame);
    Machine->OpenSquadUI();
    After(opened);
    // The squad goes while the chest still lies over it. Closing the chest must then lead to the
    // game, not back to a squad that has been closed.
    Machine->CloseSquadUI();
    EXPECT_EQ(After(closed), UIType::InGame) << "there is no squad any more below the chest";
    EXPECT_FALSE(IsPaused());

    EXPECT_EQ(After(GetPowerPanelRequestedMessage{}), UIType::DefaultFullscreen);
    EXPECT_EQ(After(GetPowerPanelClosedMessage{}), UIType::InGame);
    Machine->OpenRaidMapUI();
    // Over the game this panel has a state of its own, but over the map neither its opening nor
    // its closing may change the state.
    EXPECT_EQ(After(GetPowerPanelRequestedMessage{}), UIType::RaidMap) << "it lies over the map";
    EXPECT_EQ(After(GetPowerPanelClosedMessage{}), UIType::RaidMap);
    Machine->CloseRaidMapUI();
    EXPECT_EQ(After(PlotJournalOpenedMessage{}), UIType::Journal);
    EXPECT_EQ(After(PlotJournalClosedMessage{}), UIType::InGame);
}

// Somebody arrives over the cards of a new level, and over the film that has begun behind them.
TEST_F(UIStates, ShowTheNewestWindowThatIsStillOpen) {
    // Cutscene, cards and film now lie over each other in this order. When the cards go from the
    // middle, the film on top stays.
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EventHolder<CharacterLevelEvents::OnLevelUpWindowShow>::CallEvent({});
    EventHolder<VideoPlayerEvents::OnVideoStarted>::CallEvent({});
    EventHolder<CharacterLevelEvents::OnLevelUpWindowHide>::CallEvent({});
    EXPECT_EQ(Machine->CurrentState(), UIType::DefaultFullscreen) << "the film goes on";
    Machine->GachaStart();
    // The film ends underneath the gacha, which stays on top. Once the gacha closes too, only the
    // cutscene is left.
    EventHolder<VideoPlayerEvents::OnVideoEnded>::CallEvent({});
    EXPECT_EQ(Machine->CurrentState(), UIType::Gacha);
    Machine->Close(UIType::Gacha);
    EXPECT_EQ(Machine->CurrentState(), UIType::Cutscene);
    Machine->OpenSettingsUI();
    // The cutscene ends and begins again while the settings are open. A beginning behind a window
    // must not come to the top and let the game run.
    EventHolder<UIEvents::OnCutsceneUIDeactivate>::CallEvent({});
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EXPECT_TRUE(IsPaused()) << "a scene that begins behind a window waits for her";
    EventHolder<UIEvents::OnCutsceneUIDeactivate>::CallEvent({});
    Machine->CloseSettingUI();
    EXPECT_TRUE(IsHudShown() && !IsPaused());
}

TEST_F(UIStates, TakeTheShopBackToTheSquad) {
    // Opened from the game, the shop leads back to the game. Only one that was opened from the
    // squad returns there, as the rest of the test shows.
    Machine->OpenShop(ShopFocusTarget::Fuel);
    Machine->CloseShop();
    EXPECT_EQ(Machine->CurrentState(), UIType::InGame);
    Machine->OpenSquadUI();
    // Throws away what was said up to here, so the next check hears only the change from squad to
    // shop.
    Hear();
    Machine->OpenShop();
    EXPECT_EQ(Machine->CurrentState(), UIType::Shop);
    // The squad is told to close before the shop gets its focus, and without a target that focus
    // is Gacha. No "in " comes between, since the game stays covered.
    EXPECT_EQ(Hear(), "close-squad Gacha ");
    Machine->GachaStart();
    Machine->GachaEnd();
    // Coming back from the gacha sets the focus of the shop anew, while the squad hears nothing
    // yet.
    EXPECT_EQ(Hear(), "Gacha ");
    Machine->CloseShop();
    EXPECT_EQ(Machine->CurrentState(), UIType::Squad);
    // The controller still knows that the shop was opened from the squad, and asks for the panel
    // again.
    EXPECT_EQ(Hear(), "open-squad ");
    Machine->OpenShop(ShopFocusTarget::Soft);
    EXPECT_EQ(Hear(), "close-squad Soft ");
}

}  // namespace
}  // namespace game
