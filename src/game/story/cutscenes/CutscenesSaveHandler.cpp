/*
 * Finds and adds cutscene ids in the saved list, and writes the save only for a new id.
 */
#include "game/story/cutscenes/CutscenesSaveHandler.h"

namespace game {

bool CutscenesSaveHandler::Shown(const std::string& cutsceneId) const {
    return std::ranges::find(_record->CutsceneShowed, cutsceneId) != _record->CutsceneShowed.end();
}

void CutscenesSaveHandler::MarkShowed(const std::string& cutsceneId) {
    if (Shown(cutsceneId)) return;
    _record->CutsceneShowed.push_back(cutsceneId);
    _record.Save();
}

}  // namespace game
