// From the command to the hero's first step, or to the first picture of the film that new players see before: without a
// picture 0.4 s at most, with one 1 s besides the 0.9 s that the bar of the curtain takes at least. Whoever has played
// for days waits no longer. That takes a graphics card: where two cores draw the pictures themselves, the three whole
// ones until the step and the driver's own start take half a second more, and one and a half for the fuller home after
// days. The best of several starts counts, since other programs only ever slow it down; `cpu_s` tells how much work one
// was.
#include "engine/data/Files.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdlib>
#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

/// Without a display the pictures are drawn all the same, for nobody.
std::vector<std::string> Surroundings() {
    std::vector<std::string> all{"SDL_AUDIODRIVER=dummy"};
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        all.insert(all.end(), {"DISPLAY=none", "SDL_VIDEODRIVER=offscreen"});
    }
    for (char** variable = environ; *variable; ++variable) {
        const std::string_view text = *variable;
        if (!text.starts_with("SDL_")) all.emplace_back(text);
    }
    return all;
}

std::vector<char*> Pointers(std::vector<std::string>& texts) {
    std::vector<char*> pointers;
    for (std::string& text : texts) pointers.push_back(text.data());
    pointers.push_back(nullptr);
    return pointers;
}

struct Start {
    double Seconds = 0;
    double CpuSeconds = 0;
};

std::optional<Start> StartOnce(const std::string& kind, const std::string& save) {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("cinderhold-first-step-" + std::to_string(getpid()));
    Files::Delete(folder);
    if (!save.empty()) Files::Copy(save, folder / "data/saves/main");
    const std::filesystem::path here = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::vector<std::string> command{here / "cinderhold_first_step", folder, kind};
    std::vector<std::string> surroundings = Surroundings();

    int ends[2];
    if (pipe(ends) != 0) return {};
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, ends[0]);
    posix_spawn_file_actions_addopen(&actions, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
    pid_t child = 0;
    const std::chrono::duration<double> begin = std::chrono::steady_clock::now().time_since_epoch();
    const int failure = posix_spawn(&child, command[0].c_str(), &actions, nullptr, Pointers(command).data(),
                                    Pointers(surroundings).data());
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    char text[64] = {};
    const ssize_t length = failure ? 0 : read(ends[0], text, sizeof(text) - 1);
    close(ends[0]);
    rusage use{};
    if (!failure) wait4(child, nullptr, 0, &use);
    Files::Delete(folder);
    if (length <= 0) return {};
    const auto seconds = [](const timeval& time) { return static_cast<double>(time.tv_sec) + time.tv_usec / 1e6; };
    return Start{std::atof(text) / 1000 - begin.count(), seconds(use.ru_utime) + seconds(use.ru_stime)};
}

void FirstStep(benchmark::State& state, const std::string& kind, double limit, const std::string& save = {}) {
    Start best{.Seconds = std::numeric_limits<double>::max()};
    for (auto _ : state) {
        const std::optional<Start> start = StartOnce(kind, save);
        if (!start) return state.SkipWithError("The hero never moved");
        state.SetIterationTime(start->Seconds);
        if (start->Seconds < best.Seconds) best = *start;
    }
    state.counters["best_s"] = best.Seconds;
    state.counters["cpu_s"] = best.CpuSeconds;
    if (best.Seconds <= limit) return;
    double load = 0;
    getloadavg(&load, 1);
    const std::string words = Format("LIMIT BROKEN: {0:F2} s instead of {1:F2} s, with {2:F2} s of work; load {3:F0}",
                                     best.Seconds, limit, best.CpuSeconds, load);
    state.SkipWithError(words.c_str());
}
BENCHMARK_CAPTURE(FirstStep, Headless, "headless", 0.4)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FirstStep, Picture, "picture", 1.9)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FirstStep, AfterDays, "picture", 1.9, "tests/content/Saves/DayFour")
    ->UseManualTime()
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FirstStep, Film, "film", 1.9)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
