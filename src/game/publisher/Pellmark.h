#pragma once

namespace game {

/// The publisher's SDK.
struct Pellmark {
    /// Developers' tools are open: the publisher's configuration says so for this device.
    static inline bool debug = false;
};

}  // namespace game
