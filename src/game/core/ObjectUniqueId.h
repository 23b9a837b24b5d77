#pragma once

namespace game {

/// A name for ever for an object of a scene: its saved state is found by it.
struct ObjectUniqueId {
    std::string ID;
    void ResetId();
    /// An empty one in content is told as an error, since the object's saved state would never be found again.
    void OnLoaded() const;
    REFLECT(ObjectUniqueId, ID)
};

}  // namespace game
