#pragma once

#include "game/publisher/PublisherLogger.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

/// Reads the tables that the publisher tunes: JSON texts inside its configuration.
struct PublisherRemoteUtility {
    /// The local table counts while the text is empty or broken. A text replaces it as a whole: where it says nothing,
    /// the record's defaults count. Testers read in the log what came of it.
    template <class T>
    static T GetRemote(std::string_view remoteText, const ILogger& logger, const T& local = T()) {
        T record;
        return ReadInto(remoteText, ValueTypeOf<T>(), &record, logger) ? std::move(record) : local;
    }

    /// A table of the game's balance. Empty while the publisher hasn't switched it on.
    template <class T>
    static T GetBalance(RemoteBalanceBlock InGameBalanceContainer::* table, const std::string& name) {
        const RemoteBalanceBlock& block = PublisherTuning::remoteConfig.Current().InGameBalance.*table;
        return block.IsEnabled ? GetRemote<T>(block.Data, CustomLogger("[" + name + "] ")) : T();
    }

private:
    static bool ReadInto(std::string_view remoteText, const ValueType& type, void* record, const ILogger& logger);
};

}  // namespace game
