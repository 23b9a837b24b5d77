/*
 * Plays the hint of a level and stops it at a touch, and computes the points of a looping path.
 * ShowTutorial remembers which hint it chose, and the touch handler stops that one.
 */
#include "game/ui/kit/TutorialHints.h"

#include "game/device/InputSystem.h"

namespace game {

DEFINE_REFLECTION(TutorialController, NoBase, _tutorialItems, _inputSystem)
REGISTER_TYPE(TutorialController);

void TutorialController::OnEnable() {
    _subscriptions.Add(_inputSystem->OnTouch, Bind<&TutorialController::HideTutorial>(this));
}
void TutorialController::OnStart() {
    for (const Optional<TutorialItem>& item : _tutorialItems) {
        if (item) item->Stop();
    }
}
void TutorialController::ShowTutorial(int levelNumber) {
    // A level outside the list leaves the remembered hint as it was.
    if (levelNumber < 1 || levelNumber > static_cast<int>(_tutorialItems.size())) return;
    _currentTutorialNumber = static_cast<size_t>(levelNumber - 1);
    if (const auto& item = _tutorialItems[_currentTutorialNumber]) item->Play();
}
void TutorialController::HideTutorial() {
    // The index is 0 until a hint is chosen, which an empty list doesn't have.
    if (_tutorialItems.empty()) return;
    if (const auto& item = _tutorialItems[_currentTutorialNumber]) item->Stop();
}

std::vector<Vector2> BernoulliLemniscate::GeneratePoint(Vector2 center, float distanceFromFocusToCenter) {
    constexpr int Count = 63;
    const float reach = distanceFromFocusToCenter * std::numbers::sqrt2_v<float>;
    std::vector<Vector2> points;
    for (int i = 0; i < Count; ++i) {
        // Steps of 0.1 end at 6.2, just short of a full round of about 6.283, so the start isn't
        // repeated. A distance of 100 gives a reach of about 141 to either side, and the first
        // point lies at the far right.
        const float t = static_cast<float>(i) * 0.1f;
        const float x = reach * std::cos(t) / (1 + std::sin(t) * std::sin(t));
        points.push_back(center + Vector2{x, x * std::sin(t)});
    }
    return points;
}

}  // namespace game
