/*
 * Turns two announcements into informer messages: the event that there are no ads, and a failed
 * autosave. Initialize subscribes to both, each handler leads to the informer's ShowMessage, and
 * Dispose drops the subscriptions. The ads message is passed on as it comes, while the autosave
 * message must first get past the curtain and a throttle.
 */
#pragma once

#include "game/core/Throttle.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/SaveMessages.h"
#include "game/scenes/ISceneCurtain.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

/// Shows what other features only announce.
class UIInformerEventsProxy final : public Object, public IInitializable, public IDisposable {
public:
    UIInformerEventsProxy(UIInformer& informer, IMessagingService& messages, Optional<ISceneCurtain> curtain)
        : _informer(informer), _messages(messages), _curtain(curtain) {}
    void Initialize() override {
        const auto tell = [this](UIInformerMessageType message) {
            return Bind(this, [this, message] { _informer.ShowMessage(message); });
        };
        _subscriptions.Hear<UIEvents::OnNoAds>(tell(UIInformerMessageType::NoAds));
        _subscriptions.Hear<AutosaveFailedMessage>(_messages, Bind<&UIInformerEventsProxy::TellNotSaved>(this));
    }
    void Dispose() override { _subscriptions.Clear(); }

private:
    /// Now and then, for as long as it lasts. Behind the curtain she wouldn't see it.
    void TellNotSaved() {
        // The curtain is asked before the throttle, so a failure hidden behind it doesn't count as
        // a message shown.
        if (_curtain && _curtain->HidesHero()) return;
        if (_notSaved.MayRepeat(30)) _informer.ShowMessage(UIInformerMessageType::NotSaved);
    }

    UIInformer& _informer;
    IMessagingService& _messages;
    Ref<ISceneCurtain> _curtain;
    Throttle _notSaved;
    Subscriptions _subscriptions;
};

}  // namespace game
