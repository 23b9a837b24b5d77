#pragma once

namespace game {

/// The player wanted to pay and couldn't: offers may help out.
struct ResourceShortageMessage {
    Ptr<ResourceData> Resource;
    int Amount = 0;                    // that is missing, or the whole price
    Delegate<void()> OnResolved = {};  // tries again
};

}  // namespace game
