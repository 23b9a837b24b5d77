#pragma once

#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/ITutorialRegistry.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

class HandTutorialHandler;
class MaskTutorialHandler;
class MessageTutorialHandler;
struct InGameUIStateChangedMessage;

/// Brings each part of a tutorial to who shows its kind, one of each at a time.
class TutorialService final : public Object, public ITutorialProvider {
public:
    TutorialService(ITutorialRegistry& tutorialRegistry, IAssetProvider& assetProvider,
                    IMessagingService& messagingService);
    ~TutorialService() override;
    void Initialize();

    void ShowTutorial(const std::string& id, bool isOverwriteExist) override;
    void HideTutorial(std::string_view id) override;
    void ShowMessage(std::string messageText) override;
    void HideMessage() override { ShowMessage(""); }
    bool IsTeaching() const override;
    /// Behind a window the flight waits, and lessons go on in there.
    bool IsWaitingForCamera() const override { return _isInGame && QuietMoment::IsShownSomething(); }

private:
    /// What somebody wants to see. It waits for parts that aren't there yet.
    struct TutorialRequest {
        std::vector<const ITutorialPart*> ActivatedTutorialParts;  // compared only
        bool IsOverwriteExist = false;
        bool IsDelayCompleted = false;
        TimerHandle Delay;
    };
    void Activate(const std::string& id);
    void Activate(ITutorialPart& part, TutorialRequest& request);
    void Deactivate(ITutorialPart& part);
    void HandlePartRegistered(ITutorialPart& part);
    void HandlePartUnregistered(ITutorialPart& part);
    void HandleInterfaceState(const InGameUIStateChangedMessage& message);
    void Refresh();
    void RefreshMessage();

    std::map<std::string, TutorialRequest, std::less<>> _tutorialRequests;
    ITutorialRegistry& _tutorialRegistry;
    IAssetProvider& _assetProvider;
    IMessagingService& _messagingService;
    Ptr<HandTutorialHandler> _pointerTutorialHandler;
    Ptr<HandTutorialHandler> _swipeTutorialHandler;
    Ptr<MaskTutorialHandler> _maskTutorialHandler;
    Ptr<MessageTutorialHandler> _messageTutorialHandler;
    std::string _pendingMessageText;
    std::string _shownMessageText;
    bool _isInGame = false;
    Subscriptions _sights;
};

}  // namespace game
