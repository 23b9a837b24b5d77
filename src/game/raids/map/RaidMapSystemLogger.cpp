/*
 * Writes errors with the map's tag and the caller's type; an exception gives two entries, its text
 * under the tag and then the exception itself.
 */
#include "game/raids/map/RaidMapSystemLogger.h"

namespace game {

void RaidMapSystemLogger::Error(const Ref<Object>& caller, std::string_view message) {
    std::string_view source = caller ? TypeName(*caller) : "Unknown";
    // "game::RaidMapService" becomes "RaidMapService". Without a colon rfind gives npos, which
    // plus 1 wraps to 0, and the name stays whole.
    source = source.substr(source.rfind(':') + 1);
    Log::Error(Format("[RaidMapSystem][{}] {}", source, message.empty() ? "<empty>" : message), caller);
}

void RaidMapSystemLogger::Exception(const Ref<Object>& caller, const std::exception& exception) {
    Error(caller, exception.what());
    Log::Exception(exception, caller);
}

}  // namespace game
