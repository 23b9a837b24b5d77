/*
 * Shows the coin count and reacts to its changes, and turns an object without end. Both coin
 * components listen to the same OnResourcesChanged event and read Coins() themselves, so the event
 * needs to carry no amount. The label is rewritten on any change, while the pulse compares with
 * the count it saw last.
 */
#include "game/economy/resources/EarlyCoinCounter.h"
#include "game/ui/kit/Screens.h"

namespace game {
namespace {

/// How many coins there are.
class CoinsUI final : public BaseUIBehaviour {
public:
    void Construct(EarlyCoinCounter& resourcesController) { _resourcesController = &resourcesController; }
    void Init() override {
        BaseUIBehaviour::Init();
        _resourcesController->OnResourcesChanged.Add(Bind<&CoinsUI::Refresh>(this));
        Refresh();
    }

private:
    void Refresh() { _coinsText->SetText(std::to_string(_resourcesController->Coins())); }

    Ref<Label> _coinsText;
    EarlyCoinCounter* _resourcesController = nullptr;
    REFLECT_DERIVED(CoinsUI, BaseUIBehaviour, _coinsText)
};
REGISTER_TYPE(CoinsUI);

/// Jumps when there are more of them.
class CoinsPulseUI final : public Component {
public:
    void Construct(EarlyCoinCounter& resourcesController) { _resourcesController = &resourcesController; }
    void OnEnable() override {
        _subscriptions.Add(_resourcesController->OnResourcesChanged, Bind<&CoinsPulseUI::Follow>(this));
    }
    // Coins that are there at the start are the baseline and not a gain.
    void OnStart() override { _previousCoinsCount = _resourcesController->Coins(); }
    void OnDisable() override { _subscriptions.Clear(); }

private:
    void Follow() {
        const int coins = _resourcesController->Coins();
        // The new count is stored on both paths, so spending lowers the baseline: 10 to 4 gives no
        // pulse, then 4 to 5 gives one.
        if (coins <= std::exchange(_previousCoinsCount, coins)) return;
        _sequence.Kill();
        Sequence pulse = NewSequence();
        for (const Ref<Transform>& object : _pulseObjects) {
            // Joined tweens run side by side. From sets the start scale, so a pulse that cuts off
            // another doesn't begin at a half-grown size.
            pulse.Join(Tween::Scale(object, _pulseMinMax.Y, _pulseDuration)
                           .From(Vector3::One * _pulseMinMax.X)
                           .SetEase(Ease::OutElastic));
        }
        _sequence = pulse;
    }

    std::vector<Ref<Transform>> _pulseObjects;
    // X is the scale a pulse starts from, Y the one it is tweened to.
    Vector2 _pulseMinMax{1, 1.25f};
    float _pulseDuration = 0.5f;
    EarlyCoinCounter* _resourcesController = nullptr;
    int _previousCoinsCount = 0;
    Tween _sequence;
    Subscriptions _subscriptions;
    REFLECT(CoinsPulseUI, _pulseObjects, _pulseMinMax, _pulseDuration)
};
REGISTER_TYPE(CoinsPulseUI);

/// Turns for ever.
class UIRoation final : public Component {
public:
    void OnEnable() override {
        // One loop lasts a second and the next goes on from where it ended, so 90 makes a full
        // turn in 4 seconds without a jump.
        _turning = Tween::RotateBy(Owner().Transform(), {0, 0, _rotationSpeed}, 1)
                       .SetEase(Ease::Linear)
                       .SetLoops(-1, LoopType::Incremental);
    }
    void OnDisable() override { _turning.Kill(); }

private:
    float _rotationSpeed = 0;  // degrees per second
    Tween _turning;
    REFLECT(UIRoation, _rotationSpeed)
};
REGISTER_TYPE(UIRoation);

}  // namespace
}  // namespace game
