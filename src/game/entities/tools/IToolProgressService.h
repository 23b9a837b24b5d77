#pragma once

namespace game {

/// Where the workshop is with the next level.
enum class UpgradeProgressType {
    Await = 0,
    Upgrade = 1,  // paid, and its timer runs
    Claim = 2,    // done, and not taken yet
};
REFLECT_ENUM(UpgradeProgressType, Await, Upgrade, Claim);

/// The hero's tool, as far as she has improved it. Each change is saved at once.
class IToolProgressService {
public:
    virtual ~IToolProgressService() = default;
    /// 0 before she has one.
    virtual int Level() const = 0;
    virtual UpgradeProgressType ProgressType() const = 0;
    /// With the new level, which is saved by then.
    Event<int> OnLevelChanged;
    /// Work on the next one began or ended.
    Event<> OnProgressChanged;

    virtual void SetLevel(int level) = 0;
    virtual void SetProgressType(UpgradeProgressType type) = 0;
};

}  // namespace game
