#pragma once

namespace game {

/// Which chain of tasks counts in the present scene, for those who outlive it.
class ITaskProviderUpdater {
public:
    virtual ~ITaskProviderUpdater() = default;
    virtual ITaskProvider& Current() const = 0;
    /// None brings back that of home.
    virtual void UpdateProvider(const Ref<ITaskProvider>& provider) = 0;
    Event<ITaskProvider&> OnProviderChanged;
};

}  // namespace game
