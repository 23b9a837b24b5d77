#pragma once

#include "engine/events/Event.h"

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error, Exception };

struct LogLine {
    LogLevel Level = LogLevel::Info;
    std::string Text;
    std::string Origin;  // the context's name; may be empty
    Ref<Object> Context;
};

/// The text stands in the log exactly as given; time, level and the context's name are added by the output.
/// Workers may log too, without a context: its count is a plain number.
class Log {
public:
    static void Debug(std::string_view text, Ref<Object> context = {}) { Write(LogLevel::Debug, text, context); }
    static void Info(std::string_view text, Ref<Object> context = {}) { Write(LogLevel::Info, text, context); }
    static void Warning(std::string_view text, Ref<Object> context = {}) { Write(LogLevel::Warning, text, context); }
    static void Error(std::string_view text, Ref<Object> context = {}) { Write(LogLevel::Error, text, context); }
    /// Type and message.
    static void Exception(const std::exception& exception, Ref<Object> context = {});

    /// Called only if the line is written: Log::Debug([&] { return ExpensiveText(); }).
    template <std::invocable Text>
    static void Debug(const Text& text) {
        if (IsWritten(LogLevel::Debug)) Write(LogLevel::Debug, text(), {});
    }
    template <std::invocable Text>
    static void Info(const Text& text) {
        if (IsWritten(LogLevel::Info)) Write(LogLevel::Info, text(), {});
    }

    static bool IsWritten(LogLevel level);
    static void SetLowestLevel(LogLevel level);

    /// Raised on the main thread, in order; the lines of a worker follow in the next frame. Lines that a listener
    /// writes are put out, but not reported to listeners.
    static Event<const LogLine&> OnLine;

private:
    static void Write(LogLevel level, std::string_view text, const Ref<Object>& context);
    static void Report(const LogLine& line);
};

}  // namespace engine
