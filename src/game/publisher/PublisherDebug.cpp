/*
 * Turns logged exceptions into reports for the publisher. They gather in _waiting without
 * duplicates and go out together, with more than five seconds between two sendings; what is held
 * back waits for a later exception.
 */
#include "game/publisher/PublisherDebug.h"

#include "engine/data/Json.h"
#include "engine/math/Text.h"
#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

constexpr size_t MaxLength = 9000;  // of scene, message and stack
constexpr double SecondsBetweenReports = 5;

}  // namespace

PublisherDebug::PublisherDebug() { Log::OnLine.Add(Bind<&PublisherDebug::HandleLine>(this)); }

void PublisherDebug::HandleLine(const LogLine& line) {
    if (line.Level == LogLevel::Exception) Report(line.Text, line.Origin);
}

void PublisherDebug::Report(std::string_view exception, std::string_view stackTrace) {
    const std::string_view scene = Scenes::ActiveName();
    // The min keeps the unsigned difference from wrapping. With a scene of 20 units 8980 are left;
    // a message of 9000 is cut to that and leaves 0 for the stack.
    size_t room = MaxLength - std::min(MaxLength, Text::Utf16Length(scene));
    const std::string message = Text::CutUtf16(exception, room);
    room -= Text::Utf16Length(message);
    std::string report = JsonObject()
                             .Add("scene", scene)
                             .Add("exception", message)
                             .Add("stackTrace", Text::CutUtf16(stackTrace, room))
                             .Text();
    if (std::ranges::find(_waiting, report) == _waiting.end()) _waiting.push_back(std::move(report));

    const double now = Clock::Now(ClockKind::Unscaled);
    if (now - _lastReport <= SecondsBetweenReports) return;
    _lastReport = now;
    // Emptied before sending, so an exception logged meanwhile lands in a fresh list.
    for (const std::string& waiting : std::exchange(_waiting, {})) PublisherSdk::SendEvent("orvix_exception", waiting);
}

}  // namespace game
