#pragma once

namespace game {

struct PlotJournalOpenedMessage {};
struct PlotJournalClosedMessage {};
struct PlotJournalFeatureUnlockedMessage {
    bool IsForcedUnlock = false;  // by a developer
};

}  // namespace game
