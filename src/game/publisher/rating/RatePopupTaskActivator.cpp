#include "game/publisher/rating/RatePopupController.h"
#include "game/publisher/rating/RateUsRemoteData.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

/// Asks for stars a little after a quest, as soon as nothing else is on the screen. Only at home: the steps of a raid
/// count from 0 again, and nobody likes to be asked in a fight.
class RatePopupTaskActivator final : public Component {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }
    void OnStart() override {
        _atHome = this;
        InitializeAsync().Forget();
    }

private:
    Task<> InitializeAsync() {
        _data = co_await RateUsRemoteData::LoadAsync({});
        if (_taskProvider->GlobalTaskIndex() > _data.ShowRatePopUpTaskId) co_return;
        _tasks.Add(_taskProvider->OnTaskIndexUpdate, Bind<&RatePopupTaskActivator::OnTaskIndexUpdate>(this));
    }
    void OnTaskIndexUpdate() {
        if (_taskProvider->GlobalTaskIndex() != _data.ShowRatePopUpTaskId) return;
        _tasks.Clear();
        ShowRatePopup(_data.ShowRatePopUpDelay).Forget();
    }
    /// Outlives the scene: who has left home meanwhile is asked when she is back.
    static Task<> ShowRatePopup(float delay) {
        co_await Seconds(delay, ClockKind::Unscaled);
        co_await Until([] { return _atHome && QuietMoment::IsNow(); });
        RatePopupController::ShowRatePopup();
    }

    inline static Ref<RatePopupTaskActivator> _atHome;  // while she is there
    ITaskProvider* _taskProvider = nullptr;
    RateUsRemoteData _data;
    Subscriptions _tasks;

public:
    REFLECT(RatePopupTaskActivator)
};
REGISTER_TYPE(RatePopupTaskActivator);

}  // namespace game
