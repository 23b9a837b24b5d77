#pragma once

namespace engine {

enum class ClockKind { Game, Unscaled };

/// Game time can stand still, unscaled time can't. All but RealTime keep their value during a frame, except inside the
/// fixed steps, which have a time of their own.
class Clock {
public:
    static constexpr double StepSeconds = 0.02;

    static float Time();
    static float Delta();
    static float UnscaledTime();
    static float UnscaledDelta();
    /// Since the process started, read live, also within a frame.
    static float RealTime();
    /// Game time since the first frame of the running scene.
    static float SceneTime();
    static int FrameCount();
    /// Fixed steps that are over.
    static int StepCount();

    static float TimeScale();
    /// 0 takes effect at once, any other change with the next frame. Negative or not a number: ignored.
    static void SetTimeScale(float scale);

    /// What the waits count in.
    static double Now(ClockKind clock);
};

}  // namespace engine
