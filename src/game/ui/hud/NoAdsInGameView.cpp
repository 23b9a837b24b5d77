/*
 * Keeps the no-adverts button hidden until the game asks for it while this view is subscribed. It
 * then appears only if the provider says that adverts still run, and a change of that state takes
 * it away again.
 */
#include "game/publisher/QuorvelEvents.h"
#include "game/shop/INoAdsProvider.h"
#include "game/ui/hud/InGameUIModel.h"

namespace game {

/// Offers a game without adverts when asked, to those who have adverts.
class NoAdsInGameView final : public InGameView {
public:
    void Construct(Optional<INoAdsProvider> noAdsProvider) { _noAdsProvider = noAdsProvider; }

private:
    void OnInitializing() override { _noAdsButton->SetActive(false); }
    void OnSubscribeEvents() override {
        // Without a provider nothing is heard, so the button stays hidden as OnInitializing left
        // it.
        if (!_noAdsProvider) return;
        subscriptions.Hear<QuorvelEvents::AskNoAdsShow>(
            Bind(this, [this] { _noAdsButton->SetActive(!_noAdsProvider->IsNoAds()); }));
        subscriptions.Add(_noAdsProvider->OnNoAdsChanged, Bind(this, [this] { _noAdsButton->SetActive(false); }));
    }

    Ref<SceneObject> _noAdsButton;
    Ref<INoAdsProvider> _noAdsProvider;

public:
    REFLECT(NoAdsInGameView, _noAdsButton)
};
REGISTER_TYPE(NoAdsInGameView);

}  // namespace game
