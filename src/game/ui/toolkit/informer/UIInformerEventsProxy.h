#pragma once

#include "game/core/Throttle.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/SaveMessages.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

/// Shows what other features only announce.
class UIInformerEventsProxy final : public Object, public IInitializable, public IDisposable {
public:
    UIInformerEventsProxy(UIInformer& informer, IMessagingService& messages)
        : _informer(informer), _messages(messages) {}
    void Initialize() override {
        const auto tell = [this](UIInformerMessageType message) {
            return Bind(this, [this, message] { _informer.ShowMessage(message); });
        };
        _subscriptions.Hear<UIEvents::OnNoAds>(tell(UIInformerMessageType::NoAds));
        _subscriptions.Hear<AutosaveFailedMessage>(_messages, Bind<&UIInformerEventsProxy::TellNotSaved>(this));
    }
    void Dispose() override { _subscriptions.Clear(); }

private:
    /// Now and then, for as long as it lasts.
    void TellNotSaved() {
        if (_notSaved.MayRepeat(30)) _informer.ShowMessage(UIInformerMessageType::NotSaved);
    }

    UIInformer& _informer;
    IMessagingService& _messages;
    Throttle _notSaved;
    Subscriptions _subscriptions;
};

}  // namespace game
