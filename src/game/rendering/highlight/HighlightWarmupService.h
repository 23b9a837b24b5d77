#pragma once

#include "game/rendering/highlight/HighlightController.h"

namespace game {

class HighlightDebugOptions;
struct OnFadeHidedMessage;
struct SceneUnloadingMessage;

/// Begins when the curtain has gone, and forgets with a scene what is left of it.
class HighlightWarmupService final : public Object, public IHighlightWarmupService {
public:
    HighlightWarmupService(IMessagingService& messagingService, ICheatService& cheatService);
    ~HighlightWarmupService() override;
    void Enqueue(const Ref<HighlightEffect>& effect) override;

private:
    void Tick(const TickData& tick);
    void HandleSceneUnloading(const SceneUnloadingMessage& message);
    void HandleFadeHided(const OnFadeHidedMessage&) { _isWarmupAllowed = true; }
    void ReportDrain();

    Ref<ICheatService> _cheatService;
    Ptr<HighlightDebugOptions> _debugOptions;
    std::deque<Ref<HighlightEffect>> _pending;
    bool _isWarmupAllowed = false;
    bool _isDrainReported = false;  // once for each scene
    int _warmedCount = 0;
};

}  // namespace game
