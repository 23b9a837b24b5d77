/*
 * Keeps the list of running effects and takes each from start to end. The manager's fixed step
 * calls UpdateStatuses, which first advances the effects and then ends those that are done. Every
 * removal goes through End, so an effect leaves the list and gets its EndEffect together.
 */
#include "game/economy/stats/EffectsController.h"

#include <ranges>

// Everything here walks copies: damage may kill the target, which clears its effects, and ending one may start others.

namespace game {

REGISTER_TYPE(EffectsController);
REGISTER_TYPE(EffectssControllerManager);

void EffectsController::ApplyStatus(Ptr<BaseEffect> effect, const Ref<IEffectTarget>& target,
                                    const Ref<IEffectSender>& sender) {
    if (!effect->CanStack()) {
        const auto active = std::ranges::find(_effects, effect->Id(), &BaseEffect::Id);
        // The new effect is dropped unstarted; the running one keeps its own values and duration.
        if (active != _effects.end()) return (*active)->Renew();
    }
    effect->StartEffect(target, sender);
    _effects.push_back(std::move(effect));
}

void EffectsController::RemoveStatusById(EffectId id) {
    for (const Ptr<BaseEffect>& effect : std::vector(_effects) | std::views::reverse) {
        if (effect->Id() == id) End(effect);
    }
}
void EffectsController::ClearAllStatuses() {
    for (const Ptr<BaseEffect>& effect : std::vector(_effects)) End(effect);
}

void EffectsController::UpdateStatuses() {
    for (const Ptr<BaseEffect>& effect : std::vector(_effects)) {
        // An earlier effect in this walk may have removed this one. Effects added during the walk
        // wait for the next step.
        if (std::ranges::count(_effects, effect) > 0) effect->Update(Clock::Delta());
    }
    for (const Ptr<BaseEffect>& effect : std::vector(_effects) | std::views::reverse) {
        if (effect->NeedEnd()) End(effect);
    }
}

void EffectsController::End(const Ptr<BaseEffect>& effect) {
    // Removed first, so a nested call for the same effect finds nothing and EndEffect runs once.
    // The argument must not be a reference into _effects, which erasing would change.
    if (std::erase(_effects, effect) > 0) effect->EndEffect();
}

void EffectssControllerManager::RemoveController(const Ref<IEffectsController>& controller) {
    const auto found = std::ranges::find(_statusControllers, controller);
    // Takes out one entry; a controller added twice is still advanced once per step.
    if (found != _statusControllers.end()) _statusControllers.erase(found);
}
void EffectssControllerManager::OnFixedStep() {
    for (const Ref<IEffectsController>& controller : std::vector(_statusControllers)) {
        // Works on a copy, so a controller removed during this step may still get its update.
        if (controller) controller->UpdateStatuses();
    }
}

}  // namespace game
