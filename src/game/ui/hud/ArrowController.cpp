/*
 * Shows the first counters of a list and hides the rest, at once or one after the other.
 * VisibleCount derives their number from the fold state, ShowAtOnce brings the objects in line
 * with it, and SetExpanded animates the difference between the old number and the new. Initialize
 * has to come first, since the arrow's callback and the collapse timer are tied to the owner.
 */
#include "game/ui/hud/ArrowController.h"

#include "game/ui/hud/ResourceCounter.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ArrowController, NoBase, _arrow, _arrowIcon, _minVisibleCounters, _expandedCount, _autoCollapseDelay,
                  _spawnStaggerDelay, _despawnStaggerDelay, _showAnimation, _hideAnimation, _showStartScale,
                  _hideEndScale)

void ArrowController::Initialize(Object& owner) {
    _owner = Ref<Object>(&owner);
    _arrow->Subscribe(Bind(&owner, [this] { Toggle(); }));
}

void ArrowController::Toggle() { SetExpanded(!_isExpanded); }

size_t ArrowController::VisibleCount() const {
    // With the defaults, 8 counters give 5 folded and 8 unfolded; 20 give 5 and 13. The inner max
    // keeps unfolding from ever showing fewer than folding does.
    const int folded = std::max(_minVisibleCounters, 1);
    return std::min(_counters.size(), static_cast<size_t>(_isExpanded ? std::max(_expandedCount, folded) : folded));
}

void ArrowController::SetList(std::vector<Ref<ResourceCounter>> counters) {
    for (const Ref<ResourceCounter>& old : _counters) {
        // ShowAtOnce walks only the new list, so those that drop out are switched off here.
        if (old && std::ranges::find(counters, old) == counters.end()) old->Owner().SetActive(false);
    }
    _counters = std::move(counters);
    ShowAtOnce();
}

void ArrowController::Reset() {
    _autoCollapse.Cancel();
    _isExpanded = false;
    ShowAtOnce();
}

void ArrowController::ShowAtOnce() {
    // Asked before the kill, which can leave counters partly scaled. Without a motion, a counter
    // that is already on keeps its scale.
    const bool isMoving = _motion.IsAlive();
    _motion.Kill();
    for (size_t i = 0; i < _counters.size(); ++i) {
        SceneObject& counter = _counters[i]->Owner();
        if (isMoving || !counter.IsActiveSelf()) counter.Transform().SetLocalScale(Vector3::One);
        counter.SetActive(i < VisibleCount());
        counter.SetSiblingIndex(static_cast<int>(i));
    }
    _arrow->Owner().SetActive(static_cast<int>(_counters.size()) > std::max(_minVisibleCounters, 1));
    _arrow->Owner().SetSiblingIndex(static_cast<int>(_counters.size()));
    TurnArrow();
}

void ArrowController::SetExpanded(bool isExpanded) {
    // Settles a motion still under way, so that the objects match the old number from which the
    // loops below start.
    ShowAtOnce();
    const size_t before = VisibleCount();
    _isExpanded = isExpanded;
    _autoCollapse.Cancel();
    if (isExpanded) {
        _autoCollapse = After(_autoCollapseDelay, Bind(_owner.Get(), [this] { SetExpanded(false); }));
    }
    TurnArrow();
    _motion = NewSequence();
    // With 8 counters, unfolding grows 5, 6 and 7 at 0, 0.1 and 0.2 seconds; folding shrinks 7, 6
    // and 5 at 0, 0.05 and 0.1. If the state stays the same, neither loop has work.
    for (size_t i = before; i < VisibleCount(); ++i) Grow(i, static_cast<float>(i - before) * _spawnStaggerDelay);
    for (size_t i = before; i > VisibleCount(); --i) {
        Shrink(i - 1, static_cast<float>(before - i) * _despawnStaggerDelay);
    }
}

void ArrowController::Grow(size_t index, float at) {
    const Ref<SceneObject> counter = _counters[index]->Owner();
    // Switched on only at its turn, or it would be seen at full size before it grows.
    _motion.InsertCallback(at, Bind(counter.Get(), [this, counter] {
                               counter->Transform().SetLocalScale(_showStartScale);
                               counter->SetActive(true);
                           }));
    _motion.Insert(at, Tween::Scale(counter->Transform(), 1, _showAnimation.Duration).SetEase(_showAnimation));
}
void ArrowController::Shrink(size_t index, float at) {
    const Ref<SceneObject> counter = _counters[index]->Owner();
    _motion.Insert(at, Tween::Scale(counter->Transform(), _hideEndScale, _hideAnimation.Duration)
                           .SetEase(_hideAnimation)
                           .OnComplete(Bind(counter.Get(), [counter] {
                               counter->SetActive(false);
                               counter->Transform().SetLocalScale(Vector3::One);
                           })));
}

void ArrowController::TurnArrow() { _arrowIcon->SetLocalRotation(Euler({0, 0, _isExpanded ? 180.f : 0.f})); }

}  // namespace game
