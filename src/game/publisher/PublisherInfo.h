#pragma once

namespace game {

/// Which install on which device, in which session. Goes along with what the publisher is asked and told.
struct PublisherInfo {
    std::string gameVersion;  // of the program, until a configuration gives another one
    std::string sessionId;
    std::string deviceId;
    std::string deviceIDFA;  // for adverts; all zeros when the player keeps it to herself
    std::string deviceModel;
    std::string deviceOS;
    std::string bundleId;
    std::string installStore;

    std::string firstGameInstallAppVersion;  // empty until the first start got that far
    int64_t firstGameInstallTime = 0;        // Unix seconds
    int gameStartCount = 0;

    // The advert that brought the player, beside PublisherTuning::source
    std::string campaign;
    std::string creative;
    std::string tracker;
    std::string externalDeviceId;
    std::string sourceAppId;

    // As the configuration server sees her
    std::string country;
    std::string countryCode;
};

}  // namespace game
