#pragma once

namespace game {

// What the publisher says of his other games. Without it there are none: no window, no request, no file.

/// Adverts that stand in where no network has one.
struct CrossPromoAdsData {
    bool enabled = false;
    int bannerRefreshRate = 30;  // seconds, like the next two
    int bannerFetchInterval = 30;
    int fullcreenFetchInterval = 30;
    bool playableEnabled = true;
    int playableInterval = 3;  // adverts without one in between
    bool bannerEnabled = true;
    bool interstitialEnabled = true;
    bool rewardedEnabled = true;
    bool endCardEnabled = true;
    bool testMode = false;
    std::string endpoint;           // where all files lie
    std::string fullscreenPartUrl;  // pages, for phones
    std::string bannerPartUrl;
    std::string privacyPolicyUrl;
    std::string itemsConfigUrl;
    REFLECT(CrossPromoAdsData, enabled, bannerRefreshRate, bannerFetchInterval, fullcreenFetchInterval, playableEnabled,
            playableInterval, bannerEnabled, interstitialEnabled, rewardedEnabled, endCardEnabled, testMode, endpoint,
            fullscreenPartUrl, bannerPartUrl, privacyPolicyUrl, itemsConfigUrl)
};

struct CrossPromoAdsItem {
    std::string name;
    std::string androidPackageName;
    std::string androidClickUrl;  // has a query already
    std::vector<std::string> videos;
    std::vector<std::string> banners;
    std::vector<std::string> playables;
    std::vector<std::string> endCards;
    REFLECT(CrossPromoAdsItem, name, androidPackageName, androidClickUrl, videos, banners, playables, endCards)
};

/// The window with gems for who tries another game. Levels are quests, delays seconds.
struct CrossPromoData {
    bool enabled = false;
    float showCloseButtonAfterTime = 0;
    int showAfterLevel = 0;
    float delayBetweenShows = 0;  // of play, like delayAfterStart
    bool showAfterGameStart = false;
    float delayAfterStart = 0;
    float delayBeforeShow = 0;
    bool controlByLevel = false;  // each so many levels, and no delays
    int showLevelStep = 0;
    float delayBetweenShowsNoAds = 0;
    float delayAfterStartNoAds = 0;
    bool windowedEnabled = false;  // the tile beside the settings
    int showWindowedAfterLevel = 0;
    bool allowWithNoAds = false;
    std::string endpoint;
    std::string itemsConfigUrl;
    REFLECT(CrossPromoData, enabled, showCloseButtonAfterTime, showAfterLevel, delayBetweenShows, showAfterGameStart,
            delayAfterStart, delayBeforeShow, controlByLevel, showLevelStep, delayBetweenShowsNoAds,
            delayAfterStartNoAds, windowedEnabled, showWindowedAfterLevel, allowWithNoAds, endpoint, itemsConfigUrl)
};

struct CrossPromoItem {
    std::string name;
    std::string androidPackageName;
    std::string title;
    std::string description;
    int reward = 0;  // gems
    std::string androidClickUrl;
    std::string video;
    std::string logo;
    std::string icon;
    REFLECT(CrossPromoItem, name, androidPackageName, title, description, reward, androidClickUrl, video, logo, icon)
};

/// The window for one fixed game, late in this one.
struct CrossPromoEndgameData {
    bool enabled = false;
    float showCloseButtonAfterTime = 0;
    int showAfterLevel = 0;
    float delayBetweenShows = 0;
    bool showAfterGameStart = false;
    float delayAfterStart = 0;
    float delayBeforeShow = 0;
    std::string discordUrl;
    REFLECT(CrossPromoEndgameData, enabled, showCloseButtonAfterTime, showAfterLevel, delayBetweenShows,
            showAfterGameStart, delayAfterStart, delayBeforeShow, discordUrl)
};

template <class Item>
struct PromoItems {
    std::vector<Item> items;
    REFLECT(PromoItems, items)
};

}  // namespace game
