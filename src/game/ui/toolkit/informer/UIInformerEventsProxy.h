#pragma once

#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

/// Shows what other features only announce.
class UIInformerEventsProxy final : public Object, public IInitializable, public IDisposable {
public:
    explicit UIInformerEventsProxy(UIInformer& informer) : _informer(informer) {}
    void Initialize() override {
        const auto tell = [this](UIInformerMessageType message) {
            return Bind(this, [this, message] { _informer.ShowMessage(message); });
        };
        _subscriptions.Hear<UIEvents::OnNoAds>(tell(UIInformerMessageType::NoAds));
    }
    void Dispose() override { _subscriptions.Clear(); }

private:
    UIInformer& _informer;
    Subscriptions _subscriptions;
};

}  // namespace game
