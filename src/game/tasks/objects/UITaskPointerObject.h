#pragma once

#include "game/guidance/tutorial/TutorialNotifier.h"
#include "game/tasks/ISceneTaskObject.h"

namespace game {

/// An element of the interface that tasks lead to: when they do, the hand taps on it for a while.
class UITaskPointerObject final : public TutorialNotifier, public ISceneTaskObject {
public:
    void Construct(Optional<ITaskObjectsRegistry> taskObjects) { _taskObjects = taskObjects; }
    std::string ID() const override { return TutorialNotifier::ID(); }

    void Show() override {
        if (Owner().IsActive()) Restart();
    }
    Ref<Transform> GetPathTarget() const override { return {}; }
    Ref<Transform> GetCameraTarget() const override { return {}; }
    Ref<Transform> GetPointerTarget() const override { return {}; }

    void OnWake() override;
    void OnDestroy() override;

private:
    void OnHandShown() override;

    Optional<InterfaceParticles> _showParticle;
    Ref<ITaskObjectsRegistry> _taskObjects;
    DECLARE_REFLECTION(UITaskPointerObject, TutorialNotifier)
};

}  // namespace game
