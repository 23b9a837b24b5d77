#pragma once

namespace game {

/// Reports exceptions that end up in the log. They leave together, at most every 5 seconds, each once: those in between
/// wait for the next exception.
class PublisherDebug final : public Object {
public:
    PublisherDebug();
    void Report(std::string_view exception, std::string_view stackTrace);

private:
    void HandleLine(const LogLine& line);

    std::vector<std::string> _waiting;  // as JSON
    double _lastReport = 0;
};

}  // namespace game
