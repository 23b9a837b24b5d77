/*
 * Request stores the owner's wish and Apply turns it into visible children, raising OnChanged only
 * when the result differs from the last one. While enabled, an aggregator listens to the dots
 * below it and runs its own Apply on their changes.
 */
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {

REGISTER_TYPE(RedDot);

bool RedDot::IsActive() const {
    if (!IsGrounded()) return false;
    if (!IsAggregator()) return _requestedState;
    return std::ranges::any_of(_sources, [](const Ref<RedDot>& source) { return source && source->IsActive(); });
}

void RedDot::Request(bool isVisible) {
    if (IsAggregator()) return;
    _requestedState = isVisible;
    Apply();
}

void RedDot::Apply() {
    const bool isVisible = IsActive();
    if (_visuals.empty()) _visuals = Owner().Children();  // it may never have woken
    for (const Ref<SceneObject>& visual : _visuals) {
        if (visual) visual->SetActive(isVisible);
    }
    if (std::exchange(_lastVisible, isVisible) != isVisible) OnChanged(isVisible);
}

template <class Visitor>
void RedDot::ForEachBelow(const Visitor& visit) const {
    for (const Ref<RedDot>& source : _sources) {
        if (!source) continue;
        visit(*source);
        source->ForEachBelow(visit);
    }
}

void RedDot::OnWake() { _visuals = Owner().Children(); }

void RedDot::OnEnable() {
    // AddUnique, because a dot may be reached by several paths but should call Apply here once per
    // change.
    ForEachBelow([this](RedDot& dot) { dot.OnChanged.AddUnique(Bind<&RedDot::Apply>(this)); });
    Apply();
}

void RedDot::OnDisable() {
    ForEachBelow([this](RedDot& dot) { dot.OnChanged.Remove(Bind<&RedDot::Apply>(this)); });
    Apply();
}

}  // namespace game
