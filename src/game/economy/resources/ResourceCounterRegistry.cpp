/*
 * Answers where reward icons fly to. Counters are kept by type in the order in which they
 * registered, and the newest that is still there wins; without one the fallback is the target.
 * Apart from that it follows the flights to the fallback, which hears when the first begins and
 * when the last is over.
 */
#include "game/economy/resources/ResourceCounterRegistry.h"

#include "game/economy/resources/IFlyTargetFallbackProvider.h"

namespace game {

DEFINE_REFLECTION(ResourceCounterMarker, NoBase, _type, _iconRect, _iconSize);
REGISTER_TYPE(ResourceCounterMarker);

CounterTarget ResourceCounterRegistry::GetActiveCounter(ResourceCounterType type) const {
    const auto stack = _stacks.find(type);
    if (stack != _stacks.end() && !stack->second.empty()) {
        const Counter& latest = stack->second.back();
        return {latest.Place, latest.IconSize};
    }
    // Place stays null here, so IsNowhere is true although IsFallback is set.
    if (!_fallback) return {.IsFallback = true};
    return {_fallback->FallbackPlace(), _fallback->FallbackIconSize(), true};
}

void ResourceCounterRegistry::EnableFallback(Tween animationTween) {
    if (!animationTween.IsAlive()) return;
    // Asked before the insertion, so that of three overlapping flights only the first starts the
    // fallback.
    if (_fallbackTweens.empty() && _fallback) _fallback->OnAnimationStarted();
    _fallbackTweens.insert(animationTween);
    // Also at its completion: a flight that is kept for another time isn't killed then.
    const Callback remove = Bind(this, [this, animationTween] { RemoveFallbackTween(animationTween); });
    animationTween.AddOnComplete(remove).AddOnKill(remove);
}
void ResourceCounterRegistry::RemoveFallbackTween(const Tween& tween) {
    // A tween may complete and be killed later, which calls this twice. The second erase returns
    // 0, so the end isn't told again.
    if (_fallbackTweens.erase(tween) > 0 && _fallbackTweens.empty() && _fallback) _fallback->OnAnimationCompleted();
}

void ResourceCounterRegistry::Register(ResourceCounterType type, const Ref<Transform>& counter, Vector2 iconSize) {
    std::vector<Counter>& stack = _stacks[type];
    // A counter that is already listed keeps its place and its first size.
    if (std::ranges::find(stack, counter, &Counter::Place) == stack.end()) stack.push_back({counter, iconSize});
}
void ResourceCounterRegistry::Unregister(ResourceCounterType type, const Ref<Transform>& counter) {
    std::erase_if(_stacks[type], [&](const Counter& each) { return each.Place == counter; });
}

void ResourceCounterMarker::FillUnset() {
    if (!_iconRect) _iconRect = Owner().Transform();
}

}  // namespace game
