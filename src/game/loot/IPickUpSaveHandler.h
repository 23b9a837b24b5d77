#pragma once

namespace game {

/// What lay in the world and was picked up: each thing only once.
class IPickUpSaveHandler {
public:
    virtual ~IPickUpSaveHandler() = default;
    virtual bool IsContains(std::string_view id) const = 0;
    /// Saved at once.
    virtual void AddID(std::string_view id) = 0;
};

}  // namespace game
