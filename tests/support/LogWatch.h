#pragma once

namespace engine {

/// While it lives, an error or an exception in the log fails the test, unless the test expects it.
class LogWatch {
public:
    LogWatch();
    ~LogWatch();
    LogWatch(const LogWatch&) = delete;
    LogWatch& operator=(const LogWatch&) = delete;

    /// Lines with this text are right from now on, and at least one has to come.
    void ExpectError(std::string text) { _expected.push_back({std::move(text)}); }

private:
    struct Expected {
        std::string Text;
        bool HasCome = false;
    };
    void Take(const LogLine& line);

    std::vector<Expected> _expected;
    Delegate<void(const LogLine&)> _listener;
};

}  // namespace engine
