#pragma once

#include "BestFrames.h"
#include "Home.h"
#include "NoDrawing.h"
#include "WorkedMs.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/guidance/features/FeatureUnlockPresenter.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/progression/CharacterLevelSystem.h"
#include "game/shop/offers/OfferSystemGeneralData.h"

#include <benchmark/benchmark.h>

namespace game {

/// She has come back with her five people to where the fight begins, and no window will stop it.
inline void ComeBackToFight(Home& home) {
    auto& levels = ProjectContainer().Resolve<CharacterLevelSystem>();
    while (levels.CurrentExperience() >= levels.TargetExperience()) {  // or its cards would open
        levels.ChoosePerk(levels.GetVirtualLevel(levels.NextLevel())->Perks.front());
    }
    FeatureUnlockSaveData noNews;
    ProjectContainer().Resolve<ISaveService>().Save(FeatureUnlockSaveData::SaveKey, noNews);
    home.ComeBack();
    ProjectContainer().Resolve<OfferSystemGeneralData>().AddBlockerKeyWord("A fight");
    EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});
    auto& quality = ProjectContainer().Resolve<AdaptivePerformanceController>();
    quality.SetAutoQuality(false);
    quality.SetQualityLevelSettings(2);
    home.Hero->Model().InitHealth(10000);
    home.Play(15);  // until her people have come after her
    home.Hero->Model().InitHealth(10000);
}

/// She runs in circles there. How long each frame took.
inline std::vector<double> Fight(Home& home, Vector3 place, bool hasPictures, const std::function<bool()>& isOver) {
    const NoDrawing noDrawing;
    FrameLoop::Current()->DrawsPictures = hasPictures;
    home.Play(0.5);
    home.Hero->SetTo(place);
    std::vector<double> frames;
    float angle = 0;
    while (frames.size() < 900 && !isOver()) {
        const Vector3 way = RotateAboutUp(Vector3::Forward, angle += 1.5f);
        home.Hero->CharacterInput({way.X, way.Z, 0}, 1);
        const double begin = WorkedMs();
        home.Frame();
        frames.push_back(WorkedMs() - begin);
    }
    return frames;
}

/// What the game itself does for a frame may take 1.5 ms in the median and 4 ms at most. With the picture it may take
/// 3 ms, apart from the driver's work. The argument says whether there are pictures; the time is the median's.
inline void MeasureFight(benchmark::State& state, const std::function<std::vector<double>(bool)>& fight) {
    const bool hasPictures = state.range(0) == 1;
    const double mostMs = hasPictures ? 3 : 1.5;
    BestFrames best;
    for (auto _ : state) {
        Random::Repeat(1);
        const std::vector<double> frames = fight(hasPictures);
        if (frames.empty()) return state.SkipWithError("Nobody fights");
        best.Add(frames);
        state.SetIterationTime(best.Median() / 1000);
    }
    const double median = best.Median();
    const double longest = best.Longest();
    state.counters["longest_ms"] = longest;
    const std::string figures = std::to_string(median) + " ms in the median, " + std::to_string(longest) + " at most";
    if (median > mostMs || (!hasPictures && longest > 4)) state.SkipWithError(("TOO SLOW: " + figures).c_str());
}

}  // namespace game
