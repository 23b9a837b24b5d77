#pragma once

namespace game {

/// What the publisher says in the window of the settings.
class ISettingsRemoteProvider {
public:
    virtual ~ISettingsRemoteProvider() = default;
    /// Where the players meet; empty when nowhere.
    virtual std::string DiscordLink() const = 0;
    virtual bool IsLocalizationEnabled() const = 0;
    /// As the publisher counts versions.
    virtual std::string AppVersion() const = 0;
};

}  // namespace game
