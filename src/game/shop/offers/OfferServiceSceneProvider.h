#pragma once

namespace game {

class ITutorialProvider;
class OfferPopupService;
class PlayerSMController;

/// In every scene that is played: tells whether she has time for an offer.
class OfferServiceSceneProvider final : public Component {
public:
    struct Services : Dependencies {
        Ref<PlayerSMController> Player;
        Ref<OfferPopupService> Offers;
        Ref<IDialogueService> Talks;
        Ref<ITutorialProvider> Lessons;
    };
    void Construct(Services services) { _services = services; }
    void OnWake() override;
    void OnUpdate() override;
    bool IsCalm(double secondsOfRest) const;

private:
    void RestFrom(double secondsLater);

    Services _services;
    double _restsFrom = 0;  // she ran, fought, broke something, was led or asked something until then
    Subscriptions _questions;
    REFLECT(OfferServiceSceneProvider)
};

}  // namespace game
