#pragma once

namespace game {

/// What the publisher layer remembers of an install. It stands in the preferences, each member as "pellmark_" and its
/// name, and once more in a file of its own, from which it comes back when the preferences are lost.
struct PublisherSavedSettings {
    std::string deviceId;
    std::string source;
    std::string campaign;
    std::string creative;
    std::string tracker;
    std::string externalDeviceId;
    std::string sourceAppId;
    float offlineTime = 0;  // seconds that aren't reported yet
    int level = 0;
    int stage = 0;
    bool trackingPopupShown = false;
    bool registeredSKAD = false;
    bool noads = false;
    REFLECT(PublisherSavedSettings, deviceId, source, campaign, creative, tracker, externalDeviceId, sourceAppId,
            offlineTime, level, stage, trackingPopupShown, registeredSKAD, noads)

    /// Preferences that know of an install stay as they are.
    static void Restore();
    /// To be called when one of the members has changed in the preferences, which reach the disk as well.
    static void Save();
};

}  // namespace game
