#pragma once

namespace game {

/// A task about one raid: the map marks it.
class IRaidTargetTask {
public:
    virtual ~IRaidTargetTask() = default;
    virtual const std::string& TargetRaidId() const = 0;
};

}  // namespace game
