/*
 * Reads a JSON text into a record whose type is known only by its ValueType, and logs the outcome.
 * False tells GetRemote to drop the record, which may be half filled after an error, and to return
 * the local table.
 */
#include "game/publisher/PublisherRemoteUtility.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "game/publisher/ILogger.h"

namespace game {

bool PublisherRemoteUtility::ReadInto(std::string_view remoteText, const ValueType& type, void* record,
                                      const ILogger& logger) {
    // Captures by reference, so the function given to QALog is good only during the call.
    const auto log = [&](const std::string& outcome) {
        logger.QALog([&] { return "Remote typeof " + std::string(type.Fields().Name) + outcome; });
    };
    if (remoteText.empty()) {
        log(" - was loaded from local. Case: Data was null or empty Data: ");
        return false;
    }
    try {
        Json::ReadInto(remoteText, type, record, Json::Mode::Remote);
        log(" - was loaded from config");
        return true;
    } catch (const DataError& error) {
        log(" was loaded from local. Case: . \r\n Exception message:" + std::string(error.what()));
        return false;
    }
}

}  // namespace game
