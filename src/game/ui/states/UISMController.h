#pragma once

#include "game/core/StateMachine.h"
#include "game/rendering/cameras/CameraContainer.h"
#include "game/shop/ShopFocusTarget.h"

namespace game {

class CutsceneUIController;
class InGameUIController;
class PauseService;

/// What the player looks at.
enum class UIType {
    None = 0,
    InGame = 2,
    Cutscene = 4,
    Shop = 6,
    Squad = 7,
    RaidMap = 8,
    Inventory = 9,
    DefaultFullscreen = 10,  // any other window that fills the screen
    TurretChoice = 11,
    Gacha = 12,
    Journal = 13,
    Lootbox = 14,
    Offer = 15
};
REFLECT_ENUM(UIType, None, InGame, Cutscene, Shop, Squad, RaidMap, Inventory, DefaultFullscreen, TurretChoice, Gacha,
             Journal, Lootbox, Offer)

class BaseUIState : public BaseState {};

/// Lets the game follow what the player looks at: it waits behind windows, and shows the heads-up display without them.
/// Windows say that they open and close, by calls or events; this one never opens any itself.
///
/// All windows that fill the screen share one state, so that nothing flickers when one follows another.
class UISMController final : public StateMachineController<BaseUIState, UIType> {
public:
    void Construct(PauseService& pauseService, CameraContainer cameraContainer, IResourcesService& resourceService,
                   IMessagingService& messagingService, Optional<InGameUIController> inGameController,
                   Optional<CutsceneUIController> cutsceneController);
    /// Nothing is shown then until the level starts.
    void Init() override;

    void SetInGameState() { SetState(UIType::InGame); }
    /// For a window that closes: another one that has opened meanwhile stays.
    void Close(UIType type);
    void SetDefaultFullscreenState() { SetState(UIType::DefaultFullscreen); }
    void OpenSettingsUI() { SetDefaultFullscreenState(); }
    void CloseSettingUI() { Close(UIType::DefaultFullscreen); }
    void OpenSquadUI() { SetState(UIType::Squad); }
    void CloseSquadUI() { Close(UIType::Squad); }
    void OpenRaidMapUI() { SetState(UIType::RaidMap); }
    void CloseRaidMapUI() { Close(UIType::RaidMap); }

    /// From the squad panel it takes that one's place, and gives it back when it closes. It then begins with the calls
    /// for units, unless the caller wants something else.
    void OpenShop(std::optional<ShopFocusTarget> focusTarget = {});
    void CloseShop();
    /// A call for units covers the shop.
    void GachaStart() { SetState(UIType::Gacha); }
    void GachaEnd();

    /// The squad panel comes back when the shop closes.
    bool IsNeedSquadPanelFromShop = false;

    DECLARE_REFLECTION(UISMController)

private:
    void AddStates();
    void HearWindows();
    /// A window of this type is open from one event to the other.
    template <class Opened, class Closed>
    void HearWindow(UIType type);

    void GoToShopFromHub(ShopFocusTarget focusTarget);
    void FocusShop(ShopFocusTarget target);
    void OpenInventory() { SetState(UIType::Inventory); }
    void OpenJournal() { SetState(UIType::Journal); }
    void OnLootboxWindowOpened();
    void OnLootboxWindowClosed();
    void OnGetPowerPanelRequested();
    void OnGetPowerPanelClosed();

    PauseService* _pauseService = nullptr;
    CameraContainer _cameraContainer;
    IResourcesService* _resourceService = nullptr;
    IMessagingService* _messagingService = nullptr;
    Ref<InGameUIController> _inGameController;
    Ref<CutsceneUIController> _cutsceneController;

    UIType _previousState = UIType::InGame;  // below the lootbox windows
    int _lootboxWindows = 0;
    bool _isGetPowerFullscreenApplied = false;
};

}  // namespace game
