#include "game/tasks/TaskInfo.h"

#include "engine/drawing/Sprite.h"

namespace game {

DEFINE_REFLECTION(TaskInfo, NoBase, AS(_description, "Description"), AS(_icon, "Icon"))

TaskInfo::TaskInfo(std::string taskId, std::string description, Ptr<Sprite> icon)
    : _id(std::move(taskId)), _description(std::move(description)), _icon(std::move(icon)) {}

}  // namespace game
