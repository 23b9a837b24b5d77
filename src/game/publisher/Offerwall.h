#pragma once

namespace game {

/// Tells the advertisers who pay players for their progress how far she came, where the configuration asks for it.
struct Offerwall {
    static void SendProgressionAttributionEvent(int level);
    static void SendLevelUpAttributionEvent(int level);
};

}  // namespace game
