#pragma once

namespace game {

class InputSystem;

/// Shows how something is done, again and again.
class TutorialItem : public Component {
public:
    virtual void Play() { Owner().SetActive(true); }
    virtual void Stop() { Owner().SetActive(false); }
    REFLECT(TutorialItem)
};

/// A hint for each of the first levels, until the player touches the screen.
class TutorialController final : public Component {
public:
    /// Levels count from 1. Nothing for one without a hint.
    void ShowTutorial(int levelNumber);
    void HideTutorial();

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(TutorialController)

private:
    std::vector<Optional<TutorialItem>> _tutorialItems;
    Ref<InputSystem> _inputSystem;
    size_t _currentTutorialNumber = 0;
    Subscriptions _subscriptions;
};

/// A figure of eight that lies on its side.
struct BernoulliLemniscate {
    static std::vector<Vector2> GeneratePoint(Vector2 center, float distanceFromFocusToCenter);
};

}  // namespace game
