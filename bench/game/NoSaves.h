/*
 * Takes the place of the save service and keeps nothing: records are dropped, and loading leaves
 * the caller's object as it was.
 */
#pragma once

#include "game/save/ISaveService.h"

namespace game {

/// For services whose saves aren't measured.
struct NoSaves final : Object, ISaveService {
    void Initialize() override {}
    // False even for a key that has just been saved.
    bool HasKey(std::string_view) override { return false; }
    void Delete(std::string_view) override {}
    void Clear() override {}
    void WipeAll() override {}
    std::string ActiveSlot() const override { return {}; }
    void SwitchSlot(std::string_view) override {}
    void ReloadSlot() override {}
    // Reports success, so callers go on as after a real save.
    bool ForceSave() override { return true; }
    void SaveSoon() override {}
    void SaveRecord(std::string_view, RootSaveData&, const ValueType&, const void*) override {}
    void LoadRecord(std::string_view, const ValueType&, void*) override {}
};

}  // namespace game
