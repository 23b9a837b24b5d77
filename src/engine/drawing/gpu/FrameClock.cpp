/*
 * Times the card's work with a ring of four queries, and the thread's work with its processor
 * clock. Begin reads a query just before using it again, so the result is four frames old. Begin
 * and End must come in pairs.
 */
#include "engine/drawing/gpu/FrameClock.h"

#include <ctime>
#include <epoxy/gl.h>

namespace engine {

FrameClock::FrameClock() : _hasClock(epoxy_is_desktop_gl()) {
    if (_hasClock) glGenQueries(static_cast<GLsizei>(_queries.size()), _queries.data());
}

FrameClock::~FrameClock() {
    if (_hasClock && IsValid()) glDeleteQueries(static_cast<GLsizei>(_queries.size()), _queries.data());
}

void FrameClock::Begin() {
    if (!_hasClock) return;
    const uint32_t query = _queries[_frame % _queries.size()];
    // In the first four frames the query has never run and holds no result.
    if (_frame >= _queries.size()) {
        constexpr uint64_t Longest = 5'000'000'000;  // some drivers tell of minutes at times
        uint64_t nanoseconds = 0;
        glGetQueryObjectui64v(query, GL_QUERY_RESULT, &nanoseconds);
        if (nanoseconds < Longest) _gpuMs = static_cast<float>(nanoseconds) / 1e6f;
    }
    glBeginQuery(GL_TIME_ELAPSED, query);
}

void FrameClock::End() {
    if (_hasClock) glEndQuery(GL_TIME_ELAPSED);
    ++_frame;
}

// The first call gives all the time the thread has used so far.
float FrameClock::TakeCpuMs() {
    static double last = 0;
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    const double now = static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
    return static_cast<float>(now - std::exchange(last, now));
}

}  // namespace engine
