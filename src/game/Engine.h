#pragma once

namespace engine {}

/// The game speaks of the engine's types by their plain names.
namespace game {
using namespace engine;
}
