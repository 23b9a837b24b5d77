#pragma once

namespace game {

/// What is left of the things in the scene that is played.
class ISceneLootables {
public:
    virtual ~ISceneLootables() = default;
    /// 0 for what was broken, none for what nobody has hit yet.
    virtual std::optional<int> TryGetHealth(uint32_t id) const = 0;
    virtual void Save(uint32_t id, int health) = 0;
};

}  // namespace game
