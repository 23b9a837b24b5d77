/*
 * Measures frame rate and frame cost and shows both the present values and a running record.
 * HandleTick gathers rates from the ticks until the refresh time comes, then turns them into one
 * sample for AddSample and WriteTexts, in that order. While the panel is hidden ticks are ignored,
 * and SetVisible starts a new record on every call.
 */
#include "game/devtools/performance/FrameStatsTracker.h"

#include "engine/device/Device.h"
#include "engine/drawing/FrameStats.h"
#include "engine/interface/controls/Button.h"
#include "engine/screen/Screen.h"
#include "game/core/Ticks.h"

namespace game {

DEFINE_REFLECTION(FrameStatsTracker, NoBase, _liveText, _recordText, _toggleButton, _toggleImage, _panel, _visible,
                  _refreshInterval)
REGISTER_TYPE(FrameStatsTracker);

namespace {
constexpr float LeastTime = 0.01f;  // ms; below it nothing was measured
}

void FrameStatsTracker::Construct(IMessagingService& messages, Screen& screen, const Device& device) {
    _messages = &messages;
    _screen = &screen;
    _device = &device;
}

void FrameStatsTracker::OnWake() {
    _toggleButton->OnClick.Add(Bind<&FrameStatsTracker::Toggle>(this));
    SetVisible(_visible);
    _subscriptions.Hear<TickData>(*_messages, Bind<&FrameStatsTracker::HandleTick>(this));
}

void FrameStatsTracker::SetVisible(bool isVisible) {
    _visible = isVisible;
    _panel->SetActive(isVisible);
    _toggleImage->SetColor(isVisible ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
    _nextUpdate = Clock::UnscaledTime();
    _record = {.Start = _nextUpdate};
    _recordText->SetText("REC\nOFF");
}

void FrameStatsTracker::HandleTick(const TickData& tick) {
    if (!_visible) return;
    if (tick.UnscaledDelta > 0) {
        // Averages the rates of the frames, not frames over time: deltas of 0.01 and 0.04 s give
        // (100 + 25) / 2 = 62.5, where two frames in 0.05 s would be 40.
        _fpsAccum += 1 / tick.UnscaledDelta;
        ++_fpsFrames;
    }
    const double now = Clock::UnscaledTime();
    if (now < _nextUpdate) return;
    // However small the interval is set, at least 0.05 s lie between samples.
    _nextUpdate = now + std::max(_refreshInterval, 0.05f);
    const float sum = std::exchange(_fpsAccum, 0.f);
    const int frames = std::exchange(_fpsFrames, 0);
    const float fps = frames > 0 ? sum / static_cast<float>(frames) : 0;
    AddSample(fps, FrameStats::Last());
    WriteTexts(fps, FrameStats::Last());
}

void FrameStatsTracker::AddSample(float fps, const FrameStats& stats) {
    // FpsMin starts at 0, which no rate would go below, so the first sample has to set it.
    _record.FpsMin = _record.Samples == 0 ? fps : std::min(_record.FpsMin, fps);
    _record.FpsMax = std::max(_record.FpsMax, fps);
    ++_record.Samples;
    _record.FpsSum += fps;
    _record.BatchesSum += stats.Batches;
    // A sample without timings still counts for rate and batches but stays out of the CPU and GPU
    // averages, which would sink otherwise.
    if (stats.CpuMs <= LeastTime && stats.GpuMs <= LeastTime) return;
    ++_record.TimingSamples;
    _record.CpuSum += stats.CpuMs;
    _record.GpuSum += stats.GpuMs;
}

void FrameStatsTracker::WriteTexts(float fps, const FrameStats& stats) {
    // The floor keeps a rate of 0 from dividing by zero; the time shown is then about a million
    // ms.
    std::string live = Format("FPS {0:0} | {1:0.0} ms\n", fps, 1000 / std::max(fps, 0.001f));
    live += Format("CPU {0:0.0} ms  GPU {1:0.0} ms\n", stats.CpuMs, stats.GpuMs);
    live += Format("Batches {0}  DC {1}  SetPass {2}\n", stats.Batches, stats.DrawCalls, stats.MaterialChanges);
    live += Format("Tris {0:N0}  GC {1} KB\n", stats.Triangles, stats.AllocatedBytes / 1024);
    live += Format("{0}  {1}x{2}\n", _device->ApiName(), _screen->RenderSize().X, _screen->RenderSize().Y);
    _liveText->SetText(live);

    // TimingSamples may still be 0 here, but Samples is not, since AddSample has just run.
    const double timings = std::max(_record.TimingSamples, 1);
    std::string record = "REC\n";
    record += Format("{0:0.0}s  samples {1}\n", Clock::UnscaledTime() - _record.Start, _record.Samples);
    record += Format("FPS avg/min/max: {0:0}/{1:0}/{2:0}\n", _record.FpsSum / static_cast<float>(_record.Samples),
                     _record.FpsMin, _record.FpsMax);
    record += Format("Batches avg: {0:0}\n", _record.BatchesSum / _record.Samples);
    record += Format("CPU avg: {0:0.0}ms  GPU avg: {1:0.0}ms\n", _record.CpuSum / timings, _record.GpuSum / timings);
    _recordText->SetText(record);
}

}  // namespace game
