#pragma once

#include "engine/time/Stopwatch.h"

// Measures the start: the steps of the boot and of each scene, moments since the program began, and loads that held up
// a frame. Reports are written only while boot logging is on.

namespace game {

struct BootProfilerLog {
    static inline bool Enabled = false;
    /// Builds the message only when it is written.
    static void Info(const std::function<std::string()>& messageBuilder);
};

struct BootTimelineMarkers {
    static void Record(std::string_view markerName);
    static std::string BuildTimeline();
    static double SecondsSinceStartup();
};

struct SyncLoadRecorder {
    static void Record(std::string assetName, int64_t elapsedMs);
    /// The slowest first.
    static std::string BuildReport(int topCount);
    static void Clear();
};

/// Used once: Begin, the steps, Complete.
class BootProfiler {
public:
    explicit BootProfiler(std::string label) : _label(std::move(label)) {}

    void Begin();
    /// A step that throws isn't listed, and its exception reaches the caller.
    void Measure(std::string_view stepName, const std::function<void()>& step);
    void MarkPublisherReady();
    void Complete();
    std::string BuildReport() const;

private:
    std::string _label;
    Stopwatch _totalStopwatch;
    std::string _report;
    int64_t _sdkWaitMs = 0;
    int _stepIndex = 0;
};

}  // namespace game
