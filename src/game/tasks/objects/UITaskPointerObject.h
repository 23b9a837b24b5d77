#pragma once

#include "game/tasks/ISceneTaskObject.h"

namespace game {

class ITutorialProvider;
class ITutorialRegistry;

/// An element of the interface that tasks lead to: when they do, the hand taps on it for a while.
class UITaskPointerObject final : public Component, public ISceneTaskObject {
public:
    void Construct(Optional<ITaskObjectsRegistry> taskObjects, Optional<ITutorialRegistry> tutorialRegistry,
                   Optional<ITutorialProvider> tutorials);
    std::string ID() const override { return _id; }

    void Show() override;
    Ref<Transform> GetPathTarget() const override { return {}; }
    Ref<Transform> GetCameraTarget() const override { return {}; }
    Ref<Transform> GetPointerTarget() const override { return {}; }

    void OnWake() override;
    void OnDisable() override { Stop(); }
    void OnDestroy() override;

private:
    void Stop();

    std::string _id;
    Optional<InterfaceParticles> _showParticle;
    // Seconds
    float _delay = 0.3f;
    float _duration = 5;
    Ref<ITaskObjectsRegistry> _taskObjects;
    Ref<ITutorialRegistry> _tutorialRegistry;
    Ref<ITutorialProvider> _tutorials;
    Tween _showing;
    DECLARE_REFLECTION(UITaskPointerObject)
};

}  // namespace game
