// The busiest moment of the first quarter of an hour: walkers and runners come through the torn hull, a turret and five
// people fight beside the hero, and the whole display is up. What the game itself does for a frame may take 1.5 ms in
// the median and 4 ms at most. With the picture it may take 3 ms, apart from the driver's work.
#include "Home.h"
#include "WorkedMs.h"
#include "game/base/repairs/IRepairableSaveHandler.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/guidance/features/FeatureUnlockPresenter.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/raids/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/raids/buildspots/TurretBuildSpotState.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITask.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

namespace game {
namespace {

/// While it lives, the driver is told everything but draws nothing: on many machines it does so on the processor.
class NoDrawing {
public:
    NoDrawing() {
        glDrawArrays = [](GLenum, GLint, GLsizei) {};
        glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
        glDrawElementsInstanced = [](GLenum, GLsizei, GLenum, const void*, GLsizei) {};
        glClear = [](GLbitfield) {};
        glBlitFramebuffer = [](GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {};
    }
    ~NoDrawing() {
        std::tie(glDrawArrays, glDrawElements, glDrawElementsInstanced, glClear, glBlitFramebuffer) = _former;
    }

private:
    std::tuple<PFNGLDRAWARRAYSPROC, PFNGLDRAWELEMENTSPROC, PFNGLDRAWELEMENTSINSTANCEDPROC, PFNGLCLEARPROC,
               PFNGLBLITFRAMEBUFFERPROC>
        _former{glDrawArrays, glDrawElements, glDrawElementsInstanced, glClear, glBlitFramebuffer};
};

class Breach {
public:
    explicit Breach(bool hasPictures)
        : _home({.HasCrew = true, .HasQuests = true, .HasPictures = hasPictures}), _hasPictures(hasPictures) {
        PlayUpToTheBreach();
        BuildTurret();
        for (const auto& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() == "breach_pack") _enemies = group;
        }
        // A reached level would stop the fight for its choice.
        EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});
        _home.Hero->Model().InitHealth(10000);
    }

    /// How long each frame took; nothing when there was no fight.
    std::vector<double> Fight() {
        const NoDrawing noDrawing;
        FrameLoop::Current()->DrawsPictures = _hasPictures;
        _home.Play(0.5);
        _home.Hero->SetTo({70.5f, 0, -2});
        std::vector<double> frames;
        float angle = 0;
        while (frames.size() < 900 && _enemies && _enemies->KilledCount() < _enemies->AllRequestCount()) {
            const Vector3 way = RotateAboutUp(Vector3::Forward, angle += 1.5f);
            _home.Hero->CharacterInput({way.X, way.Z, 0}, 1);
            const double begin = WorkedMs();
            _home.Frame();
            frames.push_back(WorkedMs() - begin);
        }
        return _enemies && _enemies->KilledCount() > 0 ? frames : std::vector<double>();
    }

private:
    void PlayUpToTheBreach() {
        const auto& quests = Scenes::ActiveContainer().Resolve<ITaskProvider>();
        for (ITask* quest = nullptr; !quest || quest->ID() != "task_hold_breach"; quest = quests.CurrentTask()) {
            if (quest) quest->Complete(false);
            _home.Play(0.5);
        }
    }
    void BuildTurret() {
        auto& spots = Scenes::ActiveContainer().Resolve<TurretBuildSpotSaveHandler>();
        spots.GetOrCreate("row_spot_1").State = static_cast<int>(TurretBuildSpotState::Built);
        spots.Persist();
        Scenes::ActiveContainer().Resolve<IRepairableSaveHandler>().SaveClaimed("Repair_TerminalHQ");  // opens the gate
        Scenes::ActiveContainer().Resolve<ILevelSaveService>().SaveCheckPoint({56, 0, 0});
        // Windows of new features would stop the fight, too.
        FeatureUnlockSaveData noNews;
        ProjectContainer().Resolve<ISaveService>().Save(FeatureUnlockSaveData::SaveKey, noNews);
        _home.ComeBack();
        auto& quality = ProjectContainer().Resolve<AdaptivePerformanceController>();
        quality.SetAutoQuality(false);
        quality.SetQualityLevelSettings(2);
        _home.Play(15);  // until her people have come after her
    }

    Home _home;
    bool _hasPictures;
    Ref<EnemyGroupSpawner> _enemies;
};

/// 0: without pictures. 1: with them. The time is the median's.
void HoldTheBreach(benchmark::State& state) {
    const bool hasPictures = state.range(0) == 1;
    const double mostMs = hasPictures ? 3 : 1.5;
    double longest =
        std::numeric_limits<double>::infinity();  // in the best fight: a busy machine disturbs single frames
    double median = longest;
    for (auto _ : state) {
        std::vector<double> frames = Breach(hasPictures).Fight();
        if (frames.empty()) return state.SkipWithError("Nobody fights");
        std::ranges::sort(frames);
        median = std::min(median, frames[frames.size() / 2]);
        longest = std::min(longest, frames.back());
        state.SetIterationTime(frames[frames.size() / 2] / 1000);
    }
    state.counters["longest_ms"] = longest;
    const std::string figures = std::to_string(median) + " ms in the median, " + std::to_string(longest) + " at most";
    if (median > mostMs || (!hasPictures && longest > 4)) state.SkipWithError(("TOO SLOW: " + figures).c_str());
}
BENCHMARK(HoldTheBreach)->Arg(0)->Arg(1)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
