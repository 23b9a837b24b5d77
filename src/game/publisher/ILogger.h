#pragma once

#include "engine/data/Json.h"

namespace game {

/// Lines for testers. Their texts are built only when they are written, so a player's game pays nothing for them.
class ILogger {
public:
    using BuildString = std::function<std::string()>;

    virtual ~ILogger() = default;
    virtual void QALog(const BuildString& buildString, const Ref<Object>& context = {}) const = 0;
    virtual void QALogError(const BuildString& buildString, const Ref<Object>& context = {}) const = 0;
    /// For an editor, which this game hasn't: nothing is written.
    void EditorLog(const BuildString&, const Ref<Object>& = {}) const {}
    /// A described record, as it would be stored.
    template <class T>
    void LogSaves(const T& record) const {
        QALog([&] { return Json::Write(record); });
    }
};

}  // namespace game
