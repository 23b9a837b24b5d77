/*
 * Matches requests to show a tutorial id with the parts registered under it. A request first waits
 * out a short delay; after that, parts already there are activated at once and later ones as they
 * register. Each part goes to the handler for its kind, and the request remembers which parts it
 * has activated. Messages take a separate path, through a wanted and a shown text. When the
 * interface state or what covers the camera changes, Refresh tells every handler to wait or go on.
 */
#include "game/guidance/tutorial/TutorialService.h"

#include "game/assets/IAssetProvider.h"
#include "game/entities/character/CameraEvents.h"
#include "game/guidance/TutorialEvents.h"
#include "game/guidance/tutorial/TutorialHand.h"
#include "game/guidance/tutorial/TutorialMask.h"
#include "game/guidance/tutorial/TutorialMessageWindow.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/UIEvents.h"

namespace game {

TutorialService::TutorialService(ITutorialRegistry& tutorialRegistry, IAssetProvider& assetProvider,
                                 IMessagingService& messagingService)
    : _tutorialRegistry(tutorialRegistry), _assetProvider(assetProvider), _messagingService(messagingService) {
    // These events can come before Initialize has made the handlers, which is why Refresh and
    // HandlePartUnregistered check for the mask handler first.
    tutorialRegistry.TutorialPartRegistered.Add(Bind<&TutorialService::HandlePartRegistered>(this));
    tutorialRegistry.TutorialPartUnregistered.Add(Bind<&TutorialService::HandlePartUnregistered>(this));
    messagingService.Subscribe<InGameUIStateChangedMessage>(Bind<&TutorialService::HandleInterfaceState>(this),
                                                            SubscriptionType::Permanent);
    _sights.Hear<CameraEvents::OnShowing>(Bind(this, [this] { Refresh(); }));
}
TutorialService::~TutorialService() = default;

// Must run before anything is shown or hidden. The mask window is made right here and reused,
// while the other handlers keep a template and make their objects on demand. A missing asset
// throws.
void TutorialService::Initialize() {
    const auto load = [this](const char* name) {
        const Ptr<SceneObject> found = _assetProvider.Load<SceneObject>(std::string("UI/Tutorial/") + name)->Result();
        if (!found) throw std::runtime_error(std::string("There is no UI/Tutorial/") + name);
        return found;
    };
    Container& container = ProjectContainer();
    _pointerTutorialHandler = New<HandTutorialHandler>(load("TutorialPointer"), container);
    _swipeTutorialHandler = New<HandTutorialHandler>(load("TutorialSwipePointer"), container);
    _maskTutorialHandler =
        New<MaskTutorialHandler>(container.Instantiate(*load("TutorialMaskWindow"))->GetBelow<TutorialMaskWindow>());
    _messageTutorialHandler = New<MessageTutorialHandler>(load("TutorialMessageWindow"), container);
}

// ---- Hand and mask

void TutorialService::ShowTutorial(const std::string& id, bool isOverwriteExist) {
    // Calls for the same id within the delay merge into one: a call at 0 and another at 0.06
    // seconds activate once, at 0.16.
    constexpr double ShowTutorialDelay = 0.1;
    TutorialRequest& request = _tutorialRequests[id];
    request.Delay.Cancel();
    // The new request starts with an empty list, so parts that were already shown are activated
    // again with the new overwrite flag.
    request = {.IsOverwriteExist = isOverwriteExist,
               .Delay = After(ShowTutorialDelay, Bind(this, [this, id] { Activate(id); }), ClockKind::Unscaled)};
}

void TutorialService::HideTutorial(std::string_view id) {
    if (const auto request = _tutorialRequests.find(id); request != _tutorialRequests.end()) {
        request->second.Delay.Cancel();
        // The request goes before its parts are hidden, so a part that registers during the
        // callbacks below isn't shown. Parts are hidden even when there was no request.
        _tutorialRequests.erase(request);
    }
    for (ITutorialPart* part : _tutorialRegistry.Get(id)) {
        Deactivate(*part);
        if (dynamic_cast<IMaskTutorial*>(part)) {
            _messagingService.Publish(TutorialEvents::OnTutorialMaskHidden{std::string(id)});
        }
        if (auto* own = dynamic_cast<IActivatableTutorial*>(part)) own->OnTutorialHide();
    }
}

void TutorialService::Activate(const std::string& id) {
    const auto request = _tutorialRequests.find(id);
    if (request == _tutorialRequests.end()) return;
    request->second.IsDelayCompleted = true;
    // The request is looked up anew for each part, since activating one calls listeners that may
    // hide this id and erase it.
    for (ITutorialPart* part : _tutorialRegistry.Get(id)) HandlePartRegistered(*part);
}

// The delay and the registration can end in either order; whichever comes second activates the
// part.
void TutorialService::HandlePartRegistered(ITutorialPart& part) {
    const auto request = _tutorialRequests.find(part.ID());
    if (request != _tutorialRequests.end() && request->second.IsDelayCompleted) Activate(part, request->second);
}

void TutorialService::Activate(ITutorialPart& part, TutorialRequest& request) {
    // One activation for each part and request, though both the end of the delay and a
    // registration lead here.
    if (std::ranges::count(request.ActivatedTutorialParts, &part) > 0) return;
    request.ActivatedTutorialParts.push_back(&part);
    const bool isOverwriteExist = request.IsOverwriteExist;
    // The first matching kind wins, so a part that is both pointer and mask would only get a hand.
    // The activatable interface below is asked separately and comes on top of any kind.
    if (const auto* pointer = dynamic_cast<IPointerTutorial*>(&part)) {
        _pointerTutorialHandler->Show(part, pointer->PointerTarget(), isOverwriteExist);
    } else if (const auto* swipe = dynamic_cast<ISwipeTutorial*>(&part)) {
        _swipeTutorialHandler->Show(part, swipe->SwipeFromTarget(), isOverwriteExist);
    } else if (const auto* mask = dynamic_cast<IMaskTutorial*>(&part)) {
        _maskTutorialHandler->Show(part, *mask, isOverwriteExist);
        _messagingService.Publish(TutorialEvents::OnTutorialMaskShown{part.ID()});
    }
    if (auto* own = dynamic_cast<IActivatableTutorial*>(&part)) own->OnTutorialShow();
}

/// Each lets go only of what it shows.
void TutorialService::Deactivate(ITutorialPart& part) {
    _pointerTutorialHandler->Hide(part);
    _swipeTutorialHandler->Hide(part);
    _maskTutorialHandler->Hide(part);
}

void TutorialService::HandlePartUnregistered(ITutorialPart& part) {
    const auto request = _tutorialRequests.find(part.ID());
    // The request itself stays, so a part that registers later under this id is shown without a
    // new call.
    const bool wasShown =
        request != _tutorialRequests.end() && std::erase(request->second.ActivatedTutorialParts, &part) > 0;
    if (!_maskTutorialHandler) return;
    Deactivate(part);
    // If another claim has taken over the mask, it still has a target, and no message says that it
    // is hidden.
    if (wasShown && dynamic_cast<IMaskTutorial*>(&part) && !_maskTutorialHandler->HasTarget()) {
        _messagingService.Publish(TutorialEvents::OnTutorialMaskHidden{part.ID()});
    }
}

// ---- Message

void TutorialService::ShowMessage(std::string messageText) {
    _pendingMessageText = std::move(messageText);
    RefreshMessage();
}

void TutorialService::HandleInterfaceState(const InGameUIStateChangedMessage& message) {
    _isInGame = message.IsActive;
    Refresh();
}

void TutorialService::Refresh() {
    if (!_maskTutorialHandler) return;
    _pointerTutorialHandler->SetWaiting(IsWaitingForCamera());
    _swipeTutorialHandler->SetWaiting(IsWaitingForCamera());
    _maskTutorialHandler->SetWaiting(IsWaitingForCamera());
    RefreshMessage();
}

// Compares the unlocalized texts, so an unchanged wish doesn't restart the box. When a window
// covers the camera, the wanted text becomes empty and the box leaves; the pending text stays and
// brings it back afterwards.
void TutorialService::RefreshMessage() {
    const std::string wanted = _isInGame && !IsWaitingForCamera() ? _pendingMessageText : "";
    if (wanted == _shownMessageText) return;
    _shownMessageText = wanted;
    wanted.empty() ? _messageTutorialHandler->Hide() : _messageTutorialHandler->Show(Localization::Text(wanted));
}

// A request that still waits for its delay or its parts doesn't count.
bool TutorialService::IsTeaching() const {
    return !_shownMessageText.empty() || std::ranges::any_of(_tutorialRequests, [](const auto& request) {
        return !request.second.ActivatedTutorialParts.empty();
    });
}

}  // namespace game
