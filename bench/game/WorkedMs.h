#pragma once

#include <ctime>

namespace game {

/// Of this thread alone: other programs don't count.
inline double WorkedMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
}

}  // namespace game
