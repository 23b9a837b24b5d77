/*
 * Puts the progress with bosses behind a small interface, so that its users needn't know the saved
 * record underneath.
 */
#pragma once

#include "game/entities/enemies/BossZonesSaveData.h"
#include "game/save/SavedRecord.h"

namespace game {

/// How far the player is with each boss.
class IBossZoneSaveHandler {
public:
    virtual ~IBossZoneSaveHandler() = default;
    // Undiscovered for a boss that was never saved.
    virtual BossZoneState GetZoneState(int bossId) const = 0;
    // Overwrites what was stored, even with an earlier state.
    virtual void SaveZoneState(int bossId, BossZoneState state) = 0;
};

class BossZoneSaveHandler final : public Object, public IBossZoneSaveHandler {
public:
    explicit BossZoneSaveHandler(ISaveService& saveService) : _record(saveService) {}
    BossZoneState GetZoneState(int bossId) const override;
    void SaveZoneState(int bossId, BossZoneState state) override;

private:
    SavedRecord<BossZonesSaveData> _record;
};

}  // namespace game
