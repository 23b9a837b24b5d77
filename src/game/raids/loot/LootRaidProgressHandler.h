#pragma once

#include "game/raids/loot/LootRaidInfo.h"

namespace game {

class LootRaidResourceTracker;

/// The visit to a loot raid that runs, and the way home.
class LootRaidProgressHandler final : public Object {
public:
    LootRaidProgressHandler(RaidSessionController& session, ILootRaidService& raids, LootRaidResourceTracker& haul);

    /// None when the scene was opened without a raid.
    const Ptr<LootRaidInfo>& CurrentRaidInfo() const { return _raid; }
    /// How often she had won it before. It decides where she begins, and what she is to do.
    int VisitIndex() const { return _visitIndex; }
    LootRaidTaskType TaskType() const { return _taskType; }
    LootRaidResourceTracker& Haul() const { return _haul; }

    /// All was done that she came for: from now on nothing can be lost.
    bool IsLocalRaidDone() const { return _isDone; }
    void RaidDone();
    /// A visit counts once, together with the claim.
    void CountSuccess();
    /// What wasn't claimed stays behind.
    void LeaveRaid();

private:
    RaidSessionController& _session;
    ILootRaidService& _raids;
    LootRaidResourceTracker& _haul;
    Ptr<LootRaidInfo> _raid;
    int _visitIndex = 0;
    LootRaidTaskType _taskType = LootRaidTaskType::Looting;
    bool _isDone = false;
    bool _isCounted = false;
};

}  // namespace game
