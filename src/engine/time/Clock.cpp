/*
 * Keeps all clocks in one shared state, whose times move only through ClockControl. BeginFrame
 * adds a frame's length to the game and unscaled clocks; then BeginStep, called until it returns
 * false, takes the step clock after the game clock in strides of 0.02 s. Each true needs an
 * EndStep, because until then game time reads as the step's own time.
 */
#include "engine/time/Clock.h"

#include "engine/time/ClockControl.h"

#include <chrono>

namespace engine {

namespace {

struct State {
    // Sums stay in double and become float only on the way out: at 100,000 s a float moves in
    // strides of about 0.008 s.
    double Game = 0;
    double Unscaled = 0;
    double GameDelta = 0;
    double UnscaledDelta = 0;
    double Step = 0;
    double SceneStart = 0;
    int Frame = 0;
    int Steps = 0;
    float Scale = 1;
    bool IsNewScene = false;
    bool IsInStep = false;
    bool IsVirtual = false;
};
State state;

const auto processStart = std::chrono::steady_clock::now();

}  // namespace

float Clock::Time() { return static_cast<float>(state.IsInStep ? state.Step : state.Game); }
float Clock::Delta() {
    // GameDelta was fixed at the frame's start, so a pause set since then is caught here.
    if (state.Scale == 0) return 0;
    return static_cast<float>(state.IsInStep ? StepSeconds : state.GameDelta);
}
float Clock::UnscaledTime() { return static_cast<float>(state.Unscaled); }
float Clock::UnscaledDelta() {
    // A step covers more real time in slow motion: at scale 0.5 its 0.02 s are 0.04 s unscaled.
    return static_cast<float>(state.IsInStep && state.Scale > 0 ? StepSeconds / state.Scale : state.UnscaledDelta);
}
float Clock::RealTime() {
    if (state.IsVirtual) return UnscaledTime();
    return std::chrono::duration<float>(std::chrono::steady_clock::now() - processStart).count();
}
float Clock::SceneTime() { return static_cast<float>((state.IsInStep ? state.Step : state.Game) - state.SceneStart); }
int Clock::FrameCount() { return state.Frame; }
int Clock::StepCount() { return state.Steps; }
float Clock::TimeScale() { return state.Scale; }
void Clock::SetTimeScale(float scale) {
    if (scale >= 0 && std::isfinite(scale)) state.Scale = scale;
}
double Clock::Now(ClockKind clock) {
    if (clock == ClockKind::Unscaled) return state.Unscaled;
    return state.IsInStep ? state.Step : state.Game;
}

namespace detail {

void ClockControl::BeginFrame(double unscaledSeconds, double longestGameSeconds) {
    ++state.Frame;
    state.UnscaledDelta = unscaledSeconds;
    // The limit comes before the scale: 0.5 s with a limit of 0.1 s at scale 2 gives 0.2 s of game
    // time, while the unscaled clock gets the full 0.5 s.
    state.GameDelta = std::min(unscaledSeconds, longestGameSeconds) * state.Scale;
    state.Unscaled += state.UnscaledDelta;
    state.Game += state.GameDelta;
    if (std::exchange(state.IsNewScene, false)) state.SceneStart = state.Game;
}

bool ClockControl::BeginStep() {
    // Half a nanosecond forgives what adding up many frames loses: 1,000 frames of a step's length are 1,000 steps.
    constexpr double Rounding = 5e-10;
    // From 0, a game clock at 0.05 s allows steps to 0.02 and 0.04 s; the 0.01 s left waits for
    // later frames.
    if (state.Scale == 0 || state.Game - state.Step < Clock::StepSeconds - Rounding) return false;
    state.Step += Clock::StepSeconds;
    state.IsInStep = true;
    return true;
}

void ClockControl::EndStep() {
    state.IsInStep = false;
    ++state.Steps;
}
float ClockControl::FractionOfStep() { return static_cast<float>((state.Game - state.Step) / Clock::StepSeconds); }
void ClockControl::BeginScene() {
    state.SceneStart = state.Game;  // some ask before its first frame
    state.IsNewScene = true;
}
void ClockControl::UseVirtualTime(bool on) { state.IsVirtual = on; }
bool ClockControl::IsVirtualTime() { return state.IsVirtual; }
void ClockControl::Reset() { state = {.IsVirtual = state.IsVirtual}; }

}  // namespace detail
}  // namespace engine
