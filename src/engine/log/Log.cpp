/*
 * Writes log lines to stderr and hands them to listeners. Write drops what lies below the lowest
 * level, puts the rest out at once on the calling thread, and then reports it: directly on the
 * main thread, through Post from any other. Listeners are therefore reached by way of Report
 * alone, which keeps them from calling themselves through the log.
 */
#include "engine/log/Log.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/CancelToken.h"
#include "engine/tasks/Worker.h"

#include <atomic>
#include <cstdio>
#include <ctime>
#include <thread>

namespace engine {

Event<const LogLine&> Log::OnLine;

namespace {

std::atomic lowestLevel = LogLevel::Info;
// Taken while globals are initialised, so that has to happen on the main thread.
const std::thread::id mainThread = std::this_thread::get_id();
bool isReporting = false;  // main thread only

// A component goes by its owner and type, as in "Door/Label"; without an owner just by its type.
std::string NameOf(Object& object) {
    if (const auto* sceneObject = dynamic_cast<const SceneObject*>(&object)) return sceneObject->Name();
    const std::string type(TypeName(object));
    const auto* component = dynamic_cast<const Component*>(&object);
    return component && component->HasOwner() ? component->Owner().Name() + "/" + type : type;
}

/// One call for each line, so that lines of several threads never mix.
void PutOut(LogLevel level, std::string_view text, const Ref<Object>& context) {
    // Indexed by LogLevel, so the order must match the enum.
    constexpr std::array Levels{"debug", "info", "warning", "error", "exception"};
    timespec now{};
    std::timespec_get(&now, TIME_UTC);
    tm local{};
    // localtime would share one buffer among the threads.
    localtime_r(&now.tv_sec, &local);
    std::array<char, 48> begin{};
    std::snprintf(begin.data(), begin.size(), "%02d:%02d:%02d.%03d [%s] ", local.tm_hour, local.tm_min, local.tm_sec,
                  static_cast<int>(now.tv_nsec / 1'000'000), Levels[static_cast<size_t>(level)]);
    std::string line = begin.data();
    line += text;
    if (Object* object = context.Get()) line += " (" + NameOf(*object) + ")";
    line += '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
}

}  // namespace

// Relies on the enum running from least to most severe.
bool Log::IsWritten(LogLevel level) { return level >= lowestLevel; }
void Log::SetLowestLevel(LogLevel level) { lowestLevel = level; }

void Log::Exception(const std::exception& exception, Ref<Object> context) {
    Write(LogLevel::Exception, NameOfType(typeid(exception)) + ": " + exception.what(), context);
}

void Log::Write(LogLevel level, std::string_view text, const Ref<Object>& context) {
    if (!IsWritten(level)) return;
    PutOut(level, text, context);
    if (std::this_thread::get_id() == mainThread) {
        Object* object = context.Get();
        Report(
            {.Level = level, .Text = std::string(text), .Origin = object ? NameOf(*object) : "", .Context = context});
    } else {
        // The text is copied because the caller's view may be gone when the task runs.
        Post(
            [level, text = std::string(text)] { Report({.Level = level, .Text = text, .Origin = {}, .Context = {}}); });
    }
}

void Log::Report(const LogLine& line) {
    // A listener that logs comes back here through Write; without the flag it would recurse
    // endlessly.
    if (isReporting) return;
    isReporting = true;
    OnLine.RaiseGuarded(line);
    isReporting = false;
}

// Call it only inside a catch block: rethrowing with no current exception ends the program.
// Canceled is caught first and leaves no line.
void detail::LogCurrentException(const Ref<Object>& context) {
    try {
        throw;
    } catch (const Canceled&) {
    } catch (const std::exception& exception) {
        Log::Exception(exception, context);
    } catch (...) {
        Log::Exception(std::runtime_error("An exception of unknown type"), context);
    }
}

}  // namespace engine
