#pragma once

#include "engine/animation/AnimationClip.h"

namespace engine {

class Component;
class SceneObject;

/// Clip events on their way from an animator, clip player or timeline to the components of the animated object. They
/// arrive in order; one that waits for a step of physics holds back all behind it. A handler may do anything.
class ClipEventQueue {
public:
    /// Those that a clip passes on its way, as AnimationClip::FindEvents counts them.
    void Add(const Ptr<AnimationClip>& clip, double from, double to, bool withFirst);
    /// Calls on the receiver's components until the queue is empty, an event must wait, or the sender is off.
    void Send(const Component& sender, const Ref<SceneObject>& receiver);
    void Clear() { _waiting.clear(); }

private:
    struct Entry {
        Ptr<AnimationClip> Clip;
        int Event;
    };
    static void Call(SceneObject& receiver, const Entry& entry);

    std::vector<Entry> _waiting;
    int _stepOfLatest = -1;
    bool _isSending = false;
};

}  // namespace engine
