#pragma once

namespace game {

/// Remembers the calls for units.
class IGachaSaveHandler {
public:
    virtual ~IGachaSaveHandler() = default;
    /// The first one is a gift.
    virtual bool IsFirstUnitGet() const = 0;
    virtual void SaveFirstUnitGet() = 0;
};

}  // namespace game
