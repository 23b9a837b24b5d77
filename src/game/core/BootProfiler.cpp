/*
 * Gathers timings in two process-wide lists, time markers and synchronous loads, and in each
 * profiler's own step text. Hooks mark the engine's start phases, and the earliest one empties
 * both lists before it records. Begin starts the stopwatch that MarkPublisherReady and Complete
 * read, so it comes first. BuildReport joins the step text with both lists, so a report also shows
 * what was recorded outside its own profiler.
 */
#include "game/core/BootProfiler.h"

#include "engine/scene/Application.h"

namespace game {

namespace {

struct SyncLoadEntry {
    std::string Name;
    int64_t ElapsedMs;
    double AtSeconds;
};

std::vector<std::string> markers;
std::vector<SyncLoadEntry> syncLoads;

/// Each scene adds to the lists: after a long visit only the latest ones are kept.
template <class T>
void AddBounded(std::vector<T>& list, T entry, size_t limit) {
    // The front entry is the oldest. With a limit of 64, the 65th entry pushes out the first, and
    // the size stays 64.
    if (list.size() >= limit) list.erase(list.begin());
    list.push_back(std::move(entry));
}

void MarkEarliest() {
    markers.clear();
    SyncLoadRecorder::Clear();
    BootTimelineMarkers::Record("Engine: Earliest");
}
void MarkCodeLoaded() { BootTimelineMarkers::Record("Engine: CodeLoaded"); }
void MarkBeforeSplash() { BootTimelineMarkers::Record("Engine: BeforeSplash"); }
void MarkBeforeFirstScene() { BootTimelineMarkers::Record("Engine: BeforeFirstScene (assets loaded)"); }
void MarkAfterFirstScene() { BootTimelineMarkers::Record("Engine: AfterFirstScene (objects enabled)"); }

STARTUP_HOOK(StartPhase::Earliest, &MarkEarliest);
STARTUP_HOOK(StartPhase::CodeLoaded, &MarkCodeLoaded);
STARTUP_HOOK(StartPhase::BeforeSplash, &MarkBeforeSplash);
STARTUP_HOOK(StartPhase::BeforeFirstScene, &MarkBeforeFirstScene);
STARTUP_HOOK(StartPhase::AfterFirstScene, &MarkAfterFirstScene);

}  // namespace

void BootProfilerLog::Info(const std::function<std::string()>& messageBuilder) {
    if (Enabled) Log::Info("[BootProfiler] " + messageBuilder());
}

double BootTimelineMarkers::SecondsSinceStartup() { return Clock::RealTime(); }

void BootTimelineMarkers::Record(std::string_view markerName) {
    AddBounded(markers, Format("{0}: {1:F2} s", markerName, SecondsSinceStartup()), 64);
}

std::string BootTimelineMarkers::BuildTimeline() {
    std::string timeline;
    for (const std::string& marker : markers) timeline += marker + "\n";
    return timeline;
}

void SyncLoadRecorder::Clear() { syncLoads.clear(); }

// The moment is read here, when the elapsed time is already known, so it lies at or after the end
// of the load, not at its start.
void SyncLoadRecorder::Record(std::string assetName, int64_t elapsedMs) {
    AddBounded(syncLoads, {std::move(assetName), elapsedMs, BootTimelineMarkers::SecondsSinceStartup()}, 64);
}

std::string SyncLoadRecorder::BuildReport(int topCount) {
    // A copy is sorted, because AddBounded relies on the list staying in order of arrival.
    std::vector<SyncLoadEntry> sorted = syncLoads;
    std::ranges::stable_sort(sorted, std::greater(), &SyncLoadEntry::ElapsedMs);
    int64_t sum = 0;
    for (const SyncLoadEntry& entry : sorted) sum += entry.ElapsedMs;
    // A negative count becomes 0 before the cast, which would otherwise turn it into a huge
    // number. With 40 loads and a count of 30, 30 are listed, while the calls and the sum cover
    // all 40.
    const size_t listed = std::min(sorted.size(), static_cast<size_t>(std::max(topCount, 0)));
    std::string report = Format("{0} calls, {1} ms total; slowest {2}:\n", sorted.size(), sum, listed);
    for (size_t i = 0; i < listed; ++i) {
        report += Format("{0}: {1} ms (t={2:F2} s)\n", sorted[i].Name, sorted[i].ElapsedMs, sorted[i].AtSeconds);
    }
    return report;
}

void BootProfiler::Begin() {
    _totalStopwatch.Restart();
    BootTimelineMarkers::Record(_label + ": begin");
}

void BootProfiler::Measure(std::string_view stepName, const std::function<void()>& step) {
    Stopwatch watch;
    watch.Start();
    step();
    // The number rises only after the step has returned, so one that throws leaves no gap.
    _report += Format("{0}. {1}: {2} ms\n", ++_stepIndex, stepName, watch.Elapsed().TotalMilliseconds());
}

void BootProfiler::MarkPublisherReady() {
    _sdkWaitMs = _totalStopwatch.Elapsed().TotalMilliseconds();
    BootTimelineMarkers::Record(_label + ": Publisher ready");
    BootProfilerLog::Info([&] { return Format("Publisher ready in {0} ms (incl. startup delay)", _sdkWaitMs); });
}

void BootProfiler::Complete() {
    // Stopped before the report is built, so that later reports give the same total.
    _totalStopwatch.Stop();
    BootTimelineMarkers::Record(_label + ": complete");
    BootProfilerLog::Info([&] { return BuildReport(); });
}

std::string BootProfiler::BuildReport() const {
    const int64_t total = _totalStopwatch.Elapsed().TotalMilliseconds();
    // A wait of 0 also means that MarkPublisherReady was never called. With 5000 ms in total and a
    // wait of 1200, services get 3800.
    const std::string head = _sdkWaitMs < 1
                                 ? Format("{0} completed in {1} ms", _label, total)
                                 : Format("{0} completed in {1} ms (PublisherSdk wait {2} ms, services {3} ms)", _label,
                                          total, _sdkWaitMs, total - _sdkWaitMs);
    return head + "\n" + _report + "--- Sync asset loads ---\n" + SyncLoadRecorder::BuildReport(30) +
           "--- Timeline since app start ---\n" + BootTimelineMarkers::BuildTimeline();
}

}  // namespace game
