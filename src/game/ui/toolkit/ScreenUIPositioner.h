#pragma once

namespace game {

/// For interface elements that follow something in the world: calls in every frame once the cameras stand where the
/// picture is taken from, so that nothing lags behind. Ends with its owner, and costs nothing while it is stopped.
class ScreenUIPositioner {
public:
    /// In place of an earlier call. The first one comes in this frame, or in the next one if its cameras have moved.
    void Start(Delegate<void()> onUpdate);
    void Stop() { _life = nullptr; }
    bool IsTracking() const { return _life != nullptr; }

private:
    Ptr<Object> _life;
};

}  // namespace game
