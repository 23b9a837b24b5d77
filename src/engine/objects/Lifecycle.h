#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

/// Turns flags into callbacks: waking, enabling, starting, the passes of a frame, dying. Only the frame loop, the
/// scenes and the objects themselves call it.
struct Lifecycle {
    /// A finished tree joins its scene: from now on its flags have effect, and what is active wakes.
    static void Awaken(SceneObject& root);
    /// The same for several trees at once: all wake before any is enabled.
    static void Awaken(const std::vector<Ref<SceneObject>>& roots);

    static void RunStarts();
    static void RunFixedSteps();
    static void RunUpdates();
    static void RunLateUpdates();
    /// Ends what was destroyed in this frame, and what that destroys in turn.
    static void DestroyDoomed();
    /// Ends whole trees at once. What they create meanwhile in their scene is the caller's next round.
    static void DestroyTrees(std::vector<Ptr<SceneObject>> roots);

    /// The number of the latest component that began to hear of triggers.
    static uint32_t LatestListener();

    static void TellFocus(bool hasFocus);
    static void TellPause(bool isPaused);

    // Parts of the objects' own operations.
    static void Activate(SceneObject& root);
    static void Deactivate(SceneObject& root);
    static void WakeAndEnable(const std::vector<Ref<Component>>& components);
    static void Enable(Component& component);
    static void Disable(Component& component);
    static void Doom(SceneObject& object);
    static void Doom(Component& component);
    static void TellChildrenChanged(SceneObject* parent);
    static void DropFromPasses(Component& component);

private:
    struct Batch;
    static void Wake(Component& component);
    static void MarkActive(SceneObject& object, std::vector<Ref<Component>>& components);
    static void MarkInactive(SceneObject& object, std::vector<Ref<Component>>& components);
    static void MarkLive(SceneObject& object);
    static void JoinPasses(Component& component);
    static void End(Batch& batch);
};

}  // namespace engine
