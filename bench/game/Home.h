#pragma once

#include "engine/data/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/time/ClockControl.h"
#include "engine/time/FrameLoop.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/messaging/IMessagingService.h"
#include "game/scenes/SceneMessages.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestWorld.h"

#include <filesystem>
#include <unistd.h>

namespace game {

/// The real game; it draws pictures only if it gets a size for them.
class Home {
public:
    explicit Home(bool hasCrew, std::optional<Vector2Int> pictures = {}) {
        std::filesystem::remove_all(_folder);
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        engine::detail::ClockControl::UseVirtualTime(true);
        Application::Start(
            {.Headless = !pictures, .DataFolder = _folder, .WindowSize = pictures.value_or(Vector2Int{1920, 1080})});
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
        std::filesystem::remove_all(_folder);
    }
    void Frame() { FrameLoop::Current()->Frame(1.0 / 60); }

    Ref<PlayerCharacterController> Hero;

private:
    // Several may run at the same time.
    const std::filesystem::path _folder =
        std::filesystem::temp_directory_path() / ("cinderhold-bench-" + std::to_string(getpid()));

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

}  // namespace game
