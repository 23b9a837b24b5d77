#pragma once

#include "game/core/UIEvents.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

/// Shows what other features only announce.
class UIInformerEventsProxy final : public Object, public IInitializable, public IDisposable {
public:
    explicit UIInformerEventsProxy(UIInformer& informer) : _informer(informer) {}
    void Initialize() override {
        EventHolder<UIEvents::OnNoAds>::AddListener(Bind<&UIInformerEventsProxy::OnNoAds>(this));
    }
    void Dispose() override {
        EventHolder<UIEvents::OnNoAds>::RemoveListener(Bind<&UIInformerEventsProxy::OnNoAds>(this));
    }

private:
    void OnNoAds() { _informer.ShowMessage(UIInformerMessageType::NoAds); }
    UIInformer& _informer;
};

}  // namespace game
