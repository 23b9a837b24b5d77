/*
 * Runs a frame as one fixed sequence: scene change, clocks, the fixed steps that are due, then
 * input, updates, posted actions, animation, late updates, cameras, layout, drawing and, last,
 * destruction. RunOne measures real time and keeps the target rate, while Frame takes the length
 * it is given. Both end in RunFrame, so tests go through the same stages as the running game.
 */
#include "engine/time/FrameLoop.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Timeline.h"
#include "engine/animation/Tweens.h"
#include "engine/animation/lines/TrailRenderer.h"
#include "engine/animation/particles/ParticleSystem.h"
#include "engine/audio/AudioSource.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Visibility.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Lifecycle.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scenes.h"
#include "engine/screen/Window.h"
#include "engine/tasks/FramePoints.h"
#include "engine/tasks/Worker.h"
#include "engine/time/ClockControl.h"
#include "engine/video/VideoPlayer.h"

#include <chrono>
#include <thread>

namespace engine {

using detail::FramePoints;

namespace {
FrameLoop* current = nullptr;
}

FrameLoop::FrameLoop() { current = this; }
FrameLoop::~FrameLoop() {
    // A newer loop may have taken the place, and its entry must stay.
    if (current == this) current = nullptr;
}
FrameLoop* FrameLoop::Current() { return current; }

void FrameLoop::RunFrame(double seconds, double longestGameSeconds) {
    Scenes::ChangeIfDue();
    detail::ClockControl::BeginFrame(seconds, longestGameSeconds);
    FramePoints::BeginFrame();

    Physics* physics = Physics::Current();
    // May run no step or several: at time scale 1, a first frame of 0.05 s takes two, and the 0.01
    // s left over goes into FractionOfStep below.
    while (detail::ClockControl::BeginStep()) {
        if (physics) physics->BeginStep();
        Lifecycle::RunStarts();
        Lifecycle::RunFixedSteps();
        Tweens::Advance(TweenPhase::Step);
        if (physics) physics->Step();
        CameraBrain::UpdateAll(CameraUpdate::Step);
        FramePoints::RunPoint(FramePoint::Step);
        detail::ClockControl::EndStep();
    }
    if (physics) physics->ShowBetweenSteps(detail::ClockControl::FractionOfStep());

    if (Window* window = Window::Current()) window->ReadEvents();
    if (Input* input = Input::Current()) input->Sample();
    EventSystem::Update();
    // Needed outside the steps too, since a frame may have none.
    Lifecycle::RunStarts();
    Lifecycle::RunUpdates();
    Navigation::Advance();
    // Comes before the Update point, so a wait for that point begun by a posted action can still
    // end in this frame.
    detail::RunPostedActions();
    FramePoints::RunPoint(FramePoint::Update);
    Tweens::Advance(TweenPhase::Normal);
    Animators::Advance();
    ClipPlayers::Advance();
    Timelines::Advance();
    ScrollView::MoveAll();
    Lifecycle::RunLateUpdates();
    CameraBrain::UpdateAll(CameraUpdate::Late);
    Canvas::FollowCameras();
    FramePoints::RunPoint(FramePoint::AfterLate);
    Tweens::Advance(TweenPhase::Late);
    Particles::Advance();
    Trails::Advance();
    FramePoints::RunPoint(FramePoint::BeforeDrawing);
    VideoPlayer::Advance();
    AudioSource::Advance();
    LayoutPass::Run();
    Visibility::Test();
    if (DrawsPictures) Drawing::DrawFrame();
    FramePoints::RunPoint(FramePoint::End);
    Lifecycle::DestroyDoomed();
}

void FrameLoop::Frame(double seconds) { RunFrame(seconds, std::numeric_limits<double>::infinity()); }

void FrameLoop::RunOne() {
    constexpr double LongestGameSeconds = 0.1;
    const auto now = [] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
    // Moves the start of measuring past the sleep, or the hidden time would count as one long
    // frame.
    if (Window* window = Window::Current(); window && window->SleepWhileHidden()) _last = now();
    if (_targetRate > 0 && _last >= 0) {
        // A frame that took too long isn't made up for by a row of short ones.
        _due = std::max(_due + 1.0 / _targetRate, now());
        // At a rate of 60, a due time of 10 s moves on to 10.0167 s. If it is already 10.05 s,
        // that becomes the due time instead and the sleep returns at once.
        std::this_thread::sleep_for(std::chrono::duration<double>(_due - now()));
    }
    const double begin = now();
    // With no earlier start to measure from, the length is 0. Otherwise it runs from start to
    // start, so the wait above is part of it.
    RunFrame(_last < 0 ? 0 : begin - _last, LongestGameSeconds);
    _last = begin;
}

}  // namespace engine
