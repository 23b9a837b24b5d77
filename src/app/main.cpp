#include "app/Options.h"

#include <cstdio>
#include <filesystem>

namespace {

/// As given, or else beside the program or a little above it: it may be started from anywhere.
std::filesystem::path Find(const std::filesystem::path& folder) {
    if (std::filesystem::exists(folder)) return folder;
    std::error_code error;
    std::filesystem::path place = std::filesystem::read_symlink("/proc/self/exe", error);
    for (int level = 0; level < 3 && place.has_relative_path(); ++level) {
        place = place.parent_path();
        if (std::filesystem::exists(place / folder)) return place / folder;
    }
    return folder;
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
    options.ContentFolder = Find(options.ContentFolder);
    options.RenderedFolder = Find(options.RenderedFolder);
    return engine::Application::Run(options);
}
