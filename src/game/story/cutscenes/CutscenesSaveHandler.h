/*
 * Remembers in the save which cutscenes were shown, as a plain list of ids behind an interface.
 * Whoever plays a scene asks Shown first and calls MarkShowed when it counts as seen.
 */
#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct CutsceneShowedSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "CutscenesData";

    CutsceneShowedSaveData() { Version = 1; }
    std::vector<std::string> CutsceneShowed;  // ids
    REFLECT_DERIVED(CutsceneShowedSaveData, RootSaveData, CutsceneShowed)
};

/// Moments of the story that the player sees once.
class ICutscenesSaveHandler {
public:
    virtual ~ICutscenesSaveHandler() = default;
    virtual bool Shown(const std::string& cutsceneId) const = 0;
    // May be called again for the same id: the implementation below then neither adds nor saves.
    virtual void MarkShowed(const std::string& cutsceneId) = 0;
};

class CutscenesSaveHandler final : public Object, public ICutscenesSaveHandler {
public:
    explicit CutscenesSaveHandler(ISaveService& saveService) : _record(saveService) {}
    bool Shown(const std::string& cutsceneId) const override;
    void MarkShowed(const std::string& cutsceneId) override;

private:
    SavedRecord<CutsceneShowedSaveData> _record;
};

}  // namespace game
