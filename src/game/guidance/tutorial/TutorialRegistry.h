/*
 * Keeps plain pointers to tutorial parts, grouped by id, without owning them: a part must
 * unregister before it is destroyed.
 */
#pragma once

#include "game/guidance/ITutorialRegistry.h"

namespace game {

class TutorialRegistry final : public Object, public ITutorialRegistry {
public:
    void Register(ITutorialPart& part) override;
    void Unregister(ITutorialPart& part) override;
    std::vector<ITutorialPart*> Get(std::string_view id) const override;

private:
    std::map<std::string, std::vector<ITutorialPart*>, std::less<>> _tutorialPartsMap;  // no list is empty
};

}  // namespace game
