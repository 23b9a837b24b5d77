#pragma once

#include "game/guidance/Hand.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/steps/StationJob.h"

namespace game {

/// A step of a job at a station. Its hints show the station.
class StationSubtask : public BaseSubtask {
public:
    bool CanAutoComplete() override { return IsDone(); }
    void Hint(TaskHintType type) override { RequestHint(type, job->Place()); }
    void Dispose() override;

protected:
    StationSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services, std::string lessonID = "")
        : BaseSubtask(std::move(info)),
          job(std::move(job)),
          services(std::move(services)),
          lessonID(std::move(lessonID)) {}

    void Initialize() override;
    virtual bool IsDone() const = 0;
    /// What the hand would show.
    virtual bool CanPress() const { return true; }
    /// When the station has heard of it too.
    void CheckSoon();
    /// From now on, while the hero is at the station and can press it, the hand shows that and a box says the line. It
    /// ends with the step. Without an id nothing is shown.
    void Teach(const std::string& tutorialID, const std::string& messageText = "");

    Ptr<const StationJob> job;
    StepServices services;
    std::string lessonID;  // empty: she needs none

private:
    void RefreshTutorial();

    TimerHandle _check;
    std::string _tutorialID;
    std::string _messageText;
    Hand _hand{services.Tutorials};
    bool _isFollowingHero = false;
    bool _isHeroThere = false;
};

/// Pay for it. The tutorial is shown once she has what it costs.
class StationStartSubtask : public StationSubtask {
public:
    StationStartSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services, std::string lessonID = "")
        : StationSubtask(std::move(info), std::move(job), std::move(services), std::move(lessonID)) {}
    void Select() override;

protected:
    void Initialize() override;

private:
    bool IsDone() const override { return job->IsStarted(); }
    bool CanPress() const override { return job->CanPay(); }
    void Complete() override;
    Ref<ISceneTaskObject> _shown;  // where the trail leads
};

/// Pay for the tool that she needs for what comes next. Its row says which.
class ToolRequirementSubtask final : public StationStartSubtask, public IToolRequirementSubtask {
public:
    using StationStartSubtask::StationStartSubtask;
};

/// What the hand shows at something broken. Without ids it shows nothing, nor while it waits: no element has that id.
struct RepairLesson {
    std::string PayTutorialID = "tutorial_repair_pay";
    std::string WaitTutorialID = "tutorial_repair_wait";
    std::string ClaimTutorialID = "tutorial_repair_claim";
    REFLECT(RepairLesson, PayTutorialID, WaitTutorialID, ClaimTutorialID)
};

/// Each press takes the hand away. It comes back for the next resource, and when she does.
class RepairStartSubtask final : public StationStartSubtask {
public:
    RepairStartSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services, RepairLesson lesson)
        : StationStartSubtask(std::move(info), std::move(job), std::move(services)), _lesson(std::move(lesson)) {}

private:
    void Initialize() override;
    void ShowLesson() { Teach(_lesson.PayTutorialID); }
    RepairLesson _lesson;
};

class StationWaitSubtask final : public StationSubtask, public ITimerSubtask {
public:
    StationWaitSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services, std::string lessonID = "")
        : StationSubtask(std::move(info), std::move(job), std::move(services), std::move(lessonID)) {}
    Ref<ITimer> Timer() const override { return _timer; }

private:
    void Initialize() override;
    bool IsDone() const override { return job->IsFinished(); }
    void HandleTimer(const Ptr<ITimer>& timer);
    Ref<ITimer> _timer;
};

class StationClaimSubtask final : public StationSubtask, public IClaimSubtask {
public:
    StationClaimSubtask(TaskInfo info, Ptr<const StationJob> job, StepServices services, std::string lessonID = "")
        : StationSubtask(std::move(info), std::move(job), std::move(services), std::move(lessonID)) {}

private:
    void Initialize() override;
    bool IsDone() const override { return job->IsTaken(); }
};

/// What the hand shows at the station: first how much, then the button that orders it, then the one that takes it.
/// Without ids it shows nothing.
struct CraftLesson {
    std::string AmountTutorialID;
    std::string OrderTutorialID;
    std::string ClaimTutorialID;
    std::string MessageText;
    REFLECT(CraftLesson, AmountTutorialID, OrderTutorialID, ClaimTutorialID, MessageText)
};

/// Order so much of the station's product. With guidance the panel's button waits until she has chosen enough.
class CraftStartSubtask final : public StationStartSubtask, public ICraftCountSubtask {
public:
    CraftStartSubtask(TaskInfo info, std::optional<CraftLesson> lesson, const Ptr<const CraftJob>& job,
                      StepServices services);
    void Select() override;
    void Dispose() override;

    const std::string& CraftId() const override { return _job->CraftId(); }
    int RequiredCraftCount() const override { return _job->Left(); }

private:
    void PrepareSlider();
    void AllowOrder(bool isAllowed);
    int GuidedCount() const;

    Ptr<const CraftJob> _job;
    std::optional<CraftLesson> _lesson;
    bool _isGuiding = false;
    bool _isSliderReady = false;
    TimerHandle _sliderStep;
};

}  // namespace game
