#pragma once

namespace game {

/// Holds people back until a quest is done: until then they neither answer to calls nor sit in cages.
class IGachaUnitUnlockProvider {
public:
    virtual ~IGachaUnitUnlockProvider() = default;
    virtual bool IsLocked(std::string_view unitId) const = 0;
};

}  // namespace game
