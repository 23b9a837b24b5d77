// The game as players start it, with somebody who holds a key from the beginning on. It ends with the hero's first
// step, or with the first picture of the film that new players see, and prints when that was, in milliseconds of the
// system's steady clock. StartBench runs it.
#include "engine/scene/Application.h"
#include "engine/video/VideoPlayer.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "support/TestHand.h"

#include <chrono>
#include <cstdio>

namespace game {
namespace {

Vector2 OnGround(Vector3 place) { return {place.X, place.Z}; }

void Report() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    std::printf("%f\n", std::chrono::duration<double, std::milli>(now).count());
    std::fflush(stdout);
    Application::Quit();
}

/// A new player first sees how Juno lands.
Task<> Watch() {
    const auto isSeen = [] {
        const Ref<VideoPlayer> film = Find<VideoPlayer>();
        return film && film->IsPlaying() && film->Time() > 0;
    };
    co_await Until(isSeen);
    Report();
}

Task<> Walk() {
    // Whoever measures goes on typing elsewhere, and the game would wait for her.
    SDL_Event here{.type = SDL_WINDOWEVENT};
    here.window.event = SDL_WINDOWEVENT_FOCUS_GAINED;
    SDL_PushEvent(&here);
    Container& container = ProjectContainer();
    container.Resolve<ICutscenesSaveHandler>().MarkShowed("landing");
    TestHand(container.Resolve<Screen>(), Ptr<Input>(container.Resolve<Input>())).PressKey(SDLK_s);
    co_await Until([] { return Find<PlayerCharacterController>() != nullptr; });
    const Ref<PlayerCharacterController> hero = Find<PlayerCharacterController>();
    const Vector2 start = OnGround(hero->GetPosition());
    co_await Until([&] { return Distance(OnGround(hero->GetPosition()), start) > 0.01f; });
    Report();
}

bool isWatched = false;

STARTUP_HOOK(StartPhase::AfterFirstScene, [] { isWatched ? Watch().Forget() : Walk().Forget(); });

}  // namespace
}  // namespace game

int main(int argc, char** argv) {
    if (argc != 3) return 2;
    game::isWatched = std::string_view(argv[2]) == "film";
    return engine::Application::Run({.Headless = std::string_view(argv[2]) == "headless", .DataFolder = argv[1]});
}
