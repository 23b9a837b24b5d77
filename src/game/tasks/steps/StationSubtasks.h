#pragma once

#include "engine/time/Timers.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/steps/StationJob.h"

#include <optional>

namespace game {

class ITimer;

/// A step of a job at a station. Its hints show the station.
class StationSubtask : public BaseSubtask {
public:
    bool CanAutoComplete() override { return IsDone(); }
    void Hint(TaskHintType type) override { RequestHint(type, job->Place()); }
    void Dispose() override;

protected:
    StationSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services)
        : BaseSubtask(std::move(info)), job(std::move(job)), services(std::move(services)) {}

    void Initialize() override;
    virtual bool IsDone() const = 0;
    /// When the station has heard of it too.
    void CheckSoon();

    Ptr<const StationJob> job;
    StepServices services;

private:
    TimerHandle _check;
};

/// Pay for it.
class StationStartSubtask : public StationSubtask {
public:
    StationStartSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services)
        : StationSubtask(std::move(info), std::move(job), std::move(services)) {}
    void Select() override;

private:
    void Initialize() override;
    bool IsDone() const override { return job->IsStarted(); }
};

class StationWaitSubtask final : public StationSubtask, public ITimerSubtask {
public:
    StationWaitSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services)
        : StationSubtask(std::move(info), std::move(job), std::move(services)) {}
    Ref<ITimer> Timer() const override { return _timer; }

private:
    void Initialize() override;
    bool IsDone() const override { return job->IsFinished(); }
    void HandleTimer(const Ptr<ITimer>& timer);
    Ref<ITimer> _timer;
};

class StationClaimSubtask final : public StationSubtask, public IClaimSubtask {
public:
    StationClaimSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services)
        : StationSubtask(std::move(info), std::move(job), std::move(services)) {}

private:
    bool IsDone() const override { return job->IsTaken(); }
};

/// What the hand shows at the station: first how much, then the button that orders it.
struct CraftLesson {
    std::string AmountTutorialID = "tutorial_craft_amount";
    std::string OrderTutorialID = "tutorial_craft_order";
    std::string MessageText;
    REFLECT(CraftLesson, AmountTutorialID, OrderTutorialID, MessageText)
};

/// Order so much of the station's product. With guidance the panel's button waits until she has chosen enough.
class CraftStartSubtask final : public StationStartSubtask, public ICraftCountSubtask {
public:
    CraftStartSubtask(TaskInfo info, std::string craftId, int count, std::optional<CraftLesson> lesson,
                      Ptr<const StationJob> job, StepServices services);
    void Select() override;
    void Dispose() override;

    const std::string& CraftId() const override { return _craftId; }
    int RequiredCraftCount() const override { return _count; }

private:
    void PrepareSlider();
    void AllowOrder(bool isAllowed);
    /// Empty: nothing.
    void ShowTutorial(const std::string& id);

    std::string _craftId;
    int _count;
    std::optional<CraftLesson> _lesson;
    std::string _shownTutorial;
    bool _isGuiding = false;
    bool _isSliderReady = false;
    TimerHandle _sliderStep;
};

}  // namespace game
