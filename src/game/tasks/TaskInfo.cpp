/*
 * Builds the text of a task from its localized description and an optional value.
 */
#include "game/tasks/TaskInfo.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(TaskInfo, NoBase, _description, _icon)

TaskInfo::TaskInfo(std::string taskId, std::string description, Ptr<Sprite> icon)
    : _id(std::move(taskId)), _description(std::move(description)), _icon(std::move(icon)) {}

std::string TaskInfo::Description() const {
    std::string text = _description.empty() ? "" : Localization::Text(_description);
    if (_value.empty()) return text;
    // For a text of blanks alone, find_last_not_of gives npos, and npos + 1 wraps to 0, so
    // everything is erased.
    text.erase(text.find_last_not_of(" \t\r\n") + 1);
    return text.empty() ? _value : text + " " + _value;
}

}  // namespace game
