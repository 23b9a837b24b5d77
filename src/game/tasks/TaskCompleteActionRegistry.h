#pragma once

namespace game {

/// What others want to do when a task ends. ITaskProvider says what its operations promise.
class TaskCompleteActionRegistry {
public:
    void Add(std::string_view taskId, Delegate<void()> action, bool removeAfterInvoke);
    bool Remove(std::string_view taskId, const Delegate<void()>& action);
    /// Those that were there when it began, each on its own.
    void Invoke(std::string_view taskId);

private:
    struct Entry {
        Delegate<void()> Action;
        bool RemoveAfterInvoke;
    };
    std::map<std::string, std::vector<Entry>, std::less<>> _actions;
};

}  // namespace game
