/*
 * Writes prefixed log lines and errors, but only while Pellmark::debug is on.
 */
#include "game/publisher/PellmarkLogger.h"

#include "game/publisher/Pellmark.h"

namespace game {

REGISTER_TYPE(PellmarkLoggerInstaller);

void PellmarkLogger::QALog(const BuildString& buildString, const Ref<Object>& context) const {
    // The text is built only when it is written, so a costly message costs nothing otherwise.
    if (Pellmark::debug) Log::Info(Prefix() + buildString(), context);
}
void PellmarkLogger::QALogError(const BuildString& buildString, const Ref<Object>& context) const {
    if (Pellmark::debug) Log::Error(Prefix() + buildString(), context);
}

void PellmarkLoggerInstaller::Install(Container& container) { container.Bind<ILogger>().To<PellmarkLogger>().Single(); }

}  // namespace game
