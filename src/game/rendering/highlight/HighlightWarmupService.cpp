/*
 * Queues effects and builds their materials in small batches on the ticks, so that the cost is
 * spread over frames. Effects can be queued early, but nothing is built until the fade message
 * opens the gate; a scene unloading closes it again and empties the queue and the count. The tick
 * that finds the queue empty reports the total once. The debug object registered beside it only
 * flips static switches of HighlightEffect.
 */
#include "game/rendering/highlight/HighlightWarmupService.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/core/BootProfiler.h"
#include "game/core/ICheatService.h"
#include "game/core/SceneMessages.h"
#include "game/core/Ticks.h"

namespace game {

namespace {
constexpr int WarmupsPerFrame = 25;
}

/// A page of the debug panel, for all glows at once.
class HighlightDebugOptions final : public Object {
public:
    bool HighlightEnabled() const { return !HighlightEffect::AllOff; }
    void SetHighlightEnabled(bool isEnabled) { HighlightEffect::AllOff = !isEnabled; }
    bool TimingDebug() const { return HighlightEffect::LogTimes; }
    void SetTimingDebug(bool isLogged) { HighlightEffect::LogTimes = isLogged; }
};
PROPERTY(HighlightDebugOptions, HighlightEnabled, SetHighlightEnabled);
PROPERTY(HighlightDebugOptions, TimingDebug, SetTimingDebug);

HighlightWarmupService::HighlightWarmupService(IMessagingService& messagingService, ICheatService& cheatService)
    : _cheatService(cheatService), _debugOptions(New<HighlightDebugOptions>()) {
    cheatService.RegisterDebugObject(_debugOptions);
    using Self = HighlightWarmupService;
    messagingService.Subscribe<TickData>(Bind<&Self::Tick>(this), SubscriptionType::Permanent);
    messagingService.Subscribe<SceneUnloadingMessage>(Bind<&Self::HandleSceneUnloading>(this),
                                                      SubscriptionType::Permanent);
    messagingService.Subscribe<OnFadeHidedMessage>(Bind<&Self::HandleFadeHided>(this), SubscriptionType::Permanent);
}

HighlightWarmupService::~HighlightWarmupService() {
    if (_cheatService) _cheatService->UnregisterDebugObject(_debugOptions);
}

void HighlightWarmupService::Enqueue(const Ref<HighlightEffect>& effect) {
    if (effect) _pending.push_back(effect);
}

void HighlightWarmupService::Tick(const TickData&) {
    if (!_isWarmupAllowed) return;
    if (_pending.empty()) return ReportDrain();
    // The pop stands in the loop header so that a continue drops its effect too. Skipped ones
    // don't count: ten of them followed by 30 others make 35 leave the queue in this frame, 25 of
    // them built.
    for (int warmed = 0; warmed < WarmupsPerFrame && !_pending.empty(); _pending.pop_front()) {
        const Ref<HighlightEffect>& effect = _pending.front();
        if (!effect || effect->Highlighted() || effect->HasMaterials()) continue;
        HighlightController::WarmupImmediate(*effect);
        ++warmed;
        ++_warmedCount;
    }
}

void HighlightWarmupService::ReportDrain() {
    // The count is tested first, so an empty queue before the first warmup doesn't use up the
    // scene's one report.
    if (_warmedCount == 0 || std::exchange(_isDrainReported, true)) return;
    BootProfilerLog::Info(
        [this] { return "[HighlightWarmup] queue drained, " + std::to_string(_warmedCount) + " effects warmed"; });
    BootTimelineMarkers::Record("Highlight warmup drained");
}

void HighlightWarmupService::HandleSceneUnloading(const SceneUnloadingMessage&) {
    _isWarmupAllowed = false;
    _isDrainReported = false;
    _warmedCount = 0;
    _pending.clear();
}

}  // namespace game
