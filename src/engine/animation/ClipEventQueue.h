#pragma once

#include "engine/animation/AnimationClip.h"

#include <vector>

namespace engine {

class Component;

/// Clip events on their way to the components that stand beside an animator, clip player or timeline. They arrive in
/// order; one that waits for a step of physics holds back all behind it. A handler may do anything.
class ClipEventQueue {
public:
    /// Those that a clip passes on its way, as AnimationClip::FindEvents counts them.
    void Add(const Ptr<AnimationClip>& clip, double from, double to, bool withFirst);
    /// Calls until the queue is empty, an event must wait, or the sender is off.
    void Send(const Component& sender);
    void Clear() { _waiting.clear(); }

private:
    struct Entry {
        Ptr<AnimationClip> Clip;
        int Event;
    };
    static void Call(const Component& sender, const Entry& entry);

    std::vector<Entry> _waiting;
    int _stepOfLatest = -1;
    bool _isSending = false;
};

}  // namespace engine
