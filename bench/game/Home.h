/*
 * Runs the real game on virtual time in a scratch folder, so that a benchmark can step it frame by
 * frame. The constructor empties the folder, starts the application and steps frames until the
 * curtain is gone; the destructor ends the program and deletes the folder. Container, frame loop
 * and active scene are reached through static calls, so nothing taken from them should be kept
 * across ComeBack.
 */
#pragma once

#include "BenchFolder.h"
#include "engine/http/HttpClient.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/time/ClockControl.h"
#include "engine/time/FrameLoop.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestWorld.h"

namespace game {

struct HomeOptions {
    bool HasCrew = false;
    bool HasQuests = false;
    bool HasFilms = false;     // else she has seen them all
    bool HasPictures = false;  // a window that nobody sees; pictures are made once FrameLoop::DrawsPictures is set
    Vector2Int WindowSize{1920, 1080};
};

/// The real game with its own content, for a player who has just begun.
class Home {
public:
    explicit Home(HomeOptions options = {}) : _options(options) {
        std::filesystem::remove_all(BenchFolder());
        // The 0 keeps a value that the environment already has, so another driver can be chosen
        // from outside. Both must be set before Open starts the application.
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        Open();
        // Only after Open, because the squad is resolved from the container of the active scene.
        if (_options.HasCrew) TakeCrewAlong();
    }
    ~Home() {
        // Ends first, so that what the program still writes while closing is deleted too.
        EndProgram();
        std::filesystem::remove_all(BenchFolder());
    }
    void Frame() { FrameLoop::Current()->Frame(1.0 / 60); }
    void Play(double seconds) {
        // Whole frames only, the rest is cut off: 0.5 s gives 30 frames, 0.01 s gives none.
        for (int left = static_cast<int>(seconds * 60); left > 0; --left) Frame();
    }
    /// Until the curtain has gone after a change of scenes that is under way.
    void Arrive() {
        // The listener writes to this local, so it is bound to watch, which goes when the call
        // returns. The loop has no other way out: call this only while a change of scenes is under
        // way.
        bool hasArrived = false;
        const auto watch = New<Object>();
        ProjectContainer().Resolve<IMessagingService>().Subscribe<OnFadeHidedMessage>(
            Bind(watch.Get(), [&hasArrived] { hasArrived = true; }), SubscriptionType::Permanent);
        while (!hasArrived) Frame();
        Hero = Find<PlayerCharacterController>();
    }
    /// Closes the game and opens it again.
    void ComeBack() {
        // The folder stays, unlike in the constructor, so the new run finds what the old one
        // saved. The crew isn't handed out a second time.
        EndProgram();
        Open();
    }

    Ref<PlayerCharacterController> Hero;

private:
    void Open() {
        engine::detail::ClockControl::UseVirtualTime(true);
        // Each request gets an empty 204 at once, so no benchmark waits for a network. Set before
        // the start, whose requests then get it too.
        HttpClient::Instead = [](const HttpRequest&) {
            return std::optional(HttpResponse{.Result = HttpResult::Success, .Status = 204});
        };
        Application::Start(
            {.Headless = !_options.HasPictures, .DataFolder = BenchFolder(), .WindowSize = _options.WindowSize});
        // Off even with HasPictures: a benchmark switches it on once its scene has settled.
        FrameLoop::Current()->DrawsPictures = false;
        // Subscribed between Start and Arrive, whose frames bring the first scene in, so that
        // these listeners hear it being loaded.
        auto& messages = ProjectContainer().Resolve<IMessagingService>();
        if (!_options.HasQuests) {
            messages.Subscribe<SceneLoadedMessage>(
                Bind([] { ProjectContainer().Resolve<ITaskProvider>().Setup({}, "home"); }),
                SubscriptionType::Permanent);
        }
        if (!_options.HasFilms) {
            messages.Subscribe<SceneLoadedMessage>(
                Bind([] {
                    for (const char* film : {"landing", "flight", "portal"})
                        ProjectContainer().Resolve<ICutscenesSaveHandler>().MarkShowed(film);
                }),
                SubscriptionType::Permanent);
        }
        Arrive();
    }

    void TakeCrewAlong() {
        auto& squad = Scenes::ActiveContainer().Resolve<SquadService>();
        // Moves on only in the second call, so that both get the same selector: stellaria_1 comes
        // with 0, tinker_5 with 4.
        int place = 0;
        for (const char* id : {"stellaria_1", "pip_2", "brock_3", "moss_4", "tinker_5"}) {
            squad.UnlockSelector(place);
            squad.BuySelector(place++);
            squad.AddCardToUnit(id, 1);
            squad.EquipUnit(id);
        }
    }

    // Kept because Open reads them again in ComeBack.
    HomeOptions _options;
};

}  // namespace game
