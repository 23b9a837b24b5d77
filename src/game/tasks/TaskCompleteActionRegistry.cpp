/*
 * Keeps actions by task id in the order they were added, and calls those of a task on Invoke.
 * Lists that Remove or Invoke empties leave the map.
 */
#include "game/tasks/TaskCompleteActionRegistry.h"

namespace game {

void TaskCompleteActionRegistry::Add(std::string_view taskId, Delegate<void()> action, bool removeAfterInvoke) {
    if (taskId.empty() || !action) return;
    std::vector<Entry>& entries = _actions[std::string(taskId)];
    // Of scenes that are gone.
    std::erase_if(entries, [](const Entry& entry) { return !entry.Action.IsAlive(); });
    entries.push_back({std::move(action), removeAfterInvoke});
}

bool TaskCompleteActionRegistry::Remove(std::string_view taskId, const Delegate<void()>& action) {
    const auto found = _actions.find(taskId);
    if (found == _actions.end()) return false;
    std::vector<Entry>& entries = found->second;
    // Searched from the back: if the same action was added twice, the later one goes and the
    // earlier stays.
    const auto last =
        std::find_if(entries.rbegin(), entries.rend(), [&](const Entry& entry) { return entry.Action == action; });
    if (last == entries.rend()) return false;
    // The base of a reverse iterator lies one past its element, hence the step back.
    entries.erase(std::prev(last.base()));
    if (entries.empty()) _actions.erase(found);
    return true;
}

void TaskCompleteActionRegistry::Invoke(std::string_view taskId) {
    const auto found = _actions.find(taskId);
    if (found == _actions.end()) return;
    // Whoever acts once is off the list before it is called: it may put itself there again.
    const std::vector<Entry> due = found->second;
    std::erase_if(found->second, [](const Entry& entry) { return entry.RemoveAfterInvoke; });
    // After this the iterator may be invalid, so the calls below use only the copy. They may add
    // or remove actions freely.
    if (found->second.empty()) _actions.erase(found);
    Event<> actions;
    for (const Entry& entry : due) actions.Add(entry.Action);
    actions.RaiseGuarded();
}

}  // namespace game
