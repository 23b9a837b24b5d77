#include "app/Options.h"

#include <cstdio>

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
    return engine::Application::Run(options);
}
