#pragma once

namespace game {

/// Presents new features, one after another, whenever nothing else covers the game.
class IFeatureUnlockPresenter {
public:
    virtual ~IFeatureUnlockPresenter() = default;
    virtual bool IsWindowOpen() const = 0;
    /// Also while one still waits for its turn.
    virtual bool IsUnlockInProgress() const = 0;
    Event<> OnWindowClosed;
};

}  // namespace game
