#pragma once

#include "engine/phone/IAdverts.h"

namespace game {

/// Tells the publisher of each step of an advert: "int_...", "rew_..." and "banner_...".
struct AdvertReports {
    static void Networks(const std::vector<AdNetwork>& networks);
    /// A step that the game takes: "fetch", "init", "hide"; "start" has its place.
    static void Step(AdKind kind, std::string_view step, std::string_view placement = {});
    /// What a network said. The place is the one where the advert was shown last.
    static void Event(const AdEvent& event, std::string_view placement);

private:
    static void Revenue(const AdEvent& paid);
};

}  // namespace game
