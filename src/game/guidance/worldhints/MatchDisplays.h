#pragma once

#include "game/guidance/worldhints/WorldTimerHintZone.h"

namespace game {

/// Leaves one display for each of these places. `make` gives new ones.
template <class Display, class Make>
void MatchDisplays(std::vector<Ref<Display>>& displays, const std::vector<Ref<WorldTimerHintZone>>& zones, Make make) {
    std::erase_if(displays, [&](const Ref<Display>& display) {
        if (std::ranges::find(zones, display->Zone()) != zones.end()) return false;
        Destroy(Ref<Object>(display->Owner()));
        return true;
    });
    for (const Ref<WorldTimerHintZone>& zone : zones) {
        if (std::ranges::find(displays, zone, &Display::Zone) == displays.end()) displays.push_back(make(zone));
    }
}

}  // namespace game
