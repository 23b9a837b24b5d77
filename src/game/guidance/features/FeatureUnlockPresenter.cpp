/*
 * Queues newly unlocked features and shows their windows one at a time. Initialize subscribes to
 * the source of each valid asset and queues again what the save still lists; both ways lead
 * through Enqueue, which saves the ID and starts the ShowPending loop if none runs. The loop waits
 * in UntilReady, shows a window, and strikes the ID from the save once the window is gone.
 */
#include "game/guidance/features/FeatureUnlockPresenter.h"

#include "game/assets/IAssetProvider.h"
#include "game/core/SceneMessages.h"
#include "game/guidance/features/FeatureUnlockData.h"
#include "game/guidance/features/FeatureUnlockReceiver.h"
#include "game/guidance/features/FeatureUnlockWindow.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

FeatureUnlockPresenter::FeatureUnlockPresenter(IAssetProvider& assetProvider, FeatureUnlockRegistry& registry,
                                               IMessagingService& messagingService, ISaveService& saveService,
                                               IDialogueService& talks)
    : _assetProvider(assetProvider),
      _registry(registry),
      _messagingService(messagingService),
      _record(saveService),
      _talks(talks) {
    messagingService.Subscribe<SceneUnloadingMessage>(Bind(this,
                                                           [this] {
                                                               if (_window) Destroy(_window->Owner());
                                                           }),
                                                      SubscriptionType::Permanent);
}

void FeatureUnlockPresenter::Initialize() {
    std::set<std::string> known;
    for (const Ptr<FeatureUnlockData>& data : _assetProvider.LoadAll<FeatureUnlockData>("Data")->Result()) {
        if (!data) continue;
        // The ID is noted only if there is a source. Of two assets with the same ID the first is
        // subscribed, the second logged and skipped.
        if (data->Source == FeatureUnlockSource::None || !known.insert(data->ID).second) {
            Log::Error("The new feature '" + data->ID + "' has no source, or is there twice");
            continue;
        }
        HearUnlock(data->Source, _messagingService, Bind(this, [this, data] { Enqueue(data); }));
        // Still pending from an earlier run: its source won't tell again, so it is queued from the
        // save.
        if (std::ranges::count(_record->Pending, data->ID) > 0) Enqueue(data);
    }
}

void FeatureUnlockPresenter::Enqueue(const Ptr<FeatureUnlockData>& data) {
    // IDs stay in this set for the whole run, so a repeated message neither queues a feature twice
    // nor shows it again.
    if (!_announced.insert(data->ID).second) return;
    _pendingUnlocks.push_back(data);
    if (std::ranges::count(_record->Pending, data->ID) == 0) _record->Pending.push_back(data->ID);
    _record.Save();
    if (!_isProcessing) ShowPending().Forget();
}

Task<> FeatureUnlockPresenter::ShowPending() {
    _isProcessing = true;
    constexpr float Moment = 1.8f;  // seconds of play: what brought it is a sight of its own
    // Only the first window waits the full moment. With two features queued, the first waits at
    // least 1.8 seconds, the second just for quiet frames.
    for (float moment = Moment; !_pendingUnlocks.empty(); moment = 0) {
        co_await UntilReady(moment);
        const Ptr<FeatureUnlockData> data = _pendingUnlocks.front();
        // Taken out only after the wait, because UntilReady reads the front of the queue each
        // frame.
        _pendingUnlocks.pop_front();
        const Ptr<SceneObject> window = _assetProvider.Load<SceneObject>("UI/FeatureUnlockWindow")->Result();
        if (!window) continue;  // the log says so
        _window = ProjectContainer().Instantiate(*window)->GetBelow<FeatureUnlockWindow>();
        _window->Show(*data, _registry.Get(data->ID));
        while (_window) co_await NextFrame();  // also when it goes with its scene
        // Struck out only now, so that quitting while the window is open brings it back at the
        // next start.
        std::erase(_record->Pending, data->ID);
        _record.Save();
        OnWindowClosed();
    }
    _isProcessing = false;
}

Task<> FeatureUnlockPresenter::UntilReady(float moment) {
    constexpr int MinStableFrames = 3;
    constexpr float LongestWords = 6;  // seconds; who talks on can be interrupted
    // Called at 10 with a moment of 1.8, the wait lasts until 11.8 at least; talk can hold it up
    // until 17.8 and is ignored from then on.
    const float earliest = Clock::Time() + moment;
    for (int stable = 0; stable < MinStableFrames || Clock::Time() < earliest;) {
        co_await NextFrame();
        if (const auto button = _registry.Get(_pendingUnlocks.front()->ID)) button->Hide();  // the window brings it
        const bool isTalking = _talks.IsTalking() && Clock::Time() < earliest + LongestWords;
        const bool isReady = QuietMoment::IsNow() && !isTalking;
        // A single unquiet frame starts the count anew, so the three frames must follow one
        // another.
        stable = isReady ? stable + 1 : 0;
    }
}

}  // namespace game
