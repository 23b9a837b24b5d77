#pragma once

namespace game {

class ITaskProviderUpdater;

/// Which raid the present quest is about, in whatever chain of quests counts at the moment.
class RaidMapTaskTargetTracker final : public Object {
public:
    explicit RaidMapTaskTargetTracker(ITaskProviderUpdater& providers);

    /// Empty for none.
    const std::string& CurrentTargetRaidId() const { return _currentTargetRaidId; }
    Event<> TargetChanged;

private:
    void Follow(ITaskProvider& provider);
    void SetTargetOf(ITask* task);

    std::string _currentTargetRaidId;
    Subscriptions _inProvider;
};

}  // namespace game
