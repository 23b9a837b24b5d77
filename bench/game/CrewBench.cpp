// What five units of the crew cost a frame at home: 0.1 ms while they run with the hero, 0.2 ms while they choose among
// the trees and cut them. Each is compared with the same frames without a crew.
#include "engine/data/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/time/ClockControl.h"
#include "engine/time/FrameLoop.h"
#include "game/base/stations/IToolProgressService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/messaging/IMessagingService.h"
#include "game/scenes/SceneMessages.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestWorld.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace game {
namespace {

/// The real game, without pictures.
class Home {
public:
    explicit Home(bool hasCrew) {
        const std::filesystem::path folder = std::filesystem::temp_directory_path() / "cinderhold-bench";
        std::filesystem::remove_all(folder);
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        engine::detail::ClockControl::UseVirtualTime(true);
        Application::Start({.Headless = true, .DataFolder = folder});
        FrameLoop::Current()->DrawsPictures = false;
        auto& messages = ProjectContainer().Resolve<IMessagingService>();
        messages.Subscribe<SceneLoadedMessage>(
            Bind([] { ProjectContainer().Resolve<ITaskProvider>().Setup({}, "home"); }), SubscriptionType::Permanent);
        bool hasArrived = false;
        messages.Subscribe<OnFadeHidedMessage>(Bind([&hasArrived] { hasArrived = true; }), SubscriptionType::Permanent);
        while (!hasArrived) Frame();
        Hero = Find<PlayerCharacterController>();
        if (hasCrew) TakeCrewAlong();
    }
    ~Home() {
        EndProgram();
        std::filesystem::remove_all(std::filesystem::temp_directory_path() / "cinderhold-bench");
    }
    void Frame() { FrameLoop::Current()->Frame(1.0 / 60); }

    Ref<PlayerCharacterController> Hero;

private:
    void TakeCrewAlong() {
        auto& squad = Scenes::ActiveContainer().Resolve<SquadService>();
        int place = 0;
        for (const char* id : {"stellaria_1", "pip_2", "brock_3", "moss_4", "tinker_5"}) {
            squad.UnlockSelector(place);
            squad.BuySelector(place++);
            squad.AddCardToUnit(id, 1);
            squad.EquipUnit(id);
        }
    }
};

/// 0: alone. 1: with five people.
void RunRoundTheYard(benchmark::State& state) {
    Home home(state.range(0) == 1);
    int frame = 0;
    const auto run = [&] {
        const float angle = static_cast<float>(frame++) / 2;
        const Vector3 way = RotateAboutUp(Vector3::Forward, angle);
        home.Hero->CharacterInput({way.X, way.Z, 0}, 1);
        home.Frame();
    };
    for (int i = 0; i < 300; ++i) run();
    for (auto _ : state) run();
}
BENCHMARK(RunRoundTheYard)->Arg(0)->Arg(1)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void CutTrees(benchmark::State& state) {
    Home home(state.range(0) == 1);
    Scenes::ActiveContainer().Resolve<IToolProgressService>().SetLevel(1);
    home.Hero->SetTo({-19.4f, 0, 7.4f});
    for (int i = 0; i < 120; ++i) home.Frame();
    for (auto _ : state) home.Frame();
}
BENCHMARK(CutTrees)->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
