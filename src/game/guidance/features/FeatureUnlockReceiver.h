/*
 * Connects features with their buttons. A receiver enters the registry when it wakes and leaves it
 * when destroyed; in between, others find it by feature ID and use it through the interface,
 * without knowing the component.
 */
#pragma once

#include "game/ui/toolkit/animation/AnimationPresets.h"

namespace game {

class FeatureUnlockData;

/// The button of a feature, into which its icon flies.
class IFeatureUnlockReceiver {
public:
    virtual ~IFeatureUnlockReceiver() = default;
    virtual std::string ID() const = 0;
    virtual Ref<RectTransform> Target() const = 0;
    virtual void Receive() = 0;
    /// Until it receives.
    virtual void Hide() = 0;
};

class FeatureUnlockRegistry final : public Object {
public:
    /// The first one of a feature stays.
    void Register(IFeatureUnlockReceiver& receiver) { _receivers.emplace(receiver.ID(), &receiver); }
    void Unregister(IFeatureUnlockReceiver& receiver);
    Ref<IFeatureUnlockReceiver> Get(const std::string& id) const;

private:
    // The pointers own nothing, so a receiver has to unregister before it dies, or Get would hand
    // out a dangling one.
    std::map<std::string, IFeatureUnlockReceiver*> _receivers;
};

class FeatureUnlockReceiver final : public Component, public IFeatureUnlockReceiver {
public:
    // Has to come before OnWake, which registers only if a registry is there. Without one the
    // button still works but can't be found.
    void Construct(Optional<FeatureUnlockRegistry> registry) { _featureUnlockRegistry = registry; }
    std::string ID() const override;
    Ref<RectTransform> Target() const override { return _target; }
    void Receive() override;
    void Hide() override;

    void OnWake() override;
    void OnDestroy() override;

private:
    Ptr<FeatureUnlockData> _data;
    Ref<CanvasGroup> _content;
    Ref<RectTransform> _target;
    std::vector<Ref<InterfaceParticles>> _particles;
    PunchPreset _punchPreset;
    Ref<FeatureUnlockRegistry> _featureUnlockRegistry;
    DECLARE_REFLECTION(FeatureUnlockReceiver)
};

}  // namespace game
