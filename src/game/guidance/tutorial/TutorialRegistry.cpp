/*
 * Files tutorial parts under their ids and announces each coming and going. The lists are changed
 * before the events fire, so a listener that calls Get sees the new state.
 */
#include "game/guidance/tutorial/TutorialRegistry.h"

namespace game {

void TutorialRegistry::Register(ITutorialPart& part) {
    std::vector<ITutorialPart*>& parts = _tutorialPartsMap[part.ID()];
    // A second registration of the same part raises no second event.
    if (std::ranges::find(parts, &part) != parts.end()) return;
    parts.push_back(&part);
    TutorialPartRegistered(part);
}

void TutorialRegistry::Unregister(ITutorialPart& part) {
    const auto found = _tutorialPartsMap.find(part.ID());
    if (found == _tutorialPartsMap.end() || std::erase(found->second, &part) == 0) return;
    // With two parts under one id, removing the first raises only the unregistered event; removing
    // the second also raises the cleared one.
    const bool isLast = found->second.empty();
    if (isLast) _tutorialPartsMap.erase(found);
    TutorialPartUnregistered(part);
    if (isLast) TutorialPartsCleared(part.ID());
}

std::vector<ITutorialPart*> TutorialRegistry::Get(std::string_view id) const {
    const auto found = _tutorialPartsMap.find(id);
    return found == _tutorialPartsMap.end() ? std::vector<ITutorialPart*>() : found->second;
}

}  // namespace game
