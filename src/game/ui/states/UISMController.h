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
/// It alone knows what lies over what: windows may come at the same time and close in any order, and she always looks
/// at the newest that is still open. So nobody else remembers what to go back to.
///
/// All windows that fill the screen share one state, so that nothing flickers when one follows another.
class UISMController final : public StateMachineController<BaseUIState, UIType> {
public:
    void Construct(PauseService& pauseService, CameraContainer cameraContainer, IResourcesService& resourceService,
                   IMessagingService& messagingService, Optional<InGameUIController> inGameController,
                   Optional<CutsceneUIController> cutsceneController);
    /// Nothing is shown then until the level starts.
    void Init() override;

    /// It comes to the top, also when it is open already. Windows that share a type say who they are.
    void Open(UIType type, const void* who = nullptr);
    /// What is still open below it comes to light. Does nothing for one that isn't open.
    void Close(UIType type, const void* who = nullptr);
    /// Nothing is open any more.
    void SetInGameState();

    void SetDefaultFullscreenState(const void* who) { Open(UIType::DefaultFullscreen, who); }
    void OpenSettingsUI() { SetDefaultFullscreenState(this); }
    void CloseSettingUI() { Close(UIType::DefaultFullscreen, this); }
    void OpenSquadUI() { Open(UIType::Squad); }
    void CloseSquadUI() { Close(UIType::Squad); }
    void OpenRaidMapUI() { Open(UIType::RaidMap); }
    void CloseRaidMapUI() { Close(UIType::RaidMap); }

    /// From the squad panel it takes that one's place, and gives it back when it closes. It then begins with the calls
    /// for units, unless the caller wants something else.
    void OpenShop(std::optional<ShopFocusTarget> focusTarget = {});
    void CloseShop();
    void GachaStart() { Open(UIType::Gacha); }
    /// The shop below it shows its calls again.
    void GachaEnd();

    /// The squad panel comes back when the shop closes.
    bool IsNeedSquadPanelFromShop = false;

    DECLARE_REFLECTION(UISMController)

private:
    void AddStates();
    void HearWindows();
    /// A window of this type is open from one event to the other, or from one message to the other.
    template <class Opened, class Closed, class... Bus>
    void HearWindow(UIType type, Bus&... bus);

    void GoToShopFromHub(ShopFocusTarget focusTarget);
    void FocusShop(ShopFocusTarget target);

    PauseService* _pauseService = nullptr;
    CameraContainer _cameraContainer;
    IResourcesService* _resourceService = nullptr;
    IMessagingService* _messagingService = nullptr;
    Ref<InGameUIController> _inGameController;
    Ref<CutsceneUIController> _cutsceneController;

    struct Window {
        UIType Type;
        const void* Who;
        friend bool operator==(const Window& a, const Window& b) = default;
    };
    std::vector<Window> _open;  // the newest is the last
};

}  // namespace game
