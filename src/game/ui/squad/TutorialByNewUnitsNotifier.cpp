/*
 * Remembers that a unit has arrived, and starts the hand once the gacha is closed and the
 * component is active. Both events and OnEnable lead to TryRestart, which weighs all conditions
 * anew and stops the hand when one of them fails.
 */
#include "game/entities/squad/SquadService.h"
#include "game/gacha/GachaEvents.h"
#include "game/guidance/tutorial/TutorialNotifier.h"
#include "game/messaging/IMessagingService.h"

namespace game {

/// Somebody new is in the crew: a hand on the button that leads to them, once their arrival has been shown and the
/// display is back.
class TutorialByNewUnitsNotifier final : public TutorialNotifier {
public:
    void Construct(SquadService& squad, IMessagingService& messages) {
        _squad = &squad;
        _messages = &messages;
    }

    void OnWake() override {
        TutorialNotifier::OnWake();
        _heard.Add(_squad->OnNewApeAdded, Bind(this, [this] {
                       // An arrival that already waits is kept. One that comes while the feature
                       // is locked isn't made up for later.
                       _isPending = _isPending || _squad->IsFeatureUnlocked();
                       TryRestart();
                   }));
        _heard.Hear<GachaEvents::GachaStateData>(*_messages,
                                                 Bind(this, [this](const GachaEvents::GachaStateData& call) {
                                                     _isGachaOpen = call.IsOpen;
                                                     TryRestart();
                                                 }));
    }
    // Arrivals are heard from OnWake on, also while this is disabled, and are taken up here.
    void OnEnable() override { TryRestart(); }

private:
    void TryRestart() { _isPending && !_isGachaOpen && IsActiveAndEnabled() ? Restart() : Stop(); }
    // With the flag cleared, the next TryRestart stops the hand instead of starting it again,
    // until somebody new arrives.
    void OnHandShown() override { _isPending = false; }

    SquadService* _squad = nullptr;
    IMessagingService* _messages = nullptr;
    bool _isPending = false;
    bool _isGachaOpen = false;
    Subscriptions _heard;

public:
    REFLECT_DERIVED(TutorialByNewUnitsNotifier, TutorialNotifier)
};
REGISTER_TYPE(TutorialByNewUnitsNotifier);

}  // namespace game
