#pragma once

#include "game/economy/stats/BaseEffect.h"

namespace game {

class IEffectsController {
public:
    virtual ~IEffectsController() = default;
    /// One fixed step.
    virtual void UpdateStatuses() = 0;
};

/// The effects that work on one target.
class EffectsController final : public Component, public IEffectsController {
public:
    /// An effect that can't stack only renews the one of its kind that is there.
    void ApplyStatus(Ptr<BaseEffect> effect, const Ref<IEffectTarget>& target, const Ref<IEffectSender>& sender);
    void RemoveStatusById(EffectId id);
    void ClearAllStatuses();
    void UpdateStatuses() override;
    const std::vector<Ptr<BaseEffect>>& ActiveEffects() const { return _effects; }

private:
    void End(const Ptr<BaseEffect>& effect);

    std::vector<Ptr<BaseEffect>> _effects;

public:
    REFLECT(EffectsController)
};

/// Advances the controllers that were given to it.
class EffectssControllerManager final : public Component {
public:
    void AddController(Ref<IEffectsController> controller) { _statusControllers.push_back(std::move(controller)); }
    void RemoveController(const Ref<IEffectsController>& controller);
    void OnFixedStep() override;

private:
    std::vector<Ref<IEffectsController>> _statusControllers;

public:
    REFLECT(EffectssControllerManager)
};

}  // namespace game
