#pragma once

namespace game {

// The panel with the ways to more power. As an overlay it lies over the raid map, which closes itself when a way was
// chosen and then says so.

struct GetPowerPanelRequestedMessage {
    bool IsOverlay = false;
    // What is missing.
    bool NeedsPower = true;
    bool NeedsShipLevel = false;
};
struct GetPowerPanelClosedMessage {};
struct GetPowerSourceSelectedMessage {};
struct GetPowerOverlayDismissedMessage {};

}  // namespace game
