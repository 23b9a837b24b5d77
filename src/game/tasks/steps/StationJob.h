#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/tasks/ISceneTaskObject.h"
#include "game/tasks/steps/StepServices.h"

namespace game {

/// Something that the hero has made, repaired or improved: she pays for it, it takes its time, and waits until she
/// takes it. All that is known of it lies in the game's own saves, so a task finds its step again after a restart.
class StationJob : public Object {
public:
    /// Paid, or further.
    virtual bool IsStarted() const = 0;
    /// How much of that part of its price she still needs, whether she carries it or not.
    virtual int OwedOf(const ResourceCapacity& part) const { return IsStarted() ? 0 : part.Capacity; }
    /// She carries something to pay with.
    virtual bool CanPay() const { return true; }
    /// Nothing is worked on any longer.
    virtual bool IsFinished() const = 0;
    /// Nothing waits to be taken.
    virtual bool IsTaken() const = 0;

    /// What she has chosen, where the task leaves that to her.
    virtual Ptr<Sprite> ChosenIcon() const { return nullptr; }
    virtual std::string TimerId() const = 0;
    /// None while it isn't in the scene.
    virtual Ref<ISceneTaskObject> Place() const = 0;
    /// Calls with each change that no timer tells of.
    virtual void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const = 0;
    /// Calls when the hero comes there and when she leaves, and at once with how it is now.
    virtual void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const = 0;
};

/// So much of a station's product, in one order or several. What she has of it counts.
class CraftJob final : public StationJob {
public:
    CraftJob(Ptr<const class CraftData> craft, int count, StepServices services);
    const std::string& CraftId() const;
    int Count() const { return _count; }
    /// To be ordered.
    int Left() const;
    /// She can pay so many now.
    int Affordable() const;
    bool IsStarted() const override { return Left() == 0; }
    int OwedOf(const ResourceCapacity& part) const override;
    bool CanPay() const override { return Affordable() > 0; }
    bool IsFinished() const override;
    bool IsTaken() const override;
    std::string TimerId() const override;
    Ref<ISceneTaskObject> Place() const override;
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    Ptr<const CraftData> _craft;
    int _count;
    StepServices _services;
};

class RepairJob final : public StationJob {
public:
    RepairJob(std::string repairableId, StepServices services)
        : _repairableId(std::move(repairableId)), _services(std::move(services)) {}
    bool IsStarted() const override;
    bool CanPay() const override;
    bool IsFinished() const override;
    bool IsTaken() const override;
    std::string TimerId() const override { return _repairableId; }
    Ref<ISceneTaskObject> Place() const override;
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    std::string _repairableId;
    StepServices _services;
};

/// A level of the hero's tool.
class ToolUpgradeJob final : public StationJob {
public:
    ToolUpgradeJob(int level, StepServices services) : _level(level), _services(std::move(services)) {}
    bool IsStarted() const override;
    /// Perks make it cheaper.
    int OwedOf(const ResourceCapacity& part) const override;
    bool CanPay() const override;
    bool IsFinished() const override;
    bool IsTaken() const override;
    std::string TimerId() const override { return "ToolUpgrade_Level_" + std::to_string(_level); }
    Ref<ISceneTaskObject> Place() const override;
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    bool IsNextLevel() const;
    int _level;
    StepServices _services;
};

}  // namespace game
