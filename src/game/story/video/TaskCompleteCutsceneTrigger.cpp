#include "game/core/LevelEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ExtraObjectsSaveHandler.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/video/VideoPlayerProjectProxy.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

/// A film that shows what the player has brought about with a quest, as soon as no window is open. If the game was
/// closed before its end, it comes in the next visit.
class TaskCompleteCutsceneTrigger final : public Component {
public:
    struct Services : Dependencies {
        Ref<ITaskProvider> Tasks;
        Ref<VideoPlayerProjectProxy> Films;
        Ref<ExtraObjectsSaveHandler> Due;
        Ref<ICutscenesSaveHandler> Seen;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnStart() override {
        if (_services.Due->IsSaved(DueId()) && !_services.Seen->Shown(_videoId)) {
            return _arrival.Hear<LevelEvents::FirstCutscenePlayed>(*_services.Messages,
                                                                   Bind(this, [this] { Play().Forget(); }));
        }
        _services.Tasks->AddOnTaskCompleteAction(_taskData->Id(), Bind<&Self::HandleTaskCompleted>(this), true);
    }
    void OnDestroy() override {
        _services.Tasks->RemoveOnTaskCompleteAction(_taskData->Id(), Bind<&Self::HandleTaskCompleted>(this));
    }

private:
    using Self = TaskCompleteCutsceneTrigger;

    void HandleTaskCompleted() {
        if (_services.Seen->Shown(_videoId)) return;
        _services.Due->SaveObject(DueId());
        Play().Forget();
    }
    std::string DueId() const { return "Film:" + _videoId; }

    Task<> Play() {
        _services.Films->Prewarm(_videoId);
        constexpr double UntilTheWorldAnswers = 0.5;  // what the quest sets going there has a scene of its own
        co_await Seconds(UntilTheWorldAnswers);
        co_await Until([] { return QuietMoment::IsNow(); });
        if (co_await _services.Films->PlayAsync(_videoId)) _services.Seen->MarkShowed(_videoId);
    }

    Ptr<TaskData> _taskData;
    std::string _videoId;
    Services _services;
    Subscriptions _arrival;

public:
    REFLECT(TaskCompleteCutsceneTrigger, _taskData, _videoId)
};
REGISTER_TYPE(TaskCompleteCutsceneTrigger);

}  // namespace game
