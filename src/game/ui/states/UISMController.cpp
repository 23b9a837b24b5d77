#include "game/ui/states/UISMController.h"

#include "game/core/LevelEvents.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/inventory/InventoryEvents.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/progression/FeatureUnlockEvents.h"
#include "game/shop/ShopMessages.h"
#include "game/story/PlotJournalMessages.h"
#include "game/story/VideoPlayerEvents.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/UIStates.h"

namespace game {

DEFINE_REFLECTION(UISMController, NoBase)
REGISTER_TYPE(UISMController);

void UISMController::Construct(PauseService& pauseService, CameraContainer cameraContainer,
                               IResourcesService& resourceService, IMessagingService& messagingService,
                               Optional<InGameUIController> inGameController,
                               Optional<CutsceneUIController> cutsceneController) {
    _pauseService = &pauseService;
    _cameraContainer = std::move(cameraContainer);
    _resourceService = &resourceService;
    _messagingService = &messagingService;
    _inGameController = std::move(inGameController);
    _cutsceneController = std::move(cutsceneController);
}

void UISMController::Init() {
    AddStates();
    if (_inGameController) _inGameController->Deactivate();
    SetState(UIType::None);
    HearWindows();
}

void UISMController::AddStates() {
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    AddState(UIType::None, New<BaseUIState>());
    AddState(UIType::InGame, New<InGameUIState>(_inGameController, *_resourceService, *_messagingService));
    AddState(UIType::Cutscene, New<CutsceneUIState>(_cutsceneController));
    const auto fullscreen = New<FullscreenUIState>(*_pauseService, brain);
    for (const UIType type : {UIType::Squad, UIType::Shop, UIType::Inventory, UIType::DefaultFullscreen,
                              UIType::Journal, UIType::Lootbox}) {
        AddState(type, fullscreen);
    }
    AddState(UIType::TurretChoice, New<WaitingUIState>(*_pauseService));
    AddState(UIType::Offer, New<BaseUIState>());
    AddState(UIType::RaidMap, New<RaidMapUIState>(*_pauseService, brain));
    AddState(UIType::Gacha, New<GachaUIState>(*_pauseService, brain));
}

template <class Opened, class Closed>
void UISMController::HearWindow(UIType type) {
    subscriptions.Hear<Opened>(Bind(this, [this, type] { SetState(type); }));
    subscriptions.Hear<Closed>(Bind(this, [this, type] { Close(type); }));
}

void UISMController::HearWindows() {
    using Self = UISMController;
    subscriptions.Hear<LevelEvents::OnLevelStart>(Bind<&Self::SetInGameState>(this));

    HearWindow<UIEvents::OnCutsceneUIActivate, UIEvents::OnCutsceneUIDeactivate>(UIType::Cutscene);
    HearWindow<InventoryEvents::Windows::OnInventoryWindowOpen, InventoryEvents::Windows::OnInventoryWindowClose>(
        UIType::Inventory);
    HearWindow<FeatureUnlockEvents::OnShowFeatureUnlockWindow, FeatureUnlockEvents::OnHideFeatureUnlockWindow>(
        UIType::DefaultFullscreen);
    HearWindow<CharacterLevelEvents::OnLevelUpWindowShow, CharacterLevelEvents::OnLevelUpWindowHide>(
        UIType::DefaultFullscreen);
    HearWindow<VideoPlayerEvents::OnVideoStarted, VideoPlayerEvents::OnVideoEnded>(UIType::DefaultFullscreen);
    HearWindow<UIEvents::RateUsShowing, UIEvents::RateUsClosing>(UIType::DefaultFullscreen);
    HearWindow<UIEvents::PromotionShowing, UIEvents::PromotionClosing>(UIType::DefaultFullscreen);
    HearWindow<UIEvents::OnTurretChoiceOpen, UIEvents::OnTurretChoiceClose>(UIType::TurretChoice);

    subscriptions.Hear<InventoryWindowOpenMessage>(*_messagingService, Bind<&Self::OpenInventory>(this));
    subscriptions.Hear<PlotJournalOpenedMessage>(*_messagingService, Bind<&Self::OpenJournal>(this));
    subscriptions.Hear<PlotJournalClosedMessage>(*_messagingService, Bind(this, [this] { Close(UIType::Journal); }));
    subscriptions.Hear<LootboxWindowOpenedUIMessage>(*_messagingService, Bind<&Self::OnLootboxWindowOpened>(this));
    subscriptions.Hear<LootboxWindowClosedUIMessage>(*_messagingService, Bind<&Self::OnLootboxWindowClosed>(this));
    subscriptions.Hear<GetPowerPanelRequestedMessage>(*_messagingService, Bind<&Self::OnGetPowerPanelRequested>(this));
    subscriptions.Hear<GetPowerPanelClosedMessage>(*_messagingService, Bind<&Self::OnGetPowerPanelClosed>(this));
}

void UISMController::Close(UIType type) {
    if (CurrentState() == type) SetInGameState();
    if (_previousState == type) _previousState = UIType::InGame;  // it lay below a chest
}

void UISMController::OpenShop(std::optional<ShopFocusTarget> focusTarget) {
    if (CurrentState() == UIType::Squad) {
        _messagingService->Publish(AskSquadPanelClose{});
        GoToShopFromHub(focusTarget.value_or(ShopFocusTarget::Gacha));
        return;
    }
    SetState(UIType::Shop);
    if (focusTarget) FocusShop(*focusTarget);
}
void UISMController::GoToShopFromHub(ShopFocusTarget focusTarget) {
    IsNeedSquadPanelFromShop = true;
    SetState(UIType::Shop);
    FocusShop(focusTarget);
}
void UISMController::CloseShop() {
    if (!std::exchange(IsNeedSquadPanelFromShop, false)) {
        SetInGameState();
        return;
    }
    SetState(UIType::Squad);
    _messagingService->Publish(AskSquadPanelOpen{});
}
void UISMController::GachaEnd() {
    SetState(UIType::Shop);
    FocusShop(ShopFocusTarget::Gacha);
}
void UISMController::FocusShop(ShopFocusTarget target) { _messagingService->Publish(ShopFocusMessage{target}); }

void UISMController::OnLootboxWindowOpened() {
    // One chest may open while the window of the last one is still closing.
    ++_lootboxWindows;
    if (CurrentState() != UIType::Lootbox) _previousState = CurrentState();
    SetState(UIType::Lootbox);
}
void UISMController::OnLootboxWindowClosed() {
    if (_lootboxWindows > 0 && --_lootboxWindows == 0) SetState(_previousState);
}

void UISMController::OnGetPowerPanelRequested() {
    if (CurrentState() != UIType::InGame) return;
    _isGetPowerFullscreenApplied = true;
    SetDefaultFullscreenState();
}
void UISMController::OnGetPowerPanelClosed() {
    if (std::exchange(_isGetPowerFullscreenApplied, false)) Close(UIType::DefaultFullscreen);
}

}  // namespace game
