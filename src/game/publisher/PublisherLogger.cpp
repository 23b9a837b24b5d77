/*
 * Writes prefixed lines to the log and binds PublisherLogger as the ILogger that services get.
 */
#include "game/publisher/PublisherLogger.h"

#include "game/publisher/PublisherSdk.h"

namespace game {

REGISTER_TYPE(PublisherLoggerInstaller);

void PublisherLogger::QALog(const BuildString& buildString, const Ref<Object>& context) const {
    // The text is built only after the flag is checked, so a silent logger doesn't pay for it.
    if (PublisherSdk::debug) Log::Info(Prefix() + buildString(), context);
}
void PublisherLogger::QALogError(const BuildString& buildString, const Ref<Object>& context) const {
    if (PublisherSdk::debug) Log::Error(Prefix() + buildString(), context);
}

void PublisherLoggerInstaller::Install(Container& container) {
    container.Bind<ILogger>().To<PublisherLogger>().Single();
}

}  // namespace game
