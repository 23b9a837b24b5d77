/*
 * Counts the seen and the hidden pixels of something with two queries and turns the hidden share
 * into a strength that fades. A round is the seen part and then the hidden one, each between
 * BeginPart and EndPart. Until Read has taken the answer, further rounds count nothing.
 */
#include "engine/drawing/gpu/CoverMeter.h"

#include "engine/math/Numbers.h"
#include "engine/time/Clock.h"

#include <epoxy/gl.h>

namespace engine {

namespace {
constexpr float FadeSeconds = 0.15f;
constexpr float LongestGap = 0.3f;  // after it, what was seen before says nothing any more
}  // namespace

CoverMeter::CoverMeter() { glGenQueries(static_cast<GLsizei>(_queries.size()), _queries.data()); }

CoverMeter::~CoverMeter() {
    if (IsValid()) glDeleteQueries(static_cast<GLsizei>(_queries.size()), _queries.data());
}

bool CoverMeter::IsOutdated() const { return _lastCount < 0 || Clock::UnscaledTime() - _lastCount > LongestGap; }

void CoverMeter::BeginPart(bool isHidden) {
    // Only at the seen part, where a round starts; otherwise the hidden part would be counted
    // without it.
    if (IsOutdated() && !isHidden) _isWaiting = false;  // nobody asks for the old answer any more
    if (!_isWaiting) glBeginQuery(GL_SAMPLES_PASSED, _queries[isHidden ? 1 : 0]);
}
void CoverMeter::EndPart(bool isHidden) {
    if (_isWaiting) return;
    glEndQuery(GL_SAMPLES_PASSED);
    _isWaiting = isHidden;  // it comes last
}

void CoverMeter::Read(float enough) {
    const float now = Clock::UnscaledTime();
    const bool isFirst = IsOutdated();
    if (_isWaiting) {
        uint32_t isReady = 0;
        glGetQueryObjectuiv(_queries[1], GL_QUERY_RESULT_AVAILABLE, &isReady);
        // The second query ended last, so it alone is asked. Without a recent count the answer is
        // fetched at once, even if that means waiting.
        if (isReady || isFirst) {
            std::array<uint32_t, 2> pixels{};
            for (size_t i = 0; i < pixels.size(); ++i) glGetQueryObjectuiv(_queries[i], GL_QUERY_RESULT, &pixels[i]);
            const auto hidden = static_cast<float>(pixels[1]);
            // The 1 avoids a division by zero when no pixel was drawn. 30 hidden and 70 seen give
            // 0.3.
            const float share = hidden / std::max(hidden + static_cast<float>(pixels[0]), 1.f);
            // At the limit it doesn't flicker.
            _isCovered = share > (_isCovered && !isFirst ? enough * 0.75f : enough);
            _isWaiting = false;
            _lastCount = now;
        }
    }
    const float goal = _isCovered ? 1 : 0;
    // The share of a full fade since the last Read: 0.03 seconds allow a step of 0.2.
    const float step = (now - std::exchange(_lastRead, now)) / FadeSeconds;
    _strength = isFirst ? goal : Clamp(goal, _strength - step, _strength + step);
}

}  // namespace engine
