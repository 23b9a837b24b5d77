#pragma once

namespace game {

/// What is still owed of one resource to something that is paid for bit by bit.
struct ResourceLeftSaveData {
    int ID = 0;
    int Count = 0;
    REFLECT(ResourceLeftSaveData, ID, Count)
};

}  // namespace game
