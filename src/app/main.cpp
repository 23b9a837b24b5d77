#include "app/Options.h"

#include <csignal>
#include <cstdio>
#include <filesystem>

namespace {

/// The program may be started from anywhere: what isn't here lies beside it, or a little above.
void FindContent(engine::StartOptions& options) {
    std::error_code error;
    std::filesystem::path place = std::filesystem::read_symlink("/proc/self/exe", error);
    for (int level = 0; level < 3 && !std::filesystem::exists(options.ContentFolder / "project"); ++level) {
        place = place.parent_path();
        if (!std::filesystem::exists(place / options.ContentFolder / "project")) continue;
        options.ContentFolder = place / options.ContentFolder;
        options.RenderedFolder = place / options.RenderedFolder;
    }
}

}  // namespace

int main(int argc, char** argv) {
    bool showsHelp = false;
    engine::StartOptions options;
    try {
        options = ParseOptions(std::span(argv + 1, argv + argc), showsHelp);
    } catch (const OptionError& error) {
        std::fprintf(stderr, "cinderhold: %s\n", error.what());
        return 2;
    }
    if (showsHelp) {
        std::fputs(HelpText().data(), stdout);
        return 0;
    }
    FindContent(options);
    // Whoever closes the terminal keeps what she has played, as if she had closed the window.
    if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    return engine::Application::Run(options);
}
