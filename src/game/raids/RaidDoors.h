/*
 * Two components for the scene, one that starts a raid and one that ends it. Both get the session
 * through Construct and hook up their triggers in OnWake; Load and Unload stay private, since they
 * are reached only through the delegates handed out there.
 */
#pragma once

#include "game/raids/loot/LootRaidInfo.h"

// Places in the world that lead to a raid and out of it.

namespace game {

class RaidWorldLoaderController final : public Component {
public:
    void Construct(RaidSessionController& session) { _session = session; }
    void OnWake() override;
    DECLARE_REFLECTION(RaidWorldLoaderController)

private:
    void Load();

    Ref<PlayerInteractionTrigger> _interactionTrigger;
    Ref<Transform> _uiAnchor;
    Ptr<BaseLootRaidInfo> _raidData;
    Ref<RaidSessionController> _session;
    // Pending between the press and the start of the raid.
    TimerHandle _start;
};

class RaidUnloaderController final : public Component {
public:
    void Construct(RaidSessionController& session) { _session = session; }
    void OnWake() override;
    DECLARE_REFLECTION(RaidUnloaderController)

private:
    void Unload();

    Ref<PlayerInteractionTrigger> _interactionTrigger;
    Ref<Transform> _uiAnchor;
    Ref<RaidSessionController> _session;
};

}  // namespace game
