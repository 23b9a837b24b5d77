#pragma once

#include "engine/data/Reflect.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <string>

namespace engine {
class Sprite;
}

namespace game {

/// What the task window shows of a task, or of one of its steps.
class TaskInfo {
public:
    TaskInfo() = default;
    TaskInfo(std::string taskId, std::string description, Ptr<Sprite> icon);

    /// Of the task, also for its steps.
    const std::string& ID() const { return _id; }
    const std::string& Description() const { return _description; }
    const Ptr<Sprite>& Icon() const { return _icon; }

private:
    std::string _id;  // not stored: whoever makes the record gives it
    std::string _description;
    Ptr<Sprite> _icon;
    DECLARE_REFLECTION(TaskInfo)
};

}  // namespace game
