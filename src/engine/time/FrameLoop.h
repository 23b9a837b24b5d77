#pragma once

#include "engine/events/Event.h"

namespace engine {

/// One fixed order for everything that happens in a frame; FrameLoop.cpp shows it.
class FrameLoop final : public Object {
public:
    FrameLoop();
    ~FrameLoop() override;
    /// The running application's, null in programs without one.
    static FrameLoop* Current();

    /// One frame by the real clock, at the target rate. Game time gets at most 0.1 s of it: after a stall the game goes
    /// on where it was.
    void RunOne();
    /// One frame of exactly this length: tests and headless runs.
    void Frame(double seconds);
    /// 60 at the start; 0: as fast as possible.
    void SetTargetRate(int framesPerSecond) { _targetRate = framesPerSecond; }
    int TargetRate() const { return _targetRate; }

    /// Whether pictures are made. Everything else is the same without.
    bool DrawsPictures = true;

private:
    void RunFrame(double seconds, double longestGameSeconds);

    int _targetRate = 60;
    double _last = -1;  // real seconds; negative before the first frame
    double _due = 0;
};

}  // namespace engine
