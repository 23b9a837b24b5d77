/*
 * Sends logged exceptions to the publisher, in batches more than 5 seconds apart. Report cuts each
 * one to size, queues it unless an equal one waits, and sends the whole queue once the pause is
 * over. No timer does this, so what waits goes out with a later report.
 */
#include "game/publisher/PellmarkDebug.h"

#include "engine/data/Json.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/Utf16.h"

#include <algorithm>

namespace game {

namespace {

constexpr int MaxLength = 9000;  // of scene, message and stack
constexpr double SecondsBetweenReports = 5;

}  // namespace

PellmarkDebug::PellmarkDebug() { Log::OnLine.Add(Bind<&PellmarkDebug::HandleLine>(this)); }

void PellmarkDebug::HandleLine(const LogLine& line) {
    if (line.Level == LogLevel::Exception) Report(line.Text, line.Stack);
}

void PellmarkDebug::Report(std::string_view exception, std::string_view stackTrace) {
    const std::string_view scene = Scenes::ActiveName();
    // The scene is kept whole and the message goes before the stack: with 20 for the scene and 100
    // for the message, 8880 are left for the stack.
    exception = Utf16::Start(exception, std::max(MaxLength - Utf16::Length(scene), 0));
    stackTrace = Utf16::Start(stackTrace, std::max(MaxLength - Utf16::Length(scene) - Utf16::Length(exception), 0));
    std::string report =
        JsonObject().Add("scene", scene).Add("exception", exception).Add("stackTrace", stackTrace).Text();
    if (std::ranges::find(_waiting, report) == _waiting.end()) _waiting.push_back(std::move(report));

    const double now = Clock::Now(ClockKind::Unscaled);
    if (now - _lastReport <= SecondsBetweenReports) return;
    _lastReport = now;
    // The queue is emptied first, so an exception logged while sending waits for the next batch.
    for (const std::string& waiting : std::exchange(_waiting, {})) Pellmark::SendEvent("orvix_exception", waiting);
}

}  // namespace game
