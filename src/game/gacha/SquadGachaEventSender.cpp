/*
 * Builds one text report of the openings counted per box and the units owned per rarity. The
 * figures are read when the delayed send runs, not when GachaEvent is called, so changes made in
 * between are included.
 */
#include "game/gacha/SquadGachaEventSender.h"

#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/publisher/PublisherLink.h"

namespace game {

void SquadGachaEventSender::GachaEvent() {
    After(0.2, Bind<&SquadGachaEventSender::SendGachaUpdate>(this), ClockKind::Unscaled);
}

void SquadGachaEventSender::SendGachaUpdate() const {
    const auto add = [](std::string& list, std::string_view name, int count) {
        list += Format("{0}{1}: {2}", list.empty() ? "" : ", ", name, count);
    };
    std::string boxes, units;
    for (const StringIntEntry& box : _calls.GetAllBoxOpenSessionCounts()) add(boxes, box.Key, box.Value);
    for (const SquadUnitRarity rarity : ValuesOf<SquadUnitRarity>())
        add(units, NameOf(rarity), _info.OwnedCount(rarity));
    // A rarity is listed even at zero, so the box list alone needs a text for the empty case.
    if (boxes.empty()) boxes = "No boxes opened yet";
    PublisherLink::GachaInfo("Gacha_info", "BOXES OPENED:\n" + boxes + "\n\nUNITS BY RARITY:\n" + units);
}

}  // namespace game
