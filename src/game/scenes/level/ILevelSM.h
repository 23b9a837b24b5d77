#pragma once

namespace game {

class BaseLevelState;

enum class LevelType { None = 0, Start = 1, Process = 2, Lose = 5, RaidComplete = 6 };
REFLECT_ENUM(LevelType, None, Start, Process, Lose, RaidComplete)

/// The life of a scene that is played.
class ILevelSM {
public:
    virtual ~ILevelSM() = default;
    virtual bool IsInited() const = 0;
    /// Starts the level: the other machines of the scene must be there.
    virtual void Init() = 0;
    /// Throws for a type that this level doesn't have.
    virtual Ptr<BaseLevelState> SetState(LevelType type) = 0;
};

}  // namespace game
