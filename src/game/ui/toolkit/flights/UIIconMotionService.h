/*
 * Declares the service that flies icons on views from a pool; it holds only a reference to that
 * pool, which has to outlive it.
 */
#pragma once

#include "game/ui/toolkit/flights/IUIIconMotionService.h"

namespace game {

class IconMotionPool;

class UIIconMotionService final : public Object, public IUIIconMotionService {
public:
    explicit UIIconMotionService(IconMotionPool& pool) : _pool(pool) {}

    Ref<engine::Canvas> Canvas() const override;
    Tween Play(const Ptr<Sprite>& icon, const IIconMotion& motion, Callback onComplete) override;
    void PlayBatch(const Ptr<Sprite>& icon, const std::vector<std::unique_ptr<IIconMotion>>& motions,
                   Callback onBatchComplete) override;

private:
    IconMotionPool& _pool;
};

}  // namespace game
