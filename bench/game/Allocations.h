#pragma once

namespace game {

/// How often memory was asked for with `new` since the start, on all threads.
int64_t Allocations();

}  // namespace game
