#include "engine/log/Log.h"

#include <cstdio>

#include "engine/tasks/CancelToken.h"

namespace engine {

Event<const LogLine&> Log::OnLine;

namespace {
LogLevel lowestLevel = LogLevel::Info;
bool isReporting = false;
}  // namespace

bool Log::IsWritten(LogLevel level) { return level >= lowestLevel; }
void Log::SetLowestLevel(LogLevel level) { lowestLevel = level; }

void Log::Exception(const std::exception& exception, Ref<Object> context) {
    Write(LogLevel::Exception, exception.what(), context);
}

void Log::Write(LogLevel level, std::string_view text, const Ref<Object>& context) {
    if (!IsWritten(level)) return;
    std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    if (isReporting) return;
    isReporting = true;
    OnLine.RaiseGuarded({.Level = level, .Text = std::string(text), .Stack = {}, .Context = context});
    isReporting = false;
}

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
