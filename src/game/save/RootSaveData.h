#pragma once

namespace game {

/// Base of every record that the game saves. Records are plain data: they are copied, and turned into text on another
/// thread, so they hold no Ptr and no Ref. The constructor gives what a new player begins with; members that a stored
/// text lacks keep that, so a new member needs no migration.
struct RootSaveData {
    int Version = 0;         // set by the owner
    std::string SavedAtUtc;  // set by the save service
    REFLECT(RootSaveData, Version, SavedAtUtc)
};

}  // namespace game
