#pragma once

#include "game/lootbox/rewards/IRewardData.h"

namespace game {

/// Gives rewards of every kind.
class IRewardService {
public:
    virtual ~IRewardService() = default;
    /// False, with an error in the log, if nobody can give it. Counters on the screen don't know of it yet: icons fly
    /// to them first (ISimpleMoveToCounterVisualizationService).
    virtual bool TryExecute(const IRewardData& reward) = 0;
    Event<const IRewardData&> OnRewardDataExecuted;
};

/// Gives one kind of reward. A feature binds one for each kind that it brings; the first for a kind does it.
class IRewardExecuter {
public:
    virtual ~IRewardExecuter() = default;
    virtual bool IsFor(const IRewardData& reward) const = 0;
    /// Throws if it can't.
    virtual void Execute(const IRewardData& reward) = 0;
};

/// The usual executer: of one class of rewards, and those that derive from it.
template <class TReward>
class BaseRewardExecuter : public Object, public IRewardExecuter {
public:
    bool IsFor(const IRewardData& reward) const override { return dynamic_cast<const TReward*>(&reward) != nullptr; }
    void Execute(const IRewardData& reward) override { InternalExecute(dynamic_cast<const TReward&>(reward)); }

protected:
    virtual void InternalExecute(const TReward& reward) = 0;
};

}  // namespace game
