#pragma once

namespace game {

class IconMotionController;

/// The way of one icon. IconMotions.h has those that there are.
class IIconMotion {
public:
    virtual ~IIconMotion() = default;
    /// Places the icon and starts its tweens; NotifyComplete tells that it has landed.
    virtual void Execute(IconMotionController& icon) const = 0;
};

/// Lets icons fly over the screen. It knows nothing of resources and counters: most callers want one of the players
/// (IMotionPlayers.h). A change of scene ends all flights at once; who waits for them is called back as if they had
/// landed.
class IUIIconMotionService {
public:
    virtual ~IUIIconMotionService() = default;
    virtual Ref<engine::Canvas> Canvas() const = 0;
    /// Once the icon has landed the returned tween completes, then the callback comes.
    virtual Tween Play(const Ptr<Sprite>& icon, const IIconMotion& motion, Callback onComplete = {}) = 0;
    /// Calls back when all have landed, or at once if there are none.
    virtual void PlayBatch(const Ptr<Sprite>& icon, const std::vector<std::unique_ptr<IIconMotion>>& motions,
                           Callback onBatchComplete = {}) = 0;
};

}  // namespace game
