/*
 * Decides which UI state is current from a list of open windows. Calls, and the events subscribed
 * to in HearWindows, end in Open or Close, which change the list and then set the state of its
 * last entry, or InGame when it is empty. An entry is a type and an owner, so windows that share a
 * type can be told apart. Construct must come before Init, which registers the states before it
 * sets the first one. The shop has steps of its own, for it can take the squad panel's place and
 * give it back.
 */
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

namespace {
// The address of the message's type info serves as owner. Open knows the panel by it and puts it
// lowest, and Close needs the same one to find the entry.
const void* const PowerPanel = &typeid(GetPowerPanelRequestedMessage);
}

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
    // The None state doesn't touch the in-game panel, so it is hidden by hand.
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

template <class Opened, class Closed, class... Bus>
void UISMController::HearWindow(UIType type, Bus&... bus) {
    // Windows under DefaultFullscreen are told apart by the type of their opening event, which the
    // closing handler passes too. If a video starts over the level-up window and that window
    // closes first, only its own entry goes and the video stays on top.
    const void* who = type == UIType::DefaultFullscreen ? &typeid(Opened) : nullptr;
    subscriptions.Hear<Opened>(bus..., Bind(this, [this, type, who] { Open(type, who); }));
    subscriptions.Hear<Closed>(bus..., Bind(this, [this, type, who] { Close(type, who); }));
}

void UISMController::HearWindows() {
    subscriptions.Hear<LevelEvents::OnLevelStart>(Bind<&UISMController::SetInGameState>(this));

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

    IMessagingService& bus = *_messagingService;
    HearWindow<PlotJournalOpenedMessage, PlotJournalClosedMessage>(UIType::Journal, bus);
    HearWindow<LootboxWindowOpenedUIMessage, LootboxWindowClosedUIMessage>(UIType::Lootbox, bus);
    // Has the same type and owner as the inventory's opening event above, so both make one entry,
    // and one closing event removes it.
    subscriptions.Hear<InventoryWindowOpenMessage>(bus, Bind(this, [this] { Open(UIType::Inventory); }));
    subscriptions.Hear<GetPowerPanelRequestedMessage>(
        bus, Bind(this, [this](const GetPowerPanelRequestedMessage& request) {
            if (!request.IsOverlay) SetDefaultFullscreenState(PowerPanel);  // else it is a part of the map
        }));
    subscriptions.Hear<GetPowerPanelClosedMessage>(
        bus, Bind(this, [this] { Close(UIType::DefaultFullscreen, PowerPanel); }));
}

void UISMController::Open(UIType type, const void* who) {
    // Taking out the old entry first keeps each window in the list only once, so a single Close is
    // enough.
    std::erase(_open, Window{type, who});
    // A scene is told in the world, so whatever is open lies over it. The ways to more power change no other window.
    const bool isBelow = type == UIType::Cutscene || who == PowerPanel;
    // With the shop open, [Shop] becomes [Cutscene, Shop]: the state stays Shop, and Cutscene
    // comes up when the shop closes.
    _open.insert(isBelow ? _open.begin() : _open.end(), {type, who});
    SetState(_open.back().Type);
}
void UISMController::Close(UIType type, const void* who) {
    // A late close, such as one after SetInGameState has emptied the list, must not set the state
    // again.
    if (std::erase(_open, Window{type, who}) == 0) return;
    SetState(_open.empty() ? UIType::InGame : _open.back().Type);
}
void UISMController::SetInGameState() {
    _open.clear();
    SetState(UIType::InGame);
}

void UISMController::OpenShop(std::optional<ShopFocusTarget> focusTarget) {
    // Only the top window counts here: a squad panel that lies under something else isn't asked to
    // close.
    if (CurrentState() == UIType::Squad) return GoToShopFromHub(focusTarget.value_or(ShopFocusTarget::Gacha));
    Open(UIType::Shop);
    if (focusTarget) FocusShop(*focusTarget);
}
void UISMController::GoToShopFromHub(ShopFocusTarget focusTarget) {
    IsNeedSquadPanelFromShop = true;
    Open(UIType::Shop);  // before the panel closes, or the world would come to light between them
    _messagingService->Publish(AskSquadPanelClose{});
    FocusShop(focusTarget);
}
void UISMController::CloseShop() {
    // The exchange clears the flag, so the panel is brought back once. Squad enters the list
    // before Shop leaves it: [Shop] becomes [Shop, Squad], then [Squad]. The other way round the
    // list would be empty in between, and InGame would be set for a moment.
    if (std::exchange(IsNeedSquadPanelFromShop, false)) {
        Open(UIType::Squad);
        _messagingService->Publish(AskSquadPanelOpen{});
    }
    Close(UIType::Shop);
}
void UISMController::GachaEnd() {
    Close(UIType::Gacha);
    // Close has already set the state of the window below, so this asks whether the shop is what
    // came to light.
    if (CurrentState() == UIType::Shop) FocusShop(ShopFocusTarget::Gacha);
}
void UISMController::FocusShop(ShopFocusTarget target) { _messagingService->Publish(ShopFocusMessage{target}); }

}  // namespace game
