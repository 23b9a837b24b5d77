#pragma once

namespace game {

// The panel with the ways to more power. As an overlay it lies over the raid map, which closes itself when a way was
// chosen. However it closes, it says so, and the panel goes with it.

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
