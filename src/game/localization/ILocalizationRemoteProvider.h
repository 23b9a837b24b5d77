#pragma once

#include "engine/data/OrderedMap.h"

namespace game {

struct LocalizationRemoteEntry {
    std::string Code;
    OrderedMap<std::string, std::string> TextsByCode;  // by the code of the language
};

/// Texts from afar, which take the place of the game's own.
class ILocalizationRemoteProvider {
public:
    virtual ~ILocalizationRemoteProvider() = default;
    /// The remote configuration is there, or was given up.
    virtual bool IsReady() const = 0;
    /// Otherwise everybody reads English.
    virtual bool IsLocalizationEnabled() const = 0;
    virtual std::vector<LocalizationRemoteEntry> Entries() const = 0;
};

}  // namespace game
