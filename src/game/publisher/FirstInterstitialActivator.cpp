/*
 * Reaches the milestone that lets interstitials in, once the task index is far enough. OnStart
 * finds it reached, reaches it at once or starts to listen; OnTaskIndexUpdate then ends the
 * listening and starts the delay that leads to SetFirstInterDone.
 */
#include "game/economy/IMilestonesService.h"
#include "game/publisher/InterstitialMilestones.h"
#include "game/publisher/PublisherTuning.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

/// Newcomers aren't interrupted: adverts wait for a task, and a little longer, so that none comes with its end. Who
/// leaves the scene meanwhile is asked again in the next one.
class FirstInterstitialActivator final : public Component {
public:
    // Only pointers are kept, so both services must outlive this component.
    void Construct(ITaskProvider& taskProvider, IMilestonesService& milestonesService) {
        _taskProvider = &taskProvider;
        _milestonesService = &milestonesService;
    }
    void OnStart() override {
        if (_milestonesService->IsReached(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED)) return;
        const RemoteGameConfigVariant& tuning = PublisherTuning::remoteConfig.Current();
        // With the wait switched off, or the task already come to, there is nothing to wait for,
        // and the delay is left out as well.
        if (!tuning.IsFirstInterstitialAfterTask ||
            _taskProvider->GlobalTaskIndex() >= tuning.ShowFirstInterstitialTaskId) {
            return SetFirstInterDone();
        }
        _tasks.Add(_taskProvider->OnTaskIndexUpdate, Bind<&FirstInterstitialActivator::OnTaskIndexUpdate>(this));
    }

private:
    void OnTaskIndexUpdate() {
        const RemoteGameConfigVariant& tuning = PublisherTuning::remoteConfig.Current();
        // The index has to pass the task: with an id of 5, a change to 5 goes on waiting and one
        // to 6 starts the delay.
        if (_taskProvider->GlobalTaskIndex() <= tuning.ShowFirstInterstitialTaskId) return;
        // Else each further task within the delay would start another timer.
        _tasks.Clear();
        After(tuning.ShowFirstInterstitialDelay, Bind<&FirstInterstitialActivator::SetFirstInterDone>(this));
    }
    void SetFirstInterDone() {
        Log::Info("SetFirstInterDone");
        _milestonesService->Reach(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED);
    }

    ITaskProvider* _taskProvider = nullptr;
    IMilestonesService* _milestonesService = nullptr;
    Subscriptions _tasks;

public:
    REFLECT(FirstInterstitialActivator)
};
REGISTER_TYPE(FirstInterstitialActivator);

}  // namespace game
