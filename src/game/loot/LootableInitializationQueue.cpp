/*
 * Spreads the health setup of lootables over ticks. Enqueued ones wait in line, first in, first
 * out, and each tick initializes them until its time is spent: 12 ms at first, 3 ms once the fade
 * is hidden, 12 ms again after a scene unloads. When the line is empty after some work, that is
 * logged once until the next unloading.
 */
#include "game/loot/LootableInitializationQueue.h"

#include "engine/time/Stopwatch.h"
#include "game/core/BootProfiler.h"
#include "game/core/SceneMessages.h"
#include "game/core/Ticks.h"
#include "game/loot/LootableController.h"

namespace game {

namespace {

constexpr double SecondsBehindCurtain = 0.012;
constexpr double SecondsInSight = 0.003;

}  // namespace

LootableInitializationQueue::LootableInitializationQueue(IMessagingService& messagingService)
    : _messagingService(messagingService), _secondsPerFrame(SecondsBehindCurtain) {
    using Self = LootableInitializationQueue;
    _messagingService.Subscribe<TickData>(Bind<&Self::Initialize>(this), SubscriptionType::Permanent);
    _messagingService.Subscribe<SceneUnloadingMessage>(Bind<&Self::HandleSceneUnloading>(this),
                                                       SubscriptionType::Permanent);
    _messagingService.Subscribe<OnFadeHidedMessage>(Bind<&Self::HandleFadeHided>(this), SubscriptionType::Permanent);
}
LootableInitializationQueue::~LootableInitializationQueue() = default;

void LootableInitializationQueue::Enqueue(const Ref<LootableController>& lootable) { _pending.push_back(lootable); }

void LootableInitializationQueue::Initialize(const TickData&) {
    if (_pending.empty()) return ReportDrained();
    Stopwatch spent;
    spent.Start();
    do {
        // Taken out before the call, so that the line is in order if the call enqueues another.
        const Ref<LootableController> next = std::move(_pending.front());
        _pending.pop_front();
        // An empty reference isn't counted; continue goes on to the loop's condition, so an empty
        // line still ends the loop.
        if (!next) continue;
        next->InitializeFromQueue();
        // Time is checked after an entry, so a tick handles at least one: with 3 ms and entries of
        // 2 ms each, two are done in 4 ms.
        ++_initializedCount;
    } while (!_pending.empty() && spent.Elapsed().TotalSeconds() < _secondsPerFrame);
}

void LootableInitializationQueue::ReportDrained() {
    // The count is tested first, or an empty line before any work would use up the only report.
    if (_initializedCount == 0 || std::exchange(_isDrainReported, true)) return;
    BootProfilerLog::Info([this] {
        return "[LootableInit] queue drained, " + std::to_string(_initializedCount) + " lootables initialized";
    });
    BootTimelineMarkers::Record("Lootable init drained");
}

void LootableInitializationQueue::HandleSceneUnloading() {
    _secondsPerFrame = SecondsBehindCurtain;
    _isDrainReported = false;
    _initializedCount = 0;
    _pending.clear();
}
void LootableInitializationQueue::HandleFadeHided() { _secondsPerFrame = SecondsInSight; }

}  // namespace game
