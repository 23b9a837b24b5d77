#pragma once

namespace game {

/// What the task window shows of a task, or of one of its steps.
class TaskInfo {
public:
    TaskInfo() = default;
    /// Of a step that has nothing to show.
    TaskInfo(std::string taskId) : _id(std::move(taskId)) {}
    TaskInfo(std::string taskId, std::string description, Ptr<Sprite> icon);

    /// Of the task, also for its steps.
    const std::string& ID() const { return _id; }
    /// In the player's language, and with the value behind it.
    std::string Description() const;
    const Ptr<Sprite>& Icon() const { return _icon; }

    void SetID(std::string taskId) { _id = std::move(taskId); }
    void SetIcon(Ptr<Sprite> icon) { _icon = std::move(icon); }
    void SetValue(std::string value) { _value = std::move(value); }

private:
    std::string _id;           // not stored: whoever makes the record gives it
    std::string _description;  // or the code of a text in the table
    std::string _value;        // not stored
    Ptr<Sprite> _icon;
    DECLARE_REFLECTION(TaskInfo)
};

}  // namespace game
