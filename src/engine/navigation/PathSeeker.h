#pragma once

#include "engine/events/Delegate.h"
#include "engine/math/Vector3.h"
#include "engine/navigation/Path.h"
#include "engine/objects/Component.h"

namespace engine {

/// Asks for one way at a time: only the newest request is answered, and none that was open when the seeker was
/// disabled.
class PathSeeker final : public Component {
public:
    /// The answer comes in the next frame at the earliest.
    void Seek(Vector3 from, Vector3 to, Delegate<void(const Path&)> answer);

    void OnDisable() override { ++_newest; }

private:
    int _newest = 0;
};

}  // namespace engine
