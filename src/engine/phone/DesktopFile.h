#pragma once

#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/log/Log.h"
#include "engine/tasks/Task.h"

namespace engine::detail {

/// A failure is logged.
Task<> WriteBeside(std::filesystem::path file, std::string text);

/// What a stand-in remembers over a restart, as one file in the data folder. Nobody's progress hangs on it: a failure
/// is logged and the game goes on.
template <class Record>
class DesktopFile {
public:
    explicit DesktopFile(std::string_view name) : _name(name) {}

    Record& operator*() { return Value(); }
    Record* operator->() { return &Value(); }

    /// The game goes on meanwhile: for what changes while she plays.
    void SaveBeside() {
        WriteBeside(Files::DataFolder() / _name, Json::Write(Value(), Json::Layout::Indented)).Forget();
    }

    void Save() {
        try {
            Files::Write(Files::DataFolder() / _name, Json::Write(Value(), Json::Layout::Indented));
        } catch (const IoError& error) {
            Log::Error(error.what());
        }
    }

private:
    Record& Value() {
        if (_value) return *_value;
        _value.emplace();
        try {
            Json::ReadInto(Files::Read(Files::DataFolder() / _name).value_or(""), *_value, Json::Mode::Save);
        } catch (const std::runtime_error& error) {
            Log::Warning(std::string(_name) + ": " + error.what());
        }
        return *_value;
    }

    std::string_view _name;
    std::optional<Record> _value;  // read at the first use
};

}  // namespace engine::detail
