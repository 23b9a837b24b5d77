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

namespace game {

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

}  // namespace game
