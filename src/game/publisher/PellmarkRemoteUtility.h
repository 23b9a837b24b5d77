#pragma once

namespace game {

class ILogger;

/// Reads the tables that the publisher tunes: JSON texts inside its configuration.
struct PellmarkRemoteUtility {
    /// The record's defaults count where the text says nothing, and when it is empty or broken. Testers read in the log
    /// what came of it.
    template <class T>
    static T GetRemote(std::string_view remoteText, const ILogger& logger) {
        T record;
        return ReadInto(remoteText, ValueTypeOf<T>(), &record, logger) ? std::move(record) : T();
    }

private:
    static bool ReadInto(std::string_view remoteText, const ValueType& type, void* record, const ILogger& logger);
};

}  // namespace game
