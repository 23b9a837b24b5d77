/*
 * Plays an hour on simulated machines and checks which quality levels the controller steps
 * through. Frame times depend on the level it has chosen, so each step changes what it measures
 * next. Three sessions share the step list, the time played and the random sequence, while the
 * game is built anew for each. Slow frames during loading, pauses and the like are mixed in and
 * mustn't cause steps.
 */
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Quality.h"
#include "engine/objects/Lifecycle.h"
#include "engine/screen/Screen.h"
#include "game/core/SceneMessages.h"
#include "game/core/Ticks.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/UIEvents.h"
#include "support/TestGame.h"

namespace game {
namespace {

/// A machine whose frames take a known time, and a player who restarts the game, changes scenes, opens windows, leaves
/// and comes back.
class Hour {
public:
    using Milliseconds = std::array<double, 4>;  // a frame at each level

    /// It is hot after ten minutes.
    Hour(const Milliseconds& cold, const Milliseconds& hot) : _cold(cold), _hot(hot) {}

    /// The levels that it stepped to, in three sessions.
    std::vector<int> Play(const std::function<void(AdaptivePerformanceController&)>& atFirst = {}) {
        // Only the first session writes a starting record and applies atFirst; the later ones go
        // on from what was saved.
        for (int session = 0; session < 3; ++session) PlaySession(session == 0, atFirst);
        return _steps;
    }

private:
    void PlaySession(bool isFirst, const std::function<void(AdaptivePerformanceController&)>& atFirst) {
        TestGame game([](Container& container) {
            container.Bind<Quality>().ToSelf().Single();
            container.Bind<Screen>().ToSelf().Single();
        });
        AssetStore::Current().AddRoot("content");
        if (isFirst) {
            // Written before the controller is built below, so that it starts from this record, at
            // level 2.
            SavedRecord<AdaptivePerformanceSaveData> record(game.Get<ISaveService>());
            *record = {};
            record->HasAutoQualityBeenSet = true;
            record->DeviceClass = 2;
            record.Save();
        }
        _quality = game.Build(R"({ "components": [
            { "type": "AdaptivePerformanceController", "Config": "@Configs/AdaptivePerformanceConfig" }] })")
                       ->Get<AdaptivePerformanceController>();
        _quality->OnQualityChangeEvent.Add(Bind([this](int level) { _steps.push_back(level); }));
        // Called after the listener is added, so a level set by the player is in the list too.
        if (isFirst && atFirst) atFirst(*_quality);

        auto& messages = game.Get<IMessagingService>();
        // Four visits with three runs of 100 s make 1200 s a session, an hour in all three.
        for (int visit = 0; visit < 4; ++visit) {
            messages.Publish(SceneUnloadingMessage());
            messages.Publish(InGameUIStateChangedMessage{true});  // behind the curtain
            Crawl(game);
            messages.Publish(SceneLoadedMessage());
            Crawl(game);
            messages.Publish(OnFadeHidedMessage());
            Run(game, 100);
            messages.Publish(InGameUIStateChangedMessage{false});
            Crawl(game);
            messages.Publish(InGameUIStateChangedMessage{true});
            Run(game, 100);
            Lifecycle::TellPause(true);
            Crawl(game);
            Lifecycle::TellPause(false);
            Lifecycle::TellFocus(false);
            Crawl(game);
            Lifecycle::TellFocus(true);
            // A new size of the window between runs mustn't lead to a step either.
            game.Get<Screen>().SetSize({_random.Range(900, 2500), _random.Range(700, 1400)});
            Run(game, 100);
        }
    }

    void Run(TestGame& game, double seconds) {
        for (double left = seconds; left > 0;) {
            // The heat comes halfway through the first session and stays, as the time played isn't
            // reset between sessions.
            const Milliseconds& costs = _played > 600 ? _hot : _cold;
            double frame = costs.at(static_cast<size_t>(_quality->CurrentQualityLevel())) / 1000;
            // Varies by a fifth either way, but no frame is shorter than a sixtieth of a second.
            // Costs of 3 and 9 ms therefore look the same to the controller.
            frame = std::max(frame * _random.Range(0.8f, 1.2f), 1.0 / 60);
            if (_random.Range(0, 600) == 0) frame = 0.3;  // a hitch now and then
            // Published directly, so the controller sees exactly this length.
            game.Get<IMessagingService>().Publish(TickData{static_cast<float>(frame), static_cast<float>(frame)});
            left -= frame;
            _played += frame;
        }
    }
    /// Nobody plays meanwhile.
    static void Crawl(TestGame& game) {
        // Twenty seconds at five frames a second, which would look like a very slow machine if
        // they were counted. They don't add to the time played.
        for (int i = 0; i < 100; ++i) game.Frame(0.2);
    }

    Milliseconds _cold;
    Milliseconds _hot;
    // A fixed seed, so that a run gives the same steps every time.
    Random _random{20};
    double _played = 0;
    Ref<AdaptivePerformanceController> _quality;
    std::vector<int> _steps;
};

TEST(QualityHour, EndsWhereTheMachineRunsWellWithFewSteps) {
    struct {
        const char* Machine;
        Hour::Milliseconds Cold;
        Hour::Milliseconds Hot;
        // Steps from level 2 on, without the start itself. The slow machine takes 30 ms there and
        // settles at 1 with 19 ms. The hot one climbs to 3, then needs 28 ms and goes back to 2.
        // The one in between stays at 20 ms, as level 3 would cost it 30.
        std::vector<int> Steps;
    } const cases[] = {
        {"fast", {3, 4, 6, 9}, {3, 4, 6, 9}, {3}},
        {"slow", {12, 19, 30, 60}, {12, 19, 30, 60}, {1}},
        {"without a graphics card", {30, 48, 90, 200}, {30, 48, 90, 200}, {1, 0}},
        {"gets hot", {3, 4, 6, 9}, {10, 14, 19, 28}, {3, 2}},
        {"between", {5, 10, 20, 30}, {5, 10, 20, 30}, {}},
    };
    for (const auto& [machine, cold, hot, steps] : cases) {
        EXPECT_EQ(Hour(cold, hot).Play(), steps) << machine;
    }
}

TEST(QualityHour, LeavesThePlayersChoiceAlone) {
    const Hour::Milliseconds slow{30, 48, 90, 200};
    EXPECT_EQ(Hour(slow, slow).Play([](AdaptivePerformanceController& quality) {
        // Automatic steps are off before the level is set. At 200 ms a frame they would otherwise
        // lead down, yet the list holds only the player's own 3.
        quality.SetAutoQuality(false);
        quality.SetQualityLevelSettings(3);
    }),
              std::vector{3});
}

}  // namespace
}  // namespace game
