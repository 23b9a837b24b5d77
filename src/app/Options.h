#pragma once

#include "engine/scene/Application.h"

/// One clear line about what can't be understood.
struct OptionError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Throws OptionError. `--help` leaves `showsHelp` true.
engine::StartOptions ParseOptions(std::span<const char* const> arguments, bool& showsHelp);
std::string_view HelpText();
