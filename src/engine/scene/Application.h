#pragma once

#include "engine/events/Event.h"
#include "engine/math/Vector2.h"
#include "engine/phone/AdvertPlay.h"
#include "engine/phone/PurchaseOutcome.h"

#include <filesystem>

namespace engine {

/// How the program was started.
struct StartOptions {
    bool Headless = false;
    double Seconds = 0;                // from BeginPlay on; 0: until the player leaves
    std::filesystem::path DataFolder;  // empty: the user's own
    std::filesystem::path ContentFolder = "content";
    std::filesystem::path RenderedFolder = "build/content";  // what the build makes of descriptions
    std::filesystem::path Screenshot;                        // empty: none
    std::optional<Vector2Int> WindowSize;                    // none: 1920x1080, where the display has room for it
    std::string AskedScene;                                  // empty: the one that the player left
    PurchaseOutcome Purchases = PurchaseOutcome::Success;
    AdvertPlay Adverts = AdvertPlay::Reward;
};

/// Start, frames and end of the program, in the order that the features count on.
class Application {
public:
    /// Runs the whole program and gives its exit code: 0 only if it started, played and ended as it should.
    static int Run(const StartOptions& options);

    /// The player can act for the first time.
    static void BeginPlay();
    /// The running frame is finished first. A closed window calls it too.
    static void Quit();
    /// The game can't go on: it ends after the running frame, and the program with exit code 1. The reason is logged,
    /// and shown until the player closes the window. A file of ours that can't be read as it is written counts as one,
    /// until BeginPlay.
    static void Fail(const std::string& reason);
    /// From OnQuitting on: the game is closing, not just changing scenes.
    static bool IsQuitting();
    /// Everything still stands: saves are flushed here.
    static Event<> OnQuitting;

    // What Run is made of, for tests that hand in their frames.
    static void Start(const StartOptions& options);
    static void End();
};

enum class StartPhase { Earliest, CodeLoaded, BeforeSplash, BeforeFirstScene, AfterFirstScene };

namespace detail {
struct StartupHook {
    StartupHook(StartPhase phase, void (*hook)());
};
}  // namespace detail

}  // namespace engine

/// Runs a function once in its phase; inside a phase there is no fixed order.
#define STARTUP_HOOK(Phase, Function) \
    [[maybe_unused]] static const ::engine::detail::StartupHook ENGINE_HOOK_NAME(__COUNTER__)(Phase, Function)
#define ENGINE_HOOK_NAME(number) ENGINE_HOOK_NAME_EXPANDED(number)
#define ENGINE_HOOK_NAME_EXPANDED(number) startupHook##number
