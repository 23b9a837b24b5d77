/*
 * Pairs the saved list of killed egg ids with the handler that asks and extends it.
 */
#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct EggOutpostKillSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "egg_spawner_save";
    EggOutpostKillSaveData() { Version = 1; }
    std::vector<std::string> KilledEggIds;
    REFLECT_DERIVED(EggOutpostKillSaveData, RootSaveData, KilledEggIds)
};

/// Eggs never come back.
class EggOutpostKillSaveHandler final : public Object {
public:
    explicit EggOutpostKillSaveHandler(ISaveService& saves) : _saves(saves), _record(saves) {}

    bool IsEggKilled(const std::string& eggId) const;
    /// One without an id isn't remembered.
    void MarkEggKilled(const std::string& eggId);

private:
    // Held by reference, so the service must outlive the handler; it is declared first because
    // _record is built after it.
    ISaveService& _saves;
    SavedRecord<EggOutpostKillSaveData> _record;
};

}  // namespace game
