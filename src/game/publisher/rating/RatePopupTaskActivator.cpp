#include "game/publisher/rating/RatePopupController.h"
#include "game/publisher/rating/RateUsRemoteData.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

/// Asks for stars a little after a task, as soon as nothing else is on the screen.
class RatePopupTaskActivator final : public Component {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }
    void OnStart() override { InitializeAsync().Forget(); }

private:
    Task<> InitializeAsync() {
        _data = co_await RateUsRemoteData::LoadAsync({});
        if (_taskProvider->GlobalTaskIndex() > _data.ShowRatePopUpTaskId) co_return;
        _tasks.Add(_taskProvider->OnTaskIndexUpdate, Bind<&RatePopupTaskActivator::OnTaskIndexUpdate>(this));
    }
    void OnTaskIndexUpdate() {
        if (_taskProvider->GlobalTaskIndex() != _data.ShowRatePopUpTaskId) return;
        _tasks.Clear();
        ShowRatePopup().Forget();
    }
    Task<> ShowRatePopup() {
        co_await Seconds(_data.ShowRatePopUpDelay, ClockKind::Unscaled);
        co_await Until([] { return QuietMoment::IsNow(); });
        RatePopupController::ShowRatePopup();
    }

    ITaskProvider* _taskProvider = nullptr;
    RateUsRemoteData _data;
    Subscriptions _tasks;

public:
    REFLECT(RatePopupTaskActivator)
};
REGISTER_TYPE(RatePopupTaskActivator);

}  // namespace game
