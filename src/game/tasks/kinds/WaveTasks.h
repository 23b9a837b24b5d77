/*
 * Declares two steps on the waves of a defense raid and the data that creates their tasks. The
 * base holds the wave source and the target and finishes a step once a wave count reaches it. The
 * starting step needs no more than that, while the clearing step also takes in kills.
 */
#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

class IWaveProgressSource;

/// What both steps of a defense raid's waves have in common.
class WaveSubtask : public BaseSubtask {
public:
    void Hint(TaskHintType type) override;

protected:
    WaveSubtask(const std::string& taskId, IWaveProgressSource& waves, int targetWave, int targetProgress)
        : BaseSubtask(taskId, targetProgress), waves(waves), targetWave(targetWave) {}
    // Meant for events that carry a wave count. Counts below the target are ignored.
    void HandleWave(int count);

    // Held by reference, so it has to outlive the step.
    IWaveProgressSource& waves;
    // Compared with counts of waves as well as with the number of the current one, so the first
    // wave is 1.
    int targetWave;
};

class WaveStartSubtask final : public WaveSubtask {
public:
    WaveStartSubtask(const std::string& taskId, IWaveProgressSource& waves, int targetWave);
    bool CanAutoComplete() override;

private:
    void Initialize() override;
};

/// Counts the enemies of the wave.
class WaveCompleteSubtask final : public WaveSubtask {
public:
    WaveCompleteSubtask(const std::string& taskId, IWaveProgressSource& waves, int targetWave);
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    // Takes the figures of one wave; the total may replace the target set at construction.
    void HandleProgress(int wave, int killed, int total);
};

class WaveStartTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int _targetWaveCount = 1;
    DECLARE_REFLECTION(WaveStartTaskData, TaskData)
};
class WaveCompleteTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int _targetWaveCount = 1;
    DECLARE_REFLECTION(WaveCompleteTaskData, TaskData)
};

}  // namespace game
