/*
 * Listens to the log from its construction to its destruction, checks each error against the
 * expected texts as it comes, and reports in the end those that never came.
 */
#include "support/LogWatch.h"

namespace engine {

LogWatch::LogWatch() : _listener(Bind([this](const LogLine& line) { Take(line); })) { Log::OnLine.Add(_listener); }

LogWatch::~LogWatch() {
    Log::OnLine.Remove(_listener);
    for (const Expected& expected : _expected) {
        EXPECT_TRUE(expected.HasCome) << "The log had no error \"" << expected.Text << "\"";
    }
}

void LogWatch::Take(const LogLine& line) {
    if (line.Level < LogLevel::Error) return;
    bool isExpected = false;
    // Goes through all of them, since one line can fulfil several expectations.
    for (Expected& expected : _expected) {
        if (!line.Text.contains(expected.Text)) continue;
        expected.HasCome = isExpected = true;
    }
    EXPECT_TRUE(isExpected) << "In the log: " << line.Text;
}

}  // namespace engine
